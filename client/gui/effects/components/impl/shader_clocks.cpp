/*
 * Drives material properties by time. One component derives a texture offset from the time since
 * start, one sums up an offset from frame times, and one runs named shader values from a minimum
 * towards a maximum, over and over.
 */
#include "client/gui/effects/components/shader_clocks.h"

#include <cmath>

#include "client/gui/effects/effect_materials.h"
#include "engine/engine.h"

template class qs::KnownComponent<qs::effects::MeshGraphicTextureScroller>;
template class qs::KnownComponent<qs::effects::ShaderOffsetByDeltaTime>;
template class qs::KnownComponent<qs::effects::RepeatingShaderTime>;

namespace qs::effects {

void MeshGraphicTextureScroller::OnCreated() { _material = UsePrivateMaterial(*_graphic); }

void MeshGraphicTextureScroller::OnUpdate(float) {
  const double time = Engine::Current().Time().SinceStart;
  // Wrapped in double before the conversion to float, so a long running time does not cost
  // precision. A time of 7 at speed 0.3 gives 2.1, hence an offset of 0.1.
  const auto offset = [time](float speed) { return static_cast<float>(std::fmod(time * speed, 1.0)); };
  _material->SetTextureOffset(Material::kMainTexture, {offset(ScrollSpeedU), offset(ScrollSpeedV)});
}

void ShaderOffsetByDeltaTime::OnCreated() { _materialInstance = UsePrivateMaterial(*_meshGraphic); }

void ShaderOffsetByDeltaTime::OnUpdate(float seconds) {
  _offset = _offset + *_speed * seconds;
  _materialInstance->Set("_OffsetX", _offset.X);
  _materialInstance->Set("_OffsetY", _offset.Y);
}

void RepeatingShaderTime::OnStart() {
  for (const auto& loop : ShadersUsingTime) {
    if (loop->Image) loop->Material = UseSharedMaterial(*loop->Image);
  }
}

void RepeatingShaderTime::OnUpdate(float seconds) {
  for (const auto& loop : ShadersUsingTime) {
    if (!loop->Material) continue;
    const float range = loop->MaxValue - loop->MinValue;
    // A range of zero would make fmod return NaN. From 2 to 5 the range is 3, so an elapsed 2.9
    // plus 0.2 wraps to 0.1 and the shader gets 2.1.
    loop->Elapsed = range == 0 ? 0 : std::fmod(loop->Elapsed + seconds, range);
    loop->Material->Set(*loop->TimePropertyName, loop->MinValue + loop->Elapsed);
  }
}

}  // namespace qs::effects

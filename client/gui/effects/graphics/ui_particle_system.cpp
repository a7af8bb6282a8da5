/*
 * Draws the particles of a particle system as quads in a user interface mesh. On creation the
 * component looks up the system on its own object and stores the particle limit, the texture area
 * and the layout of the sheet; drawing then reads the live particles and combines them with these
 * stored values. Later changes to the stored settings therefore have no effect, while position,
 * size, tint and simulation space are read anew with each drawing. If there is no particle system,
 * the component disables itself and draws nothing.
 */
#include "client/gui/effects/graphics/ui_particle_system.h"

#include <algorithm>
#include <cstdint>
#include <limits>

#include "client/gui/effects/graphics/impl/angles.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/graphics/particle_renderer.h"
#include "engine/ui/canvas.h"

template class qs::KnownComponent<qs::effects::UIParticleSystem>;

namespace qs::effects {
namespace {

// The variable exists for its initialiser, which registers the function. The function adds a
// missing particle system, without which OnCreated would disable the graphic.
const bool kGrownGraphicsHaveParticles =
    FinishSkeleton<UIParticleSystem>([](UIParticleSystem& graphic) { graphic.Owner().GetOrAdd<ParticleSystem>(); });

// Returns the smallest int for a value that no int can hold, since converting that would be undefined.
int FloorToInt(float value) {
  constexpr int kSmallest = std::numeric_limits<int>::min();
  // The bound is 2^31, which a float holds exactly, unlike the greatest int. NaN fails the
  // comparison and so takes the second branch too.
  return std::abs(value) < -static_cast<float>(kSmallest) ? static_cast<int>(std::floor(value)) : kSmallest;
}

Color32 Tinted(const Color32& color, const Color& tint) {
  const auto channel = [](std::uint8_t value, float factor) { return static_cast<float>(value) / 255 * factor; };
  return Color{channel(color.R, tint.R), channel(color.G, tint.G), channel(color.B, tint.B), channel(color.A, tint.A)};
}

}  // namespace

void UIParticleSystem::OnCreated() {
  _particleSystem = Owner().Get<ParticleSystem>();
  if (!_particleSystem) return SetEnabled(false);
  _maxParticles = _particleSystem->MaxParticles;

  // A texture that is already set wins over the material's, and either wins over the sprite.
  // MainTexture keeps the same order; otherwise the coordinates in _uv would belong to a different
  // image.
  if (!ParticleTexture) {
    const auto material = Owner().GetOrAdd<ParticleRenderer>().SharedMaterial();
    if (material) ParticleTexture = material->GetTexture(Material::kMainTexture);
  }
  if (ParticleTexture) {
    _uv = {0, 0, 1, 1};
  } else if (ParticleSprite) {
    _uv = ParticleSprite->OuterUv();
  }

  const TextureSheet& sheet = *_particleSystem->Sheet;
  // The frame count and size are stored only if the sheet is enabled by now.
  if (!sheet.Enabled) return;
  // At least one column and row, so that the divisions below are defined.
  const int columns = std::max(*sheet.TilesX, 1), rows = std::max(*sheet.TilesY, 1);
  _textureSheetAnimationFrames = columns * rows;
  _textureSheetAnimationFrameSize = {1 / static_cast<float>(columns), 1 / static_cast<float>(rows)};
}

std::shared_ptr<Texture> UIParticleSystem::MainTexture() const {
  if (ParticleTexture) return ParticleTexture;
  return ParticleSprite ? ParticleSprite->From : nullptr;
}

void UIParticleSystem::Draw(VertexBuffer& buffer) {
  if (!_particleSystem || !Owner().IsActiveInHierarchy()) return;
  const ParticleSystem& system = *_particleSystem;
  const bool isLocal = system.SimulationSpace == ParticleSystem::Space::Local;
  const Canvas* canvas =
      system.ScalingMode == ParticleSystem::Scaling::Shape ? Owner().GetInParents<Canvas>() : nullptr;
  const float scale = canvas ? canvas->ScaleFactor() : 1;

  // The limit is the one stored on creation, even if the system allows more by now.
  for (int i = 0; i < std::min(system.ParticleCount(), _maxParticles); ++i) {
    const Particle& particle = system.Particles()[i];
    // World positions are first brought into the rectangle's space. The scale divides the centre
    // only, so particles move closer together but keep their size.
    const Vector2 centre = (isLocal ? particle.Position : Rect().ToLocal(particle.Position)).Flat() / scale;
    // The angle is negated because particles turn clockwise. The upward axis is this direction
    // turned a quarter anticlockwise.
    const Vector2 direction = angles::Direction(-particle.Rotation);
    const Vector2 right = direction * (particle.Size.X / 2);
    const Vector2 up = Vector2{-direction.Y, direction.X} * (particle.Size.Y / 2);
    const Color32 color = Tinted(particle.Tint, Tint);
    const Vector4 uv = system.Sheet->Enabled ? SheetFrameOf(particle) : _uv;
    // The corners go from the lower left over the upper left and upper right to the lower right,
    // and the texture corners must be listed in the same order.
    buffer.AddQuad({{{centre - right - up, color, {uv.X, uv.Y}},
                     {centre - right + up, color, {uv.X, uv.W}},
                     {centre + right + up, color, {uv.Z, uv.W}},
                     {centre + right - up, color, {uv.Z, uv.Y}}}});
  }
}

// Unlike in ParticleRenderer, rows count from the bottom, and a curve from 0 to 1 plays the animation as many times as
// the sheet has frames.
Vector4 UIParticleSystem::SheetFrameOf(const Particle& particle) const {
  const TextureSheet& sheet = *_particleSystem->Sheet;
  const int columns = std::max(*sheet.TilesX, 1);
  const auto frames = static_cast<float>(_textureSheetAnimationFrames);
  const float cycles = (1 - particle.RemainingLifetime / particle.StartLifetime) * sheet.CycleCount;
  // A start lifetime of 0 makes the quotient infinite or NaN, and such a particle shows the start
  // of its cycle. Otherwise only the fraction counts: 1.5 cycles are half way through the second.
  const float inCycle = std::isfinite(cycles) ? cycles - std::floor(cycles) : 0;
  const float progress = sheet.FrameOverTime->Evaluate(inCycle) * frames;

  // Wide enough for the product of row and columns plus the frame, which could overflow an int.
  std::int64_t frame = 0;
  if (sheet.Animation == TextureSheet::Rows::WholeSheet) {
    frame = FloorToInt(progress * frames);
  } else if (sheet.Animation == TextureSheet::Rows::SingleRow) {
    frame = FloorToInt(progress * static_cast<float>(columns)) + std::int64_t{*sheet.RowIndex} * columns;
  }
  // The count can be 0 if no layout was stored on creation, and a remainder by 0 is undefined.
  // Otherwise frames past the end wrap, so 15 of 8 shows frame 7.
  if (_textureSheetAnimationFrames != 0) frame %= _textureSheetAnimationFrames;

  const Vector2 size = _textureSheetAnimationFrameSize;
  // With four columns, frame 7 is column 3 of row 1, and its corner is at (0.75, 0.5) if there are
  // two rows.
  const Vector2 corner = Vector2{static_cast<float>(frame % columns), static_cast<float>(frame / columns)} * size;
  return {corner.X, corner.Y, corner.X + size.X, corner.Y + size.Y};
}

}  // namespace qs::effects

#pragma once

#include <memory>
#include <string>

#include "client/gui/effects/mesh_graphic.h"
#include "engine/ui/image.h"

namespace qs::effects {

// Scrolls the main texture of a mesh graphic with the game time.
class MeshGraphicTextureScroller final : public Component {
 public:
  // In texture widths a second.
  Setting<float> ScrollSpeedU{"ScrollSpeedU", 0.5f};
  Setting<float> ScrollSpeedV{"ScrollSpeedV", 0.5f};

 private:
  void OnCreated() override;
  void OnUpdate(float) override;

  Sibling<MeshGraphic> _graphic;
  std::shared_ptr<Material> _material;
};

// Moves an offset at a steady speed. The offset keeps growing; the shader wraps it.
class ShaderOffsetByDeltaTime final : public Component {
  void OnCreated() override;
  void OnUpdate(float seconds) override;

  Setting<Vector2> _speed{"_speed"};
  Sibling<MeshGraphic> _meshGraphic;
  Vector2 _offset;
  std::shared_ptr<Material> _materialInstance;
};

struct ShaderTimeLoop {
  Setting<std::string> TimePropertyName{"TimePropertyName"};
  Setting<float> MinValue{"MinValue"};
  Setting<float> MaxValue{"MaxValue"};
  Ref<qs::Image> Image{"Image"};

  std::shared_ptr<qs::Material> Material;
  float Elapsed = 0;  // seconds since the value was last at MinValue
};

// Gives shaders a time that runs from a minimum to a maximum and starts again. It writes to the images' shared
// materials, so all images with one material show the same time.
class RepeatingShaderTime final : public Component {
 public:
  RecordList<ShaderTimeLoop> ShadersUsingTime{"ShadersUsingTime"};

 private:
  void OnStart() override;
  void OnUpdate(float seconds) override;
};

}  // namespace qs::effects

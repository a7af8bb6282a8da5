#pragma once

#include <memory>
#include <string>

#include "client/gui/effects/mesh_graphic.h"
#include "engine/graphics/line_renderer.h"
#include "engine/graphics/particle_renderer.h"
#include "engine/scene/operation.h"

namespace qs::effects {

enum class ShaderPropertyType { Float, Vector, Color };

// One shader parameter and its value. The settings are fields of the component itself, with names such as
// "_property1.FloatValue", because a clip cannot animate the fields of a nested record.
struct AnimatedMaterialProperty {
  explicit AnimatedMaterialProperty(const std::string& slot);

  Setting<std::string> PropertyInternalName;  // a blank name marks an unused slot
  Setting<ShaderPropertyType> Type;
  Setting<float> FloatValue;
  Setting<Vector4> VectorValue;
  Setting<Color> ColorValue;
};

// Lets a clip animate shader parameters, on a private copy of the image's material. The subclasses do the same for
// other renderers.
class AnimateMaterial : public Component {
 public:
  using Slot = AnimatedMaterialProperty;
  Slot Properties[7]{Slot("_property1"), Slot("_property2"), Slot("_property3"), Slot("_property4"),
                     Slot("_property5"), Slot("_property6"), Slot("_property7")};
  Setting<bool> Active{"Active", true};

  // Also applies the values at the end of each frame, after the clips have changed them, for as long as Active is set.
  void StartAnimUpdate();
  void StopAnimUpdate() { StopRoutine(_materialUpdate); }

 private:
  void OnCreated() override { _materialInstance = CreateNewMaterialInstance(); }
  void OnUpdate(float) override { SetMaterial(); }

  // Gives the renderer a copy of its material and returns the copy, or null if the object has no such renderer.
  virtual std::shared_ptr<Material> CreateNewMaterialInstance();
  void SetMaterial();
  void ApplyProperty(const AnimatedMaterialProperty& property);
  Routine MaterialUpdate();

  std::shared_ptr<Material> _materialInstance;
  RoutineHandle _materialUpdate;
};

class AnimateMaterialOnMeshGraphic final : public AnimateMaterial {
  std::shared_ptr<Material> CreateNewMaterialInstance() override;
  Sibling<MeshGraphic> _graphic;
};

class AnimateMaterialOnLineRenderer final : public AnimateMaterial {
  std::shared_ptr<Material> CreateNewMaterialInstance() override;
  Sibling<LineRenderer> _renderer;
};

class AnimateMaterialOnParticleSystem final : public AnimateMaterial {
  std::shared_ptr<Material> CreateNewMaterialInstance() override;
  Sibling<ParticleRenderer> _renderer;
};

class AnimateMaterialOnRenderer final : public AnimateMaterial {
  std::shared_ptr<Material> CreateNewMaterialInstance() override;
};

// Lets animation events start and stop an AnimateMaterial on another object.
class AnimateMaterialTrigger final : public Component {
 public:
  Ref<AnimateMaterial> AnimateMaterialScript{"AnimateMaterialScript", Presence::Optional};

  void StartMaterialAnim();
  void StopMaterialAnim();

 private:
  Operation _start{"StartMaterial_Anim", &AnimateMaterialTrigger::StartMaterialAnim};
  Operation _stop{"StopMaterial_Anim", &AnimateMaterialTrigger::StopMaterialAnim};
};

}  // namespace qs::effects

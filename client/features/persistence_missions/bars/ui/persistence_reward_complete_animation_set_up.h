#pragma once

#include "engine/graphics/particle_system.h"
#include "engine/scene/fields.h"

namespace qs::persistence_missions {

// Prepares the flight of a milestone's reward: fits the path and its particles to the distance, and puts the reward's
// icon on the object that the bar's animation moves.
class PersistenceRewardCompleteAnimationSetUp final : public Component {
 public:
  Ref<RectTransform> RewardIconDummy{"RewardIconDummy"};
  Ref<RectTransform> RewardStartTarget{"RewardStartTarget"};  // its anchor is the end of the path
  Ref<RectTransform> PathEffectsTransform{"PathEffectsTransform"};
  RefList<ParticleSystem> ParticleSystems{"ParticleSystems"};
  // The size of the path for which the particles were made.
  Setting<float> DefaultHeight{"DefaultHeight", 100};
  Setting<float> DefaultWidth{"DefaultWidth", 100};
  Setting<float> VfxLinearVelocityDefault{"VfxLinearVelocityDefault", -2.35f};
  Setting<float> VfxLinearMultiplier{"VfxLinearMultiplier", 9};

  // Takes the icon, and destroys the one before it.
  void SetUpRewardAnim(RectTransform& icon);
  // Destroys the icon.
  void Reset();

 private:
  Handle<GameObject> _icon;
};

}  // namespace qs::persistence_missions

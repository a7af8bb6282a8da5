#pragma once

#include "engine/graphics/particle_system.h"
#include "engine/scene/operation.h"

namespace qs::effects {

// Slows particles down, then pulls them to this object one after another. They disappear when they arrive.
class CollectionTrailMagnet final : public Component {
 public:
  static constexpr int kMaxParticles = 1000;  // further ones are left alone

  Ref<ParticleSystem> AffectedParticles{"AffectedParticles", Presence::Optional};
  Setting<bool> IsWorldPosition{"IsWorldPosition", true};  // whether the particles are simulated in world space
  Setting<float> VelocityDrag{"VelocityDrag", 4};
  Setting<float> MagnetDelay{"MagnetDelay", 2};  // the age in seconds at which the first particle leaves
  Setting<float> MagnetStrength{"MagnetStrength", 4};
  Setting<float> MinimumDistance{"MinimumDistance", 1};
  Setting<float> PerCoinTimeOffset{"PerCoinTimeOffset", 1};  // seconds between two particles

  void LaunchParticles();

 private:
  void OnLateUpdate() override;
  void MoveToTarget(Particle& particle, int index, Vector3 target, float seconds) const;

  Operation _launch{"LaunchParticles", &CollectionTrailMagnet::LaunchParticles};
};

}  // namespace qs::effects

#pragma once

#include "base/event.h"
#include "engine/graphics/particle_system.h"
#include "engine/scene/operation.h"

namespace qs::effects {

enum class ParticleAttractorTargetId {
  ParticleAttractor1 = 1,
  ParticleAttractor2,
  ParticleAttractor3,
  ParticleAttractor4,
  ParticleAttractor5,
  ParticleAttractor6,
  ParticleAttractor7,
  ParticleAttractor8,
  ParticleAttractor9,
};

// Marks the point towards which attractors with the same id pull. It may be in another template.
class ParticleAttractorTarget final : public Component {
 public:
  Setting<ParticleAttractorTargetId> AttractorId{"AttractorId", ParticleAttractorTargetId::ParticleAttractor1};
};

// Plays a particle system and, after a delay, steers its particles to a target. They must be simulated in world space.
class ParticleAttractor final : public Component {
 public:
  Setting<ParticleAttractorTargetId> AttractorId{"AttractorId", ParticleAttractorTargetId::ParticleAttractor1};
  Ref<qs::ParticleSystem> ParticleSystem{"ParticleSystem", Presence::Optional};
  Setting<float> AttractionEffectStartDelay{"AttractionEffectStartDelay", 1.5f};
  Setting<float> AttractionEffectDuration{"AttractionEffectDuration", 1.5f};
  Setting<float> AttractionSpeed{"AttractionSpeed", 20};
  Setting<float> DestroyParticleMinDistance{"DestroyParticleMinDistance", 3};
  Setting<bool> PlayOnStart{"PlayOnStart"};

  // Raised at every step of the attraction at which no particle is left.
  Event<> AttractionCompleted;

  void Play();
  void Stop();  // only stops the emission

 private:
  void OnStart() override;
  void OnDestroyed() override;

  bool FindTarget();
  Routine Attract(float delay);
  void StepAttraction();

  Operation _play{"Play", &ParticleAttractor::Play};
  Operation _stop{"Stop", &ParticleAttractor::Stop};
  Vector3 _target;
  RoutineHandle _attraction;
};

}  // namespace qs::effects

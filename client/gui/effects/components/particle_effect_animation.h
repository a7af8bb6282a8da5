#pragma once

#include <deque>

#include "engine/graphics/particle_system.h"
#include "engine/scene/operation.h"

namespace qs::effects {

enum class ParticleEffectCommand { Play, Stop, Replay, Clear };

// Lets animation events control particle systems by their index. The commands run in order at the end of the frame.
class ParticleEffectAnimation final : public Component {
 public:
  RefList<ParticleSystem> ParticleSystems{"particleSystems"};

  // Ignored while that system is alive.
  void PlayParticle(int index) { Queue(index, ParticleEffectCommand::Play); }
  void StopParticle(int index) { Queue(index, ParticleEffectCommand::Stop); }
  // Stops the system and plays it a frame later. Later commands wait for that.
  void ReplayParticle(int index) { Queue(index, ParticleEffectCommand::Replay); }
  void ClearParticle(int index) { Queue(index, ParticleEffectCommand::Clear); }

  // Whether any system has more than `value` particles.
  bool HasAtLeastParticles(int value) const;
  bool IsPlaying() const;

 private:
  struct ParticleEffectAction {
    Handle<ParticleSystem> System;
    ParticleEffectCommand Command;
  };

  ParticleSystem* SystemAt(int index) const;  // null if there is none
  void Queue(int index, ParticleEffectCommand command);
  Routine RunQueued();

  Operation _play{"PlayParticle", &ParticleEffectAnimation::PlayParticle};
  Operation _stop{"StopParticle", &ParticleEffectAnimation::StopParticle};
  Operation _replay{"ReplayParticle", &ParticleEffectAnimation::ReplayParticle};
  Operation _clear{"ClearParticle", &ParticleEffectAnimation::ClearParticle};
  std::deque<ParticleEffectAction> _actionQueue;
  RoutineHandle _pass;
};

}  // namespace qs::effects

/*
 * Runs play, stop, clear and replay commands on particle systems in the order they were queued.
 * The first command starts a pass, a routine that works through the queue until it is empty, and
 * later commands join it. A replay holds up the commands behind it for a frame.
 */
#include "client/gui/effects/components/particle_effect_animation.h"

#include <algorithm>
#include <utility>

#include "engine/scene/routine_runner.h"

template class qs::KnownComponent<qs::effects::ParticleEffectAnimation>;

namespace qs::effects {

bool ParticleEffectAnimation::HasAtLeastParticles(int value) const {
  return std::ranges::any_of(ParticleSystems, [&](const auto& each) { return each && each->ParticleCount() > value; });
}

bool ParticleEffectAnimation::IsPlaying() const { return RoutineRunner::IsRunning(_pass); }

ParticleSystem* ParticleEffectAnimation::SystemAt(int index) const {
  // An index outside the list gives null, which Queue takes as a command to drop.
  return index >= 0 && std::cmp_less(index, ParticleSystems.size()) ? ParticleSystems[index].Get() : nullptr;
}

void ParticleEffectAnimation::Queue(int index, ParticleEffectCommand command) {
  if (!IsPlaying()) {
    _actionQueue.clear();  // a pass that was stopped by deactivation leaves its commands behind
    _pass = StartRoutine(RunQueued());
  }
  ParticleSystem* system = SystemAt(index);
  // A system is tested for being alive when the command is queued, not when it runs.
  if (!system || (command == ParticleEffectCommand::Play && system->IsAlive())) return;
  _actionQueue.push_back({system, command});
}

// A command that arrives while a replay waits joins the current pass.
Routine ParticleEffectAnimation::RunQueued() {
  // Queue starts the pass before it pushes the command, so without this wait the queue could still
  // be empty here.
  co_yield Wait::EndOfFrame();
  while (!_actionQueue.empty()) {
    const ParticleEffectAction action = _actionQueue.front();
    _actionQueue.pop_front();
    if (!action.System) continue;
    switch (action.Command) {
      case ParticleEffectCommand::Play:
        action.System->Play();
        break;
      case ParticleEffectCommand::Stop:
        action.System->Stop();
        break;
      case ParticleEffectCommand::Clear:
        action.System->Clear();
        break;
      case ParticleEffectCommand::Replay:
        action.System->Stop();
        co_yield Wait::NextFrame();
        // Tested again, since the system may have been destroyed during the wait.
        if (action.System) action.System->Play();
        break;
    }
  }
}

}  // namespace qs::effects

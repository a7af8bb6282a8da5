/*
 * Pulls the particles of a system towards a target in the scene that has the same AttractorId.
 * OnStart looks up the target and may start playing at once. Play starts the system and a routine,
 * which waits for a delay, then steers the particles frame by frame until the duration has run
 * out, and stops the system.
 */
#include "client/gui/effects/components/particle_attractor.h"

#include <utility>

#include "base/enum_name.h"
#include "base/log/log.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"

template class qs::KnownComponent<qs::effects::ParticleAttractorTarget>;
template class qs::KnownComponent<qs::effects::ParticleAttractor>;

namespace qs::effects {

void ParticleAttractor::OnStart() {
  if (FindTarget() && PlayOnStart) Play();
}

void ParticleAttractor::OnDestroyed() {
  if (!_attraction) return;
  StopRoutine(_attraction);
  Stop();
}

bool ParticleAttractor::FindTarget() {
  for (const auto* each : Owner().GetScene()->FindAll<ParticleAttractorTarget>()) {
    if (*each->AttractorId != *AttractorId) continue;
    // The first match wins. Its position is copied, so a target that moves later is not followed.
    _target = each->Rect().Position();
    return true;
  }
  Log::Info(this, "Could not find ParticleAttractor with id: [{0}", EnumName(*AttractorId));
  return false;
}

void ParticleAttractor::Play() {
  if (!ParticleSystem) return;
  ParticleSystem->Play();
  StopRoutine(_attraction);  // an earlier attraction would stop the system too soon
  _attraction = StartRoutine(Attract(AttractionEffectStartDelay));
}

void ParticleAttractor::Stop() {
  if (ParticleSystem) ParticleSystem->Stop();
}

Routine ParticleAttractor::Attract(float delay) {
  co_yield Wait::ForSeconds(delay);
  // The system is tested in each round, because it may be destroyed while the routine waits for
  // the next frame.
  for (float elapsed = 0; elapsed < AttractionEffectDuration && ParticleSystem;) {
    StepAttraction();
    elapsed += Engine::Current().Time().Delta;
    co_yield Wait::EndOfFrame();
  }
  Stop();
}

void ParticleAttractor::StepAttraction() {
  auto particles = ParticleSystem->Particles();
  if (particles.empty()) return AttractionCompleted();
  for (Particle& each : particles) {
    const Vector3 way = _target - each.Position;
    if (way.Length() <= DestroyParticleMinDistance) each.RemainingLifetime = 0;
    // The velocity is replaced and not added to, so earlier motion is lost and the particle heads
    // straight for the target at AttractionSpeed.
    each.Velocity = way.Normalised() * *AttractionSpeed;
  }
  ParticleSystem->SetParticles(std::move(particles));
}

}  // namespace qs::effects

/*
 * Simulates particles frame by frame. OnUpdate first moves the particles and removes expired ones,
 * then emits what the rate and the bursts call for, and last records trail points, so a new
 * particle's trail begins where it starts. Particles in world space take on the object's transform
 * when NewParticle makes them; local ones stay relative to the object.
 */
#include "engine/graphics/particle_system.h"

#include <algorithm>
#include <cmath>

#include "engine/device/random.h"
#include "engine/engine.h"
#include "engine/platform.h"

namespace qs {

template class KnownComponent<ParticleSystem>;

namespace {

// A Duration of 0 would make each step in EmitDue 0 long, and a looping system would never leave
// its while loop.
constexpr float kShortestRound = 0.05f;

}  // namespace

std::vector<ParticleSystem*> ParticleSystem::Reached(Reach reach) {
  if (reach == Reach::Own) return {this};
  return Owner().GetAllInChildren<ParticleSystem>(Search::All);
}

void ParticleSystem::Play(Reach reach) {
  for (ParticleSystem* each : Reached(reach)) {
    // A system that is already emitting keeps its place in the loop instead of starting again.
    if (!each->IsLive() || each->_isEmitting) continue;
    each->_isEmitting = true;
    each->_time = 0;
    each->_owed = 0;
  }
}

void ParticleSystem::Stop(Reach reach) {
  for (ParticleSystem* each : Reached(reach)) each->_isEmitting = false;
}

void ParticleSystem::Clear(Reach reach) {
  for (ParticleSystem* each : Reached(reach)) {
    each->_particles.clear();
    each->_trails.clear();
  }
}

bool ParticleSystem::IsAlive(Reach reach) {
  const auto systems = Reached(reach);
  return std::any_of(systems.begin(), systems.end(),
                     [](const ParticleSystem* each) { return each->_isEmitting || !each->_particles.empty(); });
}

void ParticleSystem::Emit(int count) {
  while (count-- > 0) Emit(NewParticle());
}

void ParticleSystem::Emit(Particle particle) {
  if (ParticleCount() >= MaxParticles) return;
  // This replaces any id the caller set, since trails are found by id and must not be mixed up.
  particle.Id = ++_lastId;
  _particles.push_back(particle);
}

Particle ParticleSystem::NewParticle() const {
  IRandom& random = Platform::Get<IRandom>();
  const Vector3 outwards = Quaternion::Euler({0, 0, random.Real(0, 360)}) * Vector3(1, 0);
  // The square root spreads the starts evenly over the disc. A draw of 0.25 gives half the radius,
  // and the circle within that holds a quarter of the area.
  const Vector3 start = outwards * (*ShapeRadius * std::sqrt(random.Real(0, 1)));
  const Vector3 spread = ScalingMode == Scaling::Shape ? Rect().Scale() : Vector3(1, 1, 1);

  Particle particle;
  particle.Position = start * spread;
  particle.Velocity = outwards * StartSpeed;
  if (SimulationSpace == Space::World) {
    // With Scaling::Shape, spread has already applied the scale and ShownScale returns 1, so it
    // does not count twice.
    particle.Position = Rect().Position() + Rect().Rotation() * (particle.Position * ShownScale());
    particle.Velocity = Rect().Rotation() * particle.Velocity;
  }
  particle.Size = Vector3(1, 1, 1) * StartSize;
  particle.Rotation = StartRotation;
  particle.Tint = *StartColor;
  particle.StartLifetime = particle.RemainingLifetime = StartLifetime;
  return particle;
}

void ParticleSystem::SetParticles(std::vector<Particle> particles) {
  _particles = std::move(particles);
  if (ParticleCount() > MaxParticles) _particles.resize(static_cast<std::size_t>(std::max(*MaxParticles, 0)));
}

const std::vector<ParticleSystem::TrailPart>& ParticleSystem::TrailOf(const Particle& particle) const {
  // It is static because the function returns a reference to it.
  static const std::vector<TrailPart> none;
  const auto found = _trails.find(particle.Id);
  return found == _trails.end() ? none : found->second;
}

Vector3 ParticleSystem::ShownScale() const {
  switch (*ScalingMode) {
    case Scaling::Hierarchy:
      return Rect().Scale();
    case Scaling::Local:
      return Rect().LocalScale();
    case Scaling::Shape:
      break;
  }
  return {1, 1, 1};
}

void ParticleSystem::OnEnabled() {
  if (PlayOnAwake) Play(Reach::Own);
}

void ParticleSystem::OnDisabled() {
  Stop(Reach::Own);
  Clear(Reach::Own);
}

void ParticleSystem::OnUpdate(float seconds) {
  Move(seconds);
  if (_isEmitting) EmitDue(seconds);
  LeaveTrails();
}

void ParticleSystem::Move(float seconds) {
  const Vector3 pull =
      SimulationSpace == Space::World ? Rect().Rotation() * *VelocityOverLifetime : *VelocityOverLifetime;
  for (Particle& each : _particles) {
    each.Position = each.Position + (each.Velocity + pull) * seconds;
    each.RemainingLifetime -= seconds;
  }
  std::erase_if(_particles, [](const Particle& each) { return each.RemainingLifetime <= 0; });
}

void ParticleSystem::EmitDue(float seconds) {
  const float duration = std::max(*Duration, kShortestRound);
  int count = 0;
  // Each pass covers the rest of the frame or of the loop, whichever is shorter. With a Duration
  // of 5, a frame of 0.5 seconds that starts at 4.8 uses 0.2 seconds up to the end and, if Loop is
  // set, 0.3 in the next round.
  while (_isEmitting && seconds > 0) {
    const float until = std::min(_time + seconds, duration);
    // If Duration was set below the current time, the step is 0 instead of negative and the round
    // ends at once.
    const float step = std::max(until - _time, 0.0f);
    count += CountBursts(_time, until);
    _owed += step * RateOverTime;
    _time = until;
    seconds -= step;
    if (_time < duration) break;
    _isEmitting = Loop;
    _time = 0;
  }
  const int room = std::max(MaxParticles - ParticleCount(), 0);
  // Only whole particles are emitted: at a rate of 10, a frame of 0.25 seconds owes 2.5, so two
  // appear and 0.5 is carried over.
  count += static_cast<int>(std::min(_owed, static_cast<float>(room)));
  // Whole particles that found no room are dropped too, so a full system does not save them up and
  // release them all later.
  _owed -= std::floor(_owed);
  Emit(std::min(count, room));
}

int ParticleSystem::CountBursts(float from, float to) const {
  int count = 0;
  for (const auto& burst : Bursts) {
    for (int cycle = 0; cycle < burst->Cycles; ++cycle) {
      const float time = burst->Time + static_cast<float>(cycle) * burst->Interval;
      // The range includes its start but not its end. A burst at 0.5 is left out of the step from
      // 0.4 to 0.5 and counted in the one that begins at 0.5.
      if (time >= to) break;
      if (time >= from) count += burst->Count;
    }
  }
  return count;
}

void ParticleSystem::LeaveTrails() {
  if (TrailLifetime <= 0) return _trails.clear();
  const double now = Engine::Current().Time().SinceStart;
  std::unordered_map<int, std::vector<TrailPart>> trails;
  for (const Particle& each : _particles) {
    // Only trails of existing particles move to the new map; the others disappear with the old
    // one.
    auto& trail = trails[each.Id] = std::move(_trails[each.Id]);
    std::erase_if(trail, [=](const TrailPart& part) { return part.Until <= now; });
    // A resting particle adds no repeated points while its last one is still there.
    if (trail.empty() || trail.back().Position != each.Position) {
      // With a TrailLifetime of 0.2 and a particle lifetime of 5 seconds, a point stays for 1
      // second.
      trail.push_back({each.Position, now + static_cast<double>(TrailLifetime * each.StartLifetime)});
    }
  }
  _trails = std::move(trails);
}

}  // namespace qs

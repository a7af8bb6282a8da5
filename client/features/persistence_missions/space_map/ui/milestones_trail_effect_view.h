#pragma once

#include <functional>

#include "engine/graphics/particle_system.h"

namespace qs::persistence_missions {

// Draws the way between two rewards: a particle that leaves a trail flies along it once.
class PersistenceSpaceMapMilestonesTrailEffectView final : public Component {
 public:
  using Path = std::function<Vector3(float)>;  // from a fraction of the length to a point in the world

  Setting<float> Speed{"_speed"};  // in lengths of the path a second
  Ref<ParticleSystem> Particles{"_particleSystem"};

  void SetPath(Path path);

 private:
  void OnUpdate(float seconds) override;
  Vector3 PlaceOf(float position) const;

  Path _path;  // null once the particle has arrived
  float _position = 0;
};

}  // namespace qs::persistence_missions

#pragma once

#include <unordered_map>
#include <vector>

#include "engine/motion/curve.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs {

struct Particle {
  Vector3 Position;  // in simulation space, like Velocity
  Vector3 Velocity;
  Vector3 Size{1, 1, 1};
  float Rotation = 0;  // in degrees, clockwise
  Color32 Tint;
  float StartLifetime = 5;  // in seconds
  float RemainingLifetime = 5;
  int Id = 0;  // stable, and unique within a system
};

struct ParticleBurst {
  Setting<float> Time{"Time"};  // seconds after the start of each loop
  Setting<int> Count{"Count"};
  Setting<int> Cycles{"Cycles", 1};
  Setting<float> Interval{"Interval", 0.01f};  // between cycles
};

// Pictures for the particles, in a grid on one texture.
struct TextureSheet {
  enum class Rows { WholeSheet, SingleRow };

  Setting<bool> Enabled{"Enabled"};
  Setting<int> TilesX{"TilesX", 1};
  Setting<int> TilesY{"TilesY", 1};
  Setting<Rows> Animation{"Animation", Rows::WholeSheet};
  Setting<int> RowIndex{"RowIndex"};
  Setting<float> CycleCount{"CycleCount", 1};     // in a particle's life
  Setting<Curve> FrameOverTime{"FrameOverTime"};  // from the first picture at 0 to the last at 1
};

// Emits and moves particles. The simulation is simple: particles start at a random point on a disc, fly outwards and
// drift with VelocityOverLifetime. A new system emits nothing by itself until its rate or bursts are set.
class ParticleSystem : public Component {
 public:
  enum class Space { Local, World };
  // Which scale applies to particles: the world scale, the local scale, or none (Shape scales only the start area).
  enum class Scaling { Hierarchy, Local, Shape };

  Setting<float> Duration{"Duration", 5};  // seconds of one loop
  Setting<bool> Loop{"Loop"};
  Setting<bool> PlayOnAwake{"PlayOnAwake"};  // plays when it is enabled
  Setting<int> MaxParticles{"MaxParticles", 1000};
  Setting<Space> SimulationSpace{"SimulationSpace", Space::Local};
  Setting<Scaling> ScalingMode{"ScalingMode", Scaling::Local};

  Setting<float> StartLifetime{"StartLifetime", 5};
  Setting<float> StartSpeed{"StartSpeed", 5};
  Setting<float> StartSize{"StartSize", 1};
  Setting<float> StartRotation{"StartRotation"};
  Setting<Color> StartColor{"StartColor"};

  Setting<float> RateOverTime{"RateOverTime"};  // particles a second
  RecordList<ParticleBurst> Bursts{"Bursts"};
  Setting<float> ShapeRadius{"ShapeRadius", 1};
  Setting<Vector3> VelocityOverLifetime{"VelocityOverLifetime"};  // added to each particle's own
  Record<TextureSheet> Sheet{"TextureSheetAnimation"};
  Setting<float> TrailLifetime{"TrailLifetime"};  // a fraction of the particle's lifetime; 0 means no trail

  // By default these calls also apply to the systems on descendant objects.
  enum class Reach { Own, WithChildren };
  void Play(Reach reach = Reach::WithChildren);
  void Stop(Reach reach = Reach::WithChildren);  // stops emitting; existing particles remain
  void Clear(Reach reach = Reach::WithChildren);
  // Whether the system is emitting or still has particles.
  bool IsAlive(Reach reach = Reach::WithChildren);
  bool IsEmitting() const { return _isEmitting; }

  // Emits even while the system is stopped, but never beyond MaxParticles.
  void Emit(int count);
  void Emit(Particle particle);
  Particle NewParticle() const;  // initialised from the settings

  int ParticleCount() const { return static_cast<int>(_particles.size()); }
  const std::vector<Particle>& Particles() const { return _particles; }
  // A particle without remaining lifetime is removed in the next frame.
  void SetParticles(std::vector<Particle> particles);

  // A particle's past positions, oldest first, in simulation space.
  struct TrailPart {
    Vector3 Position;
    double Until = 0;  // the engine time at which it expires
  };
  const std::vector<TrailPart>& TrailOf(const Particle& particle) const;

  // The scale at which the simulation is drawn.
  Vector3 ShownScale() const;

  void OnEnabled() override;
  void OnUpdate(float seconds) override;
  void OnDisabled() override;

 private:
  std::vector<ParticleSystem*> Reached(Reach reach);
  void Move(float seconds);
  void LeaveTrails();
  void EmitDue(float seconds);
  // How many particles the bursts emit between two times of a loop.
  int CountBursts(float from, float to) const;

  std::vector<Particle> _particles;
  std::unordered_map<int, std::vector<TrailPart>> _trails;  // by the particle's id
  int _lastId = 0;
  bool _isEmitting = false;
  float _time = 0;  // since the start of the current loop
  float _owed = 0;  // the fraction of a particle carried over to the next frame
};

}  // namespace qs

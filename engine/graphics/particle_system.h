#pragma once

#include <unordered_map>
#include <vector>

#include "engine/motion/curve.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs {

struct Particle {
  Vector3 Position;  // and velocity: in the space of the simulation
  Vector3 Velocity;
  Vector3 Size{1, 1, 1};
  float Rotation = 0;  // in degrees, clockwise
  Color32 Tint;
  float StartLifetime = 5;  // in seconds
  float RemainingLifetime = 5;
  int Id = 0;  // stays the same for one particle of a system
};

struct ParticleBurst {
  Setting<float> Time{"Time"};  // after the start of each round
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

// Many small things that come from the object, move and vanish. It is plain in what it simulates: particles start
// somewhere on a disc, fly outwards and are pulled along. A new system emits nothing by itself until its rate or bursts
// are set.
class ParticleSystem : public Component {
 public:
  enum class Space { Local, World };
  // What makes particles larger: all scales above, the object's own, or none; then they only start farther apart.
  enum class Scaling { Hierarchy, Local, Shape };

  Setting<float> Duration{"Duration", 5};  // seconds of one round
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
  Setting<float> TrailLifetime{"TrailLifetime"};  // as a share of the particle's; 0: it leaves no trail

  // With the systems on the objects below, unless told otherwise.
  enum class Reach { Own, WithChildren };
  void Play(Reach reach = Reach::WithChildren);
  void Stop(Reach reach = Reach::WithChildren);  // emits no more; what is there lives on
  void Clear(Reach reach = Reach::WithChildren);
  // Emits, or still has particles.
  bool IsAlive(Reach reach = Reach::WithChildren);
  bool IsEmitting() const { return _isEmitting; }

  // Whether it plays or not. None come once there are as many as there may be.
  void Emit(int count);
  void Emit(Particle particle);
  Particle NewParticle() const;  // as the settings say, at the object

  int ParticleCount() const { return static_cast<int>(_particles.size()); }
  const std::vector<Particle>& Particles() const { return _particles; }
  // One without remaining lifetime is gone in the next frame.
  void SetParticles(std::vector<Particle> particles);

  // Where the particle has been, the oldest place first; in the space of the simulation.
  struct TrailPart {
    Vector3 Position;
    double Until = 0;  // of the engine's time
  };
  const std::vector<TrailPart>& TrailOf(const Particle& particle) const;

  // How much larger than simulated things are seen.
  Vector3 ShownScale() const;

  void OnEnabled() override;
  void OnUpdate(float seconds) override;
  void OnDisabled() override;

 private:
  std::vector<ParticleSystem*> Reached(Reach reach);
  void Move(float seconds);
  void LeaveTrails();
  void EmitDue(float seconds);
  // How many particles the bursts of a round give in that time.
  int CountBursts(float from, float to) const;

  std::vector<Particle> _particles;
  std::unordered_map<int, std::vector<TrailPart>> _trails;  // by the particle's id
  int _lastId = 0;
  bool _isEmitting = false;
  float _time = 0;  // of the round
  float _owed = 0;  // a part of the next particle
};

}  // namespace qs

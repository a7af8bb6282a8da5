/*
 * Drives particle systems with engine steps of fixed length, so that counts and positions follow
 * from rate, lifetime and velocity. The fixture makes one system; the tests start it with Play or
 * hand it single particles through Emit. The last test skips the steps and checks the mesh that
 * the renderer makes from an emitted particle.
 */
#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/graphics/camera.h"
#include "engine/graphics/particle_renderer.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"

namespace qs {
namespace {

class ParticleTest : public testing::Test {
 protected:
  void Step(int frames = 1, float seconds = 0.1f) {
    while (frames-- > 0) _engine->Step(seconds);
  }

  // Declared before the engine, so it is constructed first and destroyed last.
  FakePlatform _platform;
  std::shared_ptr<Engine> _engine = Make<Engine>();
  ParticleSystem& _system = _engine->GetScene().Create("sparks").Add<ParticleSystem>();
};

TEST_F(ParticleTest, EmitsByRateAndBurstsUntilItsTimeIsOver) {
  _system.Duration = 1;
  _system.StartLifetime = 0.75f;
  _system.RateOverTime = 10;
  ParticleBurst& burst = _system.Bursts.Add();
  burst.Time = 0.5f;
  burst.Count = 20;
  burst.Cycles = 2;
  burst.Interval = 0.25f;
  // Time passing is not enough: without Play, the system stays dead.
  Step();
  EXPECT_FALSE(_system.IsAlive());
  _system.Play();
  EXPECT_TRUE(_system.IsAlive());
  Step(2, 0.25f);
  // Half a second at 10 per second gives 5. The burst due at 0.5 is not counted until the next
  // step.
  EXPECT_EQ(_system.ParticleCount(), 5);
  Step(1, 0.25f);
  // By 0.75 seconds the rate has given 7 whole particles, and the first cycle of the burst adds
  // 20.
  EXPECT_EQ(_system.ParticleCount(), 27);
  _system.MaxParticles = 40;
  Step(1, 0.25f);
  // The second cycle would bring the count above 40 even though the oldest few have run out, so
  // the limit shows. The duration of 1 second ends here too.
  EXPECT_EQ(_system.ParticleCount(), 40);
  EXPECT_FALSE(_system.IsEmitting());
  Step(3, 0.25f);
  EXPECT_FALSE(_system.IsAlive());

  _system.Loop = true;
  _system.Play();
  Step(8, 0.25f);
  EXPECT_TRUE(_system.IsEmitting());
}

TEST_F(ParticleTest, StopsAndClearsWithTheSystemsBelow) {
  auto& child = _system.Owner().AddChild("glow").Add<ParticleSystem>();
  child.RateOverTime = 10;
  _system.Play();
  Step(2);
  Step();
  EXPECT_GT(child.ParticleCount(), 0);
  _system.Stop();
  EXPECT_FALSE(child.IsEmitting());
  // Only the child still has particles, and by default the question includes the systems below.
  EXPECT_TRUE(_system.IsAlive());
  EXPECT_FALSE(_system.IsAlive(ParticleSystem::Reach::Own));
  _system.Clear();
  EXPECT_FALSE(_system.IsAlive());
}

TEST_F(ParticleTest, ParticlesAreReadAndWrittenBack) {
  Particle particle = _system.NewParticle();
  particle.Position = {1, 2, 100};
  particle.Velocity = {10, 0, 0};
  particle.StartLifetime = particle.RemainingLifetime = 9999;
  _system.Emit(particle);
  _system.VelocityOverLifetime = {0, 5, 0};
  _system.TrailLifetime = 1;
  Step();  // the particle is emitted
  Step(2);
  ASSERT_EQ(_system.ParticleCount(), 1);
  const float x = _system.Particles()[0].Position.X;
  // Three steps of 0.1 seconds move it by 10 * 0.3 = 3 from x = 1, and the velocity over lifetime
  // by 5 * 0.3 = 1.5 from y = 2.
  EXPECT_NEAR(x, 4, 0.01);
  EXPECT_NEAR(_system.Particles()[0].Position.Y, 3.5, 0.01);
  EXPECT_EQ(_system.TrailOf(_system.Particles()[0]).size(), 3u);

  // This is a copy, so the change counts only once SetParticles hands it back. The dead particle
  // is then removed by the next step, not at once.
  auto particles = _system.Particles();
  particles[0].RemainingLifetime = 0;
  _system.SetParticles(particles);
  EXPECT_EQ(_system.ParticleCount(), 1);
  Step();
  EXPECT_EQ(_system.ParticleCount(), 0);
}

TEST_F(ParticleTest, ShowsTheirPicturesTowardsTheCamera) {
  auto& camera = _engine->GetScene().Create("camera").Add<Camera>();
  auto& renderer = _system.Owner().Add<ParticleRenderer>();
  EXPECT_EQ(renderer.System.Get(), &_system);
  _system.Rect().SetPosition({100, 0, 10});
  _system.Rect().SetLocalScale({2, 2, 2});
  _system.Sheet->Enabled = true;
  _system.Sheet->TilesX = 4;
  _system.Sheet->TilesY = 2;
  Particle particle;
  particle.Position = {5, 0, 0};
  particle.Size = {1, 3, 1};
  particle.Rotation = 90;
  particle.RemainingLifetime = 2;  // of 5: the fifth picture
  _system.Emit(particle);
  const VertexBuffer mesh = renderer.Draw(camera).at(0);
  ASSERT_EQ(mesh.Vertices.size(), 4u);
  // The centre is at 100 + 5 * 2 = 110. Scaled by 2, the particle is 2 by 6, so its lower left
  // corner is at (-1, -3) from the centre; a clockwise quarter turn takes that to (-3, 1).
  const Vector3 lowerLeft = mesh.Vertices[0].Position - Vector3(110 - 3, 1, 10);
  EXPECT_LT(lowerLeft.Length(), 0.001f);
  // Three of 5 seconds have passed: 0.6 * 8 pictures = 4.8, so index 4. Pictures count from the
  // top row, which makes it the first of the bottom row.
  EXPECT_EQ(mesh.Vertices[0].Uv0, Vector4(0, 0, 0, 0));
  EXPECT_EQ(mesh.Vertices[2].Uv0, Vector4(0.25f, 0.5f, 0, 0));

  renderer.SetTrailMaterial(Make<Material>("Trail"));
  EXPECT_EQ(renderer.SharedMaterial(), nullptr);
  EXPECT_EQ(renderer.TrailMaterial()->Shader, "Trail");
}

}  // namespace
}  // namespace qs

/*
 * Runs the components that relay animation events and those that drive particles, and checks what
 * they leave in animators, particle systems and materials. A test opens or builds a component,
 * calls it directly or through a named operation, and steps the stage where the work is put off to
 * the end of the frame or later. One step lasts 1/32 second, so a particle with velocity 32 moves
 * one unit in it. The two suite names are aliases of one fixture, which gives each test its own
 * stage.
 */
#include "client/gui/effects/components/animation_behaviours.h"
#include "client/gui/effects/components/animation_event_handler.h"
#include "client/gui/effects/components/animation_internal_behaviour.h"
#include "client/gui/effects/components/collection_trail_magnet.h"
#include "client/gui/effects/components/hold_and_spin_bonus_fx_controller.h"
#include "client/gui/effects/components/particle_attractor.h"
#include "client/gui/effects/components/particle_effect_animation.h"
#include "client/gui/effects/components/particle_helpers.h"
#include "client/gui/effects/components/test/effect_test.h"
#include "engine/graphics/particle_renderer.h"
#include "engine/testing/log_lines.h"

namespace qs::effects {

namespace {

using AnimationRelays = EffectTest;
using ParticleEffects = EffectTest;

TEST_F(AnimationRelays, AStateIsATriggerByNameAndAnEventByNumber) {
  using State = DailyWheelAnimationState;
  // The scripted animator answers the trigger "Fireworks" by calling AnimationComplete with 2, the
  // number that stands for State::Fireworks on the way back.
  AnimatorScript::AddCall(AnimatorStimulus::Trigger("Fireworks"), "AnimationComplete", 2);
  GameObject& object = _stage.Canvas().AddChild("Wheel");
  auto& animation = object.Add<DailyWheelAnimation>();
  animation.Animator = &object.Add<Animator>();
  std::string heard;
  animation.AddListener(State::TransitionOut, [&] { heard += "out "; });
  // Removing a state's listeners from inside one of them also silences those registered after it,
  // so "second" is not heard even in the first round, and the second round adds nothing.
  animation.AddListener(State::Fireworks, [&] {
    animation.RemoveListener(State::Fireworks);
    heard += "first ";
  });
  animation.AddListener(State::Fireworks, [&] { heard += "second "; });
  for (int i = 0; i < 2; ++i) {
    animation.PlayAnimation(State::Fireworks);
    _stage.Step(2);
    EXPECT_EQ(heard, "first ");
  }
}

TEST_F(AnimationRelays, TheHandlerPassesEventsOnAndSetsFlags) {
  auto& handler = _stage.Open<AnimationEventHandler>();
  std::string heard;
  handler.OnCallback += [&](std::string name) { heard = name; };
  // The two operations use their string differently: Callback hands it to the listeners, while
  // Call takes it as the name of an animator flag and sets that to true.
  CallOperation(handler.Owner(), "Callback", "Shown");
  CallOperation(handler.Owner(), "Call", "IsOpen");
  EXPECT_EQ(heard, "Shown");
  EXPECT_TRUE(handler.Animator->GetBool("IsOpen"));
}

TEST_F(AnimationRelays, BothSideBoltsAreUnlockedTogether) {
  auto& bolts = _stage.Open<HoldAndSpinBonusFXController>();
  CallOperation(bolts.Owner(), "SetSideZarnelsPurple");
  EXPECT_TRUE(bolts.SideZarnelsLeft->GetBool("FeatureUnlocked"));
  EXPECT_TRUE(bolts.SideZarnelsRight->GetBool("FeatureUnlocked"));
}

TEST_F(AnimationRelays, QueuedStatesPlayAtTheEndOfTheFrame) {
  auto& queue = _stage.Open<AnimationInternalBehaviour>();
  const auto stateOf = [&](int index) { return queue.Animators[index]->CurrentState().Name; };
  // Spaces around the index are ignored, but those in the state's name count, hence " Blank"
  // below. Index 7 has no animator and is skipped without stopping the entries after it. "Late" is
  // queued after "Early" for the same animator, so it wins.
  for (const char* each : {"0,Early", "7,Nowhere", " 0 ,Late", "1, Blank"}) queue.PlayAnimation(each);
  EXPECT_NE(stateOf(0), AnimatorHash("Late"));
  _stage.Step();
  EXPECT_EQ(stateOf(0), AnimatorHash("Late"));
  EXPECT_EQ(stateOf(1), AnimatorHash(" Blank"));
  // A missing comma or an index that is no number fails at the call itself, not later when the
  // queue runs.
  EXPECT_THROW(queue.PlayAnimation("0"), FormatException);
  EXPECT_THROW(queue.PlayAnimation("x,Late"), FormatException);

  // Deactivating the object drops what is queued. The entry added after reactivation must still
  // play, so the component may not go on waiting for the pass that was cut off.
  queue.PlayAnimation("0,Dropped");
  queue.Owner().SetActive(false);
  queue.Owner().SetActive(true);
  queue.PlayAnimation("1,Again");
  _stage.Step();
  EXPECT_NE(stateOf(0), AnimatorHash("Dropped"));
  EXPECT_EQ(stateOf(1), AnimatorHash("Again"));
}

TEST_F(ParticleEffects, CommandsRunInOrderAndWaitForAReplay) {
  auto& commands = _stage.Open<ParticleEffectAnimation>();
  ParticleSystem& first = *commands.ParticleSystems[0];
  ParticleSystem& second = *commands.ParticleSystems[1];
  // Three particles are more than 2 but not more than 3, as the comparison is strict. They also
  // keep the system alive, which is why the Play below is ignored.
  first.Emit(3);
  EXPECT_TRUE(commands.HasAtLeastParticles(2));
  EXPECT_FALSE(commands.HasAtLeastParticles(3));
  commands.PlayParticle(0);
  commands.PlayParticle(9);
  EXPECT_TRUE(commands.IsPlaying()) << "even an ignored command starts a pass";
  _stage.Step();
  EXPECT_FALSE(first.IsEmitting()) << "it was still alive";

  first.Play();
  // The first frame only stops the first system. The Play for the second waits behind the replay,
  // so for this one frame neither emits.
  commands.ReplayParticle(0);
  commands.PlayParticle(1);
  _stage.Step();
  EXPECT_FALSE(first.IsEmitting() || second.IsEmitting());
  // Queued while the replay is pending, this runs last in the next frame: play the first, play the
  // second, clear the first. Clearing removes the particles but leaves the emission on.
  commands.ClearParticle(0);
  _stage.Step();
  EXPECT_TRUE(first.IsEmitting() && second.IsEmitting());
  EXPECT_EQ(first.ParticleCount(), 0);

  commands.StopParticle(1);
  _stage.Step();
  EXPECT_FALSE(second.IsEmitting() || commands.IsPlaying());
}

TEST_F(ParticleEffects, AnAttractorFindsItsTargetAmongOthers) {
  Open<ParticleAttractorTarget>(R"("AttractorId": 1)").Rect().SetPosition({-500, 0});
  Open<ParticleAttractorTarget>(R"("AttractorId": 2)").Rect().SetPosition({12, 16});
  const auto open = [&](const std::string& id) -> ParticleAttractor& {
    return Open<ParticleAttractor>(R"("ParticleSystem": "/Sparks", "PlayOnStart": true, "AttractorId": )" + id,
                                   Child("Sparks", "ParticleSystem"));
  };
  const LogLines log;
  // No target has id 3, so the system does not start even though PlayOnStart is set, and one line
  // is logged.
  EXPECT_FALSE(open("3").ParticleSystem->IsEmitting());
  EXPECT_THAT(log(),
              testing::ElementsAre(testing::EndsWith("Could not find ParticleAttractor with id: [ParticleAttractor3")));

  auto& attractor = open("2");
  ParticleSystem& sparks = *attractor.ParticleSystem;
  int completions = 0;
  attractor.AttractionCompleted += [&] { ++completions; };
  sparks.SetParticles({Particle()});
  // The attraction starts after 1.5 seconds by default, so at 1.25 the particle is still at rest
  // and at 1.75 it is under way.
  _stage.Wait(1.25f);
  EXPECT_EQ(sparks.Particles().at(0).Velocity, Vector3());
  _stage.Wait(0.5f);
  // The target lies 20 units from the origin, as 12² + 16² = 20², and the default speed is 20, so
  // the velocity equals the offset to the target.
  EXPECT_TRUE(IsAt(sparks.Particles().at(0).Velocity, Vector3(12, 16)));
  EXPECT_EQ(completions, 0);
  // The particle vanishes 3 units before the target, after 17 / 20 = 0.85 seconds of flight. The
  // event then comes at each further step, so it is counted twice while the system still emits;
  // the emission ends when the 1.5 seconds of attraction are over.
  _stage.WaitUntil([&] { return completions == 2; }, 1);
  EXPECT_TRUE(sparks.IsEmitting());
  _stage.Wait(1);
  EXPECT_FALSE(sparks.IsEmitting());

  attractor.Play();
  // Only the component is destroyed. The system outlives it and would go on emitting if the
  // attractor did not stop it.
  Destroy(attractor);
  _stage.Step();
  EXPECT_FALSE(sparks.IsEmitting());
}

TEST_F(ParticleEffects, TheMagnetTakesParticlesOneAfterAnother) {
  auto& magnet = _stage.Open<CollectionTrailMagnet>();
  ParticleSystem& coins = *magnet.AffectedParticles;
  magnet.IsWorldPosition = false;
  coins.Rect().SetLocalPosition({-80, 0});
  coins.SetParticles({{.RemainingLifetime = 2.5f}, {.Velocity = {0, 32}, .RemainingLifetime = 2.5f}});
  _stage.Step();
  // Only the first particle is pulled in this step. The second moves on by its own 32 / 32 = 1
  // unit and is slowed from 32 to 28.
  EXPECT_TRUE(IsAt(coins.Particles()[0].Position, Vector3(10, 0)));
  EXPECT_TRUE(IsAt(coins.Particles()[1].Position, Vector3(0, 1)));
  EXPECT_TRUE(IsAt(coins.Particles()[1].Velocity, Vector3(0, 28)));
  // Both particles have 2.5 seconds to live, so one that is gone this early was taken by the
  // magnet and did not expire.
  _stage.WaitUntil([&] { return coins.ParticleCount() == 1; }, 1.25f);

  // The limit is raised to make room for 1001 particles. One step handles the first 1000, so index
  // 999 is slowed and index 1000 keeps its velocity.
  coins.MaxParticles = 2000;
  coins.SetParticles(std::vector<Particle>(1001, {.Velocity = {0, 32}}));
  _stage.Step();
  EXPECT_EQ(coins.Particles().at(999).Velocity.Y, 28);
  EXPECT_EQ(coins.Particles().at(1000).Velocity.Y, 32);
}

TEST_F(ParticleEffects, HelpersTieASystemToItsRectangleAndLayer) {
  _stage.Canvas().Add<CanvasScaler>().ReferencePixelsPerUnit = 2.5f;
  const auto skeleton = GrowTemplate<ParticleMask>();
  const auto material = Make<Material>("Masked");
  // The field is private, so the test reaches it by name through the type's field table, which
  // expects a pointer to the Component base.
  const auto* field = ComponentType::Of<ParticleMask>().Fields().Find("_material");
  dynamic_cast<Asset<Material>&>(field->In(static_cast<Component*>(skeleton->Get<ParticleMask>()))) = material;
  skeleton->Add<ParticleSystemRectTransformShape>();
  skeleton->Add<ParticleLayerOverride>();
  skeleton->AddChild("Shown").Add<ParticleRenderer>();
  skeleton->AddChild("Hidden").Add<ParticleRenderer>().Owner().SetActive(false);
  skeleton->Rect().SetAnchors({0, 0}, {0, 0});
  skeleton->Rect().SetAnchoredPosition({200, 100});
  skeleton->Rect().SetSizeDelta({80, 40});

  const GameObject& object = _stage.Open(*skeleton);
  // Half of the width of 80.
  EXPECT_EQ(*object.Get<ParticleSystem>()->ShapeRadius, 40);
  EXPECT_EQ(object.Child(0).Get<Renderer>()->GetSorting(), (Sorting{"Popup_Middle", 50}));
  // The inactive child is passed over and keeps the default sorting.
  EXPECT_EQ(object.Child(1).Get<Renderer>()->GetSorting(), Sorting());
  EXPECT_EQ(material->GetInt("_PixelsPerUnit"), 2);
  // The lower left corner and the size, both times 2.5: the centre (200, 100) less half of (80,
  // 40) is (160, 80), which gives 400 and 200, and the size gives 200 and 100. The integer
  // property above holds 2, but the rectangle is scaled by the full 2.5.
  EXPECT_EQ(material->GetVector("_Rect"), (Vector4{400, 200, 200, 100}));
}

}  // namespace

}  // namespace qs::effects

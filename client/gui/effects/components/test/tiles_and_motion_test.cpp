/*
 * Drives tile parts and idle animations on a fake platform and compares their poses, colours and
 * texts with values worked out by hand. The tests open components from template settings, or add
 * them in code, then call them directly or let the shared _stage wait or step before reading the
 * result. TileEffects and IdleMotion are two suite names for one fixture. Where motion is random,
 * the test fills Random->Reals before it opens the component, in the order in which the values
 * will be drawn.
 */
#include <cmath>

#include "client/gui/effects/components/game_tile_parts.h"
#include "client/gui/effects/components/idle_tweens.h"
#include "client/gui/effects/components/test/effect_test.h"
#include "client/gui/effects/components/text_lerp_utility.h"
#include "client/gui/effects/components/tile_light_controller.h"
#include "client/gui/effects/components/tint_manager.h"
#include "client/gui/effects/components/ui_basic_movement.h"
#include "client/gui/effects/components/wigglers.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_random.h"
#include "engine/testing/log_lines.h"
#include "engine/ui/masks.h"

namespace qs::effects {

namespace {

using TileEffects = EffectTest;
using IdleMotion = EffectTest;

TEST_F(TileEffects, OnlyADynamicLightFadesWithTheTile) {
  auto& light = _stage.Open<TileLightController>();
  const Color& shown = light.LightImage->Tint;
  const Color red{1, 0, 0, 1};
  light.SetOpaqueTileLightColor(red);
  // Without a dynamic light, collapsing must leave the colour alone. One second is twice the
  // transition length, so any fade would be over by then.
  light.SetExpanded(false);
  _stage.Wait(1);
  EXPECT_EQ(shown, red);

  // The tile is already collapsed, so the light disappears at once, with no step in between. Only
  // the alpha changes.
  light.SetHasDynamicLight(true);
  EXPECT_EQ(shown, red.WithAlpha(0));
  light.SetExpanded(true);
  // Halfway through the 0.5 seconds, any alpha strictly between the ends will do, so the test does
  // not depend on the easing.
  _stage.Wait(0.25f);
  EXPECT_THAT(shown.A, testing::AllOf(testing::Gt(0), testing::Lt(1)));
  _stage.Wait(0.25f);
  EXPECT_EQ(shown, red);
  light.SetExpanded(false);
  _stage.Wait(0.5f);
  EXPECT_EQ(shown, red.WithAlpha(0));
}

TEST_F(TileEffects, TheLogoMovesAndScalesByItsKind) {
  const std::string scales =
      R"("SmallTileBigLogoScale": 0.2, "TallTileBigLogoScale": 0.4, "HugeTileBigLogoScale": 0.8)";
  auto& scaler = Open<GameTileLogoScaler>(scales);
  auto& logo = Open<GameTileLogoController>(scales + R"(, "OriginalPosition": [5, 100], "IsBigLogoMasked": false,
      "TallTileBigLogoVerticalOffset": 20, "HugeTileBigLogoVerticalOffset": 40, "ExpandedTileBigLogoVerticalOffset": 80,
      "LogoMask": "/Mask")",
                                            Child("Mask", "RectMask"));
  // The factor blends between two ends chosen by the kind. Kind 0 goes from small to tall: scale
  // 0.2 + 0.25 * 0.2 = 0.25, y 100 + 0.25 * 20 = 105. Kind 1.7 counts as tall and goes to the
  // expanded tile with scale 1: 0.4 + 0.25 * 0.6 = 0.55, y 120 + 0.25 * 60 = 135. For kinds 3 and
  // 9 the logo goes from huge to tall, 0.8 - 0.25 * 0.4 = 0.7, but the scaler from huge to 1.
  // Factors -1 and 2 are clamped to 0 and 1.
  const struct {
    float Kind, Factor, Y, Scale, ScalerScale;
  } cases[] = {{0, 0.25f, 105, 0.25f, 0.25f}, {1.7f, 0.25f, 135, 0.55f, 0.55f}, {2, 0.25f, 150, 0.85f, 0.85f},
               {3, 0.25f, 135, 0.7f, 0.85f},  {9, -1, 140, 0.8f, 0.8f},         {9, 2, 120, 0.4f, 1}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Kind);
    logo.TileType = each.Kind;
    logo.VerticalOffsetFactor = each.Factor;
    logo.ScaleFactor = each.Factor;
    scaler.TileType = each.Kind;
    scaler.Factor = each.Factor;
    _stage.Canvas().GetInChildren<IAnimatedGameTilePart>()->UpdateAnimation();
    _stage.Step();
    EXPECT_TRUE(IsAt(logo.Rect().AnchoredPosition(), Vector3(5, each.Y)));
    EXPECT_FLOAT_EQ(logo.Rect().LocalScale().Y, each.Scale);
    EXPECT_FLOAT_EQ(scaler.Rect().LocalScale().Y, each.ScalerScale);
  }
  EXPECT_FALSE(logo.Owner().GetInChildren<RectMask>()->IsEnabled());
}

TEST_F(TileEffects, TheBackgroundMovesOnlyWhenItsFactorChanges) {
  auto& background = Open<GameTileBackgroundController>(
      R"("TileBackgroundAnchor": [0, 1], "TileBackgroundOffset": [40, -20], "OffsetFactor": 0.5)");
  background.UpdateAnimation();
  EXPECT_EQ(background.Rect().Pivot(), (Vector2{0, 1}));
  EXPECT_EQ(background.Rect().AnchorMax(), (Vector2{0, 1}));
  // The factor is still 0.5, so the next update ignores the new offset and the position stays at
  // 0.5 * (40, -20).
  background.TileBackgroundOffset = {8, 8};
  background.UpdateAnimation();
  EXPECT_EQ(background.Rect().AnchoredPosition(), (Vector2{20, -10}));
  // A changed factor brings the new offset in. It is clamped to 1, hence (8, 8) and not (24, 24).
  background.OffsetFactor = 3;
  background.UpdateAnimation();
  EXPECT_EQ(background.Rect().AnchoredPosition(), (Vector2{8, 8}));
}

TEST_F(IdleMotion, WigglersFollowTheirWavesAndComeToRest) {
  const std::string waves = R"("ShouldWiggle": true, "Speed": 2, "Intensity": 3)";
  auto& position = Open<Wiggler>(waves + R"(, "TimeOffset": 1, "WiggleX": false)");
  auto& pivot = Open<PivotWiggler>(waves + R"(, "XAxis": [0, 2], "YAxis": [1, 0], "DefaultPivot": [0, 1])");
  auto& rotator = Open<WigglerRotator>(waves);
  position.Rect().SetLocalPosition({7, 7, 7});
  _stage.WaitUntil([&] { return _stage.Engine().Time().SinceStart >= 1; });
  // At one second the phase is 2 * 1, and the waves run at 0.9 and 1.1 times that. The first
  // wiggler's TimeOffset makes its phase 2 * (1 + 1) = 4, so its y wave is at 4.4, while x keeps
  // its 7 because WiggleX is off.
  const Vector2 wave{3 * std::sin(1.8f), 3 * std::sin(2.2f)};
  EXPECT_TRUE(IsAt(position.Rect().LocalPosition(), Vector3(7, 3 * std::sin(4.4f), 7)));
  // XAxis sends the x wave to the pivot's y with weight 2, and YAxis sends the y wave to its x.
  // Both swing about CenterPivot, not DefaultPivot.
  EXPECT_TRUE(IsAt(pivot.Rect().Pivot(), Vector3(0.5f + wave.Y, 0.5f + 2 * wave.X)));
  EXPECT_TRUE(IsAt(rotator.Rect().LocalPosition(), wave));
  EXPECT_NE(rotator.Rect().LocalRotation(), Quaternion());
  // A rotated unit vector keeps its length only if the quaternion is normalised.
  EXPECT_NEAR((rotator.Rect().LocalRotation() * Vector3(1, 0)).Length(), 1, 0.001f);

  // At rest the rotator restores its rotation but not its position, which stays at the last wave.
  for (BaseWiggler* each : _stage.Canvas().GetAllInChildren<BaseWiggler>()) each->ShouldWiggle = false;
  _stage.Step();
  EXPECT_EQ(position.Rect().LocalPosition(), Vector3());
  EXPECT_EQ(pivot.Rect().Pivot(), (Vector2{0, 1}));
  EXPECT_EQ(rotator.Rect().LocalRotation(), Quaternion());
  EXPECT_TRUE(IsAt(rotator.Rect().LocalPosition(), wave));
}

TEST_F(IdleMotion, ARotatorNeverTurnsAway) {
  auto& rotator = Open<WigglerRotator>(R"("ShouldWiggle": true, "Intensity": 0.7)");
  for (int second = 0; second < 20; ++second) {
    _stage.Wait(1);
    // A positive z means that the forward axis is tilted by less than 90 degrees.
    EXPECT_GT((rotator.Rect().LocalRotation() * Vector3(0, 0, 1)).Z, 0);
  }
}

TEST_F(IdleMotion, ChildrenDriftAStepEveryFrameAndReturnWhenOff) {
  auto& wiggler = AddBox(_stage).Add<ChildWiggler>();
  RectTransform& child = wiggler.Owner().AddChild("Child").Rect();
  child.SetLocalPosition({0, 0, 5});
  // The list is longer than Offsets and ends in null, so the update meets both a missing offset
  // and an empty child.
  wiggler.Children = {&child, nullptr};
  wiggler.Offsets = {0.5f};
  wiggler.TimeOffsetMultiplier = 3;
  wiggler.Speed = 2;
  wiggler.Intensity = 500;
  wiggler.ShouldWiggle = true;
  // Steps add up, so the expectation accumulates too. The offset is 0.5 * 3 = 1.5 seconds, and 500
  // hundredths give the factor 5. With WiggleY off, y keeps what it has gathered. The expected z
  // is 0 although the child starts at 5.
  Vector3 expected;
  for (const bool wigglesY : {true, true, false}) {
    wiggler.WiggleY = wigglesY;
    _stage.Step();
    const auto phase = static_cast<float>(2 * (_stage.Engine().Time().SinceStart + 1.5));
    expected = expected + Vector3(std::sin(phase * 0.9f), wigglesY ? std::sin(phase * 1.1f) : 0) * 5;
    EXPECT_TRUE(IsAt(child.LocalPosition(), expected));
  }
  wiggler.ShouldWiggle = false;
  _stage.Step();
  EXPECT_EQ(child.LocalPosition(), Vector3());
}

TEST_F(IdleMotion, TheQuarterTurnRestartsUntilItsComponentIsDestroyed) {
  // The start angle in degrees, then the seconds of one turn.
  _stage.Platform().Random->Reals = {200, 6};
  auto& turner = Open<ContinualRandomRotationTween>(R"("isReversedDirection": true)");
  const RectTransform& rect = turner.Rect();
  // Three seconds are half a turn's time, where the ease-out has covered 1 - 0.5 * 0.5 = 0.75 of
  // the 90 degrees. Six more seconds reach the same point of the next round, which starts from 200
  // again.
  for (const float seconds : {3, 6}) {
    _stage.Wait(seconds);
    EXPECT_NEAR(rect.LocalEuler().Z, 200 - 90 * 0.75f, 0.01f);
  }
  Destroy(turner);
  _stage.Step();
  const Quaternion last = rect.LocalRotation();
  _stage.Wait(1);
  EXPECT_EQ(rect.LocalRotation(), last);
}

TEST_F(IdleMotion, TheWobbleChoosesEachPoseAroundTheStart) {
  // Seconds and angle; seconds, x and y; then the next angle, x and y.
  _stage.Platform().Random->Reals = {5, -20, 5, 4, -3, 10, -1, 2};
  auto& wobble = Open<ContinualRandomWobbleTween>();
  const RectTransform& rect = wobble.Rect();
  // The last values are drawn once the first pose is reached, so an empty list marks the moment to
  // check it. The angle -20 reads back as 340.
  _stage.WaitUntil([&] { return _stage.Platform().Random->Reals.empty(); });
  EXPECT_NEAR(rect.LocalEuler().Z, 340, 0.01f);
  EXPECT_TRUE(IsAt(rect.LocalPosition(), Vector3(4, -3)));
  // The second pose takes 5 seconds again. Its angle counts from the start, so it ends at 10 and
  // not at -20 + 10.
  _stage.Wait(5);
  Destroy(wobble);
  _stage.Wait(10);
  EXPECT_NEAR(rect.LocalEuler().Z, 10, 0.01f);
  EXPECT_TRUE(IsAt(rect.LocalPosition(), Vector3(-1, 2)));
}

TEST_F(IdleMotion, TheColourGoesBackAndForthAfterARandomDelay) {
  _stage.Platform().Random->Reals = {0.25f};
  const Color& shown = Open<YoYoColorTween>(R"("_startColor": [0, 0, 0])").Owner().Get<Image>()->Tint;
  // After the delay, each way takes 0.5 seconds, so the samples fall on the turning points.
  _stage.Wait(0.25f);
  for (const float red : {0, 1, 0, 1}) {
    EXPECT_NEAR(shown.R, red, 0.001f);
    _stage.Wait(0.5f);
  }
}

TEST_F(IdleMotion, ASlideJumpsBackOncePastItsLimit) {
  using Direction = UIBasicMovement::MovementType;
  const struct {
    Direction Way;
    float Limit;
    Vector3 Step;
  } cases[] = {{Direction::Left, -20, {-10, 0}},
               {Direction::Right, 20, {10, 0}},
               {Direction::Up, -20, {0, -10}},
               {Direction::Down, 20, {0, 10}}};
  auto& slide = Open<UIBasicMovement>(R"("AnimateOnLoad": true, "Speed": 10)");
  for (const auto& each : cases) {
    // Disabling returns the object to its start, and enabling plays again because of
    // AnimateOnLoad, so each case begins at the origin.
    slide.SetEnabled(false);
    EXPECT_EQ(slide.Rect().LocalPosition(), Vector3());
    slide.Direction = each.Way;
    slide.ResetPositionAt = each.Limit;
    slide.SetEnabled(true);
    // The limit of 20 must be passed, not just reached, so the object gets to 30 before the next
    // fixed step puts it back at 0.
    for (const float steps : {1, 2, 3, 0, 1}) {
      _stage.Engine().GetScene().RunFixedUpdates(0.02f);
      EXPECT_EQ(slide.Rect().LocalPosition(), each.Step * steps);
    }
  }
  const LogLines warnings(LogLevel::Warn);
  slide.Speed = -1;
  // A single matcher in ElementsAre demands exactly one warning, however many steps run.
  _stage.Step(5);
  EXPECT_THAT(warnings(), testing::ElementsAre(testing::EndsWith("Speed should not be negative!")));
}

TEST_F(IdleMotion, TheCountedNumberIsWrittenOnlyWhenItChanges) {
  auto& counter = Open<TextLerpUtility>(R"("_text": "/Label", "_prefix": "+", "_suffix": "x", "_valuePercent": 0.333)",
                                        Child("Label", "Text"));
  // Setup writes the text without waiting for a step; 0.333 of 100 is shown as 33.
  counter.Setup(0, 100);
  EXPECT_EQ(_stage.TextOf("Label"), "+33x");
  counter.Owner().GetInChildren<Text>()->SetText("kept");
  _stage.Step();
  EXPECT_EQ(_stage.TextOf("Label"), "kept");
  // The blend must not overflow at the largest value. Only the leading digits are compared, since
  // floating point cannot hold all 19 exactly.
  counter.Setup(INT64_MAX, INT64_MAX);
  EXPECT_THAT(_stage.TextOf("Label"), testing::StartsWith("+922337"));
}

TEST_F(IdleMotion, TheTintReachesEveryListedImage) {
  auto& tints = Open<TintManager>(R"("_images": ["/A", "/B"], "_tintColor": [1, 0, 0, 1])",
                                  Child("A", "Image") + "," + Child("B", "Image"));
  // Both switches work without a step. The template sets no default colour, so that one is
  // Color().
  tints.Tint();
  for (const Image* each : tints.Owner().GetAllInChildren<Image>()) EXPECT_EQ(*each->Tint, (Color{1, 0, 0, 1}));
  tints.DefaultTint();
  for (const Image* each : tints.Owner().GetAllInChildren<Image>()) EXPECT_EQ(*each->Tint, Color());
}

}  // namespace

}  // namespace qs::effects

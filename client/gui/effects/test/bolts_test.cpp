/*
 * Tests the bolts from the bottom up: halving a line into points, turning the points into a
 * textured strip, growing branches, and the components that animate them. Tests of random shapes
 * either script the draws or replay them from a second generator with the same seed, so they
 * depend on the exact order in which the code draws.
 */
#include <gmock/gmock.h>

#include <limits>
#include <numbers>
#include <set>

#include "client/core/app/configuration/effect_assets_configuration.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/gui/effects/effect_assets_factory.h"
#include "client/gui/effects/stretched_zarnel_effects.h"
#include "client/gui/effects/zarnel_collect_animation.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_random.h"
#include "engine/testing/stage.h"

namespace qs::effects {
namespace {

using testing::ElementsAre;
using Line = std::vector<LineElement>;

MATCHER_P2(IsAt, x, y, "") {
  *result_listener << "is at " << arg.Position.X << ", " << arg.Position.Y;
  return std::abs(arg.Position.X - x) < 1e-3 && std::abs(arg.Position.Y - y) < 1e-3;
}

Line Generate(float length, float thickness, int subdivisions, IRandom& random) {
  ZarnelBranchGenerator generator;
  generator.ApplyConfiguration(GrowData<ZarnelBranchConfiguration>());
  Line line;
  generator.Generate(line, {}, {length, 0}, thickness, subdivisions, random);
  return line;
}

// An expected count is 2^n + 1 after n halvings, so five give 33. Halving ends once a piece is
// shorter than the thickness: 200 / 32 is 6.25, less than 10, so a limit of 9 adds nothing to a
// limit of 5. A limit or length of 0 still allows one halving, and sixteen are the most. Dividing
// 200 by 1e-40f overflows to infinity, yet the limit of 3 must hold.
TEST(BoltLine, IsHalvedAsOftenAsItsLengthAndThicknessAllow) {
  const struct {
    float Length, Thickness;
    int Subdivisions;
    std::size_t Points;
  } cases[] = {{200, 10, 5, 33}, {200, 10, 9, 33}, {200, 100, 5, 5},    {200, 10, 0, 3},         {0, 10, 5, 3},
               {200, 10, -1, 0}, {200, 0, 5, 0},   {200, 1e-40f, 3, 9}, {200, 1e-20f, 99, 65537}};
  SeededRandom random(1);
  for (const auto& each : cases) {
    EXPECT_EQ(Generate(each.Length, each.Thickness, each.Subdivisions, random).size(), each.Points)
        << each.Length << " " << each.Thickness << " " << each.Subdivisions;
  }
}

TEST(BoltLine, PushesTheMiddleAsideAndThenTheMiddlesOfTheHalves) {
  ScriptedRandom random;
  // A positive draw pushes to the right of the line's direction, so -30 lifts the middle to (100,
  // 30). The second half runs along (100, -30), where hypot(1, 0.3) * 10 amounts to a push of (-3,
  // -10), from (150, 15) to (147, 5).
  random.Reals = {-30, 0, std::hypot(1.0f, 0.3f) * 10};
  const Line line = Generate(200, 100, 5, random);
  EXPECT_THAT(line, ElementsAre(IsAt(0, 0), IsAt(50, 15), IsAt(100, 30), IsAt(147, 5), IsAt(200, 0)));
  EXPECT_EQ(line[0].Thickness, 100);
  EXPECT_EQ(line[2].Thickness, 75);
  EXPECT_EQ(line[4].Thickness, 50);
}

VertexBuffer Strip(const Line& line, bool hasCaps = false) {
  LineMeshGenerator generator;
  generator.ApplySettings(nullptr, {}, {0.25f, 0.75f});
  generator.SetTile(2, 4);
  VertexBuffer buffer;
  generator.CreateLine(buffer, line, hasCaps, hasCaps);
  return buffer;
}

TEST(BoltStrip, SpreadsTheTextureOverCapsAndBodyByLength) {
  // A thickness counts for each side of the line and is also the length of a cap, so the strip
  // begins at -2 and ends at 41.
  const VertexBuffer strip = Strip({{{0, 0}, 2}, {{10, 0}, 2}, {{40, 0}, 1}}, true);
  EXPECT_THAT(strip.Vertices, ElementsAre(IsAt(-2, -2), IsAt(-2, 2), IsAt(0, 2), IsAt(0, -2),    //
                                          IsAt(0, -2), IsAt(0, 2), IsAt(10, 2), IsAt(10, -2),    //
                                          IsAt(10, -2), IsAt(10, 2), IsAt(40, 1), IsAt(40, -1),  //
                                          IsAt(40, -1), IsAt(40, 1), IsAt(41, 1), IsAt(41, -1)));
  // The caps take the outer quarters of the texture. The body shares 0.25 to 0.75 by length, so
  // the joint after 10 of 40 lies at 0.25 + 0.5 * 10 / 40 = 0.375.
  const float along[] = {0, 0.25f, 0.375f, 0.75f, 1};
  for (std::size_t quad = 0; quad < 4; ++quad) {
    EXPECT_EQ(strip.Vertices[quad * 4].Uv0, (Vector4{along[quad], 0.5f}));
    EXPECT_EQ(strip.Vertices[quad * 4 + 2].Uv0, (Vector4{along[quad + 1], 0.75f}));
  }
  EXPECT_EQ(std::vector(strip.Triangles.begin() + 18, strip.Triangles.end()), (std::vector{12, 13, 15, 13, 14, 15}));
}

TEST(BoltStrip, MitresJointsUnlessTheLineTurnsBack) {
  const auto joint = [](Vector2 end) {
    const auto corners = Strip({{{0, 0}, 1}, {{10, 0}, 1}, {end, 1}}).Vertices;
    return std::vector{corners[4], corners[5]};
  };
  EXPECT_THAT(joint({10, 10}), ElementsAre(IsAt(11, -1), IsAt(9, 1)));
  EXPECT_THAT(joint({10, -10}), ElementsAre(IsAt(9, -1), IsAt(11, 1)));
  // A mitre here would shoot out into a very long spike, so the joint stays square to the first
  // piece.
  EXPECT_THAT(joint({0, 0.01f}), ElementsAre(IsAt(10, -1), IsAt(10, 1)));
  EXPECT_TRUE(Strip({{{5, 5}, 1}, {{5, 5}, 1}}, true).Vertices.empty());
}

std::vector<Vector3> ShapeOf(Graphic& graphic) {
  // Forces a rebuild, so that equal shapes prove equal draws and do not just come from a kept
  // mesh.
  graphic.MarkDirty();
  std::vector<Vector3> shape;
  for (const Vertex& each : graphic.GetMesh().Vertices) shape.push_back(each.Position);
  return shape;
}

// Both corners of an edge lie equally far from the line, so their middle is the line's own point.
// The index must be that of the first or third corner of a quad.
Vector2 MiddleOfEdge(const std::vector<Vector3>& shape, std::size_t corner) {
  return ((shape.at(corner) + shape.at(corner + 1)) / 2).Flat();
}

TEST(ZarnelGraphic, ASeedAlwaysGivesTheSameTree) {
  Stage stage;
  auto& bolt = stage.Open<ZarnelGraphic>();
  bolt.ZarnelSettings->Thickness = 10;
  bolt.EndPoint = {200, 0};
  bolt.BranchConfigurations[1]->MaximumSubdivisions = 1;
  const auto first = ShapeOf(bolt);
  // Five halvings give the trunk 32 quads; a single one gives each of the four branches 2.
  EXPECT_EQ(first.size(), 4u * (32 + 4 * 2));

  bolt.SetColor({1, 0, 0});
  EXPECT_EQ(ShapeOf(bolt), first);
  bolt.ZarnelSettings->Seed = -1;
  EXPECT_NE(ShapeOf(bolt), first);
  // The trunk is exactly 10 thick and stays, while the thinner branches go; at 11 nothing is left.
  bolt.ZarnelSettings->MinimumThickness = 10;
  EXPECT_EQ(ShapeOf(bolt).size(), 4u * 32);
  bolt.ZarnelSettings->MinimumThickness = 11;
  EXPECT_TRUE(ShapeOf(bolt).empty());
}

TEST(ZarnelGraphic, DrawsEachBranchWholeBeforeItChoosesTheNext) {
  Stage stage;
  auto& bolt = stage.Open<ZarnelGraphic>();
  bolt.ZarnelSettings->Seed = 7;
  bolt.ZarnelSettings->Thickness = 1;
  bolt.EndPoint = {200, 0};
  for (const auto& level : bolt.BranchConfigurations) {
    level->Jaggedness = 0;
    level->MaximumSubdivisions = 1;
    level->SubBranchCountMin = level->SubBranchCountMax = 0;
    level->MaxBranchLength = 0.5f;
  }
  bolt.BranchConfigurations[0]->SubBranchCountMin = bolt.BranchConfigurations[0]->SubBranchCountMax = 5;
  const auto shape = ShapeOf(bolt);
  // Five branches are asked for, but only the trunk's middle and end serve as forks, so there are
  // three strands of two quads.
  ASSERT_EQ(shape.size(), 4u * 2 * 3);

  // A second generator with the bolt's seed repeats its draws. If both branches were chosen before
  // the first was drawn, the ends expected below would be wrong.
  SeededRandom random(7);
  const auto skipStrand = [&] {
    random.Real(0, 1);     // its thickness
    random.Real(0, 1);     // its middle
    random.Integer(0, 1);  // how many branches it has
  };
  skipStrand();
  // Corners 14 and 22 begin the far edges of the two branches. The factor on the length falls
  // along the trunk: 0.75 at 100 and 0.5 at 200.
  for (const auto [corner, fork, curve] : {std::tuple{14, 100.0f, 0.75f}, {22, 200.0f, 0.5f}}) {
    const float length = 200 * random.Real(0.1f, 0.5f) * curve;
    const float turn = random.Real(-0.3f, 0.3f) * std::numbers::pi_v<float>;
    skipStrand();
    EXPECT_THAT(LineElement{MiddleOfEdge(shape, corner)},
                IsAt(fork + length * std::cos(turn), length * std::sin(turn)));
  }
}

TEST(QuellstarGraphic, EachStrandHasItsOwnEndsAndRowOfTheTexture) {
  Stage stage;
  auto& bolts = stage.Open<QuellstarGraphic>();
  bolts.ZarnelSettings->Seed = 3;
  bolts.ZarnelSettings->Thickness = 1;
  bolts.StartPointMax = {10, 20};
  bolts.EndPointMin = {100, 0};
  bolts.EndPointMax = {110, 40};
  bolts.YTileUsedCount = 4;
  for (const auto& each : bolts.BranchConfigurations) each->MaximumSubdivisions = 1;
  const auto shape = ShapeOf(bolts);
  ASSERT_EQ(shape.size(), 16u);

  SeededRandom random(3);
  for (const std::size_t first : {0, 8}) {
    // A braced list is evaluated from left to right, so the draws stay in order: start, end, and
    // two that only hold their place in the sequence.
    const float drawn[] = {random.Real(0, 10), random.Real(0, 20), random.Real(100, 110),
                           random.Real(0, 40), random.Real(1, 1),  random.Real(0, 1)};
    EXPECT_THAT(LineElement{MiddleOfEdge(shape, first)}, IsAt(drawn[0], drawn[1]));
    EXPECT_THAT(LineElement{MiddleOfEdge(shape, first + 6)}, IsAt(drawn[2], drawn[3]));
    EXPECT_FLOAT_EQ(bolts.GetMesh().Vertices[first].Uv0.Y, random.Integer(0, 4) / 6.0f);
  }
}

TEST(ZarnelStrike, ShowsTenBoltsInTwoSecondsWhileItsSeedWrapsAround) {
  Stage stage;
  assets::ScriptedAssetBundles bundles;
  bundles.Other = [](std::string_view) { return GrowData<app::EffectAssetsConfiguration>(); };
  auto& strike = dynamic_cast<ZarnelStrikeAnimation&>(
      EffectAssetsFactory(bundles).CreateZarnelStrikeAnimation(stage.Canvas(), {300, 200}));
  ZarnelGraphic& bolt = *strike.ZarnelGraphic;
  int completed = 0;
  strike.AnimationCompleted += [&] { ++completed; };
  strike.SeedAnimation = Curve::Line({{0, 0}, {1, 9.9f}});
  strike.InnerGlowColor = {1, 0.5f, 0, 1};
  stage.Wait(3);
  EXPECT_FALSE(bolt.IsEnabled() || strike.HitEffect->IsActive());

  // The curve's whole steps from 0 to 9 give ten seeds. Starting one below the largest int, the
  // second step wraps to the smallest int, which is then the least seed in the set.
  stage.Platform().Random->Integers = {std::numeric_limits<int>::max() - 1};
  strike.SetAnimationTargetPosition({400, 250});
  EXPECT_TRUE(bolt.IsEnabled() && strike.HitEffect->IsActive());
  EXPECT_EQ(strike.HitEffect->Rect().Position(), Vector3(400, 250));
  EXPECT_EQ(*bolt.EndPoint, strike.Rect().ToLocal({400, 250}).Flat());

  std::set<int> seeds;
  for (int frame = 0; frame < 64; ++frame) {
    stage.Step();
    seeds.insert(bolt.ZarnelSettings->Seed);
    if (frame == 32) EXPECT_EQ(bolt.SharedMaterial()->GetColor("_InnerGlowColor"), (Color{0.5f, 0.25f, 0, 0.5f}));
  }
  EXPECT_EQ(seeds.size(), 10u);
  EXPECT_EQ(*seeds.begin(), std::numeric_limits<int>::min());
  // The colour must go to the bolt's own material and leave the shared one untouched.
  EXPECT_FALSE(Material::ForInterface()->Has("_InnerGlowColor"));
  EXPECT_EQ(completed, 0);
  stage.Wait(1);
  EXPECT_EQ(completed, 1);
  EXPECT_FALSE(bolt.IsEnabled() || strike.HitEffect->IsActive());
}

TEST(ZarnelStrike, TheCollectingOneFliesThereCompletesTwiceAndRemovesItself) {
  Stage stage;
  const auto original = GrowTemplate<ZarnelCollectAnimation>();
  const Handle collect = Instantiate(*original, &stage.Canvas()).Get<ZarnelCollectAnimation>();
  int completed = 0;
  collect->AnimationCompleted += [&] { ++completed; };
  collect->Duration = 1.5f;
  collect->SetAnimationTargetPosition({400, 250});
  stage.Wait(1.25f);
  EXPECT_EQ(collect->Rect().Position(), Vector3(400, 250));
  EXPECT_EQ(completed, 1);
  stage.Wait(0.5f);
  EXPECT_EQ(completed, 2);
  stage.Wait(0.5f);
  EXPECT_FALSE(collect);
}

template <class Effect>
QuellstarGraphic& StretchTo(Stage& stage, Effect& effect, std::initializer_list<Vector2> ends) {
  // As a child of the effect's object, the end has its local position already in the effect's
  // coordinates.
  GameObject& end = effect.Owner().AddChild("End");
  effect.ZarnelGraphic->UvOffset = {0.1f, 0.9f};
  effect.SetEndTransform(&end);
  for (const Vector2 each : ends) {
    end.Rect().SetLocalPosition(each);
    stage.Step();
  }
  return *effect.ZarnelGraphic;
}

TEST(StretchedBolts, FollowTheirEndAndOnlyTheSeasonsKeepTheirFirstTexture) {
  Stage stage;
  const auto& headStart =
      StretchTo(stage, stage.Open<ZarnelHeadStartViewZarnelEffect>(Growth::Minimal), {{125, 0}, {200, 150}});
  // The distance to (200, 150) is 250, half of ExpectedWidth.
  EXPECT_EQ(*headStart.UvOffset, (Vector2{0, 0.5f}));
  EXPECT_EQ(*headStart.StartPointMin, (Vector2{0, -16}));
  EXPECT_EQ(*headStart.EndPointMax, (Vector2{200, 166}));

  auto& effect = stage.Open<NewSeasonViewZarnelEffect>(Growth::Minimal);
  const auto& season = StretchTo(stage, effect, {{125, 0}, {200, 150}});
  // Fitted once, at the first distance: 125 / 500 = 0.25.
  EXPECT_EQ(*season.UvOffset, (Vector2{0, 0.25f}));
  EXPECT_EQ(*season.EndPointMin, (Vector2{200, 134}));

  effect.CustomEndPoint = true;
  EXPECT_EQ(*StretchTo(stage, effect, {{300, 0}}).EndPointMin, (Vector2{300, 134}));
}

TEST(StretchedBolts, BeginFromAnotherSeedInEachRound) {
  Stage stage;
  auto& effect = stage.Open<ZarnelHeadStartViewZarnelEffect>(Growth::Minimal);
  effect.SeedAnimation = Curve::Line({{0, 0}, {1, 4}});
  stage.Platform().Random->Integers = {100, 200};
  stage.Platform().Random->Reals = {0.5f};
  const auto& bolts = StretchTo(stage, effect, {{125, 0}});
  EXPECT_EQ(bolts.SharedMaterial()->GetVector("_Offset"), Vector4{0.5f});
  // At 1.25 of 2 seconds the curve is at 2.5, so the seed is 100 + 2. After 1.5 more, the second
  // round is 0.75 seconds old: the curve gives 1.5 and the seed is 200 + 1.
  stage.Wait(1.25f);
  EXPECT_EQ(*bolts.ZarnelSettings->Seed, 102);
  stage.Wait(1.5f);
  EXPECT_EQ(*bolts.ZarnelSettings->Seed, 201);
}

}  // namespace
}  // namespace qs::effects

/*
 * Checks the shape, sprite mapping and touch area of a ring segment, and the timing of a progress
 * ring that is followed by a trail. The segment tests change its values, then either read the mesh
 * or the texture coordinates directly or step the stage and look for the object under a point. The
 * progress tests open a ready-made ring, set a value and count frames until fill, trail, text and
 * sparks agree on it. In both groups the object keeps its state between the rows of a table, so
 * the order of rows can matter.
 */
#include "client/gui/effects/graphics/circular_progress_with_trail_effect.h"
#include "client/gui/effects/graphics/radial_segment.h"
#include "client/gui/effects/testing/geometry_matchers.h"
#include "engine/motion/animated_property.h"
#include "engine/scene/scene.h"
#include "engine/ui/hit_test.h"

namespace qs::effects {
namespace {

// The ring's outer radius is 100 units.
class RingSegment : public testing::Test {
 protected:
  // The segment draws no mesh without a sprite, so the tests need one from the start.
  RingSegment() { _segment.Sprite = Sprite::Of(Make<Texture>(4, 4)); }

  std::vector<Vector3> Positions() {
    std::vector<Vector3> positions;
    for (const Vertex& each : _segment.GetMesh().Vertices) positions.push_back(each.Position);
    return positions;
  }
  bool IsHitAt(Vector2 local) {
    // The step lets the changed values reach the scene before it is searched.
    _stage.Step();
    const Vector2 screen = _segment.Rect().ToWorld(local).Flat();
    return FindUnderPointer(_stage.Engine().GetScene(), screen).Object == &_segment.Owner();
  }

  Stage _stage;
  RadialSegment& _segment = AddBox(_stage, {300, 200}).Add<RadialSegment>();
};

TEST_F(RingSegment, StartsAtItsOriginAndRunsInItsDirection) {
  const struct {
    ArcOrigin Origin;
    ArcDirection Direction;
    float Start;
    Vector3 From, To;
  } cases[] = {{ArcOrigin::Left, ArcDirection::Clockwise, 0, {-100, 0}, {0, 100}},
               {ArcOrigin::Top, ArcDirection::Clockwise, 90, {100, 0}, {0, -100}},
               {ArcOrigin::Right, ArcDirection::CounterClockwise, 0, {100, 0}, {0, 100}},
               {ArcOrigin::Bottom, ArcDirection::CounterClockwise, 270, {-100, 0}, {0, -100}}};
  // So low a resolution leaves a single step, and the mesh is just four corners: the inner edge
  // first, then the outer one. The inner corners are at half the distance because the inner radius
  // is 50.
  _segment.MeshResolution = 0.01f;
  for (const auto& each : cases) {
    _segment.RadialOrigin = each.Origin;
    _segment.RadialDirection = each.Direction;
    _segment.SetStartAngle(each.Start);
    EXPECT_TRUE(AreAt(Positions(), {each.From / 2, each.To / 2, each.From, each.To}));
    EXPECT_EQ(_segment.GetMesh().Triangles, (std::vector{0, 2, 1, 1, 2, 3}));
    // The middle between the outer corners is about 71 units from the centre, between the radii of
    // 50 and 100. The point opposite is as far away but outside the quarter.
    const Vector2 middle = (each.From + each.To).Flat() / 2;
    EXPECT_TRUE(IsHitAt(middle));
    EXPECT_FALSE(IsHitAt(-middle));
  }
}

TEST_F(RingSegment, HasAStepForEveryTenDegreesAndNoMeshWithoutASprite) {
  for (const auto [sweep, steps] : {std::pair{90.0f, 9u}, {91, 10}, {0, 1}, {360, 36}}) {
    _segment.SetSweepAngle(sweep);
    // Steps are rounded up, so 91 degrees need ten, and even an empty sweep has one. Each step
    // border has an inner and an outer vertex; a full ring does not share its first and last pair,
    // hence 37 pairs for 36 steps.
    EXPECT_EQ(Positions().size(), 2 * (steps + 1)) << sweep;
  }
  _segment.Sprite = nullptr;
  // Assigning the field alone does not rebuild the mesh.
  _segment.MarkDirty();
  EXPECT_TRUE(Positions().empty());
  // Touches are judged by the ring's values and not by its mesh. The sweep is still 360 from the
  // last row.
  EXPECT_TRUE(IsHitAt({75, 0}));
}

TEST_F(RingSegment, MapsTheSpriteInThreeWays) {
  const struct {
    UVMode Mode;
    float Start, Sweep, Ring, Angle;
    Vector2 Share;
  } cases[] = {{UVMode::Linear, 30, 90, 0, 75, {0.5f, 0}},   {UVMode::Linear, 30, 0, 1, 30, {0, 1}},
               {UVMode::Radial, 30, 90, 1, 120, {0.25f, 1}}, {UVMode::Radial, 30, 360, 0, 30, {0, 0}},
               {UVMode::Radial, 30, 360, 0, 390, {1, 0}},    {UVMode::Radial, 200.2f, 360, 0, 200.2f + 360, {1, 0}},
               {UVMode::Polar, 30, 90, 0, 90, {0.5f, 0.5f}}, {UVMode::Polar, 30, 90, 1, 90, {0.5f, 1}},
               {UVMode::Polar, 0, 90, 1, 0, {0, 0.5f}}};
  const auto rightHalf = Sprite::Of(Make<Texture>(4, 4));
  // The sprite covers the right half of its texture, from 0.5 to 1. Tiled twice, a share s of its
  // width is 2 * (0.5 + s / 2) = 1 + s, and three tiles make the height 3 * s.
  rightHalf->Area = {2, 0, 2, 4};
  _segment.Sprite = rightHalf;
  _segment.UvTiling = {2, 3};
  // Linear mapping measures the angle as a share of the sweep, and radial mapping as a share of
  // the full circle: 90 degrees past the start are 0.25. A full ring must end at 1 and not wrap to
  // 0, even where 200.2 + 360 is rounded. Polar mapping puts the inner edge on the sprite's
  // centre, whatever the inner radius.
  for (const auto& each : cases) {
    _segment.UvMode = each.Mode;
    _segment.SetNewValues(0.5f, 1, each.Start, each.Sweep);
    EXPECT_TRUE(IsAt(_segment.GetUV(each.Ring, each.Angle), {1 + each.Share.X, 3 * each.Share.Y})) << each.Angle;
  }
}

TEST_F(RingSegment, CatchesTouchesOnlyWithinItsShape) {
  const struct {
    float Start, Sweep;
    Vector2 Point;
    bool IsHit;
  } cases[] = {{0, 90, {-30, 30}, false},   {0, 90, {-40, 40}, true},   {0, 90, {-75, 75}, false},
               {330, 60, {-75, -20}, true}, {330, 60, {-75, 20}, true}, {330, 60, {-50, 50}, false},
               {0, 0, {-75, 0}, false},     {45, 360, {0, -75}, true},  {45, 360, {0, 0}, false}};
  // The first three points are about 42, 57 and 106 units from the centre, of which only the
  // second is between the radii. A sweep from 330 over 60 degrees passes zero, so points on both
  // sides of it have to count.
  for (const auto& each : cases) {
    _segment.SetNewValues(0.5f, 1, each.Start, each.Sweep);
    EXPECT_EQ(IsHitAt(each.Point), each.IsHit) << each.Start << " + " << each.Sweep << " at " << each.Point.X;
  }
  // The ring is centred on the pivot and not on the middle of the rectangle, and the touch area
  // has to move with it.
  _segment.Rect().SetPivot({1, 0});
  _segment.SetNewValues(0.5f, 1, 0, 90);
  EXPECT_TRUE(IsHitAt({-50, 50})) << "it is hit where it is drawn";
}

TEST_F(RingSegment, ClampsItsValuesInOrder) {
  _segment.SetNewValues(1.5f, 2, -10, 400);
  EXPECT_EQ(_segment.InnerRadius(), 1);
  EXPECT_EQ(_segment.OuterRadius(), 2);
  EXPECT_EQ(_segment.StartAngle(), 0);
  EXPECT_EQ(_segment.SweepAngle(), 360);
  // The outer radius may exceed 1 but cannot fall below the inner one, which the first call has
  // limited to 1.
  _segment.SetOuterRadius(0.2f);
  EXPECT_EQ(_segment.OuterRadius(), 1);
}

TEST_F(RingSegment, SpreadsItsContainersAlongTheInnerEdge) {
  RectTransform& first = _segment.Owner().AddChild("First").Rect();
  RectTransform& last = _segment.Owner().AddChild("Last").Rect();
  first.SetSizeDelta({7, 7});
  _segment.Containers = {&first};
  _segment.SetSweepAngle(180);
  _stage.Step();
  // A single container sits in the middle of the sweep, here at the top. Its width is left alone.
  EXPECT_TRUE(IsAt(first.LocalPosition(), {0, 50}));
  EXPECT_EQ(first.SizeDelta(), Vector2(7, 50));

  // An empty slot still takes its place, so the other two go to the ends of the sweep. They are
  // turned so that their upward axis points away from the centre.
  _segment.Containers = {&first, nullptr, &last};
  AnimatedProperty(_segment.Owner(), "RadialSegment.innerRadius").Set({0.25f});
  _stage.Step();
  EXPECT_TRUE(AreAt({first.LocalPosition(), last.LocalPosition()}, {{-25, 0}, {25, 0}}));
  EXPECT_TRUE(AreAt({first.Rotation() * Vector3(0, 1), last.Rotation() * Vector3(0, 1)}, {{-1, 0}, {1, 0}}));
}

class VertexMarker final : public Component, public IInjectUIVertexData {
 public:
  // Derived from the first coordinates, so the mark also shows that those are already set when the
  // injector is called.
  void InjectUIVertexData(Vertex& vertex) override { vertex.Uv1 = {vertex.Uv0.Y + 1}; }
};

TEST_F(RingSegment, PassesEveryVertexThroughTheInjector) {
  _segment.Owner().Add<VertexMarker>();
  // The mesh is taken from a copy, in which the injector is present from the beginning. Its first
  // vertex is on the inner edge, with a height of 0, and its last on the outer one, with 1.
  const VertexBuffer& mesh = Instantiate(_segment, &_stage.Canvas()).GetMesh();
  EXPECT_EQ(mesh.Vertices.front().Uv1.X, 1);
  EXPECT_EQ(mesh.Vertices.back().Uv1.X, 2);
}

class TrailedRing : public testing::Test {
 protected:
  float Fill() const { return _bar.FillImage->FillAmount; }
  bool Sparkles() const { return _bar.ProgressAnimator->GetBool("GenerateParticles"); }

  Stage _stage;
  CircularProgressWithTrailEffect& _bar = _stage.Open<CircularProgressWithTrailEffect>();
};

TEST_F(TrailedRing, TakesTimeInProportionToTheChangeInEitherDirection) {
  EXPECT_EQ(Fill(), 0);
  const struct {
    float Written, Shown;
    int Frames;
    const char* Text;
  } cases[] = {{0.25f, 0.25f, 8, "25%"}, {1.5f, 1, 24, "100%"}, {0.5f, 0.5f, 16, "50%"}, {0.5f, 0.5f, 1, "50%"}};
  // A whole turn takes 32 frames, so a change of 0.25 takes 8 and one of 0.75 takes 24. Writing
  // the value already shown still takes one frame. The sparks have to stay on until the frame
  // before the last.
  for (const auto& each : cases) {
    _bar.SetProgress(each.Written);
    EXPECT_EQ(_bar.Progress(), each.Shown);
    _stage.Step(each.Frames - 1);
    EXPECT_TRUE(Sparkles());
    _stage.Step();
    EXPECT_FALSE(Sparkles());
    EXPECT_EQ(Fill(), each.Shown);
    EXPECT_EQ(*_bar.TrailImage->FillAmount, each.Shown);
    EXPECT_EQ(*_bar.TrailPath->OriginTime, each.Shown);
    EXPECT_EQ(_bar.Percentage->GetText(), each.Text);
    EXPECT_NEAR(_bar.MainSparksRectTransform->LocalEuler().Z, 360 - 360 * each.Shown, 0.01f);
  }
}

TEST_F(TrailedRing, ASecondValueContinuesFromTheFirstTarget) {
  _bar.SetProgress(0.5f);
  _stage.Step(2);
  _bar.SetProgress(1);
  // A new value ends the running move at once, so the fill jumps to 0.5 and the next move starts
  // there.
  EXPECT_EQ(Fill(), 0.5f);
  _stage.Step(2);
  EXPECT_THAT(Fill(), testing::AllOf(testing::Gt(0.5f), testing::Lt(0.75f)));
  EXPECT_TRUE(Sparkles());

  // Disabling the ring completes the move, since no later frame will.
  _bar.SetEnabled(false);
  EXPECT_EQ(Fill(), 1);
  EXPECT_FALSE(Sparkles());
}

TEST_F(TrailedRing, CanBeDestroyedWhileItMoves) {
  _bar.SetProgress(1);
  _stage.Step(2);
  DestroyNow(_bar.Owner());
  _stage.Step();
  // No tween may survive its ring, as it would go on writing to destroyed objects.
  EXPECT_EQ(Tween::KillAll(), 0);
}

TEST_F(TrailedRing, SkippingMovesOnlyTheFill) {
  _bar.SetProgress(0.4f, true);
  _stage.Step();
  EXPECT_EQ(Fill(), 0.4f);
  // The trail stays where it was, unlike after an ordinary change.
  EXPECT_EQ(*_bar.TrailImage->FillAmount, 0);
  EXPECT_FALSE(Sparkles());
}

}  // namespace
}  // namespace qs::effects

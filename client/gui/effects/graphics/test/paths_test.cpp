/*
 * Checks where curve points, path followers and trails end up, by building small scenes, stepping
 * the stage by frames and comparing positions with worked-out coordinates. The curve tests share a
 * fixture in which the follower reads the path through its creator, so a change to the path shows
 * in the follower after the next step. The later tests build a path from child objects, move a
 * target along it by distance and lay the points of a trail on it. Timed runs count on 32 frames a
 * second: a one-second run over 400 units covers 12.5 units a frame.
 */
#include "client/gui/effects/graphics/follow_curve_path.h"
#include "client/gui/effects/path_trail_generator.h"
#include "client/gui/effects/testing/geometry_matchers.h"
#include "engine/scene/scene.h"

namespace qs::effects {
namespace {

std::vector<Vector3> AnchorsOf(const CurvePath& path) {
  std::vector<Vector3> anchors;
  for (const auto& each : path.CurvePoints) anchors.push_back(*each->AbsolutePosition);
  return anchors;
}

std::vector<Vector3> HandlesOf(const CurvePathPoint& point) {
  return {*point.LeftControlPoint, *point.RightControlPoint};
}

// The curve is pinned to a rectangle at the world's origin.
class Curves : public testing::Test {
 protected:
  Curves() {
    _base.Rect().SetSizeDelta({200, 100});
    _creator.CreatePath(_base.Rect());
    _follower.PathCreator = &_creator;
  }

  // Straight segments of 300 and 100 units. The handles lie on the anchors, so the parameter runs unevenly.
  void MakeCorner() {
    _path.MoveAnchorPoint(1, {300, 0});
    _path.AddSegment({300, 100});
    // With its handles on its anchors, a segment covers 3t^2 - 2t^3 of its length at parameter t.
    // At t = 0.25 that is 0.15625, or 46.875 of 300 units, where an even parameter would give 75.
    for (const auto& each : _path.CurvePoints)
      each->LeftControlPoint = each->RightControlPoint = *each->AbsolutePosition;
  }

  // The stage has to be declared first, because the references below are initialised from it in
  // this order.
  Stage _stage;
  Scene& _scene = _stage.Engine().GetScene();
  GameObject& _base = _scene.Create("Base");
  PathCreator& _creator = _scene.Create("Curve").Add<PathCreator>();
  // Bound before the constructor's body calls CreatePath, so it stays valid only as long as
  // CreatePath fills this path object and does not replace it.
  CurvePath& _path = *_creator.Path;
  FollowCurvePath& _follower = _scene.Create("Follower").Add<FollowCurvePath>();
};

TEST_F(Curves, ANewPathIsAnS) {
  // The anchors are (0, 0) and (10, 0), and the handles between them (-10, 10) and (20, -10),
  // which pull the line past both ends. The five samples lie at the parameters 0, 0.25, 0.5, 0.75
  // and 1.
  const auto samples = _path.SplitBezierCurve(0, 1, 5);
  EXPECT_TRUE(
      AreAt({samples.begin(), samples.end()}, {{0, 0}, {-1.25f, 2.8125f}, {5, 0}, {11.25f, -2.8125f}, {10, 0}}));
  // A single sample is the start of the segment. It is an edge case because there is no gap
  // between samples to divide the range by.
  EXPECT_EQ(_path.SplitBezierCurve(0, 1, 1), std::vector{Vector2()});
}

TEST_F(Curves, AnchorsAreAddedInsertedAndDeletedDownToTwo) {
  _path.AddSegment({50, 50});
  // An added segment gets level handles ten units from its anchors: 10 + 10 on the old end, 50 -
  // 10 on the new one.
  EXPECT_EQ(*_path.CurvePoints[1].RightControlPoint, Vector2(20, 0));
  EXPECT_EQ(*_path.CurvePoints[2].LeftControlPoint, Vector2(40, 50));
  _path.SplitSegment({5, -5}, 1);
  _stage.Step();
  EXPECT_TRUE(AreAt(AnchorsOf(_path), {{0, 0}, {5, -5}, {10, 0}, {50, 50}}));
  EXPECT_TRUE(AreAt(HandlesOf(_path.CurvePoints[1]), {{-5, -5}, {15, -5}}));

  _path.SetIsClosed(true);
  // Closing the path gives the two ends their outer handles, again ten units away.
  EXPECT_EQ(*_path.CurvePoints[3].RightControlPoint, Vector2(60, 50));
  EXPECT_EQ(*_path.CurvePoints[0].LeftControlPoint, Vector2(-10, 0));
  // Four anchors allow two deletions at index 1, of (5, -5) and then of (10, 0). The third call
  // changes nothing, since a path keeps at least two anchors.
  for (int i = 0; i < 3; ++i) _path.DeleteSegment(1);
  EXPECT_TRUE(AreAt(AnchorsOf(_path), {{0, 0}, {50, 50}}));
}

TEST_F(Curves, HandlesFollowEachOtherOrTheNeighbours) {
  _path.SplitSegment({100, 100}, 1);
  const CurvePathPoint& point = _path.CurvePoints[1];
  // The flag selects the right handle. The left one keeps its length of 10 but turns to the
  // opposite side: the right handle's direction is (0.6, 0.8), so the left one lands on (100 - 6,
  // 100 - 8).
  _path.MoveControlPoint(1, {130, 140}, true);
  EXPECT_TRUE(AreAt(HandlesOf(point), {{94, 92}, {130, 140}}));
  _path.SetConnectedHandles(false);
  _path.MoveControlPoint(1, {0, 100}, false);
  // Moving an anchor carries both handles along by the same (-70, -60), even when they are no
  // longer connected.
  _path.MoveAnchorPoint(1, {30, 40});
  EXPECT_TRUE(AreAt(HandlesOf(point), {{-70, 40}, {60, 80}}));

  _path.SetAutoSetControlPointsBool(true);
  _path.MoveAnchorPoint(2, {90, -40});
  // Automatic handles lie on one line through the anchor, at half the distance to each neighbour.
  // The neighbours are 50 and 100 units away and equally steep, so the line is level and the
  // handles are at 30 - 25 and 30 + 50.
  EXPECT_TRUE(AreAt(HandlesOf(point), {{5, 40}, {80, 40}}));
}

TEST_F(Curves, AnAnchorIsPinnedToAPlaceInItsRectangle) {
  const struct {
    Vector2 Pivot, Pinned, Expected;
  } cases[] = {{{0.5f, 0.5f}, {0.5f, 0.5f}, {1010, 500}},
               {{0.5f, 0.5f}, {1, 0}, {1110, 450}},
               {{0, 1}, {0.5f, 0.5f}, {1111.985f, 448.015f}}};
  CurvePathPoint& point = _path.CurvePoints[1];
  // The pinned place is a fraction of the 200 by 100 rectangle, measured from its pivot, and the
  // anchor's own offset of 10 comes on top. Pinning to (1, 0) with a central pivot gives 1000 +
  // 100 + 10 and 500 - 50. The handle keeps its offset of (10, -10) from the anchor throughout.
  for (const auto& each : cases) {
    _base.Rect().SetPivot(each.Pivot);
    _base.Rect().SetPosition({1000, 500});
    point.SetAnchorPivotPoint(each.Pinned);
    _stage.Step();
    EXPECT_TRUE(IsAt(*point.AbsolutePosition, each.Expected));
    EXPECT_TRUE(IsAt(*point.LeftControlPoint, each.Expected + Vector2{10, -10}));
  }
}

TEST_F(Curves, AnAnchorKeepsItsPlaceOnANewRectangle) {
  GameObject& other = _scene.Create("Other");
  other.Rect().SetPosition({70, 70});
  // Changing the rectangle must not make the anchor jump: its offset is worked out anew from where
  // it is. Only later moves of the rectangle carry it along, here by 30 units upwards.
  _path.CurvePoints[1].AnchorTransform = &other.Rect();
  _stage.Step(2);
  EXPECT_TRUE(AreAt(AnchorsOf(_path), {{0, 0}, {10, 0}}));
  other.Rect().SetPosition({70, 100});
  _stage.Step();
  EXPECT_TRUE(AreAt(AnchorsOf(_path), {{0, 0}, {10, 30}}));
}

TEST_F(Curves, ARectanglesSizeCountsInPixelsOfTheMainCamera) {
  auto& camera = _scene.Create("Main Camera").Add<Camera>();
  camera.IsOrthographic = true;
  // The orthographic size is half the height of the view. The upper right corner of the rectangle
  // is (100, 50) pixels from its centre, which makes (10, 5) units.
  camera.OrthographicSize = camera.PixelSize().Y / 20;  // ten pixels a unit
  _creator.OnSceneLoaded();
  _path.CurvePoints[0].SetAnchorPivotPoint({1, 1});
  _stage.Step();
  EXPECT_TRUE(IsAt(*_path.CurvePoints[0].AbsolutePosition, {10, 5}));
}

TEST_F(Curves, APathFromATemplateFollowsTheLayoutOnceItIsInitialised) {
  GameObject& root = _stage.Open(R"({"name": "Root", "children": [{"name": "Pin"}], "components": [
    {"type": "PathCreator", "fields": {"Path": {"CurvePoints": [
      {"AnchorTransform": "/Pin", "AbsolutePosition": [1, 2]},
      {"AnchorTransform": "/Pin", "AbsolutePosition": [3, 4], "OffsetFromAnchor": [30, 0]}]}}}]})");
  auto& creator = *root.Get<PathCreator>();
  EXPECT_TRUE(AreAt(AnchorsOf(*creator.Path), {{1, 2}, {3, 4}}));
  // Up to this call the anchors keep the positions stored in the template. Afterwards they follow
  // the pin, with the stored offset of 30 units on the second one.
  creator.OnSceneLoaded();
  _stage.Step(3);
  const Vector3 pin = root.Child(0).Rect().Position();
  EXPECT_TRUE(AreAt(AnchorsOf(*creator.Path), {pin, pin + Vector3(30, 0)}));
}

TEST_F(Curves, RawProgressGivesEachSegmentAnEqualShare) {
  const struct {
    bool IsClosed, IsReversed;
    float Progress;
    Vector2 Position;
  } cases[] = {{false, false, -1, {0, 0}},        {false, false, 0.125f, {46.875f, 0}},
               {false, false, 0.75f, {300, 50}},  {false, false, 1, {300, 100}},
               {false, true, 0.75f, {150, 0}},    {true, false, 1, {0, 0}},
               {true, false, 5 / 6.0f, {150, 50}}};
  MakeCorner();
  _follower.UseRawProgress = true;
  // Progress is split evenly among the segments, however long they are. With two segments, 0.75 is
  // the middle of the second; closing the path adds a third, so 5/6 is the middle of the way back
  // from (300, 100). Reversal turns 0.75 into 0.25, and a progress of -1 counts as 0.
  for (const auto& each : cases) {
    _path.SetIsClosed(each.IsClosed);
    _follower.IsReversed = each.IsReversed;
    _follower.ProgressAlongCurve = each.Progress;
    _stage.Step();
    EXPECT_TRUE(IsAt(_follower.Rect().Position(), each.Position)) << each.Progress;
  }
}

TEST_F(Curves, ARunHasAnEvenSpeedAndFacesAhead) {
  MakeCorner();
  _follower.AnimationLengthTime = 1;
  _follower.FaceDirectionOfMovement = true;
  _follower.StartAnimation();
  const struct {
    int Frames;
    Vector2 Position;
    float Angle;
  } stops[] = {{4, {50, 0}, 0}, {12, {200, 0}, 0}, {12, {300, 50}, 90}};
  // The frame counts add up: 4, 16 and 28 frames make 50, 200 and 350 units, the last being 50
  // units up the second segment. The 20 frames after the loop overrun the end, where the follower
  // has to stay.
  for (const auto& each : stops) {
    _stage.Step(each.Frames);
    EXPECT_TRUE(IsAt(_follower.Rect().Position(), each.Position, 0.5f));
    EXPECT_NEAR(_follower.Rect().Euler().Z, each.Angle, 0.1f);
  }
  _stage.Step(20);
  EXPECT_TRUE(IsAt(_follower.Rect().Position(), {300, 100}));
}

TEST_F(Curves, AReversedLoopStartsAgainInTheFrameAfterItsEnd) {
  MakeCorner();
  _follower.AnimationLengthTime = 1;
  _follower.IsReversed = true;
  _follower.Looping = true;
  _follower.PlayAnimation();
  for (int run = 0; run < 2; ++run) {
    // The first frame of a run shows its starting point and the next 32 cover the second, so a run
    // takes 33 frames. The second pass proves that the loop restarts without an extra frame.
    _stage.Step();
    EXPECT_TRUE(IsAt(_follower.Rect().Position(), {300, 100}));
    _stage.Step(32);
    EXPECT_TRUE(IsAt(_follower.Rect().Position(), {0, 0}));
  }
}

TEST_F(Curves, AFollowerReportsBadSettingsAndKeepsItsLastPath) {
  _stage.ExpectError("AnimationLengthTime cannot be zero.");
  _stage.ExpectError("PathCreator must be set on FollowCurvePath script.");
  _follower.AnimationLengthTime = 0;
  _stage.Step();
  DestroyNow(_creator.Owner());
  _follower.PlayAnimation();
  _stage.Step();
  // This is the last anchor of the default path, reached although the creator has been destroyed.
  EXPECT_TRUE(IsAt(_follower.Rect().Position(), {10, 0}));
}

FollowPath& AddPath(Stage& stage, const std::vector<Vector3>& corners) {
  GameObject& container = AddBox(stage, {400, 200});
  // The order of the children is the order of the corners along the path.
  for (const Vector3& each : corners) container.AddChild("Corner").Rect().SetLocalPosition(each);
  auto& path = container.Add<FollowPath>();
  path.ControlPointsContainer = &container.Rect();
  path.TargetRectTransform = &AddBox(stage).Rect();
  return path;
}

TEST(FollowPath, MovesItsTargetByDistance) {
  // The legs are 300, 0 and 100 units long, so a time of 0.875 means 350 units, half way up the
  // last leg. The repeated corner, the single corner and the two equal ones have legs or whole
  // paths without length, which must not lead to a division by zero.
  const std::vector<Vector3> corner = {{0, 0}, {300, 0}, {300, 0}, {300, 60, 80}};
  const struct {
    std::vector<Vector3> Corners;
    float Time;
    Vector3 Position;
  } cases[] = {{corner, -1, {0, 0}},
               {corner, 0.25f, {100, 0}},
               {corner, 0.75f, {300, 0}},
               {corner, 0.875f, {300, 30, 40}},
               {corner, 2, {300, 60, 80}},
               {{{7, 8}}, 0.5f, {7, 8}},
               {{{7, 8}, {7, 8}}, 0.5f, {7, 8}}};
  Stage stage;
  for (const auto& each : cases) {
    FollowPath& path = AddPath(stage, each.Corners);
    path.Time = each.Time;
    stage.Step();
    EXPECT_TRUE(IsAt(path.TargetRectTransform->LocalPosition(), each.Position)) << each.Time;
    path.Reset();
    EXPECT_TRUE(IsAt(path.TargetRectTransform->LocalPosition(), each.Corners[0]));
  }
  const FollowPath& empty = AddPath(stage, {});
  // Without corners there is nothing to interpolate, and the container's own position is the
  // answer.
  EXPECT_EQ(empty.Interpolate(0.5f), empty.Rect().Position());
}

TEST(FollowPath, ScalesWithItsContainerOnceTheAnchorsAreDistributed) {
  Stage stage;
  FollowPath& path = AddPath(stage, {{0, 0}, {100, 200}});
  path.Rect().SetPivot({0, 0});
  // The second corner is at a quarter of the container's width and at its full height. Once its
  // anchors hold these fractions, a size of 800 by 100 moves it to (200, 100).
  path.Owner().Add<DistributeControlPointAnchors>().DistributeAnchorWeights();
  path.Time = 1;
  stage.Step();
  EXPECT_TRUE(IsAt(path.TargetRectTransform->LocalPosition(), {100, 200}));
  path.Rect().SetSizeDelta({800, 100});
  stage.Step();
  EXPECT_TRUE(IsAt(path.TargetRectTransform->LocalPosition(), {200, 100}));
}

TEST(PathTrailGenerator, SpacesItsPointsBetweenOriginAndTail) {
  const struct {
    float Origin, Tail, Spacing;
    std::vector<Vector3> Points;
    std::size_t Quads;
  } cases[] = {{0, 1, 90, {{0, 0}, {100, 0}, {200, 0}, {300, 0}, {300, 100}}, 6},
               {0.875f, 0.5f, 50, {{300, 50}, {300, 0}, {250, 0}, {200, 0}}, 5},
               {0, 0.1f, 50, {{0, 0}, {40, 0}}, 3},
               {0, 0.5f, 0, {{0, 0}, {200, 0}}, 3},
               {0.5f, 0.5f, 50, {{200, 0}, {200, 0}}, 0}};
  Stage stage;
  FollowPath& path = AddPath(stage, {{0, 0}, {300, 0}, {300, 100}});
  auto& trail = AddBox(stage).Add<PathTrailGenerator>();
  trail.FollowPath = &path;
  // The spacing is a minimum, so a leg is cut into as many equal parts as fit: 300 / 90 gives
  // three parts of 100. Corners in between are kept, and a spacing of 0 leaves the leg uncut. The
  // mesh has one quad for each stretch between points and two more, but none at all if origin and
  // tail coincide.
  for (const auto& each : cases) {
    trail.OriginTime = each.Origin;
    trail.TailTime = each.Tail;
    trail.MinimumTrailPointDistance = each.Spacing;
    stage.Step();
    std::vector<Vector3> points;
    for (const LineElement& element : trail.Elements()) points.push_back(element.Position);
    EXPECT_TRUE(AreAt(points, each.Points));
    EXPECT_EQ(trail.GetMesh().Vertices.size(), each.Quads * 4);
  }
}

TEST(PathTrailGenerator, IsRightInItsFirstFrameThoughThePathIsUpdatedLater) {
  Stage stage;
  GameObject& root = stage.Open(R"({"name": "Trail",
    "components": [{"type": "PathTrailGenerator", "fields": {"FollowPath": "/Path", "TailTime": 0.5, "Thickness": 4}}],
    "children": [{"name": "Path", "components": [{"type": "FollowPath", "fields": {"ControlPointsContainer": "/Path"}}],
                  "children": [{"name": "A"}, {"name": "B", "rect": {"position": [60, 0]}}]}]})");
  // The elements are read without a step in between, so the trail cannot rely on the path below it
  // having been updated. Half of the 60 units from A to B is 30.
  const LineElement tail = root.Get<PathTrailGenerator>()->Elements().at(1);
  EXPECT_TRUE(IsAt(tail.Position, {30, 0}));
  EXPECT_EQ(tail.Thickness, 4);
}

}  // namespace
}  // namespace qs::effects

/*
 * Checks the strip builder by itself, then the bolt and the frame through what they leave behind:
 * the renderer's lines, the mesh on the canvas surface and the material. Most expectations are
 * exact positions or counts that follow from round sizes. The bolt whose shape is compared point
 * by point gets scripted random numbers, and their order in the list must match the order in which
 * the bolt draws them.
 */
#include "client/gui/effects/graphics/zarnel_bolt.h"
#include "client/gui/effects/graphics/zarnel_frame.h"
#include "client/gui/effects/testing/geometry_matchers.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_random.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace qs::effects {
namespace {

Polyline LineThrough(const std::vector<Vector3>& positions, float radius, const Polyline::Style& style) {
  std::vector<std::shared_ptr<Point>> points;
  for (const Vector3& each : positions) points.push_back(std::make_shared<Point>(each, radius));
  return {points, style};
}

std::vector<Vector3> PositionsOf(const Polyline& line) {
  std::vector<Vector3> positions;
  for (const auto& each : line.Points()) positions.push_back(each->Position);
  return positions;
}

const std::vector<Polyline>& LinesOf(const Component& effect) { return effect.Owner().Get<ZarnelRenderer>()->Lines(); }
CanvasRenderer& SurfaceOf(const Component& effect) { return *effect.Owner().Get<CanvasRenderer>(); }

TEST(Polyline, BuildsItsQuads) {
  // The share of a radius of 10 on each axis where a right-angled joint is mitred at 45 degrees,
  // about 7.07.
  const float d = 10 / std::sqrt(2.0f);
  // The vertices come in fours, in the order top left, top right, bottom left, bottom right, with
  // a start cap before the body. Top is to the right of the direction, so a line running right has
  // its top at Y -10. The strip is 20 wide, so a cap fraction of 0.4 gives a length of 8 and 0.25
  // gives 5. In the line that turns back, the normals are opposite, so the second quad starts with
  // its top at -10 and ends with it at 10.
  const struct {
    const char* Name;
    std::vector<Vector3> Points;
    Polyline::Style Style;
    std::vector<Vector3> Vertices;
  } cases[] = {
      {"no points", {}, {.HasStartCap = true, .HasEndCap = true}, {}},
      {"one point", {{5, 5}}, {.IsClosed = true}, {}},
      {"start cap",
       {{0, 0}, {100, 0}},
       {.HasStartCap = true},
       {{-8, -10}, {0, -10}, {-8, 10}, {0, 10}, {0, -10}, {100, -10}, {0, 10}, {100, 10}}},
      {"end cap",
       {{0, 0}, {0, 100}},
       {.HasEndCap = true, .EndCapUV = 0.25f},
       {{10, 0}, {10, 100}, {-10, 0}, {-10, 100}, {10, 100}, {10, 105}, {-10, 100}, {-10, 105}}},
      {"a joint keeps the radius",
       {{0, 0}, {100, 0}, {100, 100}},
       {},
       {{0, -10}, {100 + d, -d}, {0, 10}, {100 - d, d}, {100 + d, -d}, {110, 100}, {100 - d, d}, {90, 100}}},
      {"turning back",
       {{0, 0}, {100, 0}, {50, 0}},
       {},
       {{0, -10}, {100, -10}, {0, 10}, {100, 10}, {100, -10}, {50, 10}, {100, 10}, {50, -10}}},
      {"two points close to no loop, and have no caps",
       {{0, 0}, {100, 0}},
       {.IsClosed = true, .HasStartCap = true, .HasEndCap = true},
       {{0, -10}, {100, -10}, {0, 10}, {100, 10}}},
  };
  for (const auto& each : cases) {
    EXPECT_TRUE(AreAt(LineThrough(each.Points, 10, each.Style).Mesh().Vertices, each.Vertices)) << each.Name;
  }
}

TEST(Polyline, GivesTheCapsTheEndsOfTheTexture) {
  // The style's fields in order: open, both caps, a quarter of the texture for the start cap and
  // half for the end cap. That leaves 0.25 to 0.5 for the body.
  const Polyline line = LineThrough({{0, 0}, {30, 40}}, 1, {false, true, true, 0.25f, 0.5f});
  const std::vector<Vector4> uvs = {{0, 1},     {0.25f, 1}, {0, 0},    {0.25f, 0}, {0.25f, 1}, {0.5f, 1},
                                    {0.25f, 0}, {0.5f, 0},  {0.5f, 1}, {1, 1},     {0.5f, 0},  {1, 0}};
  EXPECT_EQ(line.Mesh().Uvs[0], uvs);
  EXPECT_EQ(line.Mesh().SubMeshes[0], (std::vector{3, 1, 2, 2, 1, 0, 7, 5, 6, 6, 5, 4, 11, 9, 10, 10, 9, 8}));
  // The distance from (0, 0) to (30, 40); the caps do not count.
  EXPECT_EQ(line.CombinedLength(), 50);
}

TEST(Polyline, KeepsItsWidthAlongASlantedStraightLine) {
  std::vector<Vector3> points;
  // Rounding makes the directions of these 49 segments differ slightly, so their edges are almost
  // but not exactly parallel, the case in which a joint computed by intersection would go astray.
  for (int i = 0; i < 50; ++i) points.push_back(Vector3(0.6f, 0.8f) * (17.3f * static_cast<float>(i)));
  const Polyline line = LineThrough(points, 10, {});
  for (const LineSegment& each : line.GetLineSegments()) {
    // The direction (0.6, 0.8) turned right is (0.8, -0.6), and the radius is 10.
    EXPECT_TRUE(IsAt(each.TopRightCorner - each.EndPoint->Position, {8, -6}));
  }
}

class Bolt : public testing::Test {
 protected:
  Bolt() { _bolt.TipPosition = Vector3(800, 0); }

  Stage _stage;
  // Must stay below the stage, because members are initialised in the order of declaration and
  // this one puts a box into the stage.
  ZarnelBolt& _bolt = AddBox(_stage).Add<ZarnelBolt>();
};

TEST_F(Bolt, SubdividesUntilASegmentIsShortForItsThickness) {
  // The number of segments doubles with each subdivision: 8 is three rounds, 64 is six and 1024 is
  // all ten. A bolt without length is stopped only by the limit.
  const struct {
    float Length, Thickness;
    int MaximumSubdivisions;
    std::size_t Segments;
  } cases[] = {{800, 0.1f, 10, 8}, {800, 0.01f, 10, 64}, {800, 0.01f, 2, 4},
               {800, 0.1f, 0, 1},  {800, 0.6f, 10, 1},   {0, 0.1f, 10, 1024}};
  _bolt.Jaggedness = 0;
  // At this level there is only the trunk, so the mesh on the surface belongs to one line.
  _bolt.BranchingLevel = 1;
  for (const auto& each : cases) {
    _bolt.TipPosition = Vector3(each.Length, 0);
    _bolt.Thickness = each.Thickness;
    _bolt.MaximumSubdivisions = each.MaximumSubdivisions;
    // Started by its name, so the test also fails if the operation is registered under another
    // one.
    ASSERT_TRUE(CallOperation(_bolt.Owner(), "Generate"));
    EXPECT_EQ(LinesOf(_bolt).at(0).GetLineSegments().size(), each.Segments);
    // The two caps add a quad each: 8 segments give 40 vertices.
    EXPECT_EQ(SurfaceOf(_bolt).GetMesh().Vertices.size(), (each.Segments + 2) * 4);
  }
}

TEST_F(Bolt, BranchesAtTheSharpestKinkAndSharesThatPoint) {
  // Two rounds make four segments with three inner points, hence three scripted offsets for each
  // line.
  _bolt.MaximumSubdivisions = 2;
  _bolt.Jaggedness = 1;
  _bolt.BranchLength = 0.75f;
  _bolt.ThicknessCurve = Curve::Line({{0, 1}, {1, 0}});
  // The trunk's three offsets, the branch's length factor, and the branch's three offsets.
  _stage.Platform().Random->Reals = {300, 0, 0, 1, 0, 0, 0};
  // The first offset moves the middle of the trunk from (400, 0) to (400, -300). The offsets of 0
  // leave the next two points halfway along the new segments, so the only real kink is at index 2.
  _bolt.Generate();

  ASSERT_EQ(LinesOf(_bolt).size(), 2u);
  const Polyline &trunk = LinesOf(_bolt)[0], &branch = LinesOf(_bolt)[1];
  EXPECT_TRUE(AreAt(PositionsOf(trunk), {{0, 0}, {200, -150}, {400, -300}, {600, -150}, {800, 0}}));
  EXPECT_FLOAT_EQ(trunk.Points()[4]->Radius, 80 * 0.2f);
  // Compares the pointers, so a branch that starts at a copy of the point fails even if the
  // position is equal.
  EXPECT_EQ(branch.Points()[0], trunk.Points()[2]);
  // The factor 0.6 is the mean of 1 and the 0.2 expected at the tip. The trunk's own point is
  // reduced by the further 0.66, because the branch shares it.
  EXPECT_FLOAT_EQ(trunk.Points()[2]->Radius, 80 * 0.6f * 0.66f);
  // The branch goes on in the direction in which the trunk reaches the kink, (0.8, -0.6), for 500
  // units from (400, -300).
  EXPECT_TRUE(IsAt(branch.Points().back()->Position, {800, -600}));
  EXPECT_EQ(SurfaceOf(_bolt).GetMesh().Vertices.size(), (6 + 5) * 4u) << "the branch has no start cap";
}

TEST_F(Bolt, GrowsAsManyBranchesAsItsSettingsAsk) {
  // The expected numbers are sums by generation, with the trunk first: 1 + 4 + 4 * 2 is the trunk,
  // four branches and two more on each of those. Three subdivisions give eight segments. An amount
  // of 0 still grows one branch from level 2 on, while levels 0 and 1 both give the trunk alone.
  const struct {
    int Level;
    float Amount;
    int MaximumSubdivisions;
    std::size_t Lines;
  } cases[] = {
      {0, 0.25f, 3, 1},
      {1, 0.25f, 3, 1},
      {2, 0.25f, 1, 1},  // two segments have no kink that may branch
      {2, 0, 3, 1 + 1},
      {2, 0.25f, 3, 1 + 2},
      {2, 1, 3, 1 + 6},
      {3, 0.5f, 3, 1 + 4 + 4 * 2},
      {4, 0.45f, 3, 1 + 3 + 3 * 2 + 2 * 1},  // the last generation grows from one parent's branches only
  };
  // Thin enough that the subdivision limit, and not the thickness, decides the number of segments.
  _bolt.Thickness = 0.001f;
  for (const auto& each : cases) {
    _bolt.BranchingLevel = each.Level;
    _bolt.BranchingAmount = each.Amount;
    _bolt.MaximumSubdivisions = each.MaximumSubdivisions;
    _bolt.Generate();
    EXPECT_EQ(LinesOf(_bolt).size(), each.Lines) << each.Level << " levels, amount " << each.Amount;
  }
}

TEST_F(Bolt, WithoutLengthGrowsNoBranches) {
  // The tip now lies at the start, and the trunk must still be there as a line.
  _bolt.TipPosition = Vector3();
  _bolt.Generate();
  EXPECT_EQ(LinesOf(_bolt).size(), 1u);
}

TEST_F(Bolt, IsHiddenWhileItsRendererIsDisabled) {
  _bolt.Generate();
  const std::size_t vertices = SurfaceOf(_bolt).GetMesh().Vertices.size();
  _bolt.Owner().Get<ZarnelRenderer>()->SetEnabled(false);
  EXPECT_TRUE(SurfaceOf(_bolt).GetMesh().Vertices.empty());
  // There is no second Generate, so the renderer must bring back the mesh from the lines that it
  // kept.
  _bolt.Owner().Get<ZarnelRenderer>()->SetEnabled(true);
  EXPECT_EQ(SurfaceOf(_bolt).GetMesh().Vertices.size(), vertices);
}

TEST(BoltAndFrame, ColourOnlyTheirOwnCopyOfTheMaterial) {
  Stage stage;
  auto& bolt = stage.Open<ZarnelBolt>();
  bolt.TipPosition = Vector3(100, 0);
  bolt.Generate();
  auto& frame = stage.Open<ZarnelFrame>();
  frame.FrameTransparency = 0.5f;
  frame.GeneratePolyline();

  EXPECT_EQ(SurfaceOf(bolt).SharedMaterial()->GetColor("_GlowColor"), Color(0, 0, 1, 1));
  EXPECT_EQ(SurfaceOf(frame).SharedMaterial()->GetColor("_GlowColor"), Color(0, 0, 1, 1));
  EXPECT_EQ(SurfaceOf(frame).SharedMaterial()->GetFloat("_Transparency"), 0.5f);
  // The colour was found on the surface's material above. Finding it here as well would mean that
  // the effect had written to the material it was given, and so to other users of it.
  EXPECT_FALSE(bolt.BoltMaterial->Has("_GlowColor"));
  EXPECT_FALSE(frame.FrameMaterial->Has("_GlowColor"));
}

TEST(ZarnelFrame, RunsClockwiseAroundItsRectangle) {
  // A corner setting of 40 rounds with a radius of 20 around (80, 30). The middle of that arc is
  // 20 / sqrt(2) from the centre on each axis, which leaves about 5.86 to each side of the
  // rectangle.
  const float d = 20 - 20 / std::sqrt(2.0f);
  // A corner cuts off half its setting: 10, 20 and 30 take 5, 10 and 15 from the sides. Detail 0
  // keeps only the two ends of a corner, detail 1 adds one point between them, and a size of 0
  // leaves a single point.
  const struct {
    const char* Name;
    std::array<float, 4> Corners;  // clockwise from the top right
    bool IsIndividual;
    int Detail;
    std::vector<Vector3> Points;
  } cases[] = {
      {"square corners", {0, 0, 0, 0}, true, 6, {{100, 50}, {100, -50}, {-100, -50}, {-100, 50}}},
      {"one arc",
       {40, 0, 0, 0},
       true,
       1,
       {{80, 50}, {100 - d, 50 - d}, {100, 30}, {100, -50}, {-100, -50}, {-100, 50}}},
      {"cut corners",
       {0, 10, 20, 30},
       true,
       0,
       {{100, 50}, {100, -45}, {95, -50}, {-90, -50}, {-100, -40}, {-100, 35}, {-85, 50}}},
      {"the common size is limited by the shorter side, and points that meet are merged",
       {0, 0, 0, 0},
       false,
       0,
       {{50, 50}, {100, 0}, {50, -50}, {-50, -50}, {-100, 0}, {-50, 50}}},
  };
  Stage stage;
  auto& frame = AddBox(stage, {200, 100}).Add<ZarnelFrame>();
  // Matters only for the case with a common size. It exceeds the shorter side, 100, so the cut is
  // 50; the right and left corners then meet at Y 0, and eight points become six.
  frame.BevelRadius = 512;
  for (const auto& each : cases) {
    frame.TopRightRadius = each.Corners[0];
    frame.BottomRightRadius = each.Corners[1];
    frame.RadiusBottomLeft = each.Corners[2];
    frame.TopLeftRadius = each.Corners[3];
    frame.BevelIndividually = each.IsIndividual;
    frame.BevelDetailLevel = each.Detail;
    frame.GeneratePolyline();
    EXPECT_TRUE(AreAt(PositionsOf(LinesOf(frame).at(0)), each.Points)) << each.Name;
    const auto& vertices = SurfaceOf(frame).GetMesh().Vertices;
    // A closed line has as many segments as points, and no caps.
    ASSERT_EQ(vertices.size(), each.Points.size() * 4) << each.Name;
    // The third vertex from the end is the top right corner of the last quad, which must meet the
    // top left corner of the first one.
    EXPECT_TRUE(IsAt(vertices[0].Position, vertices[vertices.size() - 3].Position)) << each.Name;
  }
}

TEST(ZarnelFrame, FollowsItsSizeAndLetsTapsThrough) {
  Stage stage;
  GameObject& button = AddBox(stage, {200, 100});
  button.Add<Image>();
  button.Add<Button>();
  auto& frame = AddBox(stage).Add<ZarnelFrame>();
  EXPECT_TRUE(SurfaceOf(frame).GetMesh().Vertices.empty());

  // Nothing calls GeneratePolyline here, so the change of size alone must build the outline.
  frame.Rect().SetSizeDelta({200, 100});
  EXPECT_TRUE(IsAt(LinesOf(frame).at(0).Points().at(0)->Position, {95, 50}));
  stage.Step();
  // The frame is now as large as the button, and an empty answer means that nothing keeps the tap
  // from it.
  EXPECT_EQ(stage.WhyNotTap(button), "");
}

}  // namespace
}  // namespace qs::effects

/*
 * Checks the geometry of line and trail renderers against values that can be worked out by hand.
 * Both tests put a renderer on the fixture's one object. The line's mesh is read straight from a
 * draw call, while the trail grows only as the engine steps.
 */
#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/graphics/camera.h"
#include "engine/graphics/line_renderer.h"
#include "engine/graphics/trail_renderer.h"
#include "engine/scene/scene.h"

namespace qs {
namespace {

class LineTest : public testing::Test {
 protected:
  // Members are initialised in the order of declaration, so the engine must stay above the
  // references into its scene.
  std::shared_ptr<Engine> _engine = Make<Engine>();
  GameObject& _object = _engine->GetScene().Create("line");
  Camera& _camera = _engine->GetScene().Create("camera").Add<Camera>();
};

TEST_F(LineTest, DrawsABandThroughItsPoints) {
  auto& line = _object.Add<LineRenderer>();
  _object.Rect().SetPosition({0, 0, 50});
  line.UseWorldSpace = false;
  line.Width = Curve::Line({{0, 1}, {1, 3}});
  line.WidthMultiplier = 2;
  line.Colors = Gradient({{0, {1, 0, 0}}, {1, {0, 0, 1}}});
  line.Points = {{0, 0}, {30, 0}, {30, 10}};
  _camera.IsOrthographic = true;
  const VertexBuffer mesh = line.Draw(_camera).at(0);
  ASSERT_EQ(mesh.Vertices.size(), 6u);
  ASSERT_EQ(mesh.Triangles.size(), 12u);
  // Half the width is 1 * 2 / 2 = 1 here and 3 * 2 / 2 = 3 at the end, hence x = 30 - 3 below. The
  // middle point lies at 30 of 40, or 0.75.
  EXPECT_EQ(mesh.Vertices[0].Position, Vector3(0, 1, 50));
  EXPECT_EQ(mesh.Vertices[1].Position, Vector3(0, -1, 50));
  EXPECT_EQ(mesh.Vertices[2].Uv0.X, 0.75f);
  EXPECT_EQ(mesh.Vertices[4].Position, Vector3(27, 10, 50));
  EXPECT_EQ(mesh.Vertices[5].Tint, Color32(0, 0, 255));

  line.Loop = true;
  EXPECT_EQ(line.Draw(_camera).at(0).Vertices.size(), 8u);
  line.Points = {{5, 5}, {5, 5}};
  EXPECT_TRUE(line.Draw(_camera).at(0).Vertices.empty());
}

TEST_F(LineTest, ATailFollowsAndFades) {
  auto& trail = _object.Add<TrailRenderer>();
  trail.Time = 0.35f;
  trail.MinVertexDistance = 5;
  // At 6, the part at 3 is dropped for being less than 5 from 0; at 9, the part at 6 stays.
  for (const float x : {0.0f, 3.0f, 6.0f, 9.0f}) {
    _object.Rect().SetPosition({x, 0});
    _engine->Step(0.1f);
  }
  EXPECT_EQ(trail.Positions(), (std::vector<Vector3>{{9, 0}, {6, 0}, {0, 0}}));
  // The part at 0 is now 0.4 seconds old and runs out after 0.35.
  _engine->Step(0.1f);
  EXPECT_EQ(trail.Positions().size(), 2u);
  trail.Clear();
  EXPECT_TRUE(trail.Positions().empty());
}

}  // namespace
}  // namespace qs

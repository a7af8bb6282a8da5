/*
 * Tests the graphics that build their own meshes and the lights that change with time. The mesh
 * tests put a graphic of known size on a canvas and compare single corners with values worked out
 * by hand. The light tests either freeze the clock at a chosen moment or wait on the stage and
 * then read what was set.
 */
#include <numbers>

#include "client/gui/effects/baked_lights.h"
#include "client/gui/effects/mesh_graphic.h"
#include "client/gui/effects/twinkle_animation.h"
#include "client/gui/widgets/segmented_progress_bar.h"
#include "engine/testing/stage.h"

namespace qs::effects {
namespace {

// Z runs from -depth to depth, so 0 gives a mesh with no extent there. The vertex colour and the
// last two texture components are values that must not show up in the result.
std::shared_ptr<Mesh> MakeTriangle(float depth) {
  auto mesh = Make<Mesh>();
  mesh->Vertices = {{-1, -1, -depth}, {1, -1, 0}, {1, 1, depth}};
  mesh->Colors = {{1, 2, 3}};
  mesh->Uvs[0] = {{0.25f, 0.5f, 7, 7}};
  mesh->Triangles() = {0, 2, 1};
  return mesh;
}

template <class T>
T& AddGraphic(Stage& stage, Vector2 size) {
  GameObject& object = stage.Canvas().AddChild("Graphic");
  object.Rect().SetSizeDelta(size);
  return object.Add<T>();
}

TEST(MeshGraphic, FitsEvenAFlatMeshIntoItsRectangleInItsOwnColour) {
  Stage stage;
  auto& graphic = AddGraphic<MeshGraphic>(stage, {200, 100});
  EXPECT_TRUE(graphic.GetMesh().Vertices.empty());

  graphic.Mesh = MakeTriangle(0);
  graphic.SetColor({1, 0, 0});
  EXPECT_EQ(graphic.GetMesh().Vertices[0].Position, Vector3(-1, -1, 0));

  // The flat mesh has no extent in Z to divide by, yet Z must come out as 0. With the pivot in the
  // corner, -1 to 1 becomes 0 to 200 across and 0 to 100 up.
  graphic.FitInRect = true;
  graphic.Rect().SetPivot({0, 0});
  graphic.MarkDirty();
  const VertexBuffer& mesh = graphic.GetMesh();
  EXPECT_EQ(mesh.Vertices[0].Position, Vector3(0, 0, 0));
  EXPECT_EQ(mesh.Vertices[2].Position, Vector3(200, 100, 0));
  EXPECT_EQ(mesh.Vertices[0].Tint, Color32(255, 0, 0));
  EXPECT_EQ(mesh.Vertices[0].Uv0, (Vector4{0.25f, 0.5f}));
  EXPECT_EQ(mesh.Triangles, (std::vector{0, 2, 1}));
}

TEST(MeshGraphic, ASpriteWithItsOpacityApartGetsTheMaterialForThat) {
  Stage stage;
  auto& graphic = AddGraphic<MeshGraphic>(stage, {1, 1});
  EXPECT_EQ(graphic.SharedMaterial(), Material::ForInterface());
  const auto sprite = Sprite::Of(Make<Texture>(2, 2));
  sprite->Alpha = Make<Texture>(2, 2);
  graphic.Sprite = sprite;
  EXPECT_EQ(graphic.SharedMaterial(), Material::ForSplitAlpha());
  EXPECT_EQ(graphic.MainTexture(), sprite->From);
}

TEST(MeshGraphicRawTexture, StretchesWhatLiesDeeperAboutThePivot) {
  Stage stage;
  auto& graphic = AddGraphic<MeshGraphicRawTexture>(stage, {200, 100});
  graphic.Rect().SetPivot({0, 0});
  graphic.Mesh = MakeTriangle(3);
  graphic.Depth = 1;
  // The deepest corner is stretched 1.5 times away from the pivot, so 200 becomes 300. Without
  // IsXDistort the height is stretched instead, from 100 to 150.
  EXPECT_EQ(graphic.GetMesh().Vertices[2].Position, Vector3(300, 100, 0));
  EXPECT_EQ(graphic.GetMesh().Vertices[2].Uv1.X, 1.5f);
  graphic.IsXDistort = false;
  graphic.MarkDirty();
  EXPECT_EQ(graphic.GetMesh().Vertices[2].Position, Vector3(200, 150, 0));
}

// Clockwise from the top.
float ShareOfCircle(const Vertex& vertex) {
  // With X as the first argument the angle grows from the Y axis towards X. Places just before the
  // top come out negative, not near 1.
  return std::atan2(vertex.Position.X, vertex.Position.Y) / (2 * std::numbers::pi_v<float>);
}

TEST(SegmentedRing, ASegmentIsEightQuadsBetweenTwoCaps) {
  Stage stage;
  auto& ring = AddGraphic<SegmentedProgressBarGraphic>(stage, {200, 200});
  ring.Sprite = Sprite::Of(Make<Texture>(4, 4));
  ring.UvOffset = {0.25f, 0.5f};
  ring.EndSegment = 1;

  const auto& corners = ring.GetMesh().Vertices;
  // A fifth of the 40 subdivisions is 8 quads; with two caps that makes 10 quads of 4 corners.
  ASSERT_EQ(corners.size(), 40u);
  // The width as a share of the circle: 10 / (2 * pi * 100). Half the gap, 1 / (2 * pi * 100) =
  // 0.00159, stays free at either end. UvOffset leaves a quarter of the sprite to the first cap
  // and a half to the last, hence cap / 4 and cap / 2.
  const float cap = 0.0159155f;
  EXPECT_NEAR(ShareOfCircle(corners[0]), 0.00159f - cap / 4, 1e-5);
  EXPECT_NEAR(ShareOfCircle(corners[4]), 0.00169f, 1e-5);
  EXPECT_NEAR(ShareOfCircle(corners[36]), 0.19831f, 1e-5);
  EXPECT_NEAR(ShareOfCircle(corners[39]), 0.19831f + cap / 2, 1e-5);
  EXPECT_NEAR(corners[0].Position.Length(), 100, 1e-3);
  EXPECT_NEAR(corners[1].Position.Length(), 90, 1e-3);
  EXPECT_EQ(corners[2].Uv0, (Vector4{0.25f, 1}));
  EXPECT_EQ(corners[7].Uv0, (Vector4{0.5f, 0}));
  EXPECT_EQ(corners[38].Uv0, (Vector4{1, 1}));
  EXPECT_EQ(std::vector(ring.GetMesh().Triangles.begin() + 6, ring.GetMesh().Triangles.begin() + 12),
            (std::vector{4, 5, 6, 6, 7, 4}));
}

TEST(SegmentedRing, TheBarSharesTheSegmentsBetweenItsTwoRings) {
  Stage stage;
  auto& bar = stage.Open<widgets::SegmentedProgressBar>();
  const auto segmentsOf = [](SegmentedProgressBarGraphic& ring) {
    ring.MarkDirty();
    return ring.GetMesh().Vertices.size() / 40;
  };
  bar.SetTotalSegmentCount(5);
  // A current segment beyond the total, 9 of 5, fills one ring and leaves the other empty.
  for (const auto [current, filled] : {std::pair{0, 0u}, {2, 2u}, {9, 5u}}) {
    bar.SetCurrentSegment(current);
    EXPECT_EQ(segmentsOf(*bar.FilledProgressSegments), filled);
    EXPECT_EQ(segmentsOf(*bar.EmptyProgressSegments), 5 - filled);
  }
}

class Twinkle : public testing::Test {
 protected:
  // The clock is frozen at the given time, and each light's scale equals its phase.
  TwinkleAnimation& Lights(int count, float time) {
    GameObject& row = _stage.Canvas().AddChild("Row");
    for (int i = 0; i < count; ++i) row.AddChild("Led").Add<Image>();
    auto& lights = row.Add<TwinkleAnimation>();
    lights.AssignChildImages();
    lights.LedScaleCurve = Curve();
    lights.StartOffset = time / lights.TwinklingSpeed;
    _stage.Step(2);
    // The steps above have moved the clock on; disabling restarts it, and the time scale of 0 then
    // holds it at the offset.
    lights.SetEnabled(false);
    lights.SetEnabled(true);
    _stage.Engine().SetTimeScale(0);
    return lights;
  }
  static float ScaleOf(const TwinkleAnimation& lights, int led) { return lights.Images[led]->Rect().LocalScale().X; }
  static Gradient Plain(Color color) { return Gradient({{0, color}}); }

  const Color _red{1, 0, 0};
  const Color _green{0, 1, 0};
  Stage _stage;
};

TEST_F(Twinkle, WavesTakeTheGradientsInTurnAndLeaveTheGapAlone) {
  auto& lights = Lights(20, 2);
  lights.SetWaveOffset(0.5f);
  lights.LedGlowGradients = {Plain(_red), Plain(_green)};
  _stage.Step();
  // Light i stands at (2 + i) / 10 waves, and a wave with its gap is 1.5 long. Light 10 is at 1.2,
  // inside the gap. Light 14 is at 1.6, which is 0.1 into the next wave and falls to the second
  // gradient.
  EXPECT_FLOAT_EQ(ScaleOf(lights, 0), 0.2f);
  EXPECT_FLOAT_EQ(ScaleOf(lights, 1), 0.3f);
  EXPECT_EQ(*lights.Images[0]->Tint, _red);
  EXPECT_EQ(ScaleOf(lights, 10), 1);
  EXPECT_EQ(*lights.Images[10]->Tint, Color());
  EXPECT_NEAR(ScaleOf(lights, 14), 0.1f, 1e-6);
  EXPECT_EQ(*lights.Images[14]->Tint, _green);

  lights.SetEnabled(false);
  EXPECT_EQ(ScaleOf(lights, 14), 1);
  EXPECT_EQ(*lights.Images[14]->Tint, Color());
}

TEST_F(Twinkle, NeverAsksForAGradientThatIsNotThere) {
  // Light 0 stands at -1e-10 waves. With two gradients that wraps to just under 2 and rounds to 2
  // itself, one past the last index.
  auto& lights = Lights(2, -1e-9f);
  _stage.Step();
  EXPECT_FLOAT_EQ(ScaleOf(lights, 1), 0.1f);
  EXPECT_EQ(*lights.Images[1]->Tint, Color());

  lights.LedGlowGradients = {Plain(_red), Plain(_green)};
  _stage.Step();
  EXPECT_EQ(*lights.Images[0]->Tint, _green);
}

TEST(BakedLights, TheShaderHearsOfTheTimeSinceTheStartOnceTheDelayIsOver) {
  Stage stage;
  const auto original = GrowTemplate<TwinkleAnimationBaked>();
  original->Get<TwinkleAnimationBaked>()->StartDelay = 1;
  original->Get<TwinkleAnimationBaked>()->Gradients = Make<Texture>(8, 3);
  const PropertyBlock& block = stage.Open(*original).Get<TwinkleAnimationBaked>()->Lights->Properties;
  // The count is the texture's height, one gradient to a row.
  EXPECT_EQ(block.GetFloat("_Gradients"), 3);
  stage.Wait(1);
  EXPECT_EQ(block.GetFloat("_LedTime"), 0);
  stage.Wait(0.5f);
  EXPECT_EQ(block.GetFloat("_LedTime"), 12);
}

TEST(BakedLights, MeshesTakeTurns) {
  Stage stage;
  auto& bolts = stage.Open<BakedZarnel>();
  stage.Wait(1);
  // The checks fall at 1, 3 and 5 seconds, and the last one sees the first mesh again.
  for (const std::size_t shown : {0, 1, 0}) {
    EXPECT_EQ(bolts.Filter->Shape.Get(), bolts.Meshes[shown].Get());
    stage.Wait(2);
  }
}

}  // namespace
}  // namespace qs::effects

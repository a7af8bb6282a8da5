/*
 * Checks graphics that build or adjust user interface meshes and layout: particles drawn as quads,
 * injected texture coordinates, the shading at the edges of a scroll view and a background with a
 * minimum width. The particle tests first set up the particle system, then add the graphic and
 * read corners, colours and texture coordinates from its mesh. The others use a small scene for
 * each test and compare the result after a change of position, parent or mesh. Several numbers sit
 * exactly on a limit, where a wrong comparison or rounding would show.
 */
#include <limits>

#include "client/gui/effects/graphics/inject_uvs.h"
#include "client/gui/effects/graphics/scroll_view_darkening_component.h"
#include "client/gui/effects/graphics/smart_background_element.h"
#include "client/gui/effects/graphics/ui_particle_system.h"
#include "client/gui/effects/testing/geometry_matchers.h"
#include "engine/graphics/particle_renderer.h"
#include "engine/ui/canvas_scaler.h"

namespace qs::effects {
namespace {

// Tests change the system's settings, and then add the graphic, which reads some of them only once.
class UiParticles : public testing::Test {
 protected:
  UIParticleSystem& AddGraphic() { return _system.Owner().Add<UIParticleSystem>(); }
  const std::vector<Vertex>& Draw(UIParticleSystem& graphic, const Particle& particle) {
    // Setting the particles directly leaves out emission and chance. The returned reference is to
    // the graphic's own mesh, so it shows the latest drawing only.
    _system.SetParticles({particle});
    graphic.MarkDirty();
    return graphic.GetMesh().Vertices;
  }

  Stage _stage;
  ParticleSystem& _system = AddBox(_stage).Add<ParticleSystem>();
};

TEST_F(UiParticles, AreQuadsThatTurnClockwise) {
  const struct {
    ParticleSystem::Space Space;
    float Rotation;
    std::vector<Vector3> Corners;
  } cases[] = {{ParticleSystem::Space::Local, 0, {{8, 19}, {8, 21}, {12, 21}, {12, 19}}},
               {ParticleSystem::Space::Local, 90, {{9, 22}, {11, 22}, {11, 18}, {9, 18}}},
               {ParticleSystem::Space::World, 0, {{3, 14}, {3, 16}, {7, 16}, {7, 14}}}};
  auto& graphic = AddGraphic();
  graphic.Rect().SetPosition({5, 5});
  graphic.SetColor({1, 0.5f, 0, 0.5f});
  // Half of the size (4, 2) on each side of (10, 20) gives the first corners; depth is ignored.
  // Turned by 90 degrees, the lower left corner becomes the upper left one, at (9, 22). In world
  // space the rectangle's position of (5, 5) is subtracted. The colour is the product of both
  // tints, such as 200 * 0.5 = 100.
  for (const auto& each : cases) {
    _system.SimulationSpace = each.Space;
    const Particle particle{
        .Position = {10, 20, 30}, .Size = {4, 2, 9}, .Rotation = each.Rotation, .Tint = {200, 200, 200, 100}};
    std::vector<Vector3> corners;
    for (const Vertex& vertex : Draw(graphic, particle)) {
      corners.push_back(vertex.Position);
      EXPECT_EQ(vertex.Tint, Color32(200, 100, 0, 50));
      EXPECT_EQ(vertex.Uv0, Vector4()) << "there is no texture";
    }
    EXPECT_TRUE(AreAt(corners, each.Corners));
  }
}

TEST_F(UiParticles, ShapeScalingUndoesTheScaleOfTheCanvas) {
  _stage.Canvas().GetOrAdd<CanvasScaler>().Factor = 2;
  _system.ScalingMode = ParticleSystem::Scaling::Shape;
  // Only the position is divided by the canvas factor: (10, 20) becomes (5, 10), while the size of
  // 2 still reaches one unit to each side.
  EXPECT_TRUE(IsAt(Draw(AddGraphic(), {.Position = {10, 20}, .Size = {2, 2}})[0].Position, {4, 9}));
}

TEST_F(UiParticles, PickTheirFrameFromTheSheet) {
  using Rows = TextureSheet::Rows;
  const struct {
    Rows Animation;
    Curve FrameOverTime;
    float StartLifetime;
    Vector2 Tile;
  } cases[] = {{Rows::SingleRow, Curve::Constant(0.3f / 8), 4, {1, 1}},
               {Rows::WholeSheet, Curve::Constant(0.3f / 8), 4, {2, 0}},
               {Rows::WholeSheet, Curve::Constant(15.5f / 64), 4, {3, 1}},
               {Rows::WholeSheet, Curve::Line({{0, 0}, {1, 0.125f}}), 4, {0, 1}},  // half way through the second cycle
               {Rows::WholeSheet, Curve::Constant(std::numeric_limits<float>::max()), 4, {0, 0}},
               {Rows::WholeSheet, Curve(), 0, {0, 0}}};
  TextureSheet& sheet = *_system.Sheet;
  sheet.Enabled = true;
  sheet.TilesX = 4;
  sheet.TilesY = 2;
  sheet.RowIndex = 1;
  sheet.CycleCount = 2;
  auto& graphic = AddGraphic();
  // The sheet has eight frames in four columns. A curve value of 0.3 / 8 becomes 0.3 after the
  // first multiplication; times four columns that is column 1 of row 1, and times eight frames it
  // is frame 2. 15.5 / 64 gives frame 15, which wraps to 7. The greatest float and a lifetime of 0
  // must end on frame 0 and not in an undefined conversion.
  for (const auto& each : cases) {
    sheet.Animation = each.Animation;
    sheet.FrameOverTime = each.FrameOverTime;
    // With a start lifetime of 4 and 1 remaining, three quarters of the life are over, which is
    // 1.5 of the two cycles.
    const auto& quad = Draw(graphic, {.StartLifetime = each.StartLifetime, .RemainingLifetime = 1});
    EXPECT_EQ(quad[0].Uv0, (Vector4{each.Tile.X / 4, each.Tile.Y / 2}));
    EXPECT_EQ(quad[2].Uv0, (Vector4{(each.Tile.X + 1) / 4, (each.Tile.Y + 1) / 2}));
  }
}

TEST_F(UiParticles, PreferTheRenderersTextureToTheSprite) {
  const auto sprite = Sprite::Of(Make<Texture>(4, 4));
  sprite->Area = {0, 0, 2, 1};
  // The graphic looks for its texture only once, on creation. The inactive original can therefore
  // be given more parts, and each copy is activated to pick up what is there by then.
  _system.Owner().SetActive(false);
  auto& original = AddGraphic();
  original.ParticleSprite = sprite;
  const auto expectCopyToShow = [&](const std::shared_ptr<Texture>& texture, Vector4 topRight) {
    auto& copy = Instantiate(original, &_stage.Canvas());
    copy.Owner().SetActive(true);
    copy.Owner().Get<ParticleSystem>()->Emit(1);
    EXPECT_EQ(copy.MainTexture(), texture);
    EXPECT_EQ(copy.GetMesh().Vertices.at(2).Uv0, topRight);
  };
  // The sprite covers 2 by 1 of 4 by 4 pixels, so its upper right corner is at (0.5, 0.25).
  expectCopyToShow(sprite->From, {0.5f, 0.25f});

  const auto material = Make<Material>("Particles");
  const auto texture = Make<Texture>(2, 2);
  material->Set(Material::kMainTexture, texture);
  _system.Owner().Add<ParticleRenderer>().SetMaterial(material);
  // The sprite is still set, but the material's texture wins and is shown whole.
  expectCopyToShow(texture, {1, 1});
}

TEST_F(UiParticles, AreRedrawnEveryFrameUpToTheFirstMaximum) {
  _system.MaxParticles = 3;
  auto& graphic = AddGraphic();
  EXPECT_TRUE(graphic.GetMesh().Vertices.empty());
  // The graphic has already stored the limit of 3, so raising it now lets more particles live but
  // not more be drawn. Nothing marks the graphic as dirty here; the step alone must redraw it.
  _system.MaxParticles = 10;
  _system.Emit(10);
  _stage.Step();
  EXPECT_EQ(graphic.GetMesh().Vertices.size(), 3 * 4u);
  EXPECT_FALSE(AddBox(_stage).Add<UIParticleSystem>().IsEnabled()) << "it has no particle system";
}

TEST(InjectUVs, MarksTheCornersOfAQuadAndAcceptsAnEmptyMesh) {
  Stage stage;
  auto& image = AddBox(stage, {2, 2}).Add<Image>();
  // With the pivot in the corner the vertices run from 0 to 2, so half their position is the
  // expected coordinate.
  image.Rect().SetPivot({0, 0});
  image.Owner().Add<InjectUVs>();
  ASSERT_EQ(image.GetMesh().Vertices.size(), 4u);
  for (const Vertex& each : image.GetMesh().Vertices) {
    EXPECT_EQ(each.Uv1, (Vector4{each.Position.X / 2, each.Position.Y / 2}));
  }
  auto& empty = AddBox(stage).Add<Graphic>();
  empty.Owner().Add<InjectUVs>();
  EXPECT_TRUE(empty.GetMesh().Vertices.empty());
}

TEST(ScrollViewDarkening, ShadesEachEdgeByWhatIsHiddenBeyondIt) {
  Stage stage;
  GameObject& root = stage.Open(R"({"name": "List", "rect": {"size": [100, 200], "pivot": [0.5, 1]},
    "components": [{"type": "ScrollView", "fields": {"Content": "/Content"}},
                   {"type": "ScrollViewDarkeningComponent", "fields": {"TopImage": "/Top", "BottomImage": "/Bottom"}}],
    "children": [
      {"name": "Content", "rect": {"size": [100, 400], "pivot": [0.5, 1], "anchorMin": [0.5, 1], "anchorMax": [0.5, 1]}},
      {"name": "Top", "components": [{"type": "Image"}]}, {"name": "Bottom", "components": [{"type": "Image"}]}]})");
  const auto& shades = *root.Get<ScrollViewDarkeningComponent>();
  const struct {
    float Scrolled, Top, Bottom;
  } cases[] = {{50, 0.5f, 1}, {0, 0, 1}, {175, 1, 0.25f}, {200, 1, 0}};
  // The content is 200 units taller than its view. At 50, half of the first 100 units are hidden
  // above, and 150 below give full shade. At 175 only 25 remain below, hence 0.25.
  for (const auto& each : cases) {
    root.Child(0).Rect().SetAnchoredPosition({0, each.Scrolled});
    stage.Step();
    EXPECT_NEAR(shades.TopImage->Tint->A, each.Top, 0.001f);
    EXPECT_NEAR(shades.BottomImage->Tint->A, each.Bottom, 0.001f);
  }
}

TEST(SmartBackgroundElement, StretchesOnlyInAParentThatIsWiderThanItsMinimum) {
  const struct {
    float Parent, Width, LeftAnchor;
  } cases[] = {{800, 800, 0}, {500, 500, 0.5f}, {300, 500, 0.5f}, {501, 501, 0}};
  Stage stage;
  auto& background = AddBox(stage, {10, 70}).Add<SmartBackgroundElement>();
  background.MinWidth = 500;
  // A parent of exactly 500 does not count as wider, but one of 501 does. In a narrower parent the
  // background keeps its minimum width and stays centred. The new parent takes effect without a
  // step, and the height of 70 is never touched.
  for (const auto& each : cases) {
    background.Owner().SetParent(&AddBox(stage, {each.Parent, 100}), Placement::Local);
    EXPECT_EQ(background.Rect().Size(), Vector2(each.Width, 70));
    EXPECT_EQ(background.Rect().AnchorMin(), Vector2(each.LeftAnchor, 0.5f));
    EXPECT_EQ(background.Rect().LocalPosition(), Vector3());
  }
}

}  // namespace
}  // namespace qs::effects

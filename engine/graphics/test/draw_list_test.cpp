/*
 * Checks what ListDrawing collects from a scene: which items appear, in what order, and with which
 * clip, tint and position. The result holds one pass for each camera and one more at the end for
 * canvases that no camera shows, so without cameras that pass has index 0. The fixture's helpers
 * build small scenes on a screen of 800 by 600 pixels, whose centre (400, 300) is the origin for
 * most expected positions. Most tests compare the names of the items in drawing order.
 */
#include "engine/graphics/draw_list.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/graphics/cameras.h"
#include "engine/graphics/canvas_renderer.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/graphics/render_layers.h"
#include "engine/graphics/sorting_group.h"
#include "engine/input/virtual_screen.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/masks.h"
#include "engine/ui/text.h"

namespace qs {
namespace {

class DrawListTest : public testing::Test {
 protected:
  DrawListTest() { Platform::Use<IScreen>(std::make_shared<VirtualScreen>(800, 600)); }
  ~DrawListTest() override { Platform::Clear(); }

  Scene& Objects() { return _engine->GetScene(); }
  // Adds a child with one component, placed by its offset from the anchor and its size.
  template <class T = Image>
  T& Put(GameObject& parent, const std::string& name, Vector2 at = {}, Vector2 size = {10, 10}) {
    GameObject& object = parent.AddChild(name);
    object.Rect().SetAnchoredPosition(at);
    object.Rect().SetSizeDelta(size);
    return object.Add<T>();
  }
  Canvas& PutCanvas(const std::string& name, const std::string& layer = "Default", int order = 0) {
    Canvas& canvas = Objects().Create(name).Add<Canvas>();
    canvas.SortingLayer = layer;
    canvas.SortingOrder = order;
    return canvas;
  }
  // Makes a triangle with a mesh and a material of its own. The position is set after the parent,
  // so z counts in the world even inside a group. The third vertex, (1, 1), is the one later tests
  // follow to the screen.
  MeshRenderer& PutMesh(const std::string& name, float z, GameObject* parent = nullptr) {
    GameObject& object = Objects().Create(name, parent);
    object.Rect().SetPosition({0, 0, z});
    auto& renderer = object.Add<MeshRenderer>();
    renderer.Filter->Shape = Make<Mesh>();
    renderer.Filter->Shape->Vertices = {{0, 0}, {0, 1}, {1, 1}};
    renderer.Filter->Shape->Triangles() = {0, 1, 2};
    renderer.SetMaterial(Make<Material>("Plain"));
    return renderer;
  }
  Camera& PutCamera(float depth = 0) {
    Camera& camera = Objects().Create("camera").Add<Camera>();
    camera.Owner().SetTag(std::string(Camera::kMainTag));
    camera.IsOrthographic = true;
    // Half of the screen's 600 pixels.
    camera.OrthographicSize = 300;  // one unit is one pixel
    camera.Depth = depth;
    camera.Rect().SetPosition({0, 0, -100});
    return camera;
  }
  // Lists the scene afresh on each call, so tests can change it in between. A pass that does not
  // exist throws from at(). Each name is followed by a space, also the last.
  std::string Names(std::size_t pass) {
    std::string names;
    const auto passes = ListDrawing(Objects());
    for (const DrawItem& each : passes.at(pass).Items) names += each.Source->Name() + " ";
    return names;
  }

  std::shared_ptr<Engine> _engine = Make<Engine>();
};

TEST_F(DrawListTest, CanvasesAreDrawnByTheirSortingAndTheHierarchy) {
  // The order of this list puts Popup in front of Default, whatever the orders within the layers.
  _engine->Get<SortingLayers>().Names = {"Default", "Popup"};
  Canvas& popups = PutCanvas("popups", "Popup", -5);
  Put(popups.Owner(), "popup");
  Canvas& screen = PutCanvas("screen", "Default", 3);
  GameObject& panel = Put(screen.Owner(), "panel").Owner();
  Put(panel, "inner");
  auto& raised = Put(screen.Owner(), "raised").Owner().Add<Canvas>();
  // A nested canvas ignores its own sorting until OverrideSorting is set, so at first it is drawn
  // in its place in the hierarchy.
  raised.SortingLayer = "Popup";
  Put(screen.Owner(), "last");
  Put(Objects().Create("nowhere"), "graphic without a canvas");
  EXPECT_EQ(Names(0), "panel inner raised last popup ");

  // Now it leaves its parent's order and joins the Popup layer, where its order 0 comes after the
  // -5 of popups.
  raised.OverrideSorting = true;
  EXPECT_EQ(Names(0), "panel inner last popup raised ");
  // An inactive object takes its children with it, and a disabled canvas takes its graphics.
  panel.SetActive(false);
  popups.SetEnabled(false);
  EXPECT_EQ(Names(0), "last raised ");
}

// Follows scale, opacity and clipping through two levels of nesting. Neither mask shows its own
// graphic and the group with opacity 0 leaves nothing to draw, so just the text and the deepest
// image remain.
TEST_F(DrawListTest, OpacityAndMasksReachWhatLiesBelow) {
  GameObject& canvas = PutCanvas("canvas").Owner();
  GameObject& window = Put(canvas, "window", {100, 0}, {200, 100}).Owner();
  window.Add<Mask>().ShowGraphic = false;  // it only gives the shape
  window.Add<CanvasGroup>().SetAlpha(0.5f);
  window.Rect().SetLocalScale({2, 2, 1});
  auto& text = Put<Text>(window, "text", {10, 0}, {100, 40});
  text.SetText("Play");
  GameObject& nested = Put(window, "nested", {100, 0}, {100, 10}).Owner();
  nested.Add<Mask>().ShowGraphic = false;
  nested.Add<CanvasGroup>().SetAlpha(0.5f);
  Put(nested, "deep");
  Put(window, "hidden").Owner().Add<CanvasGroup>().SetAlpha(0);

  const auto items = ListDrawing(Objects()).at(0).Items;
  ASSERT_EQ(items.size(), 2u);
  const DrawItem& letters = items[0];
  ASSERT_EQ(letters.Text.size(), 1u);
  EXPECT_EQ(letters.Text[0].Letters, "Play");
  // The window's scale of 2 reaches the letters through their size.
  EXPECT_EQ(letters.Text[0].Size, 2 * *text.FontSize);
  // Half of 255, rounded up.
  EXPECT_EQ(letters.Text[0].Tint.A, 128);
  // The window's centre is at (500, 300), and its scaled size is 400 by 200.
  EXPECT_EQ(letters.Clip, Rectangle(300, 200, 400, 200));
  // The text's centre lies 10 * 2 to the right of the window's, at 520; half its scaled size of
  // 200 by 80 leads to (420, 260).
  EXPECT_EQ(letters.Corners[0], Vector2(420, 260));
  // Opacities multiply: 0.5 * 0.5 * 255 is 63.75, rounded to 64.
  EXPECT_EQ(items[1].Mesh.Vertices[0].Tint.A, 64);
  // The nested mask spans 600 to 800, but the window ends at 700, so the overlap is 100 wide.
  EXPECT_EQ(items[1].Clip, Rectangle(600, 290, 100, 20));
  // An image without a sprite is drawn with the white texture, so its tint shows as a plain
  // colour.
  EXPECT_EQ(items[1].MainTexture, Texture::White());
}

// Fails whenever its mesh is built, to show that the failure stays with this one graphic.
class Broken : public Graphic {
 public:
  void Draw(VertexBuffer&) override { throw InvalidOperationException("no pen"); }
};

TEST_F(DrawListTest, WhatFailsToDrawIsMissingAlone) {
  std::string failures;
  // The failure arrives at this event and does not leave ListDrawing. The exact text below also
  // proves that it is told just once.
  _engine->Failed() += [&](std::exception_ptr failure) { failures += MessageOf(failure); };
  Canvas& canvas = PutCanvas("canvas");
  Put<Broken>(canvas.Owner(), "broken");
  Put(canvas.Owner(), "fine");
  EXPECT_EQ(Names(0), "fine ");
  EXPECT_EQ(failures, "no pen");
}

// Sorting order decides first, then distance from the camera at z = -100. The group counts as one
// item at z = 30, between far and near, and its members' orders matter only among themselves:
// order 8 does not lift a member above the mesh with order 1.
TEST_F(DrawListTest, CamerasSeeTheirLayersFromTheFarthestToTheNearest) {
  Camera& camera = PutCamera();
  camera.CullingMask = static_cast<int>(RenderLayers::MaskOf(0) | RenderLayers::MaskOf(4));
  PutMesh("near", 10);
  PutMesh("far", 50);
  PutMesh("over", 90).SortingOrder = 1;
  // Layer 7 is not in the camera's mask.
  PutMesh("unseen", 20).Owner().SetLayer(7);
  GameObject& group = Objects().Create("group");
  group.Rect().SetPosition({0, 0, 30});
  group.Add<SortingGroup>();
  PutMesh("member in front", 5, &group).SortingOrder = 8;
  PutMesh("member behind", 0, &group);
  Canvas& canvas = PutCanvas("canvas");
  // Given a camera, the canvas joins that camera's pass and is sorted among the meshes, which
  // leaves the last pass empty.
  canvas.SeenBy = &camera;
  canvas.Mode = CanvasMode::ScreenCamera;
  canvas.Fit();
  Put(canvas.Owner(), "graphic");
  EXPECT_EQ(Names(0), "far member behind member in front near graphic over ");
  EXPECT_EQ(Names(1), "");

  MeshRenderer& tinted = PutMesh("tinted", -50);
  tinted.Properties.Set("_Color", Color{1, 0, 0, 0.5f});
  // At z = -50 this is the nearest item of order 0, so it comes after the graphic and just before
  // the mesh with order 1.
  const DrawItem item = ListDrawing(Objects())[0].Items.at(5);
  EXPECT_EQ(item.Source->Name(), "tinted");
  // One unit is one pixel, so the vertex (1, 1) lands one pixel from the screen's centre.
  EXPECT_NEAR(item.Mesh.Vertices[2].Position.X, 401, 0.01);
  EXPECT_NEAR(item.Mesh.Vertices[2].Position.Y, 301, 0.01);
  EXPECT_EQ(item.Mesh.Vertices[2].Tint, Color32(255, 0, 0, 128));
}

TEST_F(DrawListTest, AMaterialCanClipByTheSecondUvs) {
  PutCamera().OrthographicSize = 1;
  MeshRenderer& renderer = PutMesh("clipped", 0);
  // The four numbers are read as left, right, bottom and top, in fractions of the screen.
  renderer.Filter->Shape->Uvs[1].assign(3, {0.25f, 0.75f, 0.5f, 2});
  const auto clip = [&] { return ListDrawing(Objects())[0].Items.at(0).Clip; };
  EXPECT_EQ(clip(), std::nullopt);
  renderer.SharedMaterial()->Set(Material::kClipsBySecondUvs, 1);
  // Left 0.25 * 800 is 200 and right 0.75 * 800 is 600; bottom 0.5 * 600 is 300, while the top of
  // 2 is cut to the screen's 600.
  EXPECT_EQ(clip(), Rectangle(200, 300, 400, 300));  // no larger than the screen
  // The first vertex alone decides the clip. Here right lies left of left, and the width becomes 0
  // instead of negative.
  renderer.Filter->Shape->Uvs[1][0] = {0.5f, 0.25f, 0, 1};
  EXPECT_EQ(clip()->Width, 0);
}

// The cameras are made in the reverse of their depth order, so the order of creation cannot pass
// for the right result.
TEST_F(DrawListTest, CamerasDrawByTheirDepthAndTellSo) {
  Camera& later = PutCamera(1);
  Camera& first = PutCamera(0);
  first.Target = Make<RenderTexture>(80, 60);
  // Both cameras carry the main tag.
  EXPECT_EQ(Camera::Main(), &first);
  std::string notices;
  const auto nameOf = [&](Camera& camera) { return &camera == &later ? "later " : "first "; };
  _engine->Get<Cameras>().Rendering += [&](Camera& camera) { notices += std::string("before ") + nameOf(camera); };
  _engine->Get<Cameras>().Rendered += [&](Camera& camera) { notices += std::string("after ") + nameOf(camera); };
  _engine->Step(0.1f);
  EXPECT_EQ(notices, "before first after first before later after later ");
  EXPECT_EQ(ListDrawing(Objects())[0].Target, first.Target.Get());
  Destroy(first.Owner());
  _engine->Step(0.1f);
  // The remaining camera's pass and the last one.
  EXPECT_EQ(ListDrawing(Objects()).size(), 2u);
}

// Looks each component type up by name alone. No engine is made here, so the types must be
// registered without one.
TEST(GraphicsTest, TemplatesCanNameWhateverIsSeen) {
  for (const char* name : {"Camera", "CanvasRenderer", "LineRenderer", "MeshFilter", "MeshRenderer", "ParticleRenderer",
                           "ParticleSystem", "SortingGroup", "TrailRenderer"}) {
    EXPECT_TRUE(ComponentType::Find(name)) << name;
  }
}

}  // namespace
}  // namespace qs

#include "engine/graphics/draw_list.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/graphics/cameras.h"
#include "engine/graphics/canvas_parts.h"
#include "engine/graphics/canvas_renderer.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/graphics/render_layers.h"
#include "engine/graphics/sorting_group.h"
#include "engine/input/virtual_screen.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"

namespace qs {
namespace {

class TestCanvas : public Component, public ICanvas {
 public:
  bool Overrides = false;
  Sorting Order;
  Camera* Seen = nullptr;

  bool OverridesSorting() const override { return Overrides; }
  Sorting GetSorting() const override { return Order; }
  Camera* WorldCamera() const override { return Seen; }
};

class Group : public Component, public ICanvasGroup {
 public:
  float Opacity = 0.5f;
  bool Ignores = false;
  float Alpha() const override { return Opacity; }
  bool IgnoresParentGroups() const override { return Ignores; }
};

class Mask : public Component, public IMask {
 public:
  bool ShowsOwnGraphic() const override { return false; }
};

class Plain : public Graphic {
 public:
  void Draw(VertexBuffer& mesh) override {
    const Rectangle area = Rect().LocalRectangle();
    const auto corner = [&](float x, float y) {
      Vertex vertex;
      vertex.Position = area.Min() + area.Size() * Vector2{x, y};
      vertex.Tint = *Tint;
      return vertex;
    };
    mesh.AddQuad({corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)});
  }
};

class Letters : public Graphic {
 public:
  void Describe(DrawItem& item) const override { item.Text.push_back({"Play", "Bold", 10, {-5, 0}, *Tint}); }
};

class DrawListTest : public testing::Test {
 protected:
  DrawListTest() { Platform::Use<IScreen>(std::make_shared<VirtualScreen>(800, 600)); }
  ~DrawListTest() override { Platform::Clear(); }

  Scene& Objects() { return _engine->GetScene(); }
  template <class T = Plain>
  T& Put(GameObject& parent, const std::string& name, Vector2 at = {}, Vector2 size = {10, 10}) {
    GameObject& object = parent.AddChild(name);
    object.Rect().SetAnchoredPosition(at);
    object.Rect().SetSizeDelta(size);
    return object.Add<T>();
  }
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
    camera.OrthographicSize = 300;  // one unit is one pixel
    camera.Depth = depth;
    camera.Rect().SetPosition({0, 0, -100});
    return camera;
  }
  std::string Names(std::size_t pass) {
    std::string names;
    const auto passes = ListDrawing(Objects());
    for (const DrawItem& each : passes.at(pass).Items) names += each.Source->Name() + " ";
    return names;
  }

  std::shared_ptr<Engine> _engine = Make<Engine>();
};

TEST_F(DrawListTest, CanvasesAreDrawnByTheirSortingAndTheHierarchy) {
  _engine->Get<SortingLayers>().Names = {"Default", "Popup"};
  GameObject& popups = Objects().Create("popups");
  popups.Add<TestCanvas>().Order = {"Popup", -5};
  Put(popups, "popup");
  GameObject& screen = Objects().Create("screen");
  screen.Add<TestCanvas>().Order = {"Default", 3};
  GameObject& panel = Put(screen, "panel").Owner();
  Put(panel, "inner");
  auto& raised = Put(screen, "raised").Owner().Add<TestCanvas>();
  Put(screen, "last");
  Put(Objects().Create("nowhere"), "graphic without a canvas");
  EXPECT_EQ(Names(0), "panel inner raised last popup ");

  raised.Overrides = true;
  raised.Order = {"Popup", 0};
  EXPECT_EQ(Names(0), "panel inner last popup raised ");
  panel.SetActive(false);
  popups.Get<TestCanvas>()->SetEnabled(false);
  EXPECT_EQ(Names(0), "last raised ");
}

TEST_F(DrawListTest, OpacityAndMasksReachWhatLiesBelow) {
  GameObject& canvas = Objects().Create("canvas");
  canvas.Rect().SetSizeDelta({800, 600});
  canvas.Rect().SetPosition({400, 300});
  canvas.Add<TestCanvas>();
  GameObject& window = Put(canvas, "window", {100, 0}, {200, 100}).Owner();
  window.Add<Mask>();
  window.Add<Group>();
  window.Rect().SetLocalScale({2, 2, 1});
  Put<Letters>(window, "letters", {10, 0});
  GameObject& nested = Put(window, "nested", {100, 0}, {100, 10}).Owner();
  nested.Add<Mask>();
  nested.Add<Group>();
  Put(nested, "deep");
  Put(window, "hidden").Owner().Add<Group>().Opacity = 0;

  const auto items = ListDrawing(Objects()).at(0).Items;
  ASSERT_EQ(items.size(), 2u);  // a mask's own graphic only gives the shape
  const DrawItem& letters = items[0];
  ASSERT_EQ(letters.Text.size(), 1u);
  EXPECT_EQ(letters.Text[0].Letters, "Play");
  EXPECT_EQ(letters.Text[0].Size, 20);
  EXPECT_EQ(letters.Text[0].Start, Vector2(510, 300));
  EXPECT_EQ(letters.Text[0].Tint.A, 128);
  EXPECT_EQ(letters.Clip, Rectangle(300, 200, 400, 200));
  EXPECT_EQ(letters.Corners[0], Vector2(510, 290));
  EXPECT_EQ(items[1].Mesh.Vertices[0].Tint.A, 64);
  EXPECT_EQ(items[1].Clip, Rectangle(600, 290, 100, 20));
  EXPECT_EQ(items[1].MainTexture, Texture::White());
}

TEST_F(DrawListTest, CamerasSeeTheirLayersFromTheFarthestToTheNearest) {
  Camera& camera = PutCamera();
  camera.CullingMask = static_cast<int>(RenderLayers::MaskOf(0) | RenderLayers::MaskOf(4));
  PutMesh("near", 10);
  PutMesh("far", 50);
  PutMesh("over", 90).SortingOrder = 1;
  PutMesh("unseen", 20).Owner().SetLayer(7);
  GameObject& group = Objects().Create("group");
  group.Rect().SetPosition({0, 0, 30});
  group.Add<SortingGroup>();
  PutMesh("member in front", 5, &group).SortingOrder = 8;
  PutMesh("member behind", 0, &group);
  GameObject& canvas = Objects().Create("canvas");
  canvas.Add<TestCanvas>().Seen = &camera;
  canvas.Rect().SetPosition({0, 0, 0});
  Put(canvas, "graphic");
  EXPECT_EQ(Names(0), "far member behind member in front near graphic over ");
  EXPECT_EQ(Names(1), "");

  MeshRenderer& tinted = PutMesh("tinted", -50);
  tinted.Properties.Set("_Color", Color{1, 0, 0, 0.5f});
  const DrawItem item = ListDrawing(Objects())[0].Items.at(5);
  EXPECT_EQ(item.Source->Name(), "tinted");
  EXPECT_NEAR(item.Mesh.Vertices[2].Position.X, 401, 0.01);
  EXPECT_NEAR(item.Mesh.Vertices[2].Position.Y, 301, 0.01);
  EXPECT_EQ(item.Mesh.Vertices[2].Tint, Color32(255, 0, 0, 128));
}

TEST_F(DrawListTest, CamerasDrawByTheirDepthAndTellSo) {
  Camera& later = PutCamera(1);
  Camera& first = PutCamera(0);
  first.Target = Make<RenderTexture>(80, 60);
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
  EXPECT_EQ(ListDrawing(Objects()).size(), 2u);
}

}  // namespace
}  // namespace qs

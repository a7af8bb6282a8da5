/*
 * Draws five half-transparent quads over the picture with a camera of its own. Initialize asks
 * TessalineCamera for the surface that fits the safe area, and derives the margins from the
 * difference of the two rectangles. AddQuad turns pixel rectangles into meshes with the help of
 * that camera, so the camera has to be set up before the first quad.
 */
#include "client/features/script_rendering/system_tests/screen_size_gizmo.h"

#include "client/features/script_rendering/materials/template_texture_store.h"
#include "client/features/script_rendering/objects/tessaline_camera.h"
#include "engine/engine.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/scene/scene.h"

namespace qs::script_rendering {
namespace {

constexpr int kGizmoLayer = 17;
constexpr float kGizmoDistance = 1;  // from the camera
constexpr Color kSurfaceColor{0, 1, 0, 0.5f};
constexpr Color kMarginColor{0, 0, 1, 0.5f};

}  // namespace

ScreenSizeGizmo& ScreenSizeGizmo::Initialize(const Rectangle& safeArea) {
  GameObject& object = Engine::Current().GetScene().Create("DebugCamera");
  object.SetLayer(kGizmoLayer);
  auto& camera = object.Add<Camera>();
  camera.IsOrthographic = true;
  camera.Depth = 2;
  // Keeps what is already on the screen, so that the quads lie over the game.
  camera.ClearMode = Camera::Clearing::Nothing;
  camera.CullingMask = 1 << kGizmoLayer;
  auto& gizmo = object.Add<ScreenSizeGizmo>();

  const auto orientation =
      TessalineCamera::IsPortrait() ? ScreenOrientation::Portrait : ScreenOrientation::LandscapeLeft;
  const Rectangle surface = TessalineCamera::GetCanvasSettingsForSafeArea(safeArea, orientation, false);
  // For a safe area from 100 to 2000 and a surface from 210 to 1890, both side margins are 110
  // wide.
  const float left = surface.X - safeArea.X, right = safeArea.XMax() - surface.XMax();
  const float below = surface.Y - safeArea.Y, above = safeArea.YMax() - surface.YMax();
  gizmo.AddQuad(camera, "SafeAreaCentre", surface, kSurfaceColor);
  // The side quads take the full height and the top and bottom ones just the width of the surface.
  // So no two quads overlap, which would show as a darker patch.
  gizmo.AddQuad(camera, "SafeAreaLeft", {safeArea.X, safeArea.Y, left, safeArea.Height}, kMarginColor);
  gizmo.AddQuad(camera, "SafeAreaRight", {surface.XMax(), safeArea.Y, right, safeArea.Height}, kMarginColor);
  gizmo.AddQuad(camera, "SafeAreaTop", {surface.X, surface.YMax(), surface.Width, above}, kMarginColor);
  gizmo.AddQuad(camera, "SafeAreaBottom", {surface.X, safeArea.Y, surface.Width, below}, kMarginColor);
  return gizmo;
}

void ScreenSizeGizmo::AddQuad(const Camera& camera, const char* name, const Rectangle& area, const Color& color) {
  GameObject& quad = Owner().AddChild(name);
  quad.SetLayer(kGizmoLayer);
  const auto corner = [&](float x, float y) {
    // From pixels to the world, at a fixed distance from the camera, and then into the space of
    // the quad, where the mesh needs its vertices.
    return quad.Rect().ToLocal(camera.ScreenToWorld({x, y, kGizmoDistance}));
  };
  const auto mesh = Make<Mesh>();
  mesh->Vertices = {corner(area.X, area.Y), corner(area.XMax(), area.Y), corner(area.X, area.YMax()),
                    corner(area.XMax(), area.YMax())};
  mesh->Triangles() = {0, 2, 1, 2, 3, 1};
  auto& renderer = quad.Add<MeshRenderer>();
  renderer.Filter->Shape = mesh;
  renderer.SetMaterial(TemplateTextureStore::LoadTemplate("debug_renderer"));
  // The quads differ in color, so it is set on the renderer's own material and not on the
  // template.
  renderer.OwnMaterial().Set("_Color", color);
}

}  // namespace qs::script_rendering

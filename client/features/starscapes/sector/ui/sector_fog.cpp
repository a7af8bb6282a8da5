/*
 * Covers a sector's map with fog that a second camera renders from its own canvas into a texture,
 * which the view's image shows. Initialize makes the texture, camera and builder, and must run
 * before Configure, which hands the map to the builder. The builder adds a shape for each
 * constellation and line, then copies the map's scroll and zoom in its late update. Dispose takes
 * down what Initialize made and lowers the shared count of open sectors, on which the main
 * camera's angle depends.
 */
#include "client/features/starscapes/sector/ui/sector_fog.h"

#include <algorithm>

#include "client/features/starscapes/sector/constellation_item.h"
#include "client/features/starscapes/sector/ui/sector_map.h"
#include "engine/engine.h"
#include "engine/graphics/render_layers.h"
#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"

namespace qs::starscapes {
namespace {

// A screen of 1920 by 1080 gets a texture of 192 by 108.
constexpr int kRenderTextureScale = 10;
constexpr const char* kFogLayer = "Stencil";

// The main camera's view is wider while a sector is open. The next sector opens before the last one has closed.
class SectorFieldOfView {
 public:
  explicit SectorFieldOfView(Engine&) {}

  void AddSector() {
    ++_sectors;
    Apply(60);
  }
  void RemoveSector() {
    // If sector B opens over A, the count goes to 2, and closing A brings it to 1, so B keeps 60
    // degrees. Only the last close returns to 30.
    if (--_sectors == 0) Apply(30);
  }

 private:
  static void Apply(float degrees) {
    if (Camera* main = Camera::Main()) main->FieldOfView = degrees;
  }

  int _sectors = 0;
};

Camera& AddFogCamera() {
  const Camera* const main = Camera::Main();
  GameObject& owner = Engine::Current().GetScene().Create("StencilCamera", main ? &main->Owner() : nullptr);
  owner.SetTag("Untagged");
  Camera& camera = owner.Add<Camera>();
  // Without a main camera the new one has no parent and keeps its default lens settings.
  if (main) {
    camera.IsOrthographic = *main->IsOrthographic;
    camera.OrthographicSize = *main->OrthographicSize;
    camera.FieldOfView = *main->FieldOfView;
    camera.NearPlane = *main->NearPlane;
    camera.FarPlane = *main->FarPlane;
    camera.Depth = *main->Depth;
  }
  const int layer = Engine::Current().Get<RenderLayers>().Find(kFogLayer);
  // The camera sees the fog's layer alone; where nothing is drawn, the texture stays black.
  camera.CullingMask = static_cast<int>(RenderLayers::MaskOf(layer));
  camera.ClearMode = Camera::Clearing::Color;
  camera.BackgroundColor = Color{0, 0, 0, 1};
  return camera;
}

}  // namespace

const TemplateRef<GameObject>& FogItemTemplateConfig::ConstellationOf(ConstellationItemStatus status) const {
  switch (status) {
    case ConstellationItemStatus::Locked:
      return _lockedConstellation;
    case ConstellationItemStatus::Available:
      return _unlockedConstellation;
    case ConstellationItemStatus::Complete:
      return _completedConstellation;
    case ConstellationItemStatus::Hidden:
      break;
  }
  return _hiddenConstellation;
}

const TemplateRef<GameObject>& FogItemTemplateConfig::LineTo(ConstellationItemStatus status) const {
  switch (status) {
    case ConstellationItemStatus::Locked:
      return _lineLocked;
    case ConstellationItemStatus::Available:
      return _lineInProgress;
    case ConstellationItemStatus::Complete:
      return _lineCompleted;
    case ConstellationItemStatus::Hidden:
      break;
  }
  return _lineHidden;
}

void FogBuilder::SetCamera(Camera& camera) {
  _canvas->Mode = CanvasMode::ScreenCamera;
  _canvas->SeenBy = &camera;
}

void FogBuilder::Configure(const SectorMap& map, const RectTransform& mask, const RectTransform& content) {
  _mapMask = &mask;
  _mapContent = &content;
  // Each call adds shapes to those already there.
  for (const auto& each : map.Items()) {
    GameObject& shape = _templates->ConstellationOf(each.Status).Create(_constellationsPlaceholder.Get());
    shape.Rect().SetAnchoredPosition(each.Position);
  }
  for (const auto& [from, to] : map.Lines()) {
    GameObject& line = _templates->LineTo(to.Status).Create(_linesPlaceholder.Get());
    LayOutLine(line, from.Position, to.Position, _lineResolution);
  }
  // The filler ends above the lowest locked constellation: with locked ones at 400 and 700 and a
  // padding of 50, it is 450 high. If none is locked, it goes by the highest constellation and a
  // padding of its own.
  const auto* const frontier = map.LowestLocked();
  _fogProgressFiller->SetSize(Axis::Vertical, frontier ? frontier->Position.Y + _topPaddingFillerHeight
                                                       : map.Top() + _topPaddingFillerHeightOnExplored);
}

void FogBuilder::OnLateUpdate() {
  // Both are empty until Configure, which may come some frames after the builder is created.
  if (!_mapContent || !_mapMask) return;
  _contentTransform->SetAnchoredPosition(_mapContent->AnchoredPosition());
  _scrollRectParentTransform->SetLocalScale(_mapMask->LocalScale());
}

void NonLinearFogView::Initialize() {
  // Must come before AddFogCamera, which copies the main camera's field of view. In the other
  // order the fog could be drawn with the old, narrower angle.
  Engine::Current().Get<SectorFieldOfView>().AddSector();
  const IScreen& screen = Platform::Get<IScreen>();
  // Integer division gives 0 for a side shorter than 10 pixels, so 1 is the least.
  const auto sideOf = [](int pixels) { return std::max(pixels / kRenderTextureScale, 1); };
  _texture = Make<RenderTexture>(sideOf(screen.Width()), sideOf(screen.Height()), TextureFormat::Argb32);
  _texture->Name = "FogRenderTexture";
  _camera = &AddFogCamera();
  _camera->Target = _texture;
  _builder = &_fogBuilderTemplate.Create(nullptr);
  _builder->SetCamera(*_camera);
  _image->SetTexture(_texture);
}

void NonLinearFogView::Dispose() {
  // The texture also shows that AddSector has run, so a view that never raised the count doesn't
  // lower it.
  if (!_texture) return;  // the screen closed before the fog began
  Engine::Current().Get<SectorFieldOfView>().RemoveSector();
  // The image lets go of the texture before it is released below.
  if (_image) _image->SetTexture(nullptr);
  if (_camera) Destroy(_camera->Owner());
  if (_builder) Destroy(_builder->Owner());
  _texture->Release();
}

}  // namespace qs::starscapes

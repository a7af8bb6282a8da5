/*
 * Finds the outermost canvas and fits it to the screen or to its camera's picture. Nested canvases
 * take their camera and scale from that root, so only the root is resized. While enabled, a canvas
 * listens to the LayoutQueue, so that Fit runs before layouts use its size.
 */
#include "engine/ui/canvas.h"

#include "engine/assets/skeleton_rule.h"
#include "engine/engine.h"
#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/ui/canvas_scaler.h"
#include "engine/ui/layout_queue.h"

namespace qs {

template class KnownComponent<Canvas>;
template class KnownComponent<GraphicRaycaster>;

namespace {
const bool kHasNoCamera = AmendSkeleton<Canvas>("SeenBy", {.StaysEmpty = true});
const bool kCatchesTouches =
    FinishSkeleton<Canvas>([](Canvas& canvas) { canvas.Owner().GetOrAdd<GraphicRaycaster>(); });
}  // namespace

const Canvas& Canvas::Root() const {
  // The walk goes on to the top of the hierarchy, so the last canvas found is the outermost one.
  const Canvas* root = this;
  for (const GameObject* above = Owner().Parent(); above; above = above->Parent()) {
    if (const Canvas* found = above->Get<Canvas>()) root = found;
  }
  return *root;
}

Camera* Canvas::WorldCamera() const {
  const Canvas& root = Root();
  if (root.Mode == CanvasMode::ScreenOverlay) return nullptr;
  return root.SeenBy ? root.SeenBy.Get() : Camera::Main();
}

Camera* CameraOf(const GameObject& part) {
  const auto* canvas = part.GetInParents<Canvas>();
  return canvas ? canvas->WorldCamera() : nullptr;
}

float Canvas::ScaleFactor() const {
  const Canvas& root = Root();
  const auto* scaler = root.Owner().Get<CanvasScaler>();
  if (!scaler || !scaler->IsEnabled() || root.Mode == CanvasMode::World) return 1;
  const Camera* camera = root.WorldCamera();
  return scaler->FactorFor(camera ? camera->PixelSize() : Platform::Get<IScreen>().Size());
}

// For example, 1600 x 1200 pixels with a factor of 2 give a canvas of 800 x 600 units at scale 2,
// centred on (800, 600).
void Canvas::Fit() {
  if (!IsLive() || Mode == CanvasMode::World || !IsRoot()) return;
  const Camera* camera = WorldCamera();
  const Vector2 pixels = camera ? camera->PixelSize() : Platform::Get<IScreen>().Size();
  const float factor = ScaleFactor();
  WorldPlacement place{Vector3(pixels / 2), {}, {factor, factor, factor}};
  if (camera) {
    // Measures how tall the view is at PlaneDistance. The scale is multiplied by world height per
    // pixel, so the canvas exactly fills that height.
    const Vector3 bottom = camera->ScreenToWorld({pixels.X / 2, 0, PlaneDistance});
    const Vector3 top = camera->ScreenToWorld({pixels.X / 2, pixels.Y, PlaneDistance});
    place = {(bottom + top) / 2, camera->Rect().Rotation(), place.Scale * ((top - bottom).Length() / pixels.Y)};
  }
  Rect().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  Rect().SetPivot({0.5f, 0.5f});
  Rect().SetWorldPlacement(place);
  Rect().SetSizeDelta(pixels / factor);
}

void Canvas::OnEnabled() {
  Engine::Current().Get<LayoutQueue>().Starting += {this, &Canvas::Fit};
  // Fits at once as well, so that the size is right before the next layout starts.
  Fit();
}

void Canvas::OnDisabled() { Engine::Current().Get<LayoutQueue>().Starting -= {this, &Canvas::Fit}; }

}  // namespace qs

/*
 * Builds the object tree that holds the client's views and finds view layers by their id. Create
 * names the engine's layers, sets up the root canvas and then adds the layers from bottom to top.
 * Those registered through AddViewLayer belong to the view manager and can be found with Layer;
 * the others are reached through their own fields of the scene.
 */
#include "client/gui/views/main_scene.h"

#include "base/exception.h"
#include "client/gui/views/sorting_layer_names.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/widgets/canvas_scaler_controller.h"
#include "engine/engine.h"
#include "engine/graphics/render_layers.h"
#include "engine/graphics/sorting.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_scaler.h"

namespace qs::app {
namespace {

using views::SortingLayerNames;
using views::ViewLayerNames;

constexpr int kStencilLayer = 17;  // templates name their layer by its number

GameObject& AddLayer(GameObject& canvas, const char* name) {
  GameObject& layer = canvas.AddChild(name);
  layer.Rect().Stretch();
  return layer;
}

// The layer's own canvas overrides the sorting, so its place comes from the AboveTutorials sorting
// layer and not from the root canvas. It gets a raycaster of its own, just as the root canvas
// does.
GameObject& AddLayerAboveTutorials(GameObject& canvas, const char* name) {
  GameObject& layer = AddLayer(canvas, name);
  auto& own = layer.Add<Canvas>();
  own.OverrideSorting = true;
  own.SortingLayer = SortingLayerNames::AboveTutorials;
  layer.Add<GraphicRaycaster>();
  return layer;
}

void AddViewLayer(MainScene& scene, GameObject& layer) {
  auto& info = scene.Layers.Add();
  info.LayerTransform = &layer;
  info.IsFocusIgnored = layer.Name() == ViewLayerNames::InteractionBlocker;
}

}  // namespace

GameObject& MainScene::Layer(const std::string& layerId) const {
  // Returns the first match. An unknown id throws, whereas ILayerTransformProvider returns null
  // for it.
  for (const auto& each : Layers) {
    if (each->LayerId() == layerId) return *each->LayerTransform;
  }
  throw KeyNotFoundException("The main scene has no layer " + layerId);
}

MainScene& MainScene::Create() {
  Engine::Current().Get<RenderLayers>().Names[kStencilLayer] = "Stencil";
  Engine::Current().Get<SortingLayers>().Names = {SortingLayerNames::Default, SortingLayerNames::TutorialSubject,
                                                  SortingLayerNames::TutorialPopup, SortingLayerNames::AboveTutorials};
  GameObject& canvas = Engine::Current().GetScene().Create(kCanvasName);
  canvas.Add<Canvas>();
  canvas.Add<GraphicRaycaster>();
  canvas.Add<CanvasScaler>().ScaleMode = CanvasScaler::Mode::ScaleWithScreenSize;
  canvas.Add<widgets::CanvasScalerController>();
  auto& scene = canvas.Add<MainScene>();

  // The order of the names sets both the order of the children and the order of Layers.
  // CollectionAnimations is added between the two loops but not registered, so AppChargePopup is
  // the eleventh child of the canvas and the tenth entry in Layers.
  for (const char* each : {ViewLayerNames::Root3d, ViewLayerNames::CrashGame, ViewLayerNames::Root,
                           ViewLayerNames::Screen, ViewLayerNames::Popups, ViewLayerNames::PopupsUpper,
                           ViewLayerNames::Confirmation, ViewLayerNames::LegacyTutorial, ViewLayerNames::Tutorial}) {
    AddViewLayer(scene, AddLayer(canvas, each));
  }
  scene.CollectionAnimationRoot = &AddLayerAboveTutorials(canvas, "CollectionAnimations");
  for (const char* each : {ViewLayerNames::AppChargePopup, ViewLayerNames::WebView, ViewLayerNames::InteractionBlocker,
                           ViewLayerNames::ServerBusy, ViewLayerNames::Error}) {
    AddViewLayer(scene, AddLayerAboveTutorials(canvas, each));
  }
  scene.NetworkStatusLayer = &AddLayerAboveTutorials(canvas, "NetworkStatus");
  scene.OrientationLayer = &AddLayerAboveTutorials(canvas, "Orientation");
  scene.DebugConsoleLayer = &AddLayerAboveTutorials(canvas, "DebugConsole");
  return scene;
}

}  // namespace qs::app

#include "client/gui/views/main_scene.h"

#include "base/exception.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/widgets/canvas_scaler_controller.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_scaler.h"

namespace qs::app {
namespace {

using views::ViewLayerNames;

GameObject& AddLayer(GameObject& canvas, const char* name) {
  GameObject& layer = canvas.AddChild(name);
  layer.Rect().Stretch();
  return layer;
}

void AddViewLayer(MainScene& scene, const char* name) {
  auto& info = scene.Layers.Add();
  info.LayerTransform = &AddLayer(scene.Owner(), name);
  info.IsFocusIgnored = std::string_view(name) == ViewLayerNames::InteractionBlocker;
}

}  // namespace

GameObject& MainScene::Layer(const std::string& layerId) const {
  for (const auto& each : Layers) {
    if (each->LayerId() == layerId) return *each->LayerTransform;
  }
  throw KeyNotFoundException("The main scene has no layer " + layerId);
}

MainScene& MainScene::Create() {
  GameObject& canvas = Engine::Current().GetScene().Create(kCanvasName);
  canvas.Add<Canvas>();
  canvas.Add<GraphicRaycaster>();
  canvas.Add<CanvasScaler>().ScaleMode = CanvasScaler::Mode::ScaleWithScreenSize;
  canvas.Add<widgets::CanvasScalerController>();
  auto& scene = canvas.Add<MainScene>();

  for (const char* each : {ViewLayerNames::Root3d, ViewLayerNames::Root, ViewLayerNames::Screen,
                           ViewLayerNames::CrashGame, ViewLayerNames::Popups, ViewLayerNames::PopupsUpper,
                           ViewLayerNames::Confirmation, ViewLayerNames::LegacyTutorial, ViewLayerNames::Tutorial}) {
    AddViewLayer(scene, each);
  }
  scene.CollectionAnimationRoot = &AddLayer(canvas, "CollectionAnimations");
  for (const char* each : {ViewLayerNames::AppChargePopup, ViewLayerNames::WebView, ViewLayerNames::InteractionBlocker,
                           ViewLayerNames::ServerBusy, ViewLayerNames::Error}) {
    AddViewLayer(scene, each);
  }
  scene.NetworkStatusLayer = &AddLayer(canvas, "NetworkStatus");
  scene.OrientationLayer = &AddLayer(canvas, "Orientation");
  scene.DebugConsoleLayer = &AddLayer(canvas, "DebugConsole");
  return scene;
}

}  // namespace qs::app

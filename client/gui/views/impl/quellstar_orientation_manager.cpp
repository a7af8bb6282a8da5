#include "client/gui/views/impl/quellstar_orientation_manager.h"

#include <algorithm>
#include <utility>

#include "base/scope_guard.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/device/orientation_manager.h"
#include "client/gui/views/impl/orientation_prompt_manager.h"
#include "client/gui/views/view_manager.h"
#include "client/gui/widgets/canvas_scaler_controller.h"

namespace qs::views {
namespace {

ScreenOrientation OrientationFor(bool isPortrait) {
  return isPortrait ? ScreenOrientation::Portrait : ScreenOrientation::LandscapeLeft;
}

// Calls `end` however the rotation finishes. A free function, so that it does not keep the manager alive; if the
// manager is destroyed meanwhile, `end` does nothing.
Task<> Turn(device::IOrientationManager& device, ScreenOrientation orientation, CancellationToken token, Action begin,
            Action end) {
  const ScopeGuard atEnd(std::move(end));
  begin();
  co_await device.ChangeOrientation(orientation, std::move(token));
}

}  // namespace

bool QuellstarOrientationManager::IsPortrait() const { return _orientationManager.IsCurrentlyPortrait(); }

Task<> QuellstarOrientationManager::SetOrientationOnAppStart(CancellationToken token) {
  _isInPortraitGame = false;
  _overrideLandscape = false;
  _overrideLandscapeLayers.clear();
  for (const IViewLayer* each : _viewManager.Layers()) _overrideLandscapeLayers.push_back({each->LayerId()});
  co_await _orientationManager.ChangeOrientation(ScreenOrientation::LandscapeLeft, std::move(token));
  _canvasScalerManager.SetToLandscape();
}

void QuellstarOrientationManager::SetLayer(const std::string& layerId, bool forcesLandscape) {
  const auto layer = std::ranges::find(_overrideLandscapeLayers, layerId, &Layer::LayerId);
  if (layer == _overrideLandscapeLayers.end()) throw ArgumentOutOfRangeException("There is no layer " + layerId);
  layer->ForcesLandscape = forcesLandscape;
  _overrideLandscape = std::ranges::any_of(_overrideLandscapeLayers, &Layer::ForcesLandscape);
}

// While landscape is forced, a new view forces it on its own layer too. Otherwise the screen would rotate under that
// view if the forcing view closed first.
Task<> QuellstarOrientationManager::OpenView(std::shared_ptr<const ViewDefinition> view, CancellationToken token) {
  SetLayer(view->LayerId, _overrideLandscape || view->IsForcedLandscape);
  return TryChangingOrientation(std::move(token));
}

Task<> QuellstarOrientationManager::CloseView(std::string layerId, CancellationToken token) {
  SetLayer(layerId, false);
  return _isInPortraitGame ? TryChangingOrientation(std::move(token)) : Task<>::FromResult();
}

Task<> QuellstarOrientationManager::EnterGame(bool isPortrait, CancellationToken token) {
  _isInPortraitGame = isPortrait;
  _overrideLandscape = !isPortrait;
  return TryChangingOrientation(std::move(token));
}

Task<> QuellstarOrientationManager::ExitGame(CancellationToken token) {
  _isInPortraitGame = false;
  return TryChangingOrientation(std::move(token));
}

Task<> QuellstarOrientationManager::TryChangingOrientation(CancellationToken token) {
  if (ShouldBePortrait() == IsPortrait()) return Task<>::FromResult();
  return Turn(_orientationManager, OrientationFor(ShouldBePortrait()), std::move(token),
              {this, &QuellstarOrientationManager::BeginTurn}, {this, &QuellstarOrientationManager::EndTurn});
}

void QuellstarOrientationManager::BeginTurn() {
  ++_orientationChangesInProgress;
  _eventSystem.SetEnabled(false);
  _uiStateModel.UpdateState(app::UIState::ChangeOrientationPrompt, true);
  _orientationPromptManager.ShowOrientationPrompt();
}

// A separate task, because this can run during stack unwinding, where an exception from a listener would be fatal.
void QuellstarOrientationManager::EndTurn() { Spawn(Restore()); }

Task<> QuellstarOrientationManager::Restore() {
  if (IsPortrait()) {
    _canvasScalerManager.SetToPortrait();
  } else {
    _canvasScalerManager.SetToLandscape();
  }
  if (--_orientationChangesInProgress > 0) co_return;
  _uiStateModel.UpdateState(app::UIState::ChangeOrientationPrompt, false);
  _eventSystem.SetEnabled(true);
  _orientationPromptManager.HideOrientationPrompt();
  OrientationChanged(IsPortrait());
}

}  // namespace qs::views

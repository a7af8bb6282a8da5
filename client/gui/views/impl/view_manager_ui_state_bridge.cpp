/*
 * Maps layers to UI states through one table. A state begins at once, in the AddViewStarted
 * handler of its layer, but ends only in a check of the whole table at the end of a frame.
 */
#include "client/gui/views/impl/view_manager_ui_state_bridge.h"

#include "client/core/app/ui_state_model.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "engine/engine.h"

namespace qs::views {
namespace {

using app::UIState;

constexpr struct {
  const char* LayerId;
  UIState State;
  bool BeginsWithAnyView = true;
} kLayers[] = {
    {ViewLayerNames::Screen, UIState::ScreenLayer},
    {ViewLayerNames::Popups, UIState::PopupLayer},
    {ViewLayerNames::PopupsUpper, UIState::PopupLayerUpper},
    {ViewLayerNames::Tutorial, UIState::TutorialLayer},
    {ViewLayerNames::LegacyTutorial, UIState::LegacyTutorialLayer},
    {ViewLayerNames::Confirmation, UIState::ConfirmationLayer},
    // The cards' home begins this state itself. Another screen that takes its place need not lead back to it.
    {ViewLayerNames::Popups, UIState::CollectablesHome, false},
};

}  // namespace

ViewManagerUiStateBridge::ViewManagerUiStateBridge() {
  for (const auto& each : kLayers) {
    // The popup layer is listed twice: any view on it begins PopupLayer but not CollectablesHome,
    // while both end once the layer is empty.
    if (!each.BeginsWithAnyView) continue;
    _viewManager.GetLayer(each.LayerId).AddViewStarted +=
        {this, [this, state = each.State] { _uiState.UpdateState(state, true); }};
  }
  // A state left active from earlier would otherwise last until the end of the frame.
  ClearStatesOfEmptyLayers();
  Engine::Current().At(Moment::End) += {this, &ViewManagerUiStateBridge::ClearStatesOfEmptyLayers};
}

void ViewManagerUiStateBridge::ClearStatesOfEmptyLayers() {
  for (const auto& each : kLayers) {
    // Inactive states are skipped, so an empty layer does not cause an update in every frame.
    if (_viewManager.GetLayer(each.LayerId).HasView() || !_uiState.GetActiveStatus(each.State)) continue;
    _uiState.UpdateState(each.State, false);
  }
}

}  // namespace qs::views

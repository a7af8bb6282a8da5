#include "client/gui/errors/impl/error_popup_manager.h"

#include <algorithm>
#include <utility>

#include "base/log/log.h"
#include "client/core/analytics/analytics_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/gui/errors/impl/layer_popup.h"
#include "client/gui/views/main_scene.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::errors {

ErrorPopupManager::ErrorPopupManager()
    : _popup(Make<LayerPopup>(
          [](app::MainScene& scene) -> GameObject& { return scene.Layer(views::ViewLayerNames::Error); })) {
  _popup->PlayedOut += {this, &ErrorPopupManager::OnDismissed};
  _popup->Failed += {this, &ErrorPopupManager::OnFailed};
  _restartManager.CommandsEnded += {this, &ErrorPopupManager::Reset};
}

void ErrorPopupManager::ShowErrorPopup(Error error) {
  const auto equal = std::ranges::find_if(_queue, [&](const Error& each) { return each.IsEqual(error); });
  if (equal != _queue.end()) {
    // The player sees one popup. The later error's action may be the only way out of the view that reported it.
    if (!equal->CallBack() || equal->CallBack().IsDead()) *equal = std::move(error);
    return;
  }
  // One failure can be reported by two classes. After the restart, the second popup would say nothing new.
  const Action restart = _restartManager.RestartAction();
  if (error.CallBack() == restart &&
      std::ranges::any_of(_queue, [&](const Error& each) { return each.CallBack() == restart; })) {
    return;
  }
  _queue.push_back(std::move(error));
  if (_queue.size() == 1) ShowHead();
}

void ErrorPopupManager::ShowHead() {
  const Error error = _queue.front();
  Log::Info(this, "Showing Error: {0}", error.Description);
  _analyticsModel.LogHandledErrorShown(error.Description);
  _uiStateModel.UpdateState(app::UIState::Error, true);
  _popup->Open(views::ViewDefinitions::ErrorPopup, views::Payload(error));
}

void ErrorPopupManager::OnDismissed() {
  if (const Action& callback = _queue.front().CallBack()) _afterwards.push_back(callback);
  GoOn();
}

// The player never saw the popup, so its callback is skipped: a silent restart could repeat forever.
void ErrorPopupManager::OnFailed() { GoOn(); }

void ErrorPopupManager::GoOn() {
  TakeDown();
  _queue.pop_front();
  _queue.empty() ? RunCallbacks() : ShowHead();
}

// A callback can report the next error, or restart the client, which removes the other callbacks.
void ErrorPopupManager::RunCallbacks() {
  while (_queue.empty() && !_afterwards.empty()) {
    const Action callback = std::move(_afterwards.back());
    _afterwards.pop_back();
    callback();
  }
}

void ErrorPopupManager::TakeDown() {
  _popup->Destroy();
  _uiStateModel.UpdateState(app::UIState::Error, false);
}

void ErrorPopupManager::Reset() {
  if (!_queue.empty()) TakeDown();
  _queue.clear();
  _afterwards.clear();
}

}  // namespace qs::errors

#include "client/gui/errors/impl/error_popup_manager.h"

#include <algorithm>
#include <iterator>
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
  const auto equal = std::ranges::find_if(_queue, [&](const Popup& each) { return each.Shown.IsEqual(error); });
  if (equal != _queue.end()) {
    // The player sees one popup. The later error's action may be the only way out of the view that reported it.
    Error& shown = equal->Shown;
    if (!shown.CallBack() || shown.CallBack().IsDead()) shown = std::move(error);
    return;
  }
  // One failure can be reported by two classes, such as the helper that collects and the screen that asked for it.
  const auto same = std::ranges::find_if(
      _queue, [&](const Popup& each) { return error.Exception() && each.Shown.Exception() == error.Exception(); });
  if (same != _queue.end()) return same->OtherCallbacks.push_back(error.CallBack());
  // After a restart, a second popup would say nothing new.
  const Action restart = _restartManager.RestartAction();
  const auto restarts = [&](const Popup& each) { return each.Shown.CallBack() == restart; };
  if (error.CallBack() == restart && std::ranges::any_of(_queue, restarts)) return;
  _queue.push_back({std::move(error), {}});
  if (_queue.size() == 1) ShowHead();
}

void ErrorPopupManager::ShowHead() {
  const Error error = _queue.front().Shown;
  Log::Info(this, "Showing Error: {0}", error.Description);
  _analyticsModel.LogHandledErrorShown(error.Description);
  _uiStateModel.UpdateState(app::UIState::Error, true);
  _popup->Open(views::ViewDefinitions::ErrorPopup, views::Payload(error));
}

void ErrorPopupManager::OnDismissed() {
  auto& [error, others] = _queue.front();
  others.insert(others.begin(), error.CallBack());
  std::ranges::copy_if(others, std::back_inserter(_afterwards), [](const Action& each) { return bool(each); });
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

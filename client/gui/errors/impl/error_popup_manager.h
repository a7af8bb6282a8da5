#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "base/container.h"
#include "client/core/errors/error_popup_manager.h"
#include "client/core/wiring/model.h"

namespace qs::analytics {
class IAnalyticsModel;
}
namespace qs::app {
class IRestartManager;
class IUIStateModel;
}  // namespace qs::app

namespace qs::errors {

class LayerPopup;

class ErrorPopupManager final : public Model, public IErrorPopupManager {
 public:
  ErrorPopupManager();
  void ShowErrorPopup(Error error) override;
  // Also called as soon as the restart occurs. Until the models are reset, the former run can report more errors.
  void Reset() override;

 private:
  struct Popup {
    Error Shown;
    std::vector<Action> OtherCallbacks;  // of other errors with the same exception
  };

  void ShowHead();
  void OnDismissed();
  void OnFailed();
  void GoOn();
  void RunCallbacks();
  void TakeDown();

  analytics::IAnalyticsModel& _analyticsModel = Inject<analytics::IAnalyticsModel>();
  app::IUIStateModel& _uiStateModel = Inject<app::IUIStateModel>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  const std::shared_ptr<LayerPopup> _popup;
  std::deque<Popup> _queue;  // the first one is on screen
  // The callbacks of the dismissed errors run once the queue is empty. None is skipped for a later error: a failed
  // purchase must not keep the player in a game that has stopped. The latest runs first: if it restarts the client, the
  // others are pointless.
  std::vector<Action> _afterwards;
};

}  // namespace qs::errors

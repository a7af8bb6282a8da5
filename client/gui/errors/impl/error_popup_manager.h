#pragma once

#include <deque>
#include <memory>

#include "base/container.h"
#include "client/core/errors/error_popup_manager.h"

namespace qs::analytics {
class IAnalyticsModel;
}
namespace qs::app {
class IUIStateModel;
}

namespace qs::errors {

class LayerPopup;

class ErrorPopupManager final : public Object, public IErrorPopupManager {
 public:
  ErrorPopupManager();
  void ShowErrorPopup(Error error) override;

 private:
  void ShowHead();
  void OnDismissed();
  void OnFailed();
  void GoOn();
  void TakeDown();
  void Reset();

  analytics::IAnalyticsModel& _analyticsModel = Inject<analytics::IAnalyticsModel>();
  app::IUIStateModel& _uiStateModel = Inject<app::IUIStateModel>();
  const std::shared_ptr<LayerPopup> _popup;
  std::deque<Error> _queue;  // the first one is on screen
  // The callback of the last dismissed error that had one. It runs when the queue is empty, so a later error without a
  // callback does not cancel the restart that an earlier error needs.
  Action _afterwards;
};

}  // namespace qs::errors

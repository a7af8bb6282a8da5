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

  const std::shared_ptr<analytics::IAnalyticsModel> _analyticsModel = InjectOptional<analytics::IAnalyticsModel>();
  app::IUIStateModel& _uiStateModel = Inject<app::IUIStateModel>();
  const std::shared_ptr<LayerPopup> _popup;
  std::deque<Error> _queue;  // the first one is on screen
  // The callback of the error that was dismissed last, of those that have one. It runs once no other error waits, so
  // that none without a callback keeps the client from the restart that an earlier one needs.
  Action _afterwards;
};

}  // namespace qs::errors

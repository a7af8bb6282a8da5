#pragma once

#include "base/container.h"
#include "client/core/app/ui_state.h"
#include "client/features/slots/player/slot_player.h"

namespace qs::app {
class IUIStateModel;
}
namespace qs::slots {
class IUnifiedPlayer;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::shop {

// Opens the popup with the code, at the end of a running spin or of loading.
class AppChargeOtpViewOpenCommand final : public Object {
 public:
  void Execute();
  // The popup does not open any more.
  void StopWaiting();

 private:
  void OnSpinEnded(slots::SpinEndedPayload) { OpenView(); }
  void OnStateChanged(app::UIState from, app::UIState to);
  void OpenView();

  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::shop

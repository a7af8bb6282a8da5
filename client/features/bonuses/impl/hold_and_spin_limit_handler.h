#pragma once

#include "base/container.h"
#include "client/gui/popups/listening_handler.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::bonuses {

class IZarnelBonusModel;

// Tells the player that the stack of bonuses is full, and again whenever another bonus does not fit.
class HoldAndSpinLimitHandler final : public popups::ListeningHandler {
 public:
  bool TryExecuteAction() override;

 private:
  void Subscribe() override;

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  IZarnelBonusModel& _bonuses = Inject<IZarnelBonusModel>();
};

}  // namespace qs::bonuses

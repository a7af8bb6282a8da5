#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/popups/listening_handler.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/quellstar_view_manager_extensions.h"

namespace qs::popups {
namespace {

using Status = bonuses::ZarnelBonusModelStackLimitStatus;

InfoPopupConfiguration PopupFor(Status status) {
  return {
      .Title = "POPUP:INFO_HOLD_AND_SPIN_LIMIT_REACHED_TITLE",
      .Message = status == Status::LimitAlreadyReached ? "POPUP:INFO_HOLD_AND_SPIN_LIMIT_ALREADY_REACHED_MESSAGE"
                                                       : "POPUP:INFO_HOLD_AND_SPIN_LIMIT_JUST_REACHED_MESSAGE",
      .OkButtonText = "POPUP:INFO_OK_BUTTON",
      .CancelButtonText = "POPUP:INFO_CANCEL_BUTTON",
      .HasOkButton = true,
  };
}

// Tells the player, once, that the stack of bonuses has reached its limit.
class HoldAndSpinLimitHandler final : public ListeningHandler {
 public:
  bool TryExecuteAction() override {
    const Status status = _bonuses.StackLimitStatus().Value();
    if (status == Status::LimitIsNotReached || status == Status::UserIsInformed) return false;
    _bonuses.StackLimitStatus().Set(Status::UserIsInformed);
    views::QuellstarViewManagerExtensions::OpenGenericInfoPopup(_viewManager, PopupFor(status));
    return true;
  }

 private:
  void Subscribe() override { TryOn(_bonuses.StackLimitStatus().OnChange); }

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  bonuses::IZarnelBonusModel& _bonuses = Inject<bonuses::IZarnelBonusModel>();
};

const HandlerSlot kHoldAndSpinLimitHandlerSlot("HoldAndSpinLimitHandler",
                                               MakeHandler<HoldAndSpinLimitHandler, bonuses::IZarnelBonusModel>);

}  // namespace
}  // namespace qs::popups

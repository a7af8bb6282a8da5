/*
 * Shows an info popup when the bonus stack has reached its limit. Subscribe ties the attempts to
 * changes of the limit status, and an attempt shows the popup only if the status asks for it and
 * the stack is full.
 */
#include "client/features/bonuses/impl/hold_and_spin_limit_handler.h"

#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/quellstar_view_manager_extensions.h"

namespace qs::bonuses {
namespace {

using Status = ZarnelBonusModelStackLimitStatus;

popups::InfoPopupConfiguration PopupFor(Status status) {
  return {
      .Title = "POPUP:INFO_HOLD_AND_SPIN_LIMIT_REACHED_TITLE",
      .Message = status == Status::LimitAlreadyReached ? "POPUP:INFO_HOLD_AND_SPIN_LIMIT_ALREADY_REACHED_MESSAGE"
                                                       : "POPUP:INFO_HOLD_AND_SPIN_LIMIT_JUST_REACHED_MESSAGE",
      .OkButtonText = "POPUP:INFO_OK_BUTTON",
      .CancelButtonText = "POPUP:INFO_CANCEL_BUTTON",
      .HasOkButton = true,
  };
}

}  // namespace

bool HoldAndSpinLimitHandler::TryExecuteAction() {
  const Status status = _bonuses.StackLimitStatus().Value();
  if (status == Status::LimitIsNotReached || status == Status::UserIsInformed) return false;
  if (!_bonuses.IsStackFull()) return false;  // a later poll tells him
  // Set before the popup opens, so that another attempt stops at the check above. The popup still
  // gets the old status, which picks the message.
  _bonuses.StackLimitStatus().Set(Status::UserIsInformed);
  views::QuellstarViewManagerExtensions::OpenGenericInfoPopup(_viewManager, PopupFor(status));
  return true;
}

void HoldAndSpinLimitHandler::Subscribe() { TryOn(_bonuses.StackLimitStatus().OnChange); }

}  // namespace qs::bonuses

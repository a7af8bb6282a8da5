/*
 * Asks the player to confirm a diamond price in a popup and hands back the answer as a promise or
 * a task. Each question travels to the popup as a payload with two callbacks, which dispatch
 * Accepted or Cancelled on a shared promise. The commands spend nothing themselves, so paying is
 * left to whoever gets the answer.
 */
#include "client/features/wallet/trade/impl/trade_diamond_command.h"

#include "base/promise_bridge.h"
#include "client/features/wallet/trade/ui/diamond_trade_confirmation_view_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::wallet {

using views::ViewDefinitions;

// True for an accepted trade alone. A refusal gives false, and so does anything thrown while
// asking or waiting, so the caller needs no handler of its own.
Task<bool> IsTradeConfirmed(ITradeDiamondCommand& command, std::int64_t cost, CancellationToken token,
                            bool shouldShowFooter) {
  try {
    co_return co_await ToTask(command.Execute(cost, shouldShowFooter), token) == DiamondTradeStatus::Accepted;
  } catch (...) {
    co_return false;
  }
}

std::shared_ptr<IPromise<DiamondTradeStatus>> TradeDiamondCommand::Execute(std::int64_t cost, bool shouldShowFooter) {
  return Ask(ViewDefinitions::DiamondTradeConfirmationPopup, cost, shouldShowFooter);
}

std::shared_ptr<IPromise<DiamondTradeStatus>> TradeDiamondBonusCommand::Execute(std::int64_t cost, bool) {
  return Ask(ViewDefinitions::DiamondTradeConfirmationBonusPopup, cost, false);
}

std::shared_ptr<IPromise<DiamondTradeStatus>> TradeDiamondCommand::Ask(
    std::shared_ptr<const views::ViewDefinition> popup, std::int64_t cost, bool shouldShowFooter) {
  const auto status = Make<Promise<DiamondTradeStatus>>();
  _status = status;
  const DiamondTradeConfirmationViewModel question{
      .Cost = cost,
      .ShouldShowFooter = shouldShowFooter,
      .OnTradeAccepted = [status] { status->Dispatch(DiamondTradeStatus::Accepted); },
      .OnTradeCancelled = [status] { status->Dispatch(DiamondTradeStatus::Cancelled); },
  };
  _viewManager.OpenView(std::move(popup), {.Payload = views::Payload(question)});
  return status;
}

Task<DiamondTradeStatus> TradeDiamondCommand::ExecuteAsync(std::int64_t cost, CancellationToken token,
                                                           std::shared_ptr<const views::ViewDefinition> viewToOpen) {
  const DiamondTradeStatus status = co_await ToTask(Execute(cost, false), token);
  // The next view opens after a refusal as well and gets the status as its payload. If the wait
  // throws, it does not open.
  if (viewToOpen) _viewManager.OpenView(std::move(viewToOpen), {.Payload = views::Payload(status)});
  co_return status;
}

void TradeDiamondCommand::Dispose() {
  // Dropping the listeners lets go of a coroutine that still waits, so a later tap in the popup
  // reaches nobody. The lock fails if the promise is already gone, and then there is nothing to
  // do.
  if (const auto status = _status.lock()) status->RemoveAllListeners();
}

}  // namespace qs::wallet

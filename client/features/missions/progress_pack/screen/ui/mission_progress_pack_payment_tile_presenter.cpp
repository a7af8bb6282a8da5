/*
 * Connects the payment tile to the pack and store models. Model data flows into the tile on start
 * and after pack updates; the tile's two button events start a purchase or a claim as a spawned
 * task. A task that succeeds opens a popup, and closing that popup is passed back to the tile. A
 * failure goes to the error reporter, which gets the closing of the pack's screen as its callback.
 * The tile disables a button before it raises the event, so the paths here must enable it again
 * where the player stays.
 */
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_payment_tile_presenter.h"

#include <utility>

#include "base/completion_source.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/progress_pack/mission_progress_pack_analytics_model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_payloads.h"
#include "client/features/missions/progress_pack/mission_progress_pack_store_model.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::missions {

using errors::Error;
using views::LoadingProcess;
using views::ViewDefinitions;

void MissionProgressPackPaymentTilePresenter::Initialize() {
  ConfigureView();
  _pack.ProgressPackUpdated += {this, &MissionProgressPackPaymentTilePresenter::OnProgressPackUpdated};
  View().BuyButtonClicked += {this, &MissionProgressPackPaymentTilePresenter::OnBuyButtonClicked};
  View().ClaimButtonClicked += {this, &MissionProgressPackPaymentTilePresenter::OnClaimButtonClicked};
}

void MissionProgressPackPaymentTilePresenter::ConfigureView() {
  View().Configure({.HasPaidForProgressPack = _pack.HasPaidForProgressPack(),
                    .HasUncollectedRewards = _pack.UncollectedRewardsCount() > 0,
                    .ProductPrice = _store.ProductPrice(),
                    .TotalCoinRewardsAmount = _pack.TotalCoinRewardsAmount()});
}

void MissionProgressPackPaymentTilePresenter::OnProgressPackUpdated() {
  // Without a valid pack the tile keeps what it showed last, rather than being filled with empty
  // amounts.
  if (_pack.HasValidProgressPack()) ConfigureView();
}

void MissionProgressPackPaymentTilePresenter::OnBuyButtonClicked() {
  // Logged before the check below, so a click on a pack that has just ended counts too.
  _analytics.LogProgressPackPaymentTileClick();
  // The pack can end while its screen is open. The screen then says so in its next frame.
  if (!_pack.CurrentProgressPack()) return View().EnableBuyButton();
  Spawn(Buy());
}

Task<> MissionProgressPackPaymentTilePresenter::Buy() {
  try {
    // Held in an optional so that the reset below can end it before a popup or an error shows. The
    // early return and an exception end it through the scope.
    std::optional<LoadingProcess> loading(std::in_place, _interactions, false);
    const PurchaseResult result = co_await PurchaseProduct();
    const bool isBought = !result.IsCancelled && !result.Failure;
    if (isBought) {
      const Task<> refresh = _pack.UpdateProgressPackAllocatedItems();
      refresh.Ignore();  // the player has paid all the same
      // Waits for the end of the refresh, not for its success: a failed one must not hide the
      // purchase from the player.
      co_await refresh.Ended();
      if (refresh.IsCancelled()) co_return;  // the client restarts
    }
    loading.reset();
    // Three outcomes: bought opens the popup, a failure is reported, and a cancelled purchase
    // enables the button for another try. The tile may have gone during the wait, hence the check
    // for the view.
    if (isBought) {
      _viewManager.OpenView(
          ViewDefinitions::MissionProgressPackPaymentCompletedPopup,
          {.Payload = views::Payload(MissionProgressPackPaymentCompletedPayload{
               .OnCompleted = Action{this, &MissionProgressPackPaymentTilePresenter::OnUpperPopupClosed}})});
    } else if (result.Failure) {
      Report(*result.Failure);
    } else if (HasView()) {
      View().EnableBuyButton();
    }
  } catch (...) {
    Report(Error::GenericError().CloneWithException(std::current_exception()));
  }
}

Task<MissionProgressPackPaymentTilePresenter::PurchaseResult>
MissionProgressPackPaymentTilePresenter::PurchaseProduct() {
  // Turns the store's three callbacks into one task. They hold copies of the source, since this
  // method returns before the purchase has ended. The first callback to arrive decides: a success
  // after a cancellation changes nothing.
  const CompletionSource<PurchaseResult> source;
  _store.PurchaseProduct([source](const auto&) { source.TrySetResult(PurchaseResult{}); },
                         [source](const Error& failure) { source.TrySetResult(PurchaseResult{.Failure = failure}); },
                         [source] { source.TrySetResult(PurchaseResult{.IsCancelled = true}); });
  return source.GetTask();
}

void MissionProgressPackPaymentTilePresenter::OnClaimButtonClicked() {
  _analytics.LogProgressPackClaimAllClick(MissionExtensions::IsComplete(_pack.CurrentProgressPack()));
  Spawn(TradeAllocatedItemsInObjectives());
}

Task<> MissionProgressPackPaymentTilePresenter::TradeAllocatedItemsInObjectives() {
  // Stands outside the try block, unlike in the purchase, so it also spans the handlers. The
  // handler for cancellation must stay ahead of the general one, or leaving the screen would be
  // reported as an error.
  const LoadingProcess loading(_interactions, true);
  try {
    auto granted = co_await _pack.ClaimAllCompletedObjectiveRewards(Token());
    _viewManager.OpenView(
        ViewDefinitions::MissionProgressPackUncollectedRewardsPopup,
        {.Payload = views::Payload(MissionProgressPackUncollectedRewardsPayload{
             .Rewards = std::move(granted),
             .OnCompleted = Action{this, &MissionProgressPackPaymentTilePresenter::OnUpperPopupClosed}})});
  } catch (const OperationCancelledException&) {
    // The model finishes the claim without this screen.
  } catch (...) {
    Report(Error::GenericError().CloneWithException(std::current_exception()));
  }
}

void MissionProgressPackPaymentTilePresenter::OnUpperPopupClosed() {
  // The popup calls this later, when the tile may be gone already.
  if (HasView()) View().OnUpperPopupClosed();
}

void MissionProgressPackPaymentTilePresenter::Report(const Error& error) {
  _errorReporter.Report(error, {this, &MissionProgressPackPaymentTilePresenter::CloseProgressPackView});
}

void MissionProgressPackPaymentTilePresenter::CloseProgressPackView() {
  if (HasView()) View().InitiateCloseProgressPackView();
}

}  // namespace qs::missions

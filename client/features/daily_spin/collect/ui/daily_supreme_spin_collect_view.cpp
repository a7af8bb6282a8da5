/*
 * Fills the coin popup and decides when the player may collect. A tap on the button and a
 * confirmed respin both lead to Collect, which locks the popup's buttons and raises
 * CollectButtonPressed for the presenter. The loading state of the respin can lock the button for
 * a while, too.
 */
#include "client/features/daily_spin/collect/ui/daily_supreme_spin_collect_view.h"

#include "client/core/utils/currency_format_util.h"
#include "client/features/daily_spin/impl/multiplied_reward.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::daily_spin {
namespace {

// The amounts become children of their containers, so that Configure shows or hides them by
// switching the container alone.
void FinishCollectView(DailySupremeSpinCollectView& view) {
  view.Amount->Owner().SetParent(view.DailySpinRewards.Get());
  view.SupremeAmount->Owner().SetParent(view.SupremeSpinRewards.Get());
  view.MultiplierAmount->Owner().SetParent(view.SupremeSpinRewards.Get());
  view.TotalAmount->Owner().SetParent(view.SupremeSpinRewards.Get());
  view.LoadingPanel->SetActive(false);
  // A respin bought here must wait until the coins of this spin are collected.
  view.Respin->NeedsToWaitForCollection = true;
}

[[maybe_unused]] const bool kHasCollectSkeleton = FinishSkeleton<DailySupremeSpinCollectView>(FinishCollectView);

}  // namespace

void DailySupremeSpinCollectView::Initialize() {
  CollectButton->Clicked += {this, &DailySupremeSpinCollectView::OnCollectClicked};
  Respin->RespinConfirmed += {this, &DailySupremeSpinCollectView::OnRespinConfirmed};
  Respin->LoadingUpdated += {this, &DailySupremeSpinCollectView::OnLoadingUpdated};
}

// Fills the texts of both layouts, but only one is visible. 25,000 coins with a multiplier of 5
// give a total of 125,000.
void DailySupremeSpinCollectView::Configure(bool isSupremeSpin, std::int64_t amount, std::int64_t multiplier) {
  _isSupremeSpin = isSupremeSpin;
  DailySpinRewards->SetActive(!isSupremeSpin);
  SupremeSpinRewards->SetActive(isSupremeSpin);
  Respin->ChangeSupremeStatus(isSupremeSpin);

  const std::string coins = utils::CurrencyFormatUtil::Format(amount, false);
  Amount->SetText(coins);
  SupremeAmount->SetText(coins);
  MultiplierAmount->SetText(std::to_string(multiplier));
  TotalAmount->SetText(utils::CurrencyFormatUtil::Format(MultipliedReward(amount, multiplier), false));
}

void DailySupremeSpinCollectView::Collect(bool isClaimButton) {
  // Set before anything else, as OnLoadingUpdated must not switch the button on again once the
  // collection has begun.
  _isCollecting = true;
  CollectButton->Interactable = false;
  Respin->SetRespinButtonDisabled();
  CollectButtonPressed(CollectButton->Rect().Position(), _isSupremeSpin, isClaimButton);
}

// The popup closes soon after the player has collected, so a respin that is being paid must come first.
void DailySupremeSpinCollectView::OnLoadingUpdated(bool isLoading) {
  LoadingPanel->SetActive(isLoading);
  // When a purchase fails, `isLoading` turns false with no collection begun, and the button comes
  // back.
  CollectButton->Interactable = !isLoading && !_isCollecting;
}

}  // namespace qs::daily_spin

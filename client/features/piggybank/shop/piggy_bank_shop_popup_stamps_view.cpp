/*
 * Builds the card and plays its animations once the panel has appeared. Initialise stores the
 * counts and flags, and OnPanelShown reads them to choose between new stamps, the completion
 * sequence and the finished state, so Initialise has to come before the panel's event. The tooltip
 * runs beside this with its own timer.
 */
#include "client/features/piggybank/shop/piggy_bank_shop_popup_stamps_view.h"

#include <algorithm>
#include <utility>

#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "engine/scene/game_object.h"

namespace qs::piggybank {
namespace {

constexpr AnimatorHash kPanelShown = "StampsPanelShown";

[[maybe_unused]] const bool kPanelAppearsWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Start(), kPanelShown);
  return true;
}();

}  // namespace

void PiggyBankShopPopupStampsView::OnCreated() {
  RewardsView->OddsInfoButtonPressed += {this, [this] { OddsInfoButtonPressed(); }};
  MainPanelButton->Clicked += {this, &PiggyBankShopPopupStampsView::ShowTooltip};
  Tooltip->OnViewDeselected += {this, &PiggyBankShopPopupStampsView::HideTooltip};
}

void PiggyBankShopPopupStampsView::OnEnabled() {
  // A full card with nothing to animate goes to its finished state at once, without waiting for
  // the panel's event.
  if (_isComplete && !_animatesCompletion) return OnPanelShown();
  MainPanelAnimator->AddListener(kPanelShown, {this, &PiggyBankShopPopupStampsView::OnPanelShown});
}

void PiggyBankShopPopupStampsView::OnDisabled() {
  // The animator may already be gone when the view is disabled.
  if (MainPanelAnimator) {
    MainPanelAnimator->RemoveListener(kPanelShown, {this, &PiggyBankShopPopupStampsView::OnPanelShown});
  }
  HideTooltip();
}

void PiggyBankShopPopupStampsView::Initialise(const IPiggyBankStampsReader& stamps, bool animatesRecent,
                                              bool animatesCompletion) {
  _animatesCompletion = animatesCompletion;
  _hasShownCollected = false;
  _isComplete = stamps.IsReadyToCollect();
  RewardsView->SetRewards(stamps.PurchaseMultiplier(), stamps.Rewards());
  const int places = stamps.StampsToCollect();
  _current = _isComplete ? places : stamps.CurrentCollectedStamps();
  // Without recent stamps to animate, both counts are equal, so the collected places are at rest
  // from the start.
  _previous = animatesRecent ? stamps.PreviousCollectedStamps() : _current;

  for (const auto& each : std::exchange(_stamps, {})) {
    if (each) Destroy(each->Owner());
  }
  for (int i = 0; i < places; ++i) {
    auto& stamp = StampTemplate.Create(StampsContainer.Get());
    // With 5 previous and 7 current stamps, places 0 to 4 start collected, while 5 and 6 are left
    // to ShowCollected.
    stamp.InitialiseView(i, i < _previous);
    _stamps.push_back(&stamp);
  }
}

void PiggyBankShopPopupStampsView::OnPanelShown() {
  if (!_isComplete) {
    // The exchange lets this run once after Initialise, so showing the panel again does not replay
    // the stamps.
    if (!std::exchange(_hasShownCollected, true)) StartRoutine(ShowCollected());
  } else if (_isShowingCompletion || !_animatesCompletion) {
    MainPanelAnimator->SetTrigger("IsAlreadyComplete");
  } else {
    StartRoutine(ShowCompletion());
  }
}

// Begins with the last stamp that the player has seen.
Routine PiggyBankShopPopupStampsView::ShowCollected() {
  const int end = std::min(_current, static_cast<int>(_stamps.size()));
  // With 5 previous and 7 current stamps this triggers places 4, 5 and 6; the lower bound of 0
  // covers a card with no previous stamps.
  for (int i = std::max(_previous - 1, 0); i < end; ++i) {
    co_yield Wait::ForSeconds(StampShowSeconds);
    if (_stamps[i]) _stamps[i]->SetCollected();
  }
}

Routine PiggyBankShopPopupStampsView::ShowCompletion() {
  _isShowingCompletion = true;
  // The routine walks a copy, because Initialise can replace the list during a wait; handles of
  // destroyed stamps are then skipped.
  const auto stamps = _stamps;
  // Runs from the last place to the first. The index is already lowered inside the body, so three
  // stamps at the default settings wait 0.35, 0.35 and finally 0.25 seconds.
  for (std::size_t i = stamps.size(); i-- > 0;) {
    if (stamps[i]) stamps[i]->SetCompleted();
    co_yield Wait::ForSeconds(i > 0 ? StampCompleteSeconds : TransitionToCompletedSeconds);
  }
  MainPanelAnimator->SetTrigger("IsComplete");
  _isShowingCompletion = false;
}

void PiggyBankShopPopupStampsView::ShowTooltip() {
  if (_isComplete || _tooltipTime) return;
  Tooltip->SetActive(true);
  _tooltipTime = StartRoutine(TimeTooltip());
}

void PiggyBankShopPopupStampsView::HideTooltip() {
  if (!_tooltipTime) return;
  // The handle is cleared before the tooltip is hidden, so a deselection raised by the hiding
  // would return at the check above.
  StopRoutine(std::exchange(_tooltipTime, nullptr));
  if (Tooltip) Tooltip->SetActive(false);
}

Routine PiggyBankShopPopupStampsView::TimeTooltip() {
  co_yield Wait::ForSeconds(TooltipSeconds);
  HideTooltip();
}

}  // namespace qs::piggybank

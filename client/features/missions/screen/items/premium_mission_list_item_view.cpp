/*
 * Fills the premium mission's item from its view model and activates one of three controls: play
 * when unlocked, the trade buttons when locked with an offer, the locked button when locked
 * without one. Clicks on the trade and info buttons are passed on as the item's own events.
 */
#include "client/features/missions/screen/items/premium_mission_list_item_view.h"

#include "client/features/missions/screen/mission_view_models.h"

namespace qs::missions {

void PremiumMissionListItemView::Initialize(const PremiumMissionViewModel& mission) {
  const bool isLocked = mission.IsLocked;
  // An unlocked mission has no offer even if its model still carries trade data, which keeps the
  // three controls below mutually exclusive.
  const bool hasOffer = isLocked && mission.IsDiamondTradeAvailable();
  SetObjective(*mission.CurrentObjective);
  SetProgress(mission.CurrentObjective->Progress, isLocked);
  RewardsScrollView->SetRewards(mission.Rewards);
  ArrowIcon->SetActive(!isLocked);
  LockedRewardHeader->SetActive(isLocked);
  CallToActionButton->Owner().SetActive(!isLocked);
  LockedWithoutOfferButton->Owner().SetActive(isLocked && !hasOffer);
  DiamondTradeButtons->Owner().SetActive(hasOffer);
  if (hasOffer) {
    DiamondTradeButtons->SetupStaticView(*mission.DiamondTradeButtonsViewModel);
    DiamondTradeButtons->ShowDiamondConfirmationPopup +=
        {this, [this](auto type) { ShowDiamondConfirmationPopup(type); }};
    DiamondTradeButtons->GetMoreClicked += {this, [this](const auto& location) { GetMoreClicked(location); }};
  }
  if (!isLocked) PlayFirstGameOnClick(*mission.CurrentObjective);
  InfoButton->Clicked += {this, [this] { ShowInfoPopup(); }};
}

void PremiumMissionListItemView::SetProgress(float progress, bool isLocked) {
  ObjectiveProgress->Owner().SetActive(!isLocked);
  PremiumObjectiveProgress->Owner().SetActive(isLocked);
  (isLocked ? PremiumObjectiveProgress : ObjectiveProgress)->SetProgress(progress);
}

}  // namespace qs::missions

/*
 * Offers the rewards still waiting from a mission. They are counted only when the opening
 * transition ends, and the popup closes itself if none is left. Claiming leads on to the game
 * popup, while closing asks the missions model for its missions.
 */
#include "client/features/persistence_missions/bars/ui/persistence_completed_popup.h"

#include "client/features/missions/missions_model.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/persistence_missions/open_persistence_game_popup_command.h"
#include "client/features/persistence_missions/persistence_slot_view_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceCompletedPopupView>;

namespace qs::persistence_missions {

void PersistenceCompletedPopupView::Configure(const std::shared_ptr<missions::Mission>& mission, int rewardsCount) {
  // Starts as false, so the indicator stays off unless SetPersistenceReward says otherwise.
  bool hasMoreRewards = false;
  PersistenceReward->SetPersistenceReward(mission, hasMoreRewards, false);
  MoreRewardsIndicator->SetActive(hasMoreRewards);
  RewardsCount->SetText(std::to_string(rewardsCount));
}

void PersistenceCompletedPopupPresenter::Initialize() {
  View().CloseClicked += {this, &PersistenceCompletedPopupPresenter::OnCloseClicked};
  View().ClaimButton->Clicked += {this, &PersistenceCompletedPopupPresenter::OnClaimClicked};
}

void PersistenceCompletedPopupPresenter::OnTransitionInFinished() {
  const auto rewards =
      missions::PersistenceExtensions::FilterByPersistenceMission(_uncollectedRewards.UncollectedRewards(), _mission)
          .ToVector();
  // Returns before Configure, so the popup is not filled with a count of 0.
  if (rewards.empty()) return CloseView();  // collected while the popup opened
  View().Configure(_mission, static_cast<int>(rewards.size()));
}

void PersistenceCompletedPopupPresenter::OnCloseClicked() {
  CloseView();
  // Only a plain close asks for the missions; the claim path does not.
  _missions.GetMissionsPromise();
}

void PersistenceCompletedPopupPresenter::OnClaimClicked() {
  CloseView();
  // This popup is closed first, then the other one is opened with the mission alone; the second
  // field stays null.
  _openPopup.Execute(PersistenceSlotViewModel{_mission, nullptr});
}

}  // namespace qs::persistence_missions

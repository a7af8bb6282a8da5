/*
 * Drives the mission popup: it turns the payload's mission into rows, runs the countdown and
 * carries out the claims that the view asks for. A tap travels from the view's CollectPressed to
 * Collect, which waits for the claim and answers with ShowClaimed or AllowClaim. Rewards that
 * arrive while there is time left rebuild the rows through ShowMilestones. When the time runs out,
 * the rewards still waiting decide what the view shows.
 */
#include "client/features/persistence_missions/popups/ui/persistence_slot_presenter.h"

#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/monitoring/interaction.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/missions/missions_notifications_model_extensions.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/persistence_missions/mission_countdown.h"
#include "client/features/rewards/allocated_items/zarnel_boosts_model.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/gui/views/open_view_based_on_orientation_command.h"

namespace qs::persistence_missions {

void PersistenceSlotPresenter::Initialize() {
  // SetUp is given the payload's mission before Mission() is first read below.
  SetUp(app::UIState::PersistenceV3, _payload.Mission, missions::PersistenceExtensions::PersistenceRewardSourceTypes);
  const auto& mission = Mission();
  // A Lab Overdrive takes its end from the model instead of the mission; if no end is found, a
  // default DateTime stands in.
  StartCountdown(_payload.IsLabOverdrive() ? EndOfLabOverdrive(*mission, _labOverdrive).value_or(DateTime())
                                           : mission->EndTime);
  RefreshRewards.Execute();
  // Has to be set before ShowMilestones, which passes it on to the view.
  _isWithDiamonds = missions::MissionExtensions::IsBoltOnMissionWithDiamonds(mission);
  ShowMilestones();

  View().CloseClicked += {this, &PersistenceSlotPresenter::CloseView};
  View().CollectPressed += {this, [this](const ObjectivePtr& objective, Vector3 buttonPosition) {
                              Spawn(Collect(objective, buttonPosition));
                            }};
  View().TimeExpiredCloseButton->Clicked += {this, &PersistenceSlotPresenter::OnTimeExpiredCloseClicked};
  View().MissionsHubButton->Clicked += {this, &PersistenceSlotPresenter::OnMissionsHubClicked};
  View().MissionsHubButton->Owner().SetActive(IsMissionsHubEnabled());
  Interactions.StartRecording(monitoring::Interaction::PersistenceSlot);
}

void PersistenceSlotPresenter::ShowMilestones() {
  std::vector<PersistenceViewObjective> milestones;
  for (const auto& each : Mission()->Objectives) {
    milestones.push_back({each, Collection.AreAllRewardsCollected(*each)});
  }
  View().Configure(Mission(), TotalBet(), IsCompletedAndCollected(), milestones, _isWithDiamonds);
}

// Once the time is up, the button that closes the popup offers them.
void PersistenceSlotPresenter::OnRewardsArrived() {
  if (!IsTimeUp()) ShowMilestones();
}

// A coroutine that is suspended during the claim. It takes the objective by value, as the
// reference that the event's handler holds may be gone when it resumes.
Task<> PersistenceSlotPresenter::Collect(ObjectivePtr objective, Vector3 buttonPosition) {
  // Only diamonds have a counter in the popup to which they can fly.
  const Vector3 from = _isWithDiamonds ? buttonPosition : rewards::ButtonPositionUnavailable;
  const bool isClaimed = co_await Claim(objective, from, false);
  // The popup may have been closed during the wait, and then there is no view left to update.
  if (!HasView()) co_return;
  if (!isClaimed) co_return View().AllowClaim(objective->InstanceId);
  // Asked only after the claim, so that the reward just collected counts towards completing the
  // mission.
  View().ShowClaimed(objective->InstanceId, IsCompletedAndCollected());
  missions::MissionsNotificationsModelExtensions::TryShowZarnelBoostNotificationForObjective(
      _notifications, _zarnelBoosts.CurrentZarnelBoost(), *objective);
}

void PersistenceSlotPresenter::CloseView() {
  if (_payload.CloseAction && !HasPlayerLeft()) _payload.CloseAction();
  MissionPopupPresenter::CloseView();
}

void PersistenceSlotPresenter::OnMissionsHubClicked() {
  LogMissionsHubClicked();
  // The callback holds its own copy of OpenSeasons instead of this, so it doesn't need the
  // presenter to be alive when it runs.
  _openInLandscape.Execute([seasons = OpenSeasons] { seasons->Execute(app::UIState::BoltOnMissions, true); }, true);
}

void PersistenceSlotPresenter::OnTimeExpired() {
  // The milestone list is hidden only if nothing waits; otherwise it has to stay for the player to
  // claim from.
  if (WaitingRewards().empty()) {
    View().SetupTimeUpState();
  } else {
    View().SetupMissionExpiredWithUncollectedRewards();
  }
}

}  // namespace qs::persistence_missions

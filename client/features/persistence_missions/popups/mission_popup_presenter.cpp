/*
 * Runs what the claim popups of persistence missions have in common. `SetUp` narrows the
 * collection helper to one mission, and every later look at the waiting rewards relies on that
 * filter. From then on, reward updates and the countdown reach the subclass through its virtual
 * methods. A claim can finish after `Dispose`, so both of them check whether the mission's next
 * round is due.
 */
#include "client/features/persistence_missions/popups/mission_popup_presenter.h"

#include <algorithm>
#include <utility>

#include "api/missions/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_hub_analytics_model.h"
#include "client/features/missions/missions_hub_model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/widgets/timer_view_model.h"

namespace qs::persistence_missions {

void MissionPopupPresenter::SetUp(app::UIState state, MissionPtr mission,
                                  std::vector<rewards::RewardSourceType> sources) {
  _state = state;
  _mission = std::move(mission);
  _uiState.UpdateState(_state, true);
  Collection.SetFilteringByMissionAndSourceType(_mission, std::move(sources));
  // Needs the filter set above and comes before the subscription: rewards that wait already are
  // the baseline and do not count as arrivals.
  _objectivesWithRewards = FindObjectivesWithRewards();
  _uncollectedRewards.Updated += {this, &MissionPopupPresenter::OnRewardsUpdated};
}

void MissionPopupPresenter::StartCountdown(DateTime missionEnd) {
  _countdown = Make<widgets::TimerViewModel>(_timeManager, _serverTime, missionEnd);
  _countdown->TimeChanged += {this, &MissionPopupPresenter::ShowTimeLeft};
  _countdown->TimerExpired += {this, [this] {
                                 ShowTimeLeft({});
                                 OnTimeExpired();
                               }};
  // A mission that has ended already has a negative remaining time, which is shown as zero.
  ShowTimeLeft(std::max(_countdown->RemainingTime(), TimeSpan()));
}

// `StartCountdown` must have run, as `_countdown` is null until then.
bool MissionPopupPresenter::IsTimeUp() const { return _countdown->RemainingTime() <= TimeSpan(); }

void MissionPopupPresenter::OnRewardsUpdated() {
  const auto before = std::exchange(_objectivesWithRewards, FindObjectivesWithRewards());
  // Only new ids count, so a claim that shrinks the set stays quiet: from {1, 2} to {2} nothing
  // happens, but from {1} to {2} the 2 is new and the subclass is told. The algorithm needs sorted
  // ranges, which the sets provide.
  if (!std::ranges::includes(before, _objectivesWithRewards)) OnRewardsArrived();
}

std::set<std::string> MissionPopupPresenter::FindObjectivesWithRewards() const {
  std::set<std::string> ids;
  for (const auto& each : WaitingRewards()) ids.insert(each->LinkedId);
  return ids;
}

// The backend starts the next round of a mission that can be repeated once everything is claimed.
void MissionPopupPresenter::FetchNextRound() {
  if (!_mission || !_mission->Replayability || !_mission->Replayability->Enabled || !IsCompletedAndCollected()) return;
  RefreshRewards.Execute();
  Missions.GetMissionsPromise();
}

void MissionPopupPresenter::Dispose() {
  // Tells a claim that is still running to ask for the next round itself: its reward still waits
  // at this point, so the call below returns early.
  _isClosed = true;
  FetchNextRound();
  _uiState.UpdateState(_state, false);
  Interactions.StopRecording();
}

bool MissionPopupPresenter::IsCompletedAndCollected() const {
  return _mission->CompletedObjectiveCount() == _mission->TotalObjectiveCount() && WaitingRewards().empty();
}

std::int64_t MissionPopupPresenter::TotalBet() const {
  const auto bets = _player.BetConfiguration();
  return bets ? bets->TotalBet() : 0;
}

// `objective` is taken by value, so the coroutine's own pointer keeps it alive across the wait.
Task<bool> MissionPopupPresenter::Claim(ObjectivePtr objective, Vector3 buttonPosition, bool opensOrbsAbove) {
  rewards::UncollectedRewardsCollectionResult collected;
  try {
    collected = co_await ToTask(Collection.Collect(*objective, buttonPosition));
  } catch (...) {
    Log::Debug(this, "Reward collection for objective -- {0} failed with {1}", objective->InstanceId,
               MessageOf(std::current_exception()));
    co_return false;
  }
  if (collected.IsRewardPackPayloadAvailable() && !HasPlayerLeft()) {
    _reveal.Execute(collected.Payload, {.OpenOnPopupsUpper = opensOrbsAbove});
  }
  if (_isClosed) FetchNextRound();
  co_return true;
}

void MissionPopupPresenter::OfferWaitingRewards(const views::IManagedView& popup) {
  // Read anew at this moment, so rewards that came in without an update event are offered too.
  auto waiting = WaitingRewards();
  if (waiting.empty()) return CloseView();
  _viewManager.ClearHistory(popup);
  _viewManager.OpenView(views::ViewDefinitions::UncollectedPersistenceRewards,
                        {.Payload = views::Payload(std::move(waiting))});
}

bool MissionPopupPresenter::IsMissionsHubEnabled() const { return _hub.IsFeatureEnabled(); }

void MissionPopupPresenter::LogMissionsHubClicked() {
  _hubAnalytics.LogMissionsHubFeatureViewClicked("mission_bom_popup", "lobby");
}

}  // namespace qs::persistence_missions

/*
 * Keeps the top bar's frenzy widget in step with the frenzy, its mission and the player's bet.
 * When the frenzy turns active, a one-second countdown starts, and the mission is shown at once or
 * with a later mission update. A changed objective starts a coroutine that moves the bar, lets won
 * points fly and then shows the next objective or the completed mission. The current mission and
 * bet are read from their models whenever they are needed, so the state kept here is little more
 * than the alarm, the followed bet and two flags.
 */
#include "client/features/zarnel/frenzy/ui/frenzy_topbar_widget_presenter.h"

#include <algorithm>
#include <utility>

#include "api/shared/records.h"
#include "client/core/app/alarm_scheduler.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/fly_ins/collection_animation_extensions.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/rewards/allocated_items/allocated_item_time_extension_animation_model.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/unified_player.h"
#include "client/features/zarnel/extra_tiers_frenzy_model.h"
#include "client/gui/views/root_view_manager_extensions.h"
#include "engine/waits.h"

namespace qs::zarnel {

using missions::MissionExtensions;

void FrenzyTopbarWidgetPresenter::Initialize() {
  _frenzy.IsFrenzyActive().Bind(Callback<bool>(this, &FrenzyTopbarWidgetPresenter::OnActiveChanged));
  // Closes the loop with the model, which hears which extension has been played once the widget's
  // timer has reached its new value.
  View().TimeIncreaseAnimationEnd +=
      {this, [this](const auto& extension) { _timeExtensions.AnimationFinished(extension); }};
  _uiState.State().OnChange += {this, &FrenzyTopbarWidgetPresenter::UpdateTimeExtensionTarget};
  UpdateTime();  // the ticket's, if it is not redeemed yet
}

void FrenzyTopbarWidgetPresenter::Dispose() {
  StopCountdown();
  // The registered target is a callback into the view, so it must not outlive this presenter.
  _timeExtensions.UnRegisterAnimationTarget(*this);
}

void FrenzyTopbarWidgetPresenter::OnActiveChanged(bool isActive) {
  // Comes before the check, so that the end of a frenzy stops the alarm and a repeated activation
  // doesn't leave two of them ticking.
  StopCountdown();
  if (!isActive) return;
  _countdown = _alarms.ScheduleRepeatAlarm(TimeSpan::FromSeconds(1), {this, &FrenzyTopbarWidgetPresenter::UpdateTime});
  UpdateTime();
  // The exchange lets only the first activation subscribe. A second frenzy on the same widget
  // would otherwise handle each mission event twice.
  if (!std::exchange(_followsMissions, true)) {
    _missions.ObjectivesUpdated += {this, &FrenzyTopbarWidgetPresenter::OnObjectivesUpdated};
    _missions.MissionsUpdatedPostprocess += {this, &FrenzyTopbarWidgetPresenter::ShowMissionOnceItArrives};
  }
  // A flag left over from the previous frenzy would keep ShowMissionOnceItArrives from showing the
  // new mission if that is not here yet.
  _isMissionShown = false;
  ShowMission();
  // UpdateTimeExtensionTarget ignores state changes while no frenzy is active, so the present
  // state has to be applied now.
  UpdateTimeExtensionTarget(_uiState.State().Value());
}

// The countdown goes on after the last second, because a spark can still prolong the frenzy.
void FrenzyTopbarWidgetPresenter::UpdateTime() {
  const TimeSpan left = _frenzy.FrenzyTicketDuration();
  // Zero is still shown, a negative time is not. If a tick finds 0.4 seconds and the next one
  // -0.6, the timer stays at 0.4.
  if (left >= TimeSpan()) View().SetTimeRemaining(left);
}

void FrenzyTopbarWidgetPresenter::StopCountdown() {
  // Empties the member before cancelling, so a further call, such as Dispose after the frenzy has
  // ended, does nothing.
  if (const auto countdown = std::exchange(_countdown, nullptr)) countdown->Cancel();
}

void FrenzyTopbarWidgetPresenter::ShowMission() {
  const auto mission = _frenzy.FrenzyMission();
  if (!mission) return;
  // Set even if only the logo follows, so that later mission updates don't trigger the widget's
  // animation again.
  _isMissionShown = true;
  const auto objective = MissionExtensions::GetCurrentObjective(mission);
  if (!objective || views::RootViewManagerExtensions::IsPlayerInLobby(_rootViews)) return View().ShowFrenzyLogo();
  ShowObjective(objective);
  View().ShowFrenzyObjective();
  CheckBet();
}

// The mission is fetched only when the frenzy has started.
void FrenzyTopbarWidgetPresenter::ShowMissionOnceItArrives() {
  // The subscription outlasts the frenzy, hence the check that one is active.
  if (!_isMissionShown && _frenzy.IsFrenzyActive().Value()) ShowMission();
}

void FrenzyTopbarWidgetPresenter::ShowObjective(const std::shared_ptr<missions::Objective>& objective) {
  View().Configure(objective->Name, MissionExtensions::CalculateMissionItemProgress(objective), objective->Rewards);
}

void FrenzyTopbarWidgetPresenter::FollowBet(const std::shared_ptr<slots::IBetConfiguration>& bet) {
  // CheckBet comes here on every bet change, and subscribing to the same bet again would multiply
  // its calls. An expired pointer locks to null and so differs from the new game's bet.
  if (!bet || _followedBet.lock() == bet) return;
  bet->TotalBetChanged += {this, &FrenzyTopbarWidgetPresenter::CheckBet};
  // Held weakly, so that the presenter doesn't keep the configuration of a closed game alive.
  _followedBet = bet;
}

void FrenzyTopbarWidgetPresenter::CheckBet() {
  const auto bet = _player.BetConfiguration();
  FollowBet(bet);
  const auto objective = MissionExtensions::GetCurrentObjective(_frenzy.FrenzyMission());
  // A bet equal to the minimum counts: with a minimum of 100, a bet of 99 shows the locked version
  // and 100 the unlocked one.
  if (bet && objective) View().ToggleObjectiveStatus(bet->TotalBet() < MissionExtensions::GetMinBet(objective));
}

// If several of the mission's objectives have changed, shows the one that comes first in the mission.
void FrenzyTopbarWidgetPresenter::OnObjectivesUpdated(
    const std::vector<missions::UpdatedObjectiveEventPayload>& changes) {
  const auto mission = _frenzy.FrenzyMission();
  if (!mission) return;
  for (const auto& objective : mission->Objectives) {
    // The outer loop sets the priority. With objectives 1, 2 and 3 in the mission and changes for
    // 3 and then 2, the change of 2 is shown and that of 3 is not animated.
    const auto change = std::ranges::find(changes, objective->InstanceId,
                                          [](const auto& each) { return each.UpdatedObjective->InstanceId; });
    if (change != changes.end()) return Spawn(ShowProgress(*change));
  }
}

// Nothing awaits the spawned task, so exceptions have to be caught and reported here. The change
// is taken by value because the event's vector may be gone when the coroutine resumes.
Task<> FrenzyTopbarWidgetPresenter::ShowProgress(missions::UpdatedObjectiveEventPayload change) {
  try {
    co_await ShowProgressOf(std::move(change));
  } catch (...) {
    _errors.Report(errors::Error::GenericError().CloneWithException(std::current_exception()));
  }
}

Task<> FrenzyTopbarWidgetPresenter::ShowProgressOf(missions::UpdatedObjectiveEventPayload change) {
  // Taken before the first suspension and checked after the last one, so that a presenter
  // cancelled in between leaves the view alone.
  const CancellationToken closed = Token();
  const auto& updated = change.UpdatedObjective;
  // The bar starts from the cached objective: with 0.4 cached and 0.7 updated, it moves from 0.4
  // to 0.7.
  co_await View().UpdateObjective(updated->Name,
                                  MissionExtensions::CalculateMissionItemProgress(change.CachedObjective),
                                  MissionExtensions::CalculateMissionItemProgress(updated), updated->Rewards);
  // The next objective replaces the rewards on the widget only after the points have landed.
  if (updated->Status == missions::MissionObjectiveStatusType::Completed) co_await FlyZarnel(updated);
  if (closed.IsCancelled()) co_return;
  if (const auto next = MissionExtensions::GetCurrentObjective(_frenzy.FrenzyMission())) {
    ShowObjective(next);
  } else {
    View().ConfigureFrenzyMissionCompleted(updated->Rewards);
  }
  // The next objective can have another minimum bet.
  CheckBet();
}

// Waits until the points have landed. Other rewards don't fly.
Task<> FrenzyTopbarWidgetPresenter::FlyZarnel(std::shared_ptr<missions::Objective> objective) {
  const auto& rewards = objective->Rewards;
  const auto zarnel =
      std::ranges::find_if(rewards, [](const auto& each) { return each->Type == rewards::RewardType::Zarnel; });
  if (zarnel == rewards.end()) co_return;
  // Shared with both lambdas, because the flight may end after this coroutine has been cancelled
  // and its frame destroyed.
  const auto hasLanded = std::make_shared<bool>(false);
  const auto flight = std::make_shared<effects::CollectionAnimationPayload>();
  flight->From = View().CollectionAnimationStartPosition->Position();
  flight->CollectionItemType = effects::CollectionAnimationExtensions::GetCollectionItemType(*zarnel);
  flight->AnimationCompleteCallback = [hasLanded] { *hasLanded = true; };
  _collectionAnimations.CreateCollectionAnimation(flight);
  co_await WaitUntil([hasLanded] { return *hasLanded; }, Token());
}

void FrenzyTopbarWidgetPresenter::UpdateTimeExtensionTarget(const std::shared_ptr<const app::StateProperties>& state) {
  if (!_frenzy.IsFrenzyActive().Value() || !state) return;
  // A hidden bar can't show the animation, so it stops being a target until it is visible again.
  if (!state->IsTopbarVisible) return _timeExtensions.UnRegisterAnimationTarget(*this);
  _timeExtensions.RegisterAnimationTarget(*this, _frenzy.FrenzyControlItemId(),
                                          {&View(), &FrenzyTopbarWidget::ShowAnimation});
}

}  // namespace qs::zarnel

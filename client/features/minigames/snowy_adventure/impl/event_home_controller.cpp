/*
 * Answers what the player does on the home screen with calls to the server. Start reads the
 * session's event, shows it and subscribes to the screen's events, whose handlers mostly queue
 * steps: coroutines that RunSteps runs one at a time. A step typically awaits the server, replaces
 * _event through SetEvent and passes it on with ShowState. Continue then plays a milestone, shows
 * a closing popup or enables the buttons. _fedCandies holds what the player has fed but the server
 * has not confirmed.
 */
#include "client/features/minigames/snowy_adventure/impl/event_home_controller.h"

#include <algorithm>
#include <utility>

#include "api/event_server/records.h"
#include "api/shared/records.h"
#include "base/exception.h"
#include "base/scope_guard.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/features/liveops/runtime/event_services.h"
#include "client/features/liveops/runtime/event_session.h"
#include "client/features/liveops/server/live_ops_api.h"
#include "client/features/minigames/snowy_adventure/event_home_view.h"
#include "client/features/store/transaction_result_extension.h"

namespace qs::snowy_adventure {
namespace {

std::exception_ptr PendingReward() { return std::make_exception_ptr(Exception("Reward is pending")); }

}  // namespace

std::shared_ptr<liveops::IEventHomeController> StartGame(Container& event, IEventHomeView& view) {
  auto controller = event.Create<EventHomeController>(view);
  controller->Start();
  return controller;
}

void EventHomeController::Start() {
  SetEvent(_session.Instance());
  if (_event.IsRewardsStatusPending) Report(PendingReward());
  ShowState();
  // Must come after ShowState, which has just shown the full balance. With 30 candies of which 5
  // are new, the screen shows 25 until the celebration closes and ShowCandyBalance brings back 30.
  if (_event.Home.HasUncollectedCandy) WithholdCandies(CountNewCandies());
  Queue(&EventHomeController::Continue);
  if (MustStartDailyReward()) QueueOnce(&EventHomeController::StartDailyReward);
  const MilestoneConfig* wheel = _event.Home.Stage.WheelMilestone();
  if (wheel && wheel->IsUncollected) _view.ShowWheelPopup(_event.Home.Stage);

  _view.BuyButtonPressed += {this, [this](const std::string& productId) { _purchases.Purchase(productId); }};
  _view.CelebrateNewCandy += {this, [this] { _view.ShowCelebratePopup(CountNewCandies(), false); }};
  _view.CelebratePopupClosed += {this, &EventHomeController::ShowCandyBalance};
  _view.TradeCandy += {this, &EventHomeController::OnTradeCandy};
  _view.CollectReward += {this, [this] { Queue(&EventHomeController::CollectReward); }};
  _view.CollectDailyReward += {this, &EventHomeController::OnCollectDailyReward};
  _view.ResetScene += {this, &EventHomeController::OnResetScene};
  _view.ResetButtonPressed += {this, [this] { QueueOnce(&EventHomeController::ResetEvent); }};
}

void EventHomeController::SetEventPurchasePayload(const std::vector<std::shared_ptr<api::shared::IAward>>& awards) {
  const auto bought = store::TransactionResultExtension::GetLiveOpsCollectible(awards);
  if (!bought) return;
  WithholdCandies(bought->Quantity);
  _view.ShowCelebratePopup(bought->Quantity, false);
}

// The balance includes new candies once the player has seen them.
void EventHomeController::WithholdCandies(std::int64_t candies) {
  _view.SetCandyBalance(std::max<std::int64_t>(0, _event.Home.CandyQuantity - candies));
}

void EventHomeController::Queue(Step step) {
  _steps.push_back(step);
  // The running step stays at the front until it has finished, so a size of one means that no loop
  // is running. A second loop would let two steps change _event at once.
  if (_steps.size() == 1) Spawn(RunSteps());
}

void EventHomeController::QueueOnce(Step step) {
  if (std::ranges::find(_steps, step) == _steps.end()) Queue(step);
}

Task<> EventHomeController::RunSteps() {
  // A step that throws is reported and removed, and the next one still runs. Once the session has
  // closed, waiting steps are left unrun.
  while (!_steps.empty() && _session.IsOpen()) {
    try {
      co_await (this->*_steps.front())();
    } catch (...) {
      Report(std::current_exception());
    }
    _steps.pop_front();
  }
}

Task<> EventHomeController::Continue() {
  _view.DisableAllButtons();
  if (_event.IsPlayDue()) {
    co_await PlayMilestone();
  } else if (_event.IsCompleted()) {
    _event.CanReplay ? _view.ShowResetPopup() : _view.ShowEndedPopup();
  } else {
    _view.EnableAllButtons();
  }
}

// The buttons stay disabled until the player has got the reward.
Task<> EventHomeController::PlayMilestone() {
  // Continue has checked through IsPlayDue that there is an open milestone. It is copied because
  // SetEvent below replaces the stage that holds it.
  const MilestoneConfig milestone = *_event.Home.Stage.OpenMilestone();
  co_await _api.SendActionTypeWithItemId("milestone_reached", "milestone", milestone.RewardId);
  _played = ReadPlays(co_await _api.Play(_event.EventId, _event.Home.Stage.StageId, {{{"action", milestone.ActionId}}},
                                         "{}", _configuration.SnowyAdventureSigningKey));
  if (_played.IsPending) Report(PendingReward());
  SetEvent(co_await _api.GetInstance());
  const MilestoneConfig* wheel = _event.Home.Stage.WheelMilestone();
  // While the milestone before the wheel isn't collected, a reward from the play belongs to an
  // ordinary milestone and must not open the wheel.
  if (wheel && wheel->IsPreviousCollected && (wheel->IsUncollected || !_played.UncollectedIds.empty())) {
    _view.ShowWheelPopup(_event.Home.Stage);
  } else if (milestone.IsWheel) {
    _view.EnableAllButtons();  // there is no reward to wait for
  }
}

void EventHomeController::OnTradeCandy(int candies) {
  _fedCandies += candies;
  Queue(&EventHomeController::Trade);
}

Task<> EventHomeController::Trade() {
  // Fixed before the first await, as OnTradeCandy can add more meanwhile. If 2 candies are fed
  // while 3 are being traded, _fedCandies goes from 5 to 2, and the next Trade sends those 2.
  const int candies = _fedCandies;
  if (candies == 0) co_return;  // the trade before has included them
  {
    // If the answer is lost, the server may have them all the same, so they must not be traded again.
    const ScopeGuard traded([&] { _fedCandies -= candies; });
    co_await LogBalance(-candies, _event.Home.CandyQuantity - candies);
    SetEvent(co_await _api.Trade(_event.EventId, _event.FakeCandyId, candies));
  }
  // The guard has run by now. Inside its scope, ShowState would subtract the traded candies from a
  // balance that the server has already reduced.
  ShowState();
  // Awaited here rather than queued, so that a CollectReward that is already waiting runs after
  // the play and finds its ids in _played.
  co_await Continue();
}

Task<> EventHomeController::CollectReward() {
  std::vector<std::int64_t> ids = _event.UncollectedRewardIds;
  ids.insert(ids.end(), _played.UncollectedIds.begin(), _played.UncollectedIds.end());
  const auto answer = co_await _api.CollectReward(std::move(ids));
  // Cleared only after the call has succeeded: if it throws, the ids stay for the next
  // CollectReward.
  _event.UncollectedRewardIds.clear();
  _played.UncollectedIds.clear();
  if (answer) {
    for (const auto& each : answer->Rewards) _rewards.ReportRewardCollected(each);
  }
  if (_view.HasEventEnded()) {
    _event.Home.TimeRemaining = 0;  // the server no longer knows the event
    ShowState();
    co_return _view.ShowEndedPopup();
  }
  SetEvent(co_await _api.GetInstance());
  ShowState();
  co_await Continue();
}

bool EventHomeController::MustStartDailyReward() const {
  return !_event.Home.DailyRewardTimeRemaining && !_event.Home.Stage.IsLastStage();
}

Task<> EventHomeController::StartDailyReward() {
  _event.Add(co_await _api.CollectItemGenerator());
  _view.SetDailyRewardTimerData(_event.Home.DailyRewardTimeRemaining);
}

void EventHomeController::OnCollectDailyReward() {
  // Without a timer, the reward looks ready.
  if (!MustStartDailyReward()) QueueOnce(&EventHomeController::CollectDailyReward);
}

Task<> EventHomeController::CollectDailyReward() {
  const std::int64_t candies = _event.Add(co_await _api.CollectItemGenerator());
  co_await LogBalance(candies, _event.Home.CandyQuantity);
  _view.SetDailyRewardTimerData(_event.Home.DailyRewardTimeRemaining);
  // This step leaves the shown balance alone; ShowCandyBalance raises it when the popup closes.
  _view.ShowCelebratePopup(candies, true);
}

void EventHomeController::OnResetScene() {
  QueueOnce(&EventHomeController::ResetStage);
  _view.ResetMilestone();
}

Task<> EventHomeController::ResetStage() {
  if (_event.Home.Stage.IsCompleted) co_return;
  // The player gets back what he has fed.
  if (_event.FedCandies > 0) co_await _api.Sell({{_event.FakeCandyId, _event.FedCandies}});
  SetEvent(co_await _api.ResetActivity(_event.Home.Stage.StageId));
  ShowState();
}

Task<> EventHomeController::ResetEvent() {
  if (!_event.IsCompleted()) co_return;  // it has started again already
  SetEvent(co_await _api.ResetEvent());
  if (MustStartDailyReward()) QueueOnce(&EventHomeController::StartDailyReward);
  ShowState();
  _view.ShowFirstStage();
  // Continue left the buttons disabled when it showed the reset popup.
  _view.EnableAllButtons();
}

std::int64_t EventHomeController::CountNewCandies() const {
  return _event.UpdatedCountCandy + (_event.Home.FirstOpen ? _event.StartingCandyQuantity : 0);
}

void EventHomeController::ShowCandyBalance() { _view.SetCandyBalance(_event.Home.CandyQuantity - _fedCandies); }

Task<> EventHomeController::LogBalance(std::int64_t change, std::int64_t newBalance) {
  return _api.SendActionTypeLogWithArgumentChange("liveops_balance_increase", "event_internal_name",
                                                  _event.EventInternalName, "liveops_balance", change, newBalance);
}

// Replaces the whole state, so the catalog has to be set again. A null answer keeps the old state,
// and so does a ReadEvent that throws.
void EventHomeController::SetEvent(const std::shared_ptr<api::event_server::IEvent>& event) {
  if (!event) return;
  _event = ReadEvent(*event);
  _event.Home.Catalog = _session.Catalog();
}

// The player has already seen the candies that still wait for the server leave his balance and fill the milestone.
void EventHomeController::ShowState() {
  // A copy, so that _event keeps the server's numbers. With 20 candies, 3 of them unconfirmed, and
  // a milestone at 8 of 10, the screen gets 17 candies and a milestone at 10; the surplus doesn't
  // carry over to the next milestone.
  HomeState state = _event.Home;
  state.CandyQuantity -= _fedCandies;
  for (MilestoneConfig& each : state.Stage.Milestones) {
    if (each.IsComplete) continue;
    each.CurrentValue = std::min(each.CurrentValue + _fedCandies, each.MaxValue);
    break;
  }
  _view.SetState(state);
}

void EventHomeController::Report(std::exception_ptr failure) {
  _errors.ReportError(std::move(failure), {this, [this] { _view.CloseEventRequested(); }});
}

}  // namespace qs::snowy_adventure

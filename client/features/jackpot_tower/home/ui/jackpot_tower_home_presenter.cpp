/*
 * Runs the tower screen from opening to closing. Initialize fills the view from the model,
 * attaches the events and starts ResumeRun, which picks up what an earlier visit left undone. Each
 * click then runs SelectDoor, which asks the server and goes on to HandleCorrectDoor or
 * HandleWrongDoor. These sequences are counted in _sequences, and when the tower ends,
 * OfferRewardsOfExpiredTower waits for the count to reach 0 before it takes over the screen. For
 * this reason the sequences check _isExpired after their waits and leave the rest to it, with the
 * input still blocked.
 */
#include "client/features/jackpot_tower/home/ui/jackpot_tower_home_presenter.h"

#include <algorithm>
#include <utility>

#include "api/reward_tower/records.h"
#include "api/shared/records.h"
#include "api/trade/records.h"
#include "base/promise_bridge.h"
#include "base/scope_guard.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_analytics_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_errors.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_payloads.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_reward_extensions.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_trade_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_tutorials.h"
#include "client/features/jackpot_tower/jackpot_tower_extensions.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/waits.h"

namespace qs::jackpot_tower {

using api::reward_tower::FloorStatus;
using app::UIState;
using tutorials::TutorialEvent;
using views::ViewDefinitions;
using views::ViewLayerNames;

void JackpotTowerHomePresenter::Initialize() {
  _interactions.StartRecording("QS_JackpotTower");
  _uiState.UpdateState(UIState::JackpotTower, true);
  View().LeaveClicked += {this, &JackpotTowerHomePresenter::CloseView};
  // Without a current floor, only the leave button is attached, and none of the code below may
  // run, as it dereferences the run's data.
  _hasRun = _tower.CurrentFloor() != nullptr;
  if (!_hasRun) return;  // it closes as soon as it has opened

  _analytics.LogMainViewOpened(_tower.UserInfo()->ReplayCount);
  ConfigureJackpotTower();
  InitializeOrbOddsInfo();
  _tower.JackpotTowerExpired += {this, &JackpotTowerHomePresenter::OnJackpotTowerExpired};
  View().DoorClicked += {this, &JackpotTowerHomePresenter::OnDoorClicked};
  View().ExitClicked += {this, &JackpotTowerHomePresenter::OnExitClicked};
  View().InfoButtonClicked += {this, [this] { OpenInfoPopup(false); }};
  // The listener is also called at once, so a tutorial can begin without waiting for the next
  // change of state.
  _uiState.State().AddListenerAndCallIt({this, &JackpotTowerHomePresenter::OnUIStateChanged});
  Spawn(ResumeRun());
}

void JackpotTowerHomePresenter::Dispose() {
  _uiState.UpdateState(UIState::JackpotTower, false);
  _interactions.StopRecording();
}

void JackpotTowerHomePresenter::OnTransitionInFinished() {
  if (!_hasRun) return CloseView();
  // The event may have ended while the screen was loading.
  if (_tower.Status().Value() == JackpotTowerStatus::Expired) OnJackpotTowerExpired();
}

void JackpotTowerHomePresenter::ConfigureJackpotTower() {
  auto& game = *View().Game;
  // The pictures of the keys are set up from the seed before ShowSpecialKeys fills the slots.
  game.InitializeSpecialKeyConfig(_tower.SpecialKeyShuffleSeed());
  game.ConfigureTowerDescription(_tower.TowerSetInfo()->Name, _tower.TowerSetInfo()->Description,
                                 _tower.TowerInfo()->Description);
  game.ConfigureFloor(*_tower.CurrentFloor());
  View().Rewards->ConfigureInitialRewards(_tower.UserInfo()->BurnableRewards);
  ShowSpecialKeys();
}

void JackpotTowerHomePresenter::ShowSpecialKeys() {
  // Key numbers begin with 1, and surplus keys have no slot. If an orb costs 3 keys, a player with
  // 5 sees keys 1 to 3, and one with none sees no key.
  for (int key = 1; key <= std::min<std::int64_t>(_tower.SpecialKeyCount(), JackpotTowerTradeModel::KeysForAnOrb);
       ++key) {
    View().Game->Keys->ConfigureSpecialKey(key);
  }
}

// Shows what the orb can contain, taken from the drop rates of the orb in the trade's rewards. If
// the trade or its orb is missing, the error is reported with closing the screen as its action.
void JackpotTowerHomePresenter::InitializeOrbOddsInfo() {
  const Action close{this, &JackpotTowerHomePresenter::CloseView};
  const auto action = _trades.GetJackpotTowerOrbTradeAction(CurrentCollectableCurrency());
  if (!action) return _errors.Report(JackpotTowerErrors::RewardTowerMissingTradeActionForOrb(), close);
  const auto orb = JackpotTowerRewardExtensions::GetJackpotTowerOrb(action->Rewards);
  if (!orb) return _errors.Report(JackpotTowerErrors::RewardTowerTradeActionMissingOrbError(), close);
  rewards::RewardList contents;
  for (const auto& each : orb->Value->Droprates) contents.push_back(each->Reward);
  View().OrbOddsInfo->InitializeOddsInfo(contents);
}

// An empty currency is reported but still returned, so callers go on and must handle a trade that
// isn't found.
std::string JackpotTowerHomePresenter::CurrentCollectableCurrency() {
  std::string currency = _tower.CurrentCollectableCurrency();
  if (currency.empty()) {
    _errors.Report(JackpotTowerErrors::MissingCollectableCurrencyForTower(), _restarts.RestartAction());
  }
  return currency;
}

// The player may have left the tower before he got the orb for his keys, paid for a retry or claimed his rewards.
Task<> JackpotTowerHomePresenter::ResumeRun() {
  ++_sequences;
  // Lowers the count however the coroutine ends, by return or by exception. Otherwise
  // OfferRewardsOfExpiredTower would wait forever.
  const ScopeGuard ended([this] { --_sequences; });
  const CancellationToken token = Token();
  // The orb comes first, so that its reveal is over before a popup for the state of the run opens.
  if (_tower.SpecialKeyCount() >= JackpotTowerTradeModel::KeysForAnOrb) co_await PlayAnimationAndCollectOrb(token);
  // The tower may have ended or the screen closed during the orb sequence, and then no popup may
  // open here.
  if (_isExpired || token.IsCancelled()) co_return;
  const FloorStatus status = _tower.UserInfo()->FloorStatus;
  if (status == FloorStatus::Fail) {
    std::int64_t door = 0;
    _store.GetValueWithKey(LastSelectedDoorKey, door);
    // The door comes from the local store, where OnDoorClicked has put it.
    View().Game->MarkDoorAsOpenedAsWrongDoor(static_cast<int>(door));
    _viewManager.OpenView(ViewDefinitions::JackpotTowerWrongDoorPopup);
  } else if (status == FloorStatus::Completed) {
    OpenRewardsPopup(ViewDefinitions::JackpotTowerClaimRewardsPopup, View().Rewards->GetOrderedRewards());
  }
}

void JackpotTowerHomePresenter::OnDoorClicked(int door) {
  // Blocks further clicks before the pick begins, so that two picks can't overlap. The handlers of
  // the result unblock the input.
  View().SetInputBlocker(true);
  Spawn(SelectDoor());
  // The number is not passed to SelectDoor. It is kept only so that ResumeRun can mark the same
  // door after a return to the screen.
  _store.AddOrUpdateKeyAndValue(LastSelectedDoorKey, door);
}

// Opens the picked door, gets the answer from the model and plays the matching result. A failure
// of any of these steps is kept and dealt with after the try block.
Task<> JackpotTowerHomePresenter::SelectDoor() {
  ++_sequences;
  const ScopeGuard ended([this] { --_sequences; });
  const CancellationToken token = Token();
  // Names the error for the step in progress. It starts with the request and is replaced once the
  // answer is known, so that a failure in a handler is not reported as a failed request.
  auto error = &JackpotTowerErrors::RewardTowerSelectDoorApiError;
  std::exception_ptr failure;
  try {
    // The animation's task is created before the request and awaited after it, so the result is
    // shown only when both are done.
    const Task<> opening = View().Game->OpenSelectedDoor(token);
    // The model needs the answer even if the screen closes first.
    const SelectDoorResponse answer = co_await _tower.SelectDoor();
    co_await opening;
    // A door counts as correct if it brought at least one burnable reward.
    const bool isCorrect = !answer->SelectedDoorBurnable.empty();
    error = isCorrect ? &JackpotTowerErrors::HandleCorrectDoorError : &JackpotTowerErrors::HandleWrongDoorError;
    co_await (isCorrect ? HandleCorrectDoor(answer, token) : HandleWrongDoor(token));
    co_return;
  } catch (...) {
    failure = std::current_exception();
  }
  // After the tower's end the input stays blocked, because OfferRewardsOfExpiredTower now controls
  // the screen.
  if (token.IsCancelled() || _isExpired) co_return;
  // If the server no longer finds the tower, it is treated as ended and not reported as an error.
  if (JackpotTowerServerExceptions::IsTowerNotFoundException(failure)) co_return _tower.Expire();
  View().SetInputBlocker(false);
  // A cancellation gives the input back but is no error, so it causes neither a report nor a
  // restart.
  if (!IsCancellation(failure)) ReportAndRestart(*error, failure);
}

Task<> JackpotTowerHomePresenter::HandleCorrectDoor(SelectDoorResponse answer, CancellationToken token) {
  if (JackpotTowerExtensions::GetAdditionalJackpotTowerCurrencyReward(*answer)) {
    // The model already has the answer, so the count is the number of the key just shown, kept
    // within the slots. If an orb costs 3 keys, a count of 2 gives key 2, 5 gives key 3 and 0
    // gives key 1.
    const int key =
        static_cast<int>(std::clamp<std::int64_t>(_tower.SpecialKeyCount(), 1, JackpotTowerTradeModel::KeysForAnOrb));
    co_await View().Game->ShowAdditionalReward(key, token);
    // The last slot is full, so the orb is traded before the other rewards of the door are shown.
    if (key == JackpotTowerTradeModel::KeysForAnOrb) {
      co_await View().Game->Keys->PlayAllKeysObtainedAnimation(token);
      co_await CollectJackpotTowerOrb(token);
    }
  }
  // A missed key is drawn as the one the player would have got next: with 1 key, it is key 2. The
  // count is read again because the orb trade above may have changed it.
  co_await View().ShowSelectedDoorRewards(answer, static_cast<int>(_tower.SpecialKeyCount()) + 1, token);
  co_await View().Rewards->AddRewardsToDisplay(SelectedDoorRewards(*answer), token);
  if (_isExpired) co_return;

  // At the top there is no floor to climb to, so the run ends with the claim popup.
  if (answer->UserInfo->FloorStatus == FloorStatus::Completed) {
    View().SetInputBlocker(false);
    co_return OpenRewardsPopup(ViewDefinitions::JackpotTowerClaimRewardsPopup, View().Rewards->GetOrderedRewards());
  }
  const auto nextFloor = _tower.CurrentFloor();
  if (!nextFloor) {
    _errors.Report(JackpotTowerErrors::SelectDoorInvalidFloorError(), _restarts.RestartAction());
    // SelectDoor catches this and handles it as a failure of the correct door.
    throw InvalidOperationException("There is no floor to climb to");
  }
  co_await View().MoveToNextFloor(nextFloor, token);
  if (_isExpired) co_return;
  View().SetInputBlocker(false);
  // Comes last, because the next automatic pick needs the new floor in place and the input free.
  View().ContinueAutoSelect();
}

Task<> JackpotTowerHomePresenter::HandleWrongDoor(CancellationToken token) {
  // Stops the automatic picks first, so that none follows while the wrong door is shown.
  View().AutoSelectButton->StopAutoSelect();
  co_await View().Game->ShowSelectedDoorAsWrongDoor(token);
  if (_isExpired) co_return;
  View().SetInputBlocker(false);
  _viewManager.OpenView(ViewDefinitions::JackpotTowerWrongDoorPopup);
}

// Used when the player returns with enough keys. It blocks the input and reports failures itself,
// since ResumeRun does neither.
Task<> JackpotTowerHomePresenter::PlayAnimationAndCollectOrb(CancellationToken token) {
  View().SetInputBlocker(true);
  std::exception_ptr failure;
  try {
    co_await View().Game->Keys->PlayAllKeysObtainedAnimation(token);
    co_await CollectJackpotTowerOrb(token);
  } catch (...) {
    failure = std::current_exception();
  }
  if (token.IsCancelled() || _isExpired) co_return;
  View().SetInputBlocker(false);
  if (!failure) co_return;
  _errors.Report(JackpotTowerErrors::FailedToCollectJackpotTowerOrbError().CloneWithException(failure),
                 _restarts.RestartAction());
}

// Trades the keys, and lets the player open the orb. If the screen closes before that, the orb waits in the lobby.
Task<> JackpotTowerHomePresenter::CollectJackpotTowerOrb(CancellationToken token) {
  if (_isExpired) co_return;  // the lobby converts the keys of an ended tower
  const auto action = _trades.GetJackpotTowerOrbTradeAction(CurrentCollectableCurrency());
  if (!action) {
    co_return _errors.Report(JackpotTowerErrors::RewardTowerMissingTradeActionForOrb(), _restarts.RestartAction());
  }
  // The trade gets no token, so closing the screen does not cancel it halfway.
  const auto rewards = co_await _trades.Trade(action->Id);
  // The screen has closed during the trade. The uncollected rewards are still fetched, without the
  // cancelled token, but nothing more is shown.
  if (token.IsCancelled()) {
    co_await ToTask(_uncollectedRewards.GetUncollectedRewards());
    co_return;
  }
  ShowSpecialKeys();  // the player may have had more than the orb costs
  if (!JackpotTowerRewardExtensions::GetJackpotTowerOrb(rewards)) {
    co_return _errors.Report(JackpotTowerErrors::RewardTowerTradeActionMissingOrbError(),
                             {this, &JackpotTowerHomePresenter::CloseView});
  }
  co_await ToTask(_uncollectedRewards.GetUncollectedRewards(), token);
  const auto collected = co_await ToTask(_collection.Collect(rewards, false));
  if (token.IsCancelled()) co_return;
  if (!collected.IsRewardPackPayloadAvailable()) {
    co_return _errors.Report(JackpotTowerErrors::FailedToCollectJackpotTowerOrbError(), _restarts.RestartAction());
  }
  // Shared with the callback, which may outlive this coroutine if the wait below is cancelled. A
  // plain local variable would then be gone.
  const auto isRevealed = std::make_shared<bool>(false);
  const bool hasOpened =
      _reveal.Execute(collected.Payload, {.OpenOnPopupsUpper = true,
                                          .ShouldHideCollectablesButton = true,
                                          .OnRewardPackRevealCompleted = [isRevealed] { *isRevealed = true; }});
  if (!hasOpened) co_return;
  // Something else may close the reveal.
  co_await WaitUntil(
      [this, isRevealed] { return *isRevealed || !_viewManager.HasViewOnLayer(ViewLayerNames::PopupsUpper); }, token);
}

void JackpotTowerHomePresenter::OnJackpotTowerExpired() {
  // The end can be noticed both by the event and by OnTransitionInFinished. The exchange lets only
  // the first call start the sequence.
  if (!std::exchange(_isExpired, true)) Spawn(OfferRewardsOfExpiredTower());
}

// Waits for the running pick, whose reward still counts.
Task<> JackpotTowerHomePresenter::OfferRewardsOfExpiredTower() {
  const CancellationToken token = Token();
  View().AutoSelectButton->StopAutoSelect();
  View().SetInputBlocker(true);
  co_await WaitUntil([this] { return _sequences == 0; }, token);
  View().SetInputBlocker(true);
  CloseRelatedViews();

  // Holds on to the run, because the refresh below may replace the model's data while the popup
  // still needs these rewards.
  const auto run = _tower.UserInfo();
  // After a wrong door or without rewards there is nothing to offer, so the screen just closes.
  if (!run || run->FloorStatus == FloorStatus::Fail || run->BurnableRewards.empty()) co_return CloseView();
  co_await Delay(TimeSpan::FromSeconds(WaitTimeBeforeExpiredPopup), token);
  co_await WaitUntil([this] { return !_tower.IsCollecting(); }, token);
  if (_tower.UserInfo() != run) co_return CloseView();  // the rewards were claimed just before the end
  std::exception_ptr failure;
  try {
    co_await _tower.Refresh(token);
  } catch (...) {
    failure = std::current_exception();
  }
  if (token.IsCancelled() || IsCancellation(failure)) co_return;
  // Not finding the tower is an expected answer after its end. Other failures are reported, and
  // the popup still opens with the rewards held in run.
  if (failure && !JackpotTowerServerExceptions::IsTowerNotFoundException(failure)) {
    _errors.Report(JackpotTowerErrors::RewardTowerGetApiError().CloneWithException(failure), _restarts.RestartAction());
  }
  View().SetInputBlocker(false);
  OpenRewardsPopup(ViewDefinitions::JackpotTowerExpiredRewardsPopup, run->BurnableRewards);
}

void JackpotTowerHomePresenter::CloseRelatedViews() {
  _viewManager.ClearHistory(ViewLayerNames::PopupsUpper);
  // Closes the current view of each of these layers and skips the empty ones.
  for (const char* each : {ViewLayerNames::PopupsUpper, ViewLayerNames::Confirmation, ViewLayerNames::Tutorial}) {
    if (_viewManager.HasViewOnLayer(each)) _viewManager.CloseCurrentViewOnLayer(each);
  }
}

// With nothing to lose, a panel of the screen itself is enough. Otherwise the popup shows the
// rewards at stake.
void JackpotTowerHomePresenter::OnExitClicked(const rewards::RewardList& rewards) {
  if (rewards.empty()) return View().ExitWithoutReward->Owner().SetActive(true);
  OpenRewardsPopup(ViewDefinitions::JackpotTowerClaimRewardsWithExitPopup, rewards);
}

// Hands the popup the rewards together with CloseView, so that the popup can end this screen.
void JackpotTowerHomePresenter::OpenRewardsPopup(const views::CataloguedView& popup, rewards::RewardList rewards) {
  _viewManager.OpenView(popup, {.Payload = views::Payload(JackpotTowerClaimRewardsPayload{
                                    std::move(rewards), {this, &JackpotTowerHomePresenter::CloseView}})});
}

// The screen's own end is such a change too, and must not begin a tutorial.
void JackpotTowerHomePresenter::OnUIStateChanged(const std::shared_ptr<const app::StateProperties>&) {
  if (_isExpired || !_uiState.GetActiveStatus(UIState::JackpotTower)) return;
  if (!_infoTutorial.IsTutorialActive() && !_interactiveTutorial.IsTutorialActive()) return;
  // A tutorial must not begin over an upper popup or another tutorial. The next change of state
  // tries again.
  for (const UIState each : {UIState::PopupLayerUpper, UIState::Tutorial, UIState::TutorialLayer}) {
    if (_uiState.GetActiveStatus(each)) return;
  }
  // The interactive tutorial has precedence, and the info step is tried only if it does not start.
  if (_interactiveTutorial.TryStartTutorial({TutorialEvent::JackpotTowerInteractiveStep})) return;
  if (_infoTutorial.TryStartTutorial({TutorialEvent::JackpotTowerInfoStep})) OpenInfoPopup(true);
}

void JackpotTowerHomePresenter::OpenInfoPopup(bool isTutorial) {
  // The payload tells the popup whether it was opened by the tutorial or by the info button.
  _viewManager.OpenView(ViewDefinitions::JackpotTowerTutorialInfoPopup, {.Payload = views::Payload(isTutorial)});
}

void JackpotTowerHomePresenter::ReportAndRestart(const errors::CataloguedError& error,
                                                 const std::exception_ptr& failure) {
  // Attaches the caught exception to the error, so that the report keeps the cause. Unlike the
  // other reports here, this one is followed by a direct restart.
  _errors.Report(error().CloneWithException(failure), _restarts.RestartAction());
  _restarts.Restart();
}

}  // namespace qs::jackpot_tower

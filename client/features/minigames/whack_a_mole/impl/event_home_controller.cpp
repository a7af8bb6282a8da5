/*
 * Leads the player through the event by connecting the view, the model and the server. Clicks and
 * closed popups come in as events of the view, and each starts the next step: a hit is saved, its
 * reward celebrated and collected, and a completed stage leads over the wheel back to the map.
 * Steps that wait for the server are coroutines, spawned inside Watch, which turns a failure into
 * the error popup. The view has room for one popup, so the flows rely on its closing to go on.
 */
#include "client/features/minigames/whack_a_mole/impl/event_home_controller.h"

#include <algorithm>
#include <utility>

#include "api/shared/records.h"
#include "base/exception.h"
#include "base/text.h"
#include "client/features/liveops/runtime/event_services.h"
#include "client/features/liveops/runtime/event_session.h"
#include "client/features/minigames/whack_a_mole/event_home_view.h"
#include "client/features/minigames/whack_a_mole/impl/game_server.h"
#include "client/features/store/transaction_result_extension.h"

namespace qs::whack_a_mole {

std::shared_ptr<liveops::IEventHomeController> StartGame(Container& event, IEventHomeView& view) {
  event.Bind<EventDataModel>();
  event.Bind<GameServer>();
  const auto& session = event.Get<liveops::EventSession>();
  auto& model = event.Get<EventDataModel>();
  // The model is filled before the controller exists, so the controller does not hear these first
  // events. Start shows the state itself instead.
  model.SetData(session.Instance());
  model.SetCatalogData(session.Catalog());
  const auto controller = event.Create<EventHomeController>(view);
  controller->Start();
  return controller;
}

void EventHomeController::ListenToView() {
  _view.ShopButtonClicked += {this, &EventHomeController::ShowShop};
  _view.BuyButtonPressed += {this, &EventHomeController::Buy};
  _view.MilestoneRewardClicked += {this, &EventHomeController::ShowWheel};
  _view.MapPointClicked += {this, &EventHomeController::OpenStage};
  _view.MoleClicked += {this, &EventHomeController::HitMole};
  _view.MoleHitCompleted += {this, [this](int index) { Spawn(Watch(CompleteHit(index))); }};
  _view.WelcomePopupClosed += {this, [this] {
                                 if (!TellIfTimeHasEnded()) ShowNewHammers(_state.HammersQuantity);
                               }};
  _view.CelebratePopupClosed +=
      {this, [this](CelebratePopupData data) { Spawn(Watch(FinishCelebration(std::move(data)))); }};
  _view.RewardsPresentationClosing += {this, &EventHomeController::ShowStage};
  _view.SpinToWinPopupClosed += {this, &EventHomeController::ShowWheel};
  _view.FortuneWheelPopupClosed += {this, &EventHomeController::ShowWheelReward};
  _view.WheelRewardPopupClosed += {this, [this] { Spawn(Watch(FinishStage())); }};
  _view.StageBackPopupClosed += {this, [this](bool shouldBuy) {
                                   if (TellIfTimeHasEnded()) return;
                                   // The purchase ends this flow. SetEventPurchasePayload shows
                                   // its success.
                                   if (shouldBuy) return _purchases.Purchase(_state.StageBackProduct.ProductId);
                                   Spawn(Watch(LeaveLostStage()));
                                 }};
  _view.ReplayPopupClosed += {this, [this] { Spawn(Watch(ReplayEvent())); }};
}

void EventHomeController::Start() {
  ListenToView();
  _model.HammersQuantityChanged += {this, &EventHomeController::ShowHammers};
  _model.EventUpdated += {this, &EventHomeController::ShowTimeLeft};
  ShowTimeLeft();

  if (_state.FirstOpen) {
    _view.SetHammersCount(0, _state.MaxHammersQuantity, false);
    // With 10 hammers, 4 of them for the start, the popup gets 4 and 6.
    _view.StartWelcomeSetup(_state.StartingHammers, _state.HammersQuantity - _state.StartingHammers);
  } else {
    // The counter goes on to the new number when the celebration has closed.
    const int added = std::max(_state.UpdatedHammersQuantity, 0);
    // Opens before ShowHome, whose popups the view ignores while this one is open.
    // FinishCelebration then calls ShowHome again, and they get their turn.
    if (added > 0) ShowNewHammers(added);
    // 12 hammers with 3 added show as 9 at first.
    _view.SetHammersCount(_state.HammersQuantity - added, _state.MaxHammersQuantity, true);
  }
  ShowHome();
  _view.ShowMap();
}

void EventHomeController::SetEventPurchasePayload(const std::vector<std::shared_ptr<api::shared::IAward>>& awards) {
  const auto bought = store::TransactionResultExtension::GetLiveOpsCollectible(awards);
  if (!bought) return;
  // The shop sells only hammers, so another collectible means that the stage was bought back. The
  // case of the letters does not matter.
  if (Contains(ToLower(bought->CollectibleInternalName), ToLower(_state.CollectibleKey))) {
    _view.ShowPurchaseSuccessPopup();
  } else {
    _view.ShowMoleStopSuccessPopup();
  }
}

void EventHomeController::ShowHome() {
  _view.SetState({.MapAmounts = _state.MapAmounts,
                  .MapStates = _state.MapStates,
                  .NextLevelItem = NextLevelItemOf(_state.StageIndex),
                  .FoundNextLevelItems = _state.InitialNextLevelItems,
                  .SpinProgress = _state.CurrentProgress,
                  .MaxSpinProgress = _state.MaxProgress,
                  .Goal = Goal()});
  Spawn(Watch(ContinueEvent()));
}

Task<> EventHomeController::ContinueEvent() {
  // A reward that waits comes before the popup for a completed event, or it would not be offered.
  if (_state.UncollectedRewardId != 0) {
    if (_state.IsWheelPending) {
      _view.ShowSpinToWinPopup();
    } else {
      CelebrateReward(_state.UncollectedRewardName);
    }
  } else if (_state.IsEventCompleted) {
    _state.CanReplay ? _view.ShowReplayPopup() : _view.ShowEndEventPopup();
    co_return;
  }
  // Each step has a Watch of its own, so a failed reset does not keep the final reward from being
  // traded.
  co_await Watch(ResetNextStage());
  co_await Watch(TradeFinalReward());
}

// A player who has lost a stage finds the one after it as new.
Task<> EventHomeController::ResetNextStage() {
  if (_model.HasNextStageSavedData()) co_await _server.ResetSavedStage(_model.GetNextStageId());
}

Task<> EventHomeController::TradeFinalReward() {
  if (!_model.IsLastStageCompleted() || _state.IsEventCompleted) co_return;
  // The last stage's wheel comes first. And a popup that closes during the trade leads here again.
  if (_state.IsWheelPending || _isTradingFinalReward) co_return;
  // Stays set after a failure: if only the answer is lost, the server has traded.
  _isTradingFinalReward = true;
  _view.SetViewInteractable(false);
  co_await _server.Trade(_model.GetFinalRewardId());
  _view.SetViewInteractable(true);
  // ShowHome starts ContinueEvent, which can lead back here. The flag is therefore cleared only
  // afterwards.
  ShowHome();
  _isTradingFinalReward = false;
}

MissionGoal EventHomeController::Goal() const {
  return {.Description = _state.ObjectiveDescription,
          .MinBet = _state.MinBet,
          .ReachedHammersLimit = _state.ReachedHammersLimit()};
}

// Only for a new answer: the view counts down by itself.
void EventHomeController::ShowTimeLeft() { _view.SetSecondsLeft(_state.SecondsLeft); }

void EventHomeController::ShowHammers() {
  _view.SetHammersCount(_state.HammersQuantity, _state.MaxHammersQuantity, false);
  // The goal depends on the number of hammers too, because it tells whether the limit is reached.
  _view.SetMissionGoal(Goal());
}

void EventHomeController::ShowNewHammers(int quantity) {
  _view.ShowCelebratePopup({.Type = quantity > 1 ? RewardType::Collectibles : RewardType::Collectible,
                            .Quantity = quantity,
                            .AutoClose = true,
                            .IsUpdatedHammers = true});
}

void EventHomeController::CelebrateReward(const std::string& name) {
  const auto& rewards = _state.GameRewards;
  CelebratePopupData data{.GoalItemsLeft = EventDataModel::MaxNextLevelItems, .CollectOnClose = true};
  auto reward = std::ranges::find_if(rewards, [&](const GameReward& each) { return name.starts_with(each.Name); });
  // A name that fits no reward of the stage is taken for a next-level item. With 2 of 3 found, 1
  // is left. With the third, none is left and the item is the final one.
  if (reward == rewards.end()) {
    data.GoalItemsLeft -= _model.CountFoundNextLevelItems();
    data.IsFinalGoalItem = data.GoalItemsLeft == 0;
    reward = std::ranges::find_if(rewards, [](const GameReward& each) { return Contains(each.Name, kNextLevelItem); });
  }
  if (reward == rewards.end()) throw Exception("The stage has no reward " + name + ".");
  data.Type = reward->Type;
  data.Quantity = reward->Amount;
  // The popup of the final item stays open until the player closes it.
  data.AutoClose = IsNextLevelItem(data.Type) && !data.IsFinalGoalItem;
  _view.ShowCelebratePopup(data);
}

void EventHomeController::OpenStage() {
  // A new stage shows its rewards first, and ShowStage follows when their popup begins to hide.
  if (_state.Stage.IsStarted) return ShowStage();
  PresentRewards();
}

void EventHomeController::PresentRewards() {
  std::vector<PresentedReward> items;
  for (const GameReward& each : _state.GameRewards) {
    // Merges rewards of one type into one entry. A currency adds up its amounts, so 100 and 200
    // show as 300, while other types add up the number of rewards.
    const std::int64_t amount = IsCurrency(each.Type) ? each.Amount : each.NumberOfRewards;
    const auto known = std::ranges::find(items, each.Type, &PresentedReward::Type);
    if (known != items.end()) {
      known->Amount += amount;
    } else {
      items.push_back({.Type = each.Type, .Amount = amount});
    }
  }
  // Moves the coin stacks to the end and keeps the order otherwise.
  std::ranges::stable_partition(items, [](const auto& each) { return !IsCoinStack(each.Type); });
  _view.ShowRewardsPresentationPopup(std::to_string(_state.StageIndex + 1), items);
}

void EventHomeController::ShowStage() {
  if (TellIfTimeHasEnded()) return;
  if (!_state.Stage.IsStarted) {
    _model.StartStage();
    // The stage opens without waiting for this save. The task is kept, because CompleteHit has to
    // wait for its end.
    _stageStart = _server.SaveStage();
    _stageStart.Ignore();  // the first hit saves the stage too
  }
  _view.ShowMoleGame(_state.Stage.Moles, _state.StageIndex);
}

void EventHomeController::HitMole(int index) {
  if (TellIfTimeHasEnded()) return;
  if (_state.HammersQuantity <= 0) return _view.ShowWarningPopup();
  // The hammer is spent at once, before the server answers, and the model's event updates the
  // counter.
  _model.SetHammersQuantity(_state.HammersQuantity - 1);
  _view.HitMole(index);
  // Stays off until CompleteHit turns it on again, so that no second hit starts while this one is
  // being saved.
  _view.SetViewInteractable(false);
}

Task<> EventHomeController::CompleteHit(int index) {
  const bool isHit = _model.TryHitMole(index);
  // The mole was already gone, so there is nothing to save.
  if (!isHit && !_state.Stage.Moles.at(index).HasHelmet) {
    _view.SetViewInteractable(true);
    co_return;
  }
  // A cracked helmet is saved with an empty action.
  const std::string reward = isHit ? _model.GetRewardForMole(index) : "";
  // Both values are taken before the waits, so an answer that replaces the stage cannot change
  // them.
  const bool isStageCompleted = _model.IsStageCompleted();
  // A lost save is sent again. If it came after the hit, it would bring the mole back.
  co_await _stageStart.Ended();
  // The hit that completes the stage is sent as its completion, not as the mole's own reward. The
  // celebration still shows that reward.
  co_await _server.Play(isStageCompleted ? std::string(kCompleteStage) : reward);
  _view.SetAllMoleInteraction(!isStageCompleted);
  _view.SetViewInteractable(true);
  if (!isHit) co_return;
  // This mole loses the stage. The player can buy it back if the catalog has a product for that,
  // or else returns to the map.
  if (!reward.starts_with(kMinusStage)) {
    CelebrateReward(reward);
  } else if (!_state.StageBackProduct.ProductId.empty()) {
    _view.ShowStageBackPopup(_state.StageBackProduct.Price);
  } else {
    co_await LeaveLostStage();
  }
}

Task<> EventHomeController::FinishCelebration(CelebratePopupData data) {
  if (_view.HasEventEnded()) {
    // The reward is collected even now, before the last popup leads out of the event.
    if (data.CollectOnClose && _state.UncollectedRewardId != 0) co_await Collect();
    _view.ShowEndEventPopup();
    co_return;
  }
  if (IsNextLevelItem(data.Type)) _view.AddProgressToMilestoneProgressBar();
  // After the wheel of the last stage, no other stage follows: that one still counts as completed.
  if (_model.IsStageCompleted() && !_model.IsLastStageCompleted()) {
    // The reward of a completed stage is not collected here but in FinishStage, after the wheel.
    // The refresh fetches the state with that wheel.
    co_await Refresh();
    _view.ShowSpinToWinPopup();
    // If the time has run out meanwhile, the end popup replaces the one just opened.
    TellIfTimeHasEnded();
  } else if (data.CollectOnClose) {
    co_await Collect();
    if (_state.IsEventCompleted) ShowHome();
  } else {
    ShowHammers();
    ShowHome();
  }
}

void EventHomeController::ShowWheel() { _view.ShowFortuneWheelPopup(_state.Wheel); }

void EventHomeController::ShowWheelReward() {
  if (const auto coins = _state.Wheel.AwardedValue()) return _view.ShowWheelRewardPopup(*coins);
  // The server has not told the prize, but the player still gets it.
  Spawn(Watch(FinishStage()));
}

Task<> EventHomeController::FinishStage() {
  if (_view.HasEventEnded()) {
    co_await Collect();
    _view.ShowEndEventPopup();
    co_return;
  }
  _view.SetViewInteractable(false);
  // The model has moved on to the next stage by now, so the completed one is the previous. On the
  // first stage the id is 0, and nothing is reset.
  if (const std::int64_t stage = _model.GetPreviousStageId()) co_await _server.ResetSavedStage(stage);
  co_await Collect();
  ReturnToMap();
}

Task<> EventHomeController::LeaveLostStage() {
  // ReturnToMap draws from the state, so the server's new one has to be there first.
  co_await Refresh();
  ReturnToMap();
}

void EventHomeController::ReturnToMap() {
  if (TellIfTimeHasEnded()) return;
  ShowHome();
  _view.ShowMap();
}

Task<> EventHomeController::ReplayEvent() {
  _view.SetViewInteractable(false);
  co_await _server.ResetEvent();
  _view.SetViewInteractable(true);
  ReturnToMap();
}

void EventHomeController::ShowShop() {
  if (!TellIfTimeHasEnded()) _view.ShowShopPopup(_state.ShopProducts);
}

void EventHomeController::Buy(const std::string& productId) {
  if (!TellIfTimeHasEnded()) _purchases.Purchase(productId);
}

// The flow goes on if the reward cannot be collected now. It waits for the next visit.
Task<> EventHomeController::Collect() {
  _view.SetViewInteractable(false);
  try {
    co_await _server.Collect(_view.HasEventEnded());
    _view.SetViewInteractable(true);
  } catch (...) {
    // A cancellation has to stop the whole flow, so it goes on to Watch, which ends quietly. Other
    // failures are shown here, and the caller continues.
    if (IsCancellation(std::current_exception())) throw;
    ShowFailure(std::current_exception());
  }
}

Task<> EventHomeController::Refresh() {
  _view.SetViewInteractable(false);
  co_await _server.Refresh();
  _view.SetViewInteractable(true);
}

bool EventHomeController::TellIfTimeHasEnded() {
  const bool hasEnded = _view.HasEventEnded();
  if (hasEnded) _view.ShowEndEventPopup();
  return hasEnded;
}

Task<> EventHomeController::Watch(Task<> flow) {
  try {
    co_await flow;
  } catch (...) {
    ShowFailure(std::current_exception());
  }
}

void EventHomeController::ShowFailure(std::exception_ptr failure) {
  if (IsCancellation(failure)) return;
  _errors.ReportError(std::move(failure));
  // The flow may have failed between turning the view off and on again, and without this line the
  // screen would stay locked.
  _view.SetViewInteractable(true);
  _view.ShowErrorPopup();
}

}  // namespace qs::whack_a_mole

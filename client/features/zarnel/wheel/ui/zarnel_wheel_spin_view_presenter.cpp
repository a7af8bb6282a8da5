/*
 * Takes one spin from the check of the item that pays for it to the next wheel. ShowWheel gives
 * the view its rings, CollectRewards asks the backend for the prizes while the wheel turns, and
 * Claim collects the packs, flies the prizes to the counters and reveals the orbs. If the
 * collection fails, SpinAgain opens the screen anew or leaves it. The view can close during each
 * wait, so the coroutines take a token first and test it afterwards. Whoever finds prizes won but
 * not yet shown calls HandOver.
 */
#include "client/features/zarnel/wheel/ui/zarnel_wheel_spin_view_presenter.h"

#include <utility>

#include "api/bonuses/records.h"
#include "api/shared/records.h"
#include "base/completion_source.h"
#include "base/format.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/catch_up.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/interaction.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/reveal/synchronise_and_reveal_rewards_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/features/zarnel/open_zarnel_wheel_command.h"
#include "client/features/zarnel/wheel/impl/open_zarnel_wheel_retrigger_command.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_errors.h"
#include "client/features/zarnel/wheel/impl/zarnel_wheel_model.h"
#include "client/features/zarnel/zarnel_wheel_analytics_model.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::zarnel {

using effects::CollectionItemType;

namespace {

using Orbs = std::vector<std::shared_ptr<api::shared::IRewardPackReward>>;

constexpr CollectionItemType kFlyingTypes[] = {CollectionItemType::Coins, CollectionItemType::Gems};

// Includes those of earlier spins that the player has not opened yet.
Orbs AllIn(const rewards::RewardPacksPayload& collected) {
  Orbs all;
  // Joins the packs in the order of the collections: two collections with 2 and 1 packs give 3
  // orbs.
  for (const auto& each : collected.Collections()) all.insert(all.end(), each.Packs.begin(), each.Packs.end());
  return all;
}

}  // namespace

void ZarnelWheelSpinViewPresenter::Initialize() {
  _recording.StartRecording(monitoring::Interaction::ZarnelWheel);
  View().OnSpinButtonClicked += {this, &ZarnelWheelSpinViewPresenter::OnSpinButtonClicked};
  View().WheelSpinFinished += {this, &ZarnelWheelSpinViewPresenter::OnWheelSpinFinished};
  View().ClaimButtonClicked += {this, &ZarnelWheelSpinViewPresenter::OnClaimButtonClicked};
  // Dispose tests the same orientation before it removes the targets, so the two conditions have
  // to stay in step.
  if (RectTransform* target = View().CurrencyTarget(); target && _orientation.IsInPortraitGame()) {
    for (const auto each : kFlyingTypes) _flights.RegisterTarget(each, *target);
  }
  Spawn(ShowWheel());
}

void ZarnelWheelSpinViewPresenter::Dispose() {
  // Still set if the screen closes after the collection but before the prizes have landed.
  if (_hasUnclaimedPrize) HandOver();
  _recording.StopRecording();
  if (!_orientation.IsInPortraitGame()) return;
  // A destroyed target does not need to be removed.
  if (HasView() && View().CurrencyTarget()) {
    for (const auto each : kFlyingTypes) _flights.RemoveTarget(each, *View().CurrencyTarget());
  }
  _flights.OnAnimationTargetsRemoved();
}

Task<> ZarnelWheelSpinViewPresenter::ShowWheel() {
  const CancellationToken closed = Token();
  // If the item is already known, the wheel is shown without a request.
  if (!_wheel.IsFreeSpinAvailable(_payload.BonusSubType)) {
    try {
      co_await _wheel.RefreshAllocatedItems();
    } catch (...) {
      const auto failure = std::current_exception();
      if (closed.IsCancelled()) co_return;
      Log::Debug(this, "Zarnel Wheel: Failed to Refresh Allocated Item " + MessageOf(failure));
      // Unlike a failed collection, this error leads to a restart and not to another try.
      _errors.Report(errors::Error::GenericError().CloneWithException(failure), _restarts.RestartAction());
      co_return;
    }
    if (closed.IsCancelled()) co_return;
  }
  _bonus = _wheel.GetBonus(_payload.BonusSubType);
  if (!_bonus) co_return ShowCollectFailure(std::make_exception_ptr(Exception("The wheel is no longer offered")));
  // Whatever has led here, the player must not be sent to the same spin again.
  _wheel.PendingSpinShown(_payload.BonusSubType);
  _analytics.LogZarnelWheelSpinShown(_bonus->Id, HeldItem(), _payload.SourceLocation);
  View().ShowWheel(ZarnelWheelRings::Of(_bonus));
}

// Reads the bonus without a check: the view lets the wheel spin only after ShowWheel has set the
// bonus and passed on the rings.
void ZarnelWheelSpinViewPresenter::OnSpinButtonClicked() { _analytics.LogZarnelWheelSpun(_bonus->Id, HeldItem()); }

Task<> ZarnelWheelSpinViewPresenter::CollectRewards() {
  const CancellationToken closed = Token();
  try {
    _won = co_await _wheel.CollectRewards(_payload.BonusSubType);
  } catch (...) {
    // If the screen has closed, nobody is left to see the error or to spin again.
    if (!closed.IsCancelled()) ShowCollectFailure(std::current_exception());
    co_return;
  }
  // The prizes are won although the screen has closed. The flag was not yet set for Dispose, so
  // they are handed over here.
  if (closed.IsCancelled()) co_return HandOver();
  // Set before the test for an empty result, so that closing the screen after that error fetches
  // the player's state as well.
  _hasUnclaimedPrize = true;
  if (_won.empty()) co_return ShowCollectFailure(std::make_exception_ptr(Exception("Collected Rewards are empty")));
  // The wheel has been turning without a target until now. Its landing leads to the claim popup.
  View().Wheel->SetTargetRewards(_won);
}

void ZarnelWheelSpinViewPresenter::ShowCollectFailure(std::exception_ptr failure) {
  Log::Debug(this, MessageOf(failure));
  _errors.Report(ZarnelWheelErrors::CollectFailed().CloneWithException(std::move(failure)),
                 {this, &ZarnelWheelSpinViewPresenter::OnCollectFailureShown});
}

// The backend may have played the spin although its response was lost. Then the item is gone, and what it has won waits
// in the lobby.
Task<> ZarnelWheelSpinViewPresenter::SpinAgain() {
  const CancellationToken closed = Token();
  {
    const views::LoadingProcess loading(_interactions, false);
    // The result of the refresh is not looked at. The test for a free spin below decides by what
    // the model knows afterwards.
    const Task<> refresh = _wheel.RefreshAllocatedItems();
    refresh.Ignore();
    co_await refresh.Ended();
  }
  if (closed.IsCancelled()) co_return;
  if (!_wheel.IsFreeSpinAvailable(_payload.BonusSubType)) co_return LeaveForNextWheel();
  const auto bonus = _wheel.GetBonus(_payload.BonusSubType);
  // The same payload goes to the new screen, so it spins for the same subtype and reports the same
  // source.
  _viewManager.OpenView(ZarnelWheelExtensions::GetZarnelWheelSpinViewDefinitionWithThemeCode(bonus),
                        {.Payload = views::Payload(_payload)});
}

Task<> ZarnelWheelSpinViewPresenter::Claim(Vector3 position) {
  const CancellationToken closed = Token();
  // The orbs of this spin are the fallback. If the collection returns a payload, the full list
  // from it takes their place.
  Orbs orbs = rewards::UncollectedRewardsUtilities::SplitRewardPacks(_won).second;
  std::shared_ptr<const rewards::RewardPacksPayload> packs;
  {
    const views::LoadingProcess loading(_interactions, false);
    try {
      const auto collected = co_await ToTask(_collection.GetLatestUncollectedRewardsAndCollectRewardsFromSourceType(
          rewards::RewardSourceType::ItemConsumeBonus, false));
      if (collected.Payload) {
        // Held beyond the try block on purpose: until it is released, the counters leave out what
        // it contains, and the flight can add it visibly.
        packs = collected.Payload;
        packs->TakeOver();
        orbs = AllIn(*packs);
      }
    } catch (...) {
      Log::Debug(this, "Zarnel Wheel: Claim Rewards Failed " + MessageOf(std::current_exception()));
      // The flag for the unclaimed prize stays set here, so Dispose hands the prizes over when the
      // screen closes.
      if (!closed.IsCancelled()) CloseView();
      co_return;
    }
    // Dispose may have fetched before this collection ended, so the state is fetched again.
    if (closed.IsCancelled()) co_return HandOver();
    co_await FlyToCounters(position);
    // No hand-over is needed here. The flag is still set during the flight, so Dispose takes care
    // of it.
    if (closed.IsCancelled()) co_return;
  }
  // Cleared before a view changes below, or Dispose would fetch prizes that have already reached
  // the counters.
  _hasUnclaimedPrize = false;
  packs = nullptr;  // the counters have left out what they hold, and the reveal does so from now on

  // If the offer has ended during the spin, the next wheel follows all the same.
  if (const auto current = _wheel.GetBonus(_payload.BonusSubType)) _bonus = current;
  // If the command takes the orbs, nothing more is done here. Without orbs, or if it declines, the
  // way goes straight to the next wheel.
  if (!orbs.empty() && _revealOrbs.Execute(_bonus, orbs, NextSource())) co_return;
  LeaveForNextWheel();
}

void ZarnelWheelSpinViewPresenter::LeaveForNextWheel() {
  CloseView();
  if (_bonuses.HasRetriggeredWheel(_bonus)) _openWheel.Execute(_bonus->RetriggerSubtype, NextSource(), true);
}

std::string ZarnelWheelSpinViewPresenter::NextSource() const {
  // The source grows with each wheel in a chain: "lobby" and the id "a" give "lobby::a", and the
  // next wheel "b" makes it "lobby::a::b".
  return Format("{0}::{1}", _payload.SourceLocation, _bonus->Id);
}

// Completes when all but the orbs have landed.
Task<> ZarnelWheelSpinViewPresenter::FlyToCounters(Vector3 position) {
  const CompletionSource<> landed;
  // The callback holds its own copy of the completion source, so it can still end the task after
  // this method has returned.
  _synchronise.Execute(_won, position, Token(), [landed] { landed.TrySetResult(); });
  return landed.GetTask();
}

// The player has won the prizes, whether he claims them or not: the counters show them, and the orbs wait in the lobby.
void ZarnelWheelSpinViewPresenter::HandOver() { _catchUp.FetchEverything(); }

std::string ZarnelWheelSpinViewPresenter::HeldItem() const {
  const auto item = _wheel.GetAllocatedItemConsumeBonus(_payload.BonusSubType);
  return item ? item->GetAllocatedItemId() : "";
}

}  // namespace qs::zarnel

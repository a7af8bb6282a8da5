/*
 * Runs an open rolling offer from its first table to the replay. A click on a card becomes a
 * claim, which is bought or collected for free, shown by a reward reveal if one opens, and
 * finished in ShowClaimed, which marks the card, unlocks the next and gives the view a new table.
 * Meanwhile _claim blocks further clicks and holds back the popup of an expired offer. When the
 * view reports that a replay can start, the mission is replayed and the offer opened again.
 * Requests may end after the player has left, so the view is used only if he is still there.
 */
#include "client/features/offers/rolling_offer/ui/rolling_offer_home_presenter.h"

#include <algorithm>
#include <utility>

#include "api/missions/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/interaction.h"
#include "client/core/utils/timing/time.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/missions_model.h"
#include "client/features/offers/open_rolling_offer_command.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_analytics_model.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_errors.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_model.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_store_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::offers {

using effects::CollectionItemType;
using errors::PaymentError;
using rewards::RewardSourceType;
using views::LoadingProcess;

namespace {

constexpr std::size_t kDeckCardSize = 3;
constexpr const char* kLocationAfterReplay = "Lobby";
constexpr CollectionItemType kTargetTypes[] = {CollectionItemType::Diamonds, CollectionItemType::Coins,
                                               CollectionItemType::Gems};

// A long chain goes on with the first unclaimed card. At its end the last cards stay, so that the table is never empty.
RollingOfferCards CardsToPlay(const RollingOfferCards& deck) {
  // A short deck keeps its claimed cards, which stay on the table.
  if (deck.size() <= kDeckCardSize) return deck;
  RollingOfferCards unclaimed;
  std::ranges::copy_if(deck, std::back_inserter(unclaimed),
                       [](const auto& each) { return each->State != RollingOfferCardState::Claimed; });
  // Of seven cards with two claimed, the other five are returned. With the first five claimed only
  // two would be left, so the last three of the deck are returned, one of them claimed.
  return unclaimed.size() < kDeckCardSize ? RollingOfferCards(deck.end() - kDeckCardSize, deck.end()) : unclaimed;
}

}  // namespace

void RollingOfferHomePresenter::Initialize() {
  // Read first, because the analytics below and FindMission use it.
  _missionId = _offer.MissionId();
  _interactions.StartRecording(monitoring::Interaction::RollingOffer);
  View().CloseClicked += {this, &RollingOfferHomePresenter::OnBackButtonPressed};
  View().ExpiredPopupButtonClicked += {this, &RollingOfferHomePresenter::CloseView};
  View().InfoButtonClicked += {this, &RollingOfferHomePresenter::OnInfoButtonClicked};
  View().CtaButtonClicked += {this, &RollingOfferHomePresenter::OnCtaButtonClicked};
  View().SupportedMaximumRewardLimitCrossed += {this, &RollingOfferHomePresenter::OnRewardLimitCrossed};
  View().ReplayViewShown += {this, &RollingOfferHomePresenter::OnReplayViewShown};
  View().ReshuffleAnimationCompleted += {this, &RollingOfferHomePresenter::OnReshuffleAnimationCompleted};
  // Without a target of its own, the rewards fly to the counters of the top bar.
  if (RectTransform* target = View().CurrencyTarget->RectTransform.Get()) {
    for (const auto each : kTargetTypes) _flights.RegisterTarget(each, *target);
  }
  _analytics.LogRollingOfferFeatureOpen(_missionId, _payload.SourceLocation);
  _time.TimeChanged += {this, &RollingOfferHomePresenter::OnTimeChanged};
  View().SetMarketingLogo(_payload.DynamicMarketingLogo);
  // Comes before SetupCards, so the view already knows of the expiry when it chooses between the
  // replay and the panel for claimed offers.
  OnTimeChanged(0);  // an offer that has just ended must not begin again

  _cards = CardsToPlay(_offer.RollingOfferCardsData());
  // Done before the table is made, so that the view gets the card in its unlocked state.
  UnlockNextCard();
  // The events are connected by now, because SetupCards can raise ReplayViewShown or
  // SupportedMaximumRewardLimitCrossed before it returns.
  View().SetupCards(CurrentTable());
}

void RollingOfferHomePresenter::Dispose() {
  // A destroyed target does not need to be removed.
  if (HasView() && View().CurrencyTarget->RectTransform) {
    for (const auto each : kTargetTypes) _flights.RemoveTarget(each, *View().CurrencyTarget->RectTransform);
  }
  _flights.OnAnimationTargetsRemoved();
  // Runs without a view too, so that the open log and the recording from Initialize get their
  // counterparts.
  _analytics.LogRollingOfferFeatureClose(_missionId, _payload.SourceLocation);
  _interactions.StopRecording();
}

void RollingOfferHomePresenter::OnTimeChanged(float) {
  if (_hasExpired) return;
  const TimeSpan timeLeft = _offer.EndTime() - _serverTime.Time().Now();
  // Exactly zero is not expired yet. One second past the end the timer shows zero and the flag is
  // set, so later ticks return at once.
  _hasExpired = timeLeft < TimeSpan();
  View().UpdateCountdownTimer(std::max(timeLeft, TimeSpan()));
  // During a claim the popup waits, and ShowClaimed or AbandonClaim shows it at the end.
  if (_hasExpired && !_claim) View().ShowExpiredPopup();
}

void RollingOfferHomePresenter::OnInfoButtonClicked(const Card& card) {
  std::vector<int> packIds;
  for (const auto& each : rewards::UncollectedRewardsUtilities::SplitRewardPacks(card->Rewards).second) {
    // Packs with the ids 7, 7 and 9 give {7, 9}. A pack without a Value is dropped before its id
    // is read.
    if (!each->Value || std::ranges::count(packIds, each->Value->RewardPackId)) continue;
    packIds.push_back(each->Value->RewardPackId);
  }
  _viewManager.OpenView(views::ViewDefinitions::RollingOfferOddsInfoView,
                        {.Payload = views::Payload(std::move(packIds))});
}

void RollingOfferHomePresenter::OnRewardLimitCrossed() {
  _errors.Report(RollingOfferErrors::MaximumRewardLimitCrossed(), _restarts.RestartAction());
}

void RollingOfferHomePresenter::OnCtaButtonClicked(const Card& card, Vector3 buttonPosition) {
  if (_claim) return;
  // Set before the task starts, since ClaimFreeCard and AbandonClaim read it without a test.
  _claim = Claim{card, buttonPosition};
  Spawn(card->IsPaid ? Buy(card) : ClaimFreeCard(card));
}

// The card is taken by value, because the coroutine goes on after the reference from the click may
// be gone.
Task<> RollingOfferHomePresenter::Buy(Card card) {
  if (_store.IsPurchaseDisabled()) {
    _errors.Report(PaymentError::PaymentShopDisabled());
    AbandonClaim();
    co_return;
  }
  // Optional, so that the loading can end before an error or the reveal is shown and not only with
  // the coroutine.
  std::optional<LoadingProcess> loading(std::in_place, _loadingPanel, false);
  const store::PurchaseOutcome purchase = co_await _store.Buy(card->StoreProduct);
  if (!purchase.Bought) {
    Log::Debug(this, "A card was not bought: {0}", purchase.Failure ? purchase.Failure->Description : "cancelled");
    loading.reset();
    // AbandonClaim uses the view, so it is left out once the player has gone. A failure is
    // reported either way, while a cancelled purchase ends without a report.
    if (!HasPlayerLeft()) AbandonClaim();
    if (purchase.Failure) _errors.Report(*purchase.Failure, {this, &RollingOfferHomePresenter::CloseView});
    co_return;
  }

  // Logged before the collection, so the purchase counts even if its rewards cannot be collected.
  _analytics.LogRollingOfferPurchased(purchase.Bought->ProductId);
  rewards::UncollectedRewardsCollectionResult collected;
  try {
    collected = co_await ToTask(_collection.GetLatestUncollectedRewardsAndCollectRewardsFromSourceType(
        RewardSourceType::PaymentsTransaction, false));
  } catch (...) {
    // The card stays disabled until the restart, because it is paid for.
    _errors.Report(RollingOfferErrors::CollectRewardFailed().CloneWithException(std::current_exception()),
                   _restarts.RestartAction());
    co_return;
  }
  const Task<> refresh = RefreshOffer();
  refresh.Ignore();  // the player has his rewards all the same
  // Waits for the end without passing on a failure, so the reveal also follows a failed refresh. A
  // cancelled refresh leaves it out.
  co_await refresh.Ended();
  loading.reset();
  if (!refresh.IsCancelled()) Reveal(*card, collected);
}

Task<> RollingOfferHomePresenter::RefreshOffer() {
  // If this fails, the uncollected rewards are not requested either.
  co_await _missions.GetMissions();
  co_await ToTask(_uncollected.GetUncollectedRewards());
}

Task<> RollingOfferHomePresenter::ClaimFreeCard(Card card) {
  std::optional<LoadingProcess> loading(std::in_place, _loadingPanel, false);
  bool isCollecting = false;
  rewards::UncollectedRewardsCollectionResult collected;
  try {
    // WaitingRewardsOf reads from this model, so it is brought up to date first.
    co_await ToTask(_uncollected.GetUncollectedRewards());
    // Tells the handler below which of the two requests has failed.
    isCollecting = true;
    // Taken before the collection, so that the test for empty below still speaks of what was
    // waiting then.
    const auto waiting = WaitingRewardsOf(*card).ToVector();
    collected = co_await ToTask(_collection.Collect(waiting, _claim->ButtonPosition, false));
    if (waiting.empty()) {  // the client has caught up with all but the counters
      using enum rewards::RewardType;
      // If an earlier attempt collected the card's coins, Collect gets an empty list now and the
      // counters still lack them. The amounts are therefore taken from the card itself.
      const auto currencies =
          rewards::UncollectedRewardsUtilities::FilterByType(card->Rewards, {Coins, Gems, Zarnel, Currency});
      _collection.SynchroniseRewards(currencies, _claim->ButtonPosition, true, false);
    }
  } catch (...) {
    const auto failure = std::current_exception();
    // A cancelled claim ends without a report and without a call to the view.
    if (IsCancellation(failure)) co_return;
    loading.reset();
    if (isCollecting) {  // the helper has a popup of its own for this
      _errors.ReportNewRelicHandledException(RollingOfferErrors::CollectRewardFailed().CloneWithException(failure),
                                             errors::ErrorSeverity::Minor);
    } else {
      _errors.Report(RollingOfferErrors::GetUncollectedRewardsFailed().CloneWithException(failure));
    }
    if (!HasPlayerLeft()) AbandonClaim();
    co_return;
  }
  loading.reset();
  Reveal(*card, collected);
}

// None if an earlier attempt has collected them, although its response was lost.
rewards::UncollectedRewardSeq RollingOfferHomePresenter::WaitingRewardsOf(const RollingOfferCardData& card) const {
  std::vector<std::shared_ptr<rewards::IUncollectedReward>> waiting;
  std::ranges::copy_if(_uncollected.UncollectedRewards(), std::back_inserter(waiting), [&](const auto& reward) {
    // A reward belongs to the card if its Item has the Id of one of the card's rewards. One
    // without an Item is passed over.
    return reward->Item &&
           std::ranges::any_of(card.Rewards, [&](const auto& each) { return each->Id == reward->Item->Id; });
  });
  return waiting;
}

void RollingOfferHomePresenter::Reveal(const RollingOfferCardData& card,
                                       const rewards::UncollectedRewardsCollectionResult& collected) {
  // The view is not used from here on. A free card needs nothing more, but the rewards of a paid
  // card have not reached the counters yet.
  if (HasPlayerLeft()) {
    if (card.IsPaid) _collection.SynchroniseRewards(card.Rewards, true);  // nothing flies
    return;
  }
  // Both flags become true only if a reveal has opened. Otherwise there is no closing reveal to
  // wait for, and the claim is finished at once.
  _isWaitingForReveal = IgnoreBackButton =
      collected.Payload && _reveal.Execute(collected.Payload, {.OpenOnPopupsUpper = true});
  if (!_isWaitingForReveal) ShowClaimed();
}

// The reveal has closed.
void RollingOfferHomePresenter::OnEnterFocus() {
  // Focus can also return from another view, such as the odds, while nothing is waiting. Clearing
  // the flag keeps a second return from calling ShowClaimed without a claim.
  if (!std::exchange(_isWaitingForReveal, false)) return;
  IgnoreBackButton = false;
  ShowClaimed();
}

void RollingOfferHomePresenter::ShowClaimed() {
  // Needs a claim to be set. Taking it out admits the next click, and the local copy keeps the
  // card alive after the erase below.
  const Claim claim = *std::exchange(_claim, std::nullopt);
  const auto claimed =
      std::ranges::find(_cards, RollingOfferCardState::UnLocked, [](const auto& each) { return each->State; });
  if (claimed != _cards.end()) {
    (*claimed)->State = RollingOfferCardState::Claimed;
    // Of five cards four remain, and the fourth of the old order moves up to the table. With three
    // or fewer the claimed card stays, until the view finds them all claimed.
    if (_cards.size() > kDeckCardSize) _cards.erase(claimed);
  }
  if (const auto next = UnlockNextCard()) _analytics.LogRollingOfferFeatureUnlocked(next->Id);

  // Those of a free card fly when they are collected.
  if (claim.Claimed->IsPaid) _collection.SynchroniseRewards(claim.Claimed->Rewards, claim.ButtonPosition, true, false);
  View().StartClaimAnimation(claim.Claimed);
  View().UpdateCards(CurrentTable());
  if (_hasExpired) View().ShowExpiredPopup();
}

void RollingOfferHomePresenter::AbandonClaim() {
  // Needs a claim to be set. The card stays unlocked, so the player can press its button again.
  View().ResetOfferCardPurchaseButton(std::exchange(_claim, std::nullopt)->Claimed);
  if (_hasExpired) View().ShowExpiredPopup();
}

void RollingOfferHomePresenter::OnReplayViewShown() {
  // Comes before Replay, because it resets the StopReshuffle trigger and would wipe out one that a
  // quick end had already set.
  View().ShowReplayPanel();
  Spawn(Replay());
}

Task<> RollingOfferHomePresenter::Replay() {
  const CancellationToken closed = Token();
  try {
    const auto mission = FindMission();
    if (!mission) throw Exception("The mission of the rolling offer is gone");
    co_await ToTask(_missions.ReplayMission(mission->InstanceId, mission->TemplateId), closed);
    co_await ToTask(_missions.GetMissionsPromise(), closed);
    // Reached only when both the replay and the new list of missions have succeeded.
    _isReplayReady = true;
  } catch (...) {
    const auto failure = std::current_exception();
    if (IsCancellation(failure)) co_return;
    _errors.Report(errors::Error::GenericError().CloneWithException(failure),
                   {this, &RollingOfferHomePresenter::CloseView});
  }
  // Runs after a reported failure too. The shuffle then ends in OnReshuffleAnimationCompleted,
  // which closes the offer if no replay is ready.
  View().StopReshuffleAnimation();
}

void RollingOfferHomePresenter::OnReshuffleAnimationCompleted() {
  if (_hasExpired) return;  // the popup that says so closes the offer
  _isReplayReady ? _openOffer.Execute(kLocationAfterReplay) : CloseView();
}

// Returns null if no card is locked any more.
std::shared_ptr<RollingOfferCardData> RollingOfferHomePresenter::UnlockNextCard() {
  const auto next =
      std::ranges::find(_cards, RollingOfferCardState::Locked, [](const auto& each) { return each->State; });
  if (next == _cards.end()) return nullptr;
  (*next)->State = RollingOfferCardState::UnLocked;
  return *next;
}

RollingOfferHomeView::Table RollingOfferHomePresenter::CurrentTable() const {
  // Five cards give a table of three with NoMoreCardsInDeck false. Three or two cards are all on
  // the table, with the flag true.
  const auto end = _cards.begin() + static_cast<std::ptrdiff_t>(std::min(_cards.size(), kDeckCardSize));
  return {.Cards = {_cards.begin(), end},
          .NoMoreCardsInDeck = _cards.size() <= kDeckCardSize,
          .ReplayEnabled = CanReplay()};
}

std::shared_ptr<missions::Mission> RollingOfferHomePresenter::FindMission() const {
  const auto& all = _missions.AllMissions();
  const auto found = std::ranges::find(all, _missionId, [](const auto& each) { return each->Id; });
  return found == all.end() ? nullptr : *found;
}

bool RollingOfferHomePresenter::CanReplay() const {
  const auto mission = FindMission();
  if (!mission) Log::Warn(this, "The mission of the rolling offer is gone");
  const auto replay = mission ? mission->Replayability : nullptr;
  // A Current of 1 with a Limit of 3 allows a replay, 3 with 3 does not. If either is missing,
  // there is none.
  return replay && replay->Enabled && replay->Current && replay->Limit && *replay->Current < *replay->Limit;
}

}  // namespace qs::offers

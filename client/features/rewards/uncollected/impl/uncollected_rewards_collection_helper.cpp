/*
 * Collects rewards from the backend and brings the counters on screen up to date. The entry points
 * narrow a lazy view of the uncollected rewards by source, mission or linked id and end in one
 * Collect, which requests regular rewards first and packs after them. Regular rewards reach their
 * counters once their request succeeds, while the contents of packs are withheld and travel with
 * the payload in the outcome. The ids in the shared RunningCollects keep overlapping collects from
 * requesting the same reward twice. The SynchroniseRewards overloads send no collect request, so
 * they also serve rewards that are already collected.
 */
#include "client/features/rewards/uncollected/impl/uncollected_rewards_collection_helper.h"

#include <algorithm>
#include <iterator>
#include <optional>
#include <ranges>
#include <utility>

#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "base/promise_group.h"
#include "base/promise_utils.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/network/web_request_exception_extension.h"
#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/fly_ins/currency_collection_animation_utility.h"
#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/rewards/allocated_items/allocated_items_time_extension_model.h"
#include "client/features/rewards/card_collection.h"
#include "client/features/rewards/collectable_boxes.h"
#include "client/features/rewards/live_ops_rewards.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/rewards/uncollected/impl/running_collects.h"
#include "client/features/rewards/uncollected/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_utilities.h"
#include "client/gui/views/quellstar_view_manager_extensions.h"

namespace qs::rewards {
namespace {

using effects::CollectionItemType;
using Flight = effects::ICollectionAnimationModel::Payload;
using Helper = UncollectedRewardsCollectionHelper;
using Kinds = UncollectedRewardCollectionTypes;

// Must filter a sequence before IdsOf or the check for running collects sees it, because both
// dereference the id without a test.
bool HasUncollectedId(const std::shared_ptr<IUncollectedReward>& reward) {
  if (!reward->UncollectedRewardId) Log::Warn(nullptr, "A reward without an id cannot be collected");
  return reward->UncollectedRewardId.has_value();
}

Seq<std::int64_t> IdsOf(const UncollectedRewardSeq& rewards) {
  return rewards.Select([](const auto& each) { return *each->UncollectedRewardId; });
}

// A type without an entry counts as having no origin on screen, so its counter updates at once
// instead of waiting for a flight.
Vector3 PositionOf(const Helper::Positions& positions, CollectionItemType type) {
  const auto found = positions.find(type);
  return found == positions.end() ? ButtonPositionUnavailable : found->second;
}

// Diamonds are listed in CurrenciesIn under RewardType::Currency, and their total comes from a
// function of its own.
std::int64_t TotalOf(const RewardSeq& rewards, RewardType type) {
  return type == RewardType::Currency ? RewardExtensions::GetTotalDiamondsAmount(rewards)
                                      : RewardExtensions::GetTotalRewardByType(rewards, type);
}

Flight FlightOf(CollectionItemType type, std::optional<Vector3> from = {}) {
  const auto flight = std::make_shared<effects::CollectionAnimationPayload>();
  flight->CollectionItemType = type;
  flight->From = from;
  return flight;
}

// Throws for a reward that is not a pack or has no value, because the flight needs the pack's
// asset id.
Flight FlightOf(const CollectionAnimationReward& orb) {
  const auto pack = std::dynamic_pointer_cast<api::shared::IRewardPackReward>(orb.Reward);
  if (!pack || !pack->Value) throw InvalidCastException("Only a reward pack can fly as an orb.");
  const auto flight = std::make_shared<effects::FlyingOrbCollectionAnimationPayload>();
  flight->CollectionItemType = CollectionItemType::RewardPack;
  flight->From = orb.OriginPosition;
  flight->RewardPackAssetId = pack->Value->AssetId;
  flight->RewardPackSourceType = orb.Source;
  return flight;
}

}  // namespace

// Deferred reads the model again at each enumeration, so a filter that is built before a refresh
// yields the rewards that the refresh brought. The lambda captures the model and not the helper,
// so a stored view does not depend on the helper's lifetime.
UncollectedRewardSeq Helper::Collectable() const {
  const auto all = UncollectedRewardSeq::Deferred([&rewards = _rewards] { return rewards.UncollectedRewards(); });
  return LiveOpsRewards::FilterOutFinishedLiveOpsEvents(all, _liveOps);
}

UncollectedRewardSeq Helper::From(Seq<RewardSourceType> sources) const {
  return UncollectedRewardsUtilities::FilterBySourceTypes(Collectable(), sources);
}

void Helper::SetFilteringBySourceType(Seq<RewardSourceType> sources) { _filtered = From(std::move(sources)); }

void Helper::SetFilteringByMissionAndSourceType(std::shared_ptr<const missions::Mission> mission,
                                                Seq<RewardSourceType> sources) {
  _filtered = missions::MissionExtensions::FilterByMission(From(std::move(sources)), mission);
}

// Also true when the objective had no rewards to begin with, since it only looks for a remaining
// one in the current filter.
bool Helper::AreAllRewardsCollected(const missions::Objective& objective) const {
  return !_filtered.Any([&](const auto& each) { return each->LinkedId == objective.InstanceId; });
}

Helper::Outcome Helper::Collect(const missions::Objective& objective, Vector3 buttonPosition) {
  const auto rewards = UncollectedRewardsUtilities::FilterByLinkedIds(_filtered, {objective.InstanceId});
  return Collect(rewards, buttonPosition, false);
}

// The steps and listeners keep the helper alive, because its owner may close before the response arrives. A soft
// restart disposes the group, so a collect from before it starts no further step and shows no popup.
Helper::Outcome Helper::Collect(UncollectedRewardSeq rewards, Positions positions, bool isSequentialAnimationNeeded,
                                bool skipRewardPackCollection) {
  // The split also takes a snapshot: the collected rewards disappear from a live view before they have flown.
  const auto free = rewards.Where(HasUncollectedId).Where([&running = _running.Ids](const auto& each) {
    // With ids 1, 2 and 3 requested while 2 is still running, this collect takes 1 and 3.
    return !running.contains(*each->UncollectedRewardId);
  });
  const auto [packs, regular] = UncollectedRewardsUtilities::SplitWithRewardType(free, RewardType::RewardPack);
  // Skipped packs are left out of the ids too. They are not requested here, so marking them as
  // running would block another collect from taking them.
  const UncollectedRewardSeq collected =
      skipRewardPackCollection ? regular : UncollectedRewardSeq(regular).Concat(packs);
  const auto ids = IdsOf(collected).ToVector();
  // Marked before a step starts, so a second call that comes before the response already finds
  // them.
  _running.Ids.insert(ids.begin(), ids.end());
  const auto self = Self(this);
  const auto steps = Make<SequentialPromiseGroup>();
  std::shared_ptr<RewardPacksPayload> payload;
  if (!regular.empty()) {
    steps->Add([=] { return ToPromise(self->CollectAndSynchronise(regular, positions, isSequentialAnimationNeeded)); },
               1);
  }
  if (!packs.empty() && !skipRewardPackCollection) {
    payload = std::make_shared<RewardPacksPayload>(packs);
    const int limit = _rewards.MaxRewardPacksPerCollect();
    // A limit of zero or less means that all packs go in one request. With 5 packs and a limit of
    // 2, the loop makes steps of 2, 2 and 1. The size is at least 1 here, because the list of
    // packs is not empty, so the loop ends.
    const std::size_t most = limit > 0 ? limit : packs.size();
    for (std::size_t start = 0; start < packs.size(); start += most) {
      const auto part = packs | std::views::drop(start) | std::views::take(most);
      const UncollectedRewardSeq next(UncollectedRewardList(part.begin(), part.end()));
      // The step holds the payload weakly. A strong reference would let the group keep it alive
      // after its last user dropped it, and its destructor, which counts the contents, would run
      // late.
      steps->Add([self, next, into = std::weak_ptr(payload)] { return ToPromise(self->CollectPacks(next, into)); }, 1);
    }
  }

  // Runs on success and on failure. Without it a failed reward would stay marked as running and be
  // left out of later collects until the model is reset.
  const auto end = [self, ids] {
    for (const std::int64_t each : ids) self->_running.Ids.erase(each);
  };
  steps->Then(end);
  steps->Fail([end](const std::exception_ptr&) { end(); });

  const auto outcome = Make<Promise<UncollectedRewardsCollectionResult>>();
  // The lambda owns the payload while the requests run, and is mutable so that it can move the
  // payload into the outcome. The payload is null when there were no packs or they were skipped.
  steps->Then([self, regular, packs, outcome, payload = std::move(payload)]() mutable {
    self->SynchroniseBoxes(regular, packs);
    if (payload && !payload->Collections().empty()) {
      // The contents and the restart count are taken now, because the callback may run much later,
      // when the payload is being destroyed. The count lets CountContents tell whether a restart
      // came in between.
      payload->CountUnlessTakenOver({&self->_container, [self, contents = payload->GetAllRewardsFromRewardPacks(),
                                                         run = self->_restarts.RestartAttempts()] {
                                       Spawn(self->CountContents(contents, run));
                                     }});
    }
    outcome->Dispatch({std::move(payload)});
  });
  FollowWithoutValue(outcome, *steps);
  steps->Fail([self](std::exception_ptr failure) { self->OnFailed(failure); });
  // Started last, so the listeners are in place even if a step finishes at once.
  steps->Do();
  return outcome;
}

// The parameters are taken by value because the coroutine still uses them after the request. A
// failed request throws at the co_await, so the counters stay as they were.
Task<> Helper::CollectAndSynchronise(UncollectedRewardSeq rewards, Positions positions, bool isSequential) {
  co_await ToTask(_rewards.CollectRewards(IdsOf(rewards)));
  const RewardSeq items = rewards.Select([](const auto& each) { return each->Item; }).WhereNotNull();
  if (isSequential) {
    SynchroniseSequentialRewards(items, positions);
  } else {
    // In this mode there is one origin for all rewards, and it is stored under Unknown.
    SynchroniseRewards(items, PositionOf(positions, CollectionItemType::Unknown), true, false);
  }
}

// Other coins can land before the player opens the packs.
Task<> Helper::CollectPacks(UncollectedRewardSeq packs, std::weak_ptr<const RewardPacksPayload> payload) {
  // Comes before Withhold, so a request that fails leaves nothing withheld.
  co_await ToTask(_rewards.CollectRewards(IdsOf(packs)));
  // Null once the payload has been dropped. Nothing is withheld then, as there is no list left to
  // keep the handles in.
  const auto all = payload.lock();
  if (all)
    std::ranges::move(Withhold(packs.Select([](const auto& each) { return each->Item; })),
                      std::back_inserter(all->Withheld));
}

// A push event may have counted the boxes that were in no pack, so these are fetched.
void Helper::SynchroniseBoxes(const UncollectedRewardSeq& regular, const UncollectedRewardSeq& packs) {
  // Asks for the refresh before the availability check below, so loose boxes are fetched even if
  // the cards are not available yet.
  if (regular.Any([](const auto& each) { return TypeOf(each->Item) == RewardType::CollectablesBox; })) {
    _cards.RefreshBoxes();
  }
  std::vector<std::shared_ptr<api::shared::ICollectablesBoxReward>> boxes;
  if (!_cards.IsAvailable()) return;
  if (!UncollectedRewardsUtilities::TryGetRewardPackRewardsOfType(packs, RewardType::CollectablesBox, boxes)) return;
  _cards.AddBoxes(Seq(boxes).Select([](const auto& box) { return box->Value; }).WhereNotNull());
}

// As a task, because the payload's destructor calls it and must not throw. After a restart, all counters start anew.
Task<> Helper::CountContents(std::vector<std::shared_ptr<IReward>> contents, int run) {
  if (_restarts.RestartAttempts() == run) SynchroniseRewards(contents, /*collectAllByType=*/true);
  co_return;
}

// A concurrency conflict gets a minor report and its own popup. Other failures are reported as a
// failed collect, together with the action that restarts the game.
void Helper::OnFailed(const std::exception_ptr& failure) {
  if (network::WebRequestExceptionExtension::IsConcurrencyException(failure)) {
    _errors.ReportNewRelicHandledException(
        errors::WebRequestConcurrencyError::CollectConcurrencyError().CloneWithException(failure),
        errors::ErrorSeverity::Minor);
    views::QuellstarViewManagerExtensions::OpenCollectionConcurrentRequestErrorPopup(_viewManager, nullptr);
  } else {
    _errors.Report(errors::QsError::UnableToCollectReward().CloneWithException(failure), _restarts.RestartAction());
  }
}

// The filter is built before the refresh but is read after it, so rewards that arrive with the
// refresh are collected too. Without a button position nothing flies.
Helper::Outcome Helper::GetLatestUncollectedRewardsAndCollectRewardsFromSourceType(RewardSourceType source,
                                                                                   bool skipRewardPackCollection) {
  return RefreshAndCollect(From({source}), ButtonPositionUnavailable, skipRewardPackCollection);
}

Helper::Outcome Helper::RefreshAndCollectRewardsByLinkedId(std::string linkedId, bool skipRewardPackCollection) {
  return RefreshAndCollect(UncollectedRewardsUtilities::FilterByLinkedIds(Collectable(), {std::move(linkedId)}),
                           ButtonPositionUnavailable, skipRewardPackCollection);
}

Task<UncollectedRewardsCollectionResult> Helper::RefreshAndCollectRewards(RewardSourceType source,
                                                                          Vector3 buttonPosition,
                                                                          Callback<float> progress,
                                                                          CancellationToken token,
                                                                          bool skipRewardPackCollection) {
  return ToTask(RefreshAndCollect(From({source}), buttonPosition, skipRewardPackCollection), std::move(progress),
                std::move(token));
}

// Returns the outcome at once and settles it later. A failed refresh is passed on without going
// through OnFailed, whereas a failed collect has been through it. The filter also replaces the
// current one, so later calls to AreAllRewardsCollected look at these rewards.
Helper::Outcome Helper::RefreshAndCollect(UncollectedRewardSeq filtered, Vector3 buttonPosition,
                                          bool skipRewardPackCollection) {
  const auto outcome = Make<Promise<UncollectedRewardsCollectionResult>>();
  _refresh.Execute()
      ->Then([=, self = Self(this)] {
        self->_filtered = filtered;
        Follow(outcome, *self->Collect(filtered, buttonPosition, skipRewardPackCollection));
      })
      ->Fail([outcome](std::exception_ptr failure) { outcome->ReportFail(std::move(failure)); });
  return outcome;
}

// Lists a currency once, however many rewards contain it, and ties its flight type, reward type
// and wallet together. The order of the checks is the order in which the flights are created.
std::vector<Helper::Currency> Helper::CurrenciesIn(const RewardSeq& rewards) const {
  const Kinds kinds = RewardExtensions::GetRewardCollectionTypes(rewards);
  std::vector<Currency> found;
  if (Contains(kinds, Kinds::Coin)) found.push_back({CollectionItemType::Coins, RewardType::Coins, _coins});
  if (Contains(kinds, Kinds::Gems)) found.push_back({CollectionItemType::Gems, RewardType::Gems, _gems});
  if (Contains(kinds, Kinds::Zarnel)) found.push_back({CollectionItemType::Zarnel, RewardType::Zarnel, _zarnel});
  if (Contains(kinds, Kinds::Diamonds)) {
    found.push_back({CollectionItemType::Diamonds, RewardType::Currency, _diamonds});
  }
  return found;
}

// Opens the packs first and withholds one total for each currency: packs with 100 and 50 coins
// give a single handle for 150. The caller must keep the handles.
std::vector<std::shared_ptr<void>> Helper::Withhold(const RewardSeq& rewards) {
  const RewardSeq all(UncollectedRewardsUtilities::Unpack(rewards));
  std::vector<std::shared_ptr<void>> withheld;
  for (const Currency& each : CurrenciesIn(all)) withheld.push_back(each.Wallet.Withhold(TotalOf(all, each.Type)));
  return withheld;
}

void Helper::SynchroniseRewards(RewardSeq rewards, Vector3 buttonPosition, bool collectAllByType,
                                bool doNotSyncBalance) {
  for (const Currency& each : CurrenciesIn(rewards)) {
    // Zero stands for the whole balance. With rewards of 30 and 20 coins, the amount is 50 if
    // collectAllByType is false and 0 if it is true.
    const std::int64_t amount = collectAllByType ? 0 : TotalOf(rewards, each.Type);
    if (!IsButtonPositionUnavailable(buttonPosition)) {
      const Flight flight = FlightOf(each.ItemType, buttonPosition);
      // Matters to flights alone; the branches without a position update the counter regardless.
      flight->DoNotSyncBalance = doNotSyncBalance;
      _animations.CreateCollectionAnimation(flight, amount);
    } else if (amount < 1) {
      each.Wallet.SynchronizeDisplayBalance();
    } else {
      each.Wallet.DeferIncrement(amount)();  // unless the counter shows it already
    }
  }
  SynchroniseNonCurrencyRewards(rewards);
}

// Unlike SynchroniseRewards, this gives each currency its own origin. One without a position
// updates at once and does not join the sequence.
void Helper::SynchroniseSequentialRewards(const RewardSeq& rewards, const Positions& positions) {
  std::vector<Flight> flights;
  for (const Currency& each : CurrenciesIn(rewards)) {
    const Vector3 from = PositionOf(positions, each.ItemType);
    if (IsButtonPositionUnavailable(from)) {
      each.Wallet.SynchronizeDisplayBalance();
    } else {
      flights.push_back(FlightOf(each.ItemType, from));
      flights.back()->IsInSequentialAnimation = true;
    }
  }
  _animations.CreateCollectionAnimations(flights);
  SynchroniseNonCurrencyRewards(rewards);
}

// Sends flights without an origin and leaves out the other kinds of reward, whose stacks and cards
// would be added again if they had been counted before.
void Helper::SynchroniseRewardsOnOrientationChange(RewardSeq rewards) {
  std::vector<Flight> flights;
  for (const Currency& each : CurrenciesIn(rewards)) flights.push_back(FlightOf(each.ItemType));
  _animations.CreateCollectionAnimationsWithOrientationChange(flights);
}

// Bonuses and wild cards are added to what is there, not read from a balance, so calling this
// twice for the same rewards counts them twice.
void Helper::SynchroniseNonCurrencyRewards(RewardSeq rewards) {
  const Kinds kinds = RewardExtensions::GetRewardCollectionTypes(rewards);
  if (Contains(kinds, Kinds::AllocatedItem)) _timeExtensions.AllocatedItemsCollected(rewards);
  // The list of events can be null, so it is tested before the loop.
  if (const auto events = _liveOps.ActiveEvents(); events && Contains(kinds, Kinds::LiveOpsCollectibles)) {
    for (const auto& each : *events) each->Balance.SynchronizeDisplayAmount();
  }
  if (Contains(kinds, Kinds::ZarnelBonuses)) {
    _zarnelBonus.IncrementStackCount(static_cast<int>(TotalOf(rewards, RewardType::ExtraZarnelBonus)));
  }
  if (Contains(kinds, Kinds::WildCards)) {
    _cards.AddWildCards(CollectableBoxes::GetWildCardsFromRewards(rewards));
  }
}

// Orbs start from their own origins, and the other rewards share the claim button's position.
void Helper::SynchroniseRewards(Seq<CollectionAnimationReward> rewards, Vector3 claimButtonPosition) {
  const auto [others, orbs] = UncollectedRewardsUtilities::SplitRewardPacksAsCollectionAnimationReward(rewards);
  for (const auto& each : orbs) SynchroniseSingleOrb(each);
  SynchroniseRewards(others, claimButtonPosition, true, false);
}

void Helper::SynchroniseSingleOrb(const CollectionAnimationReward& orb) {
  if (IsButtonPositionUnavailable(orb.OriginPosition)) return _orbs.SynchronizeDisplayBalance();
  _animations.CreateCollectionAnimation(FlightOf(orb));
}

// Does not start the flight; it returns the utility with its payload set. For an orb without a
// position the balance is synchronised here, and the utility comes back without a payload.
std::shared_ptr<effects::CurrencyCollectionAnimationUtility> Helper::CreateCollectionAnimationUtility(
    const CollectionAnimationReward& orb) {
  const auto utility = Make<effects::CurrencyCollectionAnimationUtility>(_animations, orb.OriginPosition,
                                                                         CollectionItemType::RewardPack, false);
  if (IsButtonPositionUnavailable(orb.OriginPosition)) {
    _orbs.SynchronizeDisplayBalance();
  } else {
    utility->SetupPayload(FlightOf(orb));
  }
  return utility;
}

}  // namespace qs::rewards

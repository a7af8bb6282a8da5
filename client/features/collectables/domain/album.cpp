/*
 * Joins an album's configuration with the player's progress and answers questions that need both,
 * such as completion and trading. The constructor only stores the configuration; sets and box
 * tiers appear once Update has been called with one. The other Update overloads pass backend data
 * on to the status, the rewards or the sets. Sets get their cards' state from the status's
 * collection, which ties the two halves together. Changes reach listeners through the album's own
 * events and those of the status.
 */
#include "client/features/collectables/domain/album.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "api/collectables/records.h"
#include "api/shared/records.h"
#include "base/exception.h"
#include "base/parse_number.h"
#include "client/core/utils/lifecycle/lifecycle.h"
#include "client/core/utils/timing/time.h"
#include "client/features/collectables/domain/impl/merge.h"

namespace qs::collectables {

using api::collectables::AlbumConfiguration;
using api::collectables::CollectableItemStatus;
using api::collectables::IBoxTierConfiguration;
using api::collectables::ICollectableItemStatus;
using api::collectables::ItemState;
using api::shared::RewardSourceType;

// The lifecycles are built from the _time member, because the parameter has been moved into
// _status by then. This works because _time is declared before _status, and the lifecycles after
// both.
Album::Album(std::shared_ptr<utils::ITime> time, Configuration configuration)
    : _time(time),
      _configuration(std::move(configuration)),
      _status(std::move(time)),
      _lifecycle(CreateLifecycle(&AlbumConfiguration::EndTs)),
      _collectionLifecycle(CreateLifecycle(&AlbumConfiguration::CollectionEndTs)),
      _tradeLifecycle(CreateLifecycle(&AlbumConfiguration::TradeEndTs)) {
  // Only the end of the whole album is listened to; the ends of collecting and trading trigger
  // nothing here.
  _lifecycle->Completed += {this, &Album::OnTimeIsOver};
}

// The pointer to member selects which end time applies. The lambdas capture the album and not the
// configuration, so they follow a later replacement of _configuration, but they must not run after
// the album is destroyed.
std::shared_ptr<utils::IMutableLifecycle> Album::CreateLifecycle(DateTime AlbumConfiguration::* end) {
  return Make<utils::Lifecycle>(
      _time, [this] { return _configuration->StartTs; }, [this, end] { return (*_configuration).*end; });
}

int Album::Id() const { return _configuration->Id; }
int Album::AssetId() const { return _configuration->AssetId; }
const std::string& Album::Name() const { return _configuration->Name; }
const std::string& Album::CompletionMessage() const { return _configuration->CompletionMessage; }
RewardList Album::Rewards() const { return _configuration->Rewards.value_or(RewardList()); }
const std::vector<std::shared_ptr<api::collectables::IRewardsPerReplay>>& Album::RewardsPerReplay() const {
  return _configuration->RewardsPerReplay;
}
std::shared_ptr<api::collectables::ITradingConfig> Album::Trading() const { return _configuration->Trading; }

utils::ILifecycle& Album::Lifecycle() const { return *_lifecycle; }
utils::ILifecycle& Album::CollectionLifeCycle() const { return *_collectionLifecycle; }
utils::ILifecycle& Album::TradeLifeCycle() const { return *_tradeLifecycle; }

ItemList Album::AllItems() const {
  ItemList all;
  for (const auto& set : Sets()) {
    const auto items = set->Items();
    all.insert(all.end(), items.begin(), items.end());
  }
  return all;
}

RewardList Album::AllRewards() const {
  RewardList all;
  for (const auto& set : Sets()) {
    const auto rewards = set->Rewards();
    all.insert(all.end(), rewards.begin(), rewards.end());
  }
  // Rewards returns a new list on each call, so it is kept in a variable: begin and end must come
  // from the same list.
  const auto rewards = Rewards();
  all.insert(all.end(), rewards.begin(), rewards.end());
  return all;
}

bool Album::HasUnopenedBoxes() const {
  // A tier can be listed with a count of 0, so a list that isn't empty proves nothing.
  return std::ranges::any_of(UnopenedBoxes(), [](const auto& tier) { return tier->Count() > 0; });
}

// Sets that are not required are passed over. With no sets at all, or only optional ones, the
// result is true, since no card is left to fail the test.
bool Album::IsComplete() const {
  return std::ranges::all_of(Sets(), [](const auto& set) {
    return !set->RequiredForAlbumComplete() ||
           std::ranges::all_of(set->Items(), [](const auto& item) { return item->IsShown(); });
  });
}

bool Album::HasNewItems() const {
  return std::ranges::any_of(Sets(), [](const auto& set) { return set->HasNewItems(); });
}

// Looks at the album as a whole and not at single sets: it must be complete and still have
// uncollected rewards of its own.
bool Album::HasNewCompletedSet() const { return IsComplete() && !_rewards.UncollectedRewards().empty(); }

// Every set weighs the same, however many cards it has. Two sets at 1.0 and 0.5 give 0.75, whereas
// CompletedSetProgress gives 0.5 if just the first is completed. Without sets both return 0 and
// avoid dividing by zero.
float Album::AverageProgress() const {
  const auto sets = Sets();
  float sum = 0;
  for (const auto& set : sets) sum += set->Progress();
  return sets.empty() ? 0 : sum / static_cast<float>(sets.size());
}

float Album::CompletedSetProgress() const {
  const auto sets = Sets();
  const auto completed = std::ranges::count_if(sets, [](const auto& set) { return set->IsCompleted(); });
  return sets.empty() ? 0 : static_cast<float>(completed) / static_cast<float>(sets.size());
}

// A finished album offers other trades.
bool Album::HasFinisherRewards() const { return !_status.LiveOpsRewards.FinishersRewards().empty() && IsComplete(); }

// Finisher rewards replace the tier prices entirely. LiveOpsRewardCollection::Update keeps them
// sorted by price, which is why the front is the minimum here and the back is the maximum in
// MaxTradePrice.
std::optional<std::int64_t> Album::MinTradePrice() const {
  if (HasFinisherRewards()) return _status.LiveOpsRewards.FinishersRewards().front()->TradePrice;
  // The map is ordered by neither tier nor price, so the prices are searched. An empty map yields
  // end, which must not be dereferenced.
  const auto cheapest = std::ranges::min_element(_boxTierTradePrices, {}, &PricesByTier::value_type::second);
  return cheapest == _boxTierTradePrices.end() ? std::nullopt : std::optional(cheapest->second);
}

std::optional<std::int64_t> Album::MaxTradePrice() const {
  if (HasFinisherRewards()) return _status.LiveOpsRewards.FinishersRewards().back()->TradePrice;
  const auto dearest = std::ranges::max_element(_boxTierTradePrices, {}, &PricesByTier::value_type::second);
  return dearest == _boxTierTradePrices.end() ? std::nullopt : std::optional(dearest->second);
}

bool Album::CanAffordTrade() const {
  const auto price = MinTradePrice();
  // A balance equal to the price is enough: 300 points pay for a trade of 300. Without a price
  // nothing can be afforded.
  return price && DuplicatesBalance() >= *price;
}

// The cooldown is over at the very moment of NextTradeTime, as the comparison is strict.
bool Album::IsTradeCooldown() const { return NextTradeTime() > _time->Now(); }

bool Album::IsTradeAvailable() const {
  return CanAffordTrade() && _tradeLifecycle->State() == utils::LifecycleState::Running && !IsTradeCooldown();
}

std::shared_ptr<Item> Album::FindItem(int id) {
  // The index is filled once and not refreshed by later updates. If the album has no cards yet it
  // stays empty, and the next call tries again.
  if (_allItems.empty()) {
    for (const auto& item : AllItems()) _allItems.emplace(item->Id(), item);
  }
  const auto item = _allItems.find(id);
  return item == _allItems.end() ? nullptr : item->second;
}

// The configuration is replaced first because the steps below and the lifecycles read it. Optional
// parts that are absent leave the present rewards, sets or tiers as they are. Updated comes last,
// when all parts are in place; the events for added and removed sets and tiers fire earlier,
// before the lifecycles are initialised again.
void Album::Update(Configuration configuration) {
  _configuration = std::move(configuration);
  if (_configuration->Rewards) _rewards.UpdateTemplates(*_configuration->Rewards);
  if (_configuration->Sets) UpdateSets();
  if (_configuration->BoxTiers) UpdateBoxTiers(*_configuration->BoxTiers);
  _lifecycle->Init();
  _collectionLifecycle->Init();
  _tradeLifecycle->Init();
  Updated();
}

void Album::UpdateSets() {
  const auto merged = Merge(_sets, *_configuration->Sets, [this](const auto&) { return CreateSet(); });
  if (!merged.Added.empty()) SetsAdded(merged.Added);
  if (merged.Missing.empty()) return;
  // The sets leave _sets before SetsRemoved fires, so a listener that calls FindSet no longer gets
  // them.
  RemoveSets(merged.Missing);
  SetsRemoved(merged.Missing);
}

std::shared_ptr<Set> Album::CreateSet() {
  // The lookup returns the existing state object if a status for this card came before its
  // configuration, so the order of the two does not matter.
  auto set = Make<Set>([this](int itemId) { return _status.CollectableItems.GetOrCreateCollectableItem(itemId); });
  // The set's events are passed on to the album's. std::ref hands over the album's event itself; a
  // copy would miss listeners that subscribe to the album later.
  set->ItemsAdded += {this, std::ref(ItemsAdded)};
  set->ItemsRemoved += {this, std::ref(ItemsRemoved)};
  set->Completed += {this, std::ref(SetCompleted)};
  return set;
}

// Reads the cards of each set before disposing of it, then reports them all in one ItemsRemoved,
// which fires ahead of SetsRemoved.
void Album::RemoveSets(const SetList& sets) {
  ItemList removed;
  for (const auto& set : sets) {
    const auto items = set->Items();
    removed.insert(removed.end(), items.begin(), items.end());
    _sets.Remove(set->Id());
    set->Dispose();
  }
  ItemsRemoved(removed);
}

void Album::UpdateBoxTiers(const std::vector<std::shared_ptr<IBoxTierConfiguration>>& configurations) {
  const auto merged = Merge(_boxTiers, configurations, [](const auto&) { return std::make_shared<BoxTier>(); });
  if (!merged.Added.empty()) {
    // Prices are rebuilt before each of the two events, so that listeners read prices that match
    // the current tiers.
    RefreshPrices();
    BoxTiersAdded(merged.Added);
  }
  if (merged.Missing.empty()) return;
  for (const auto& tier : merged.Missing) _boxTiers.Remove(tier->Id());
  RefreshPrices();
  BoxTiersRemoved(merged.Missing);
}

// Tiers with no price or a price of 0 are left out: prices of 100, 0 and none give a single entry.
// MinTradePrice therefore never reports a free tier.
void Album::RefreshPrices() {
  _boxTierTradePrices.clear();
  _boxTierQualifyingBets.clear();
  for (const auto& tier : BoxTiers()) {
    if (tier->TradePrice().value_or(0) > 0) _boxTierTradePrices[tier->Id()] = *tier->TradePrice();
    if (tier->QualifyingBet() > 0) _boxTierQualifyingBets[tier->Id()] = tier->QualifyingBet();
  }
}

void Album::OnTimeIsOver() {
  const auto rewards = Rewards();
  // The rewards are handed to _rewards before Completed fires, so listeners can already rely on
  // that step.
  _rewards.AddPending(rewards);
  Completed(rewards);
}

void Album::Update(const api::collectables::IOpenedBoxResponse& response) {
  _status.Update(response);
  Updated();
}

void Album::Update(const api::collectables::IOpenedBoxesResponse& response) {
  _status.Update(response);
  Updated();
}

void Album::Update(const api::collectables::IBoxesResponse& response) {
  if (response.Boxes) {
    // Tiers go before counts, so a tier that is new in this response exists when its count
    // arrives.
    if (response.Boxes->BoxTiers) UpdateBoxTiers(*response.Boxes->BoxTiers);
    if (response.Boxes->UnopenedCollectablesBoxes) {
      _status.UnopenedBoxes.Update(*response.Boxes->UnopenedCollectablesBoxes);
    }
  }
  Updated();
}

void Album::Update(const api::collectables::IBoxDeliveryFayePush& delivery) {
  _status.UnopenedBoxes.IncrementBoxTier(delivery.TierId);
  Updated();
}

void Album::Update(const api::collectables::IItemsStatusResponse& response) {
  // The plain map of states is used only if the detailed list is absent. With neither, an empty
  // list still goes through, because the rewards must be applied.
  if (!response.CollectableItemUpdates && response.ItemUpdates) {
    return UpdateItemStatuses(ToItemStatuses(*response.ItemUpdates), response.Rewards);
  }
  UpdateItemStatuses(response.CollectableItemUpdates.value_or(std::vector<std::shared_ptr<ICollectableItemStatus>>()),
                     response.Rewards);
}

void Album::Update(const api::collectables::ISetStatusResponse& response) {
  UpdateItemStatuses(response.CollectableItemUpdates.value_or(std::vector<std::shared_ptr<ICollectableItemStatus>>()),
                     response.Rewards);
}

void Album::UpdateItemStatuses(const std::vector<std::shared_ptr<ICollectableItemStatus>>& statuses,
                               const UncollectedRewardList& rewards) {
  _status.CollectableItems.Update(statuses);
  // Updated fires between the two steps: its listeners see the new card states, but the rewards of
  // this response are not yet applied.
  Updated();
  Update(rewards);
}

// Without a flags record the tutorial marks stay as they are; with one, a missing flag resets its
// mark to false. The album's Updated does not fire here, only the events of the status.
void Album::Update(const api::collectables::IUserAlbumStatus& status) {
  if (const auto& flags = status.UserFlags) {
    _isAlbumTutorialSeen = flags->CollectablesAlbumTutorialSeen.value_or(false);
    _isBoxesTutorialSeen = flags->CollectablesBoxesTutorialSeen.value_or(false);
    _isTradeTutorialSeen = flags->CollectablesTradeTutorialSeen.value_or(false);
  }
  _status.Update(status);
}

void Album::Update(const api::collectables::ITradeResultResponse& response) { _status.Update(response); }

void Album::Update(const api::shared::ICollectablesBoxAward& award) { _status.Update(award); }

// Groups first and applies afterwards, so an unreadable set id throws before any reward of the
// list is applied. Rewards for sets 7, 3, 7 become two groups, and set 7 gets both of its rewards
// in one call. Rewards of other albums and of unknown sets are skipped.
void Album::Update(const UncollectedRewardList& rewards) {
  UncollectedRewardList ofAlbum;
  std::vector<std::pair<int, UncollectedRewardList>> ofSets;  // in the order in which the sets are first named
  for (const auto& reward : rewards) {
    if (reward->Source == RewardSourceType::CollectableAlbum && reward->LinkedId == std::to_string(Id())) {
      ofAlbum.push_back(reward);
    }
    if (reward->Source != RewardSourceType::CollectableSet) continue;
    const auto setId = TryParseNumber<int>(reward->LinkedId);
    if (!setId) throw FormatException("The reward of a set has no set: " + reward->LinkedId);
    auto ofSet = std::ranges::find(ofSets, *setId, &std::pair<int, UncollectedRewardList>::first);
    // The insertion may move the vector's storage, so the iterator is taken anew from insert.
    if (ofSet == ofSets.end()) ofSet = ofSets.insert(ofSet, {*setId, {}});
    ofSet->second.push_back(reward);
  }
  if (!ofAlbum.empty()) _rewards.Update(ofAlbum);
  for (const auto& [setId, ofSet] : ofSets) {
    if (const auto set = FindSet(setId)) set->RewardStates().Update(ofSet);
  }
  AddBoxesOfItemLevels(rewards);
}

// Boxes won by levelling a card are nested: the reward holds a pack, and the pack holds box
// rewards. Each box is added to the status as a box or a wildcard; other contents of the pack are
// ignored here.
void Album::AddBoxesOfItemLevels(const UncollectedRewardList& rewards) {
  for (const auto& reward : rewards) {
    if (reward->Source != RewardSourceType::CollectableItemLevel) continue;
    const auto* pack = dynamic_cast<api::shared::IRewardPackReward*>(reward->Item.get());
    if (!pack || !pack->Value) continue;
    for (const auto& each : pack->Value->Rewards) {
      const auto* box = dynamic_cast<api::shared::ICollectablesBoxReward*>(each.get());
      if (box && box->Value) _status.Update(*box->Value);
    }
  }
}

// Sends a status with only its id set for each known card, even one that no set contains. A single
// call for the whole list makes the collection's event fire once.
void Album::ResetCollectableItemsStatus() {
  std::vector<std::shared_ptr<ICollectableItemStatus>> statuses;
  for (const auto& item : _status.CollectableItems.Items()) {
    const auto status = std::make_shared<CollectableItemStatus>();
    status->Id = item->Id;
    statuses.push_back(status);
  }
  _status.CollectableItems.Update(statuses);
}

void Album::ResetCollectableItemsStatusInSet(int setId) {
  const auto set = FindSet(setId);
  // The permission comes from the player's status, not from the set's configuration: the set must
  // be listed there with replay enabled.
  const bool isReplayable = std::ranges::any_of(ReplayableSets(), [setId](const auto& each) {
    return each->SetId == setId && each->Replayable && each->Replayable->Enabled;
  });
  if (!set || !isReplayable) return;
  std::vector<std::shared_ptr<ICollectableItemStatus>> statuses;
  for (const auto& item : set->Items()) {
    const auto status = std::make_shared<CollectableItemStatus>();
    status->Id = item->Id();
    statuses.push_back(status);
  }
  _status.CollectableItems.Update(statuses);
}

// Stops the one lifecycle that the album listens to. Sets and status stay readable.
void Album::Dispose() { _lifecycle->Dispose(); }

}  // namespace qs::collectables

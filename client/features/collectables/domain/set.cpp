/*
 * Keeps the cards of a set in step with its configuration and derives progress and completion from
 * their states. Update must run before the plain getters, which read the configuration unchecked.
 * It merges the cards, creating new ones on a status from _findStatus, and each card then reports
 * its status updates to OnItemStatusUpdated, which decides whether to raise Completed.
 */
#include "client/features/collectables/domain/set.h"

#include <algorithm>
#include <utility>

#include "api/collectables/records.h"
#include "api/shared/records.h"
#include "base/exception.h"
#include "client/features/collectables/domain/impl/merge.h"

namespace qs::collectables {

using api::collectables::ISetConfiguration;
using api::collectables::ISpecialRewardsConfiguration;
using api::collectables::ItemSetStructure;
using api::collectables::ItemState;

// Until a configuration arrives, the getters answer with 0, nullopt or null.
int SpecialReward::PlayerLimit() const { return _configuration ? _configuration->PlayerLimit : 0; }
int SpecialReward::PlayersCollected() const { return _configuration ? _configuration->PlayersCollected : 0; }
std::optional<int> SpecialReward::PlayerRank() const {
  return _configuration ? std::optional(_configuration->PlayerRank) : std::nullopt;
}
std::shared_ptr<api::collectables::ILimitedRewardsConfiguration> SpecialReward::LimitedRewardsInfo() const {
  return _configuration ? _configuration->LimitedRewards : nullptr;
}
std::shared_ptr<api::collectables::IConsolationRewardsConfiguration> SpecialReward::ConsolationRewardsInfo() const {
  return _configuration ? _configuration->ConsolationRewards : nullptr;
}

void SpecialReward::Update(std::shared_ptr<ISpecialRewardsConfiguration> configuration) {
  _configuration = std::move(configuration);
  if (_configuration->Leaderboard) _leaderboard = *_configuration->Leaderboard;
  Updated();
}

int Set::Id() const { return _configuration->Id; }
int Set::AssetId() const { return _configuration->AssetId; }
const std::string& Set::Name() const { return _configuration->Name; }
const std::string& Set::TooltipDescription() const { return _configuration->TooltipDescription; }
const std::string& Set::CompletionMessage() const { return _configuration->CompletionMessage; }
const std::string& Set::LobbyComponentName() const { return _configuration->LobbyComponentName; }
bool Set::RequiredForAlbumComplete() const { return _configuration->RequiredForAlbumComplete; }
ItemSetStructure Set::Structure() const { return _configuration->Structure.value_or(ItemSetStructure::Normal); }
// Returned by value, because the fallback for an absent list is a temporary.
RewardList Set::Rewards() const { return _configuration->Rewards.value_or(RewardList()); }
const std::vector<std::shared_ptr<api::shared::IBaseReward>>& Set::BaseRewards() const {
  return _configuration->BaseRewards;
}

int Set::GetItemIndex(const Item& item) const {
  const auto index = _itemIndexes.find(item.Id());
  if (index == _itemIndexes.end()) throw KeyNotFoundException("The set has no item " + std::to_string(item.Id()));
  return index->second;
}

// A card is new while it is Collected; becoming Shown ends that.
bool Set::HasNewItems() const {
  return std::ranges::any_of(Items(), [](const auto& item) { return item->State() == ItemState::Collected; });
}

// True for a set without cards, which agrees with Progress.
bool Set::IsCompleted() const {
  return std::ranges::all_of(Items(), [](const auto& item) { return item->UserHasItem(); });
}

float Set::Progress() const {
  const auto items = Items();
  // Avoids dividing by zero. Otherwise one owned card of two gives 0.5.
  if (items.empty()) return 1;
  const auto owned = std::ranges::count_if(items, [](const auto& item) { return item->UserHasItem(); });
  return static_cast<float>(owned) / static_cast<float>(items.size());
}

void Set::Update(std::shared_ptr<ISetConfiguration> configuration) {
  _configuration = std::move(configuration);
  // Here and in the next two steps, a part that the configuration lacks keeps its earlier state.
  if (_configuration->Rewards) _rewards.UpdateTemplates(*_configuration->Rewards);
  if (_configuration->Items) UpdateItems();
  if (_configuration->SpecialRewards) _specialReward.Update(_configuration->SpecialRewards);
  // Numbered after the merge, in the order of Items(): cards 7 and 8 get 0 and 1. Updated follows,
  // so its listeners can already ask for an index.
  int index = 0;
  for (const auto& item : Items()) _itemIndexes[item->Id()] = index++;
  Updated();
}

void Set::UpdateItems() {
  const auto merged = Merge(_items, *_configuration->Items,
                            [this](const auto& configuration) { return CreateItem(configuration->Id); });
  if (!merged.Added.empty()) ItemsAdded(merged.Added);
  if (!merged.Missing.empty()) RemoveItems(merged.Missing);
}

// The card starts with its status only. Its id can't be read until Item::Update has brought a
// configuration.
std::shared_ptr<Item> Set::CreateItem(int id) {
  auto item = Make<Item>(_findStatus(id));
  item->StatusUpdated += {this, &Set::OnItemStatusUpdated};
  return item;
}

void Set::RemoveItems(const ItemList& items) {
  for (const auto& item : items) {
    item->Dispose();
    // The id is still readable here, because Item::Dispose leaves the configuration in place.
    _items.Remove(item->Id());
  }
  ItemsRemoved(items);
}

void Set::Dispose() {
  // Disposing stops each card from listening to its status, which may live on elsewhere.
  for (const auto& item : Items()) item->Dispose();
  _items.Clear();
}

// Stricter than IsCompleted: a card that is Collected but not yet Shown counts as owned there, but
// holds Completed back here.
void Set::OnItemStatusUpdated() {
  if (std::ranges::all_of(Items(), [](const auto& item) { return item->IsShown(); })) Completed(Rewards());
}

}  // namespace qs::collectables

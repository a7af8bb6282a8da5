#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "api/collectables/forward.h"
#include "base/collections/id_map.h"
#include "client/features/collectables/domain/item.h"

namespace qs::collectables {

// What only the first players to finish the set receive. The others receive the consolation rewards.
class SpecialReward final {
 public:
  using Leaderboard = std::vector<std::shared_ptr<api::collectables::ISpecialRewardsLeaderboardItem>>;

  mutable Event<> Updated;

  bool IsAvailable() const { return _configuration != nullptr; }  // true if its set is the jackpot set
  int PlayerLimit() const;
  int PlayersCollected() const;
  std::optional<int> PlayerRank() const;
  const Leaderboard& LeaderboardInfo() const { return _leaderboard; }  // in the backend's order
  // Both may be null.
  std::shared_ptr<api::collectables::ILimitedRewardsConfiguration> LimitedRewardsInfo() const;
  std::shared_ptr<api::collectables::IConsolationRewardsConfiguration> ConsolationRewardsInfo() const;

  void Update(std::shared_ptr<api::collectables::ISpecialRewardsConfiguration> configuration);

 private:
  std::shared_ptr<api::collectables::ISpecialRewardsConfiguration> _configuration;
  Leaderboard _leaderboard;  // the last one sent: a configuration may lack it
};

// A group of cards that belong together.
class Set final : public Object {
 public:
  using FindStatus = std::function<std::shared_ptr<CollectableItem>(int itemId)>;

  explicit Set(FindStatus findStatus) : _findStatus(std::move(findStatus)) {}

  mutable Event<> Updated;
  // Every card was shown to the player. Raised again when one of them changes later.
  mutable Event<const RewardList&> Completed;
  mutable Event<const ItemList&> ItemsAdded;
  mutable Event<const ItemList&> ItemsRemoved;

  int Id() const;
  int AssetId() const;
  const std::string& Name() const;
  const std::string& TooltipDescription() const;
  const std::string& CompletionMessage() const;
  const std::string& LobbyComponentName() const;
  bool RequiredForAlbumComplete() const;
  api::collectables::ItemSetStructure Structure() const;
  RewardList Rewards() const;
  const std::vector<std::shared_ptr<api::shared::IBaseReward>>& BaseRewards() const;
  const collectables::SpecialReward& SpecialReward() const { return _specialReward; }

  ItemList Items() const { return _items.Values(); }
  // Throws KeyNotFoundException for a card of another set.
  int GetItemIndex(const Item& item) const;
  bool HasNewItems() const;
  bool IsCompleted() const;  // the player has every card
  float Progress() const;    // 0 to 1, which is complete

  const RewardCollection& RewardStates() const { return _rewards; }
  RewardCollection& RewardStates() { return _rewards; }
  bool HasUncollectedRewards() const { return _rewards.HasUncollectedRewards(); }

  void Update(std::shared_ptr<api::collectables::ISetConfiguration> configuration);
  // Removes the cards without reporting them. Call when the album loses the set.
  void Dispose();

 private:
  void UpdateItems();
  std::shared_ptr<Item> CreateItem(int id);
  void RemoveItems(const ItemList& items);
  void OnItemStatusUpdated();

  const FindStatus _findStatus;
  std::shared_ptr<api::collectables::ISetConfiguration> _configuration;
  collections::IdMap<std::shared_ptr<Item>> _items;
  std::unordered_map<int, int> _itemIndexes;
  collectables::SpecialReward _specialReward;
  RewardCollection _rewards;
};

using SetList = std::vector<std::shared_ptr<Set>>;

}  // namespace qs::collectables

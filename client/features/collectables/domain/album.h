#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "client/features/collectables/domain/album_status.h"
#include "client/features/collectables/domain/set.h"

namespace qs::utils {
class ILifecycle;
class IMutableLifecycle;
}  // namespace qs::utils

namespace qs::collectables {

// The sets of cards of a season, with the player's progress. Screens may hold it longer than the season does.
class Album final : public Object {
 public:
  using Configuration = std::shared_ptr<api::collectables::IAlbumConfiguration>;
  using PricesByTier = std::unordered_map<int, std::int64_t>;

  Album(std::shared_ptr<utils::ITime> time, Configuration configuration);

  mutable Event<> Updated;
  mutable Event<const RewardList&> Completed;  // the album's time is over

  mutable Event<const BoxTierList&> BoxTiersAdded;
  mutable Event<const BoxTierList&> BoxTiersRemoved;
  mutable Event<const SetList&> SetsAdded;
  mutable Event<const SetList&> SetsRemoved;
  mutable Event<const ItemList&> ItemsAdded;
  mutable Event<const ItemList&> ItemsRemoved;
  mutable Event<const RewardList&> SetCompleted;

  Event<>& UnopenedBoxesUpdated() const { return _status.UnopenedBoxes.Updated; }
  Event<>& TradeStatusUpdated() const { return _status.Trading.Updated; }
  Event<>& ItemStatusesUpdated() const { return _status.CollectableItems.Updated; }
  Event<>& LiveOpsRewardsUpdated() const { return _status.LiveOpsRewards.Updated; }
  Event<>& WildcardsUpdated() const { return _status.WildcardsUpdated; }

  int Id() const;
  int AssetId() const;
  const std::string& Name() const;
  const std::string& CompletionMessage() const;
  RewardList Rewards() const;
  const std::vector<std::shared_ptr<api::collectables::IRewardsPerReplay>>& RewardsPerReplay() const;
  std::shared_ptr<api::collectables::ITradingConfig> Trading() const;  // may be null

  // All three begin together. Collecting and trading may end earlier than the album.
  utils::ILifecycle& Lifecycle() const;
  utils::ILifecycle& CollectionLifeCycle() const;
  utils::ILifecycle& TradeLifeCycle() const;

  SetList Sets() const { return _sets.Values(); }
  std::shared_ptr<Set> FindSet(int id) const { return _sets.Find(id); }
  BoxTierList BoxTiers() const { return _boxTiers.Values(); }
  ItemList AllItems() const;
  // The sets' rewards, then the album's.
  RewardList AllRewards() const;

  const AlbumStatus& Status() const { return _status; }
  std::vector<std::shared_ptr<BoxTierCount>> UnopenedBoxes() const { return _status.UnopenedBoxes.Counts(); }
  bool HasUnopenedBoxes() const;
  const AlbumStatus::Wildcards& Wildcards() const { return _status.UnopenedWildcards(); }
  const LiveOpsRewardCollection::Rewards& LiveOpsRewards() const { return _status.LiveOpsRewards.All(); }
  const std::shared_ptr<api::collectables::IReplayableInfo>& ReplayableInfo() const { return _status.ReplayableInfo(); }
  const AlbumStatus::ReplayableSets& ReplayableSets() const { return _status.Sets(); }

  bool IsAlbumTutorialSeen() const { return _isAlbumTutorialSeen; }
  bool IsBoxesTutorialSeen() const { return _isBoxesTutorialSeen; }
  bool IsTradeTutorialSeen() const { return _isTradeTutorialSeen; }

  // Every card of the sets that count was shown to the player.
  bool IsComplete() const;
  bool HasNewItems() const;
  bool HasNewCompletedSet() const;
  float AverageProgress() const;       // 0 to 1
  float CompletedSetProgress() const;  // 0 to 1

  const RewardCollection& RewardStates() const { return _rewards; }
  RewardCollection& RewardStates() { return _rewards; }
  bool HasUncollectedRewards() const { return _rewards.HasUncollectedRewards(); }

  // Trades cost duplicate points.
  std::int64_t DuplicatesBalance() const { return _status.Trading.DuplicateBalance(); }
  std::int64_t SpecialItemsDuplicateBalance() const { return _status.Trading.SpecialItemsDuplicateBalance(); }
  std::int64_t SpecialItemsTradeLimit() const { return _status.Trading.SpecialItemsTradeLimit(); }
  DateTime NextTradeTime() const { return _status.Trading.NextTradeTime(); }
  // By tier id. Both stay as they are until a tier is added or removed.
  const PricesByTier& BoxTierTradePrices() const { return _boxTierTradePrices; }
  const PricesByTier& BoxTierQualifyingBets() const { return _boxTierQualifyingBets; }
  // Empty if nothing can be traded.
  std::optional<std::int64_t> MinTradePrice() const;
  std::optional<std::int64_t> MaxTradePrice() const;
  bool CanAffordTrade() const;
  bool IsTradeCooldown() const;
  bool IsTradeAvailable() const;

  // The cards that the album had when this was first called.
  std::shared_ptr<Item> FindItem(int id);

  void Update(Configuration configuration);
  void Update(const api::collectables::IOpenedBoxResponse& response);
  void Update(const api::collectables::IOpenedBoxesResponse& response);
  void Update(const api::collectables::IBoxesResponse& response);
  void Update(const api::collectables::IBoxDeliveryFayePush& delivery);
  void Update(const api::collectables::IItemsStatusResponse& response);
  void Update(const api::collectables::ISetStatusResponse& response);
  void Update(const api::collectables::IUserAlbumStatus& status);
  void Update(const api::collectables::ITradeResultResponse& response);
  void Update(const api::shared::ICollectablesBoxAward& award);
  // Gives each reward to the album or the set that it belongs to.
  void Update(const UncollectedRewardList& rewards);

  // For a replay: takes the player's cards back.
  void ResetCollectableItemsStatus();
  // Does nothing if the set can't be replayed.
  void ResetCollectableItemsStatusInSet(int setId);

  // Call when the season loses the album. Its end is not reported any more.
  void Dispose();

 private:
  std::shared_ptr<utils::IMutableLifecycle> CreateLifecycle(DateTime api::collectables::AlbumConfiguration::* end);
  bool HasFinisherRewards() const;

  void UpdateSets();
  std::shared_ptr<Set> CreateSet();
  void RemoveSets(const SetList& sets);
  void UpdateBoxTiers(const std::vector<std::shared_ptr<api::collectables::IBoxTierConfiguration>>& configurations);
  void RefreshPrices();
  void UpdateItemStatuses(const std::vector<std::shared_ptr<api::collectables::ICollectableItemStatus>>& statuses,
                          const UncollectedRewardList& rewards);
  void AddBoxesOfItemLevels(const UncollectedRewardList& rewards);
  void OnTimeIsOver();

  const std::shared_ptr<utils::ITime> _time;
  Configuration _configuration;
  collections::IdMap<std::shared_ptr<Set>> _sets;
  collections::IdMap<std::shared_ptr<BoxTier>> _boxTiers;
  AlbumStatus _status;
  RewardCollection _rewards;
  PricesByTier _boxTierTradePrices;
  PricesByTier _boxTierQualifyingBets;
  std::unordered_map<int, std::shared_ptr<Item>> _allItems;
  bool _isAlbumTutorialSeen = false;
  bool _isBoxesTutorialSeen = false;
  bool _isTradeTutorialSeen = false;

  // Read the times of the current configuration.
  const std::shared_ptr<utils::IMutableLifecycle> _lifecycle;
  const std::shared_ptr<utils::IMutableLifecycle> _collectionLifecycle;
  const std::shared_ptr<utils::IMutableLifecycle> _tradeLifecycle;
};

using AlbumList = std::vector<std::shared_ptr<Album>>;

}  // namespace qs::collectables

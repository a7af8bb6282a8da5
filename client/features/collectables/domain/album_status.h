#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "api/collectables/forward.h"
#include "api/shared/forward.h"
#include "base/collections/id_map.h"
#include "base/event.h"
#include "base/ordered_map.h"
#include "base/time.h"
#include "client/features/collectables/domain/box_tier.h"
#include "client/features/collectables/domain/item.h"

namespace qs::utils {
class ITime;
}

namespace qs::collectables {

// The points that duplicate cards bring. They pay for trades.
class TradingStatus final {
 public:
  explicit TradingStatus(std::shared_ptr<utils::ITime> time) : _time(std::move(time)) {}

  mutable Event<> Updated;

  std::int64_t DuplicateBalance() const { return _duplicateBalance; }
  DateTime NextTradeTime() const { return _nextTradeTime; }
  std::int64_t SpecialItemsDuplicateBalance() const { return _specialItemsDuplicateBalance; }
  std::int64_t SpecialItemsTradeLimit() const { return _specialItemsTradeLimit; }

  void Update(const api::collectables::ITradingStatus& status);
  void UpdateBalances(std::int64_t duplicateBalance, std::optional<std::int64_t> specialDuplicateBalance);

 private:
  const std::shared_ptr<utils::ITime> _time;
  std::int64_t _duplicateBalance = 0;
  DateTime _nextTradeTime;
  std::int64_t _specialItemsDuplicateBalance = 0;
  std::int64_t _specialItemsTradeLimit = 0;
};

// What the player has of each card, by card id.
class CollectableItemCollection final {
 public:
  mutable Event<> Updated;  // once an update, however many cards it has

  std::vector<std::shared_ptr<CollectableItem>> Items() const { return _items.Values(); }
  std::shared_ptr<CollectableItem> GetOrCreateCollectableItem(int itemId);

  void Update(const std::vector<std::shared_ptr<api::collectables::ICollectableItemStatus>>& statuses);
  void Update(const std::vector<std::shared_ptr<api::collectables::IItemStateUpdate>>& updates);

 private:
  collections::IdMap<std::shared_ptr<CollectableItem>> _items;
};

// What trades bring in live-ops events.
class LiveOpsRewardCollection final {
 public:
  using Rewards = std::vector<std::shared_ptr<api::collectables::ILiveOpsReward>>;

  mutable Event<> Updated;

  const Rewards& All() const { return _rewards; }
  // Of the trades that a finished album offers. The cheapest first.
  const Rewards& FinishersRewards() const { return _finishersRewards; }

  void Update(const Rewards& rewards);

 private:
  Rewards _rewards;
  Rewards _finishersRewards;
};

// The player's side of an album.
class AlbumStatus final {
 public:
  using Wildcards = std::vector<std::shared_ptr<api::collectables::IUnopenedWildcard>>;
  using ReplayableSets = std::vector<std::shared_ptr<api::collectables::IUserSetStatus>>;

  explicit AlbumStatus(std::shared_ptr<utils::ITime> time) : Trading(std::move(time)) {}

  mutable Event<> WildcardsUpdated;

  TradingStatus Trading;
  BoxCountCollection UnopenedBoxes;
  CollectableItemCollection CollectableItems;
  LiveOpsRewardCollection LiveOpsRewards;

  const Wildcards& UnopenedWildcards() const { return _wildcards; }
  // Null until the backend has sent the player's status.
  const std::shared_ptr<api::collectables::IReplayableInfo>& ReplayableInfo() const { return _replayableInfo; }
  const ReplayableSets& Sets() const { return _replayableSets; }

  void Update(const api::collectables::IUserAlbumStatus& status);
  void Update(const api::collectables::ITradeResultResponse& response);
  void Update(const api::collectables::IOpenedBoxResponse& response);
  void Update(const api::collectables::IOpenedBoxesResponse& response);
  // One more box, or a wildcard.
  void Update(const api::shared::ICollectablesBoxAward& award);

 private:
  Wildcards _wildcards;
  std::shared_ptr<api::collectables::IReplayableInfo> _replayableInfo;
  ReplayableSets _replayableSets;
};

// Reads the form that older backends send.
std::vector<std::shared_ptr<api::collectables::ICollectableItemStatus>> ToItemStatuses(
    const OrderedMap<int, api::collectables::ItemState>& items);

}  // namespace qs::collectables

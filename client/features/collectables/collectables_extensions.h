#pragma once

#include <memory>
#include <string>

#include "api/collectables/forward.h"
#include "base/seq.h"
#include "client/features/rewards/reward_types.h"

namespace qs::collectables {

class Album;
class CollectablesManager;
class Item;
class ItemLevel;
class Set;

// What a set is, by its place in the album.
enum class CollectablesAlbumSetType { None = -1, Bronze, Silver, Gold, Prestige };

// Shared queries about the album. What does not exist is null.
struct CollectablesExtensions {
  using SetPtr = std::shared_ptr<Set>;
  using SetList = std::vector<SetPtr>;
  using BoxRewards = Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>>;

  static std::shared_ptr<Album> GetCurrentAlbum(const CollectablesManager& data);
  static SetPtr GetSet(const Album& album, int setId);
  static CollectablesAlbumSetType GetAlbumCurrentSetType(const Album& album, int currentSetId);
  // Bronze if no set has the card.
  static CollectablesAlbumSetType GetAlbumSetTypeByItemId(const SetList& sets, int itemId);
  // The first set that is not complete. Never the jackpot set.
  static SetPtr GetNextSet(const SetList& sets);
  // The last set that the player has finished and collected. Never the jackpot set.
  static SetPtr GetPreviousSet(const SetList& sets);
  static SetPtr GetJackpotSet(const SetList& sets);
  static bool IsJackpotSet(const Set& set);
  static bool AreAllItemsMaxed(const Set& set);
  static bool AreAllItemsShown(const Set& set);
  // False once its cards were shown to the player.
  static bool CanJackpotRewardBeClaimed(const Set& set);

  // With `onlyCurrentSet`, looks in the current set, then in the jackpot set.
  static std::shared_ptr<Item> GetItem(const Album& album, int itemId, int currentSetId, bool onlyCurrentSet);
  static std::shared_ptr<ItemLevel> GetItemLevel(const Item& item, int levelIndex);
  static std::shared_ptr<ItemLevel> GetCurrentItemLevel(const Item& item);
  static std::shared_ptr<ItemLevel> GetLastItemLevel(const Item& item);
  // 0 or less if the player has enough. 0 for a card without levels.
  static int GetPointsRequiredToUpgrade(const Item& item);
  static bool IsCompleted(api::collectables::ItemState state);
  static std::string GetCurrentItemAssetName(const Item& item);
  static std::string GetItemAssetId(const Item& item, CollectablesAlbumSetType setType, int replay);
  static std::string GetItemAssetId(const Item& item, CollectablesAlbumSetType setType, int replay, int levelIndex,
                                    bool isCompleted);

  static BoxRewards GetAutoCollectedCollectablesBoxRewards(const BoxRewards& rewards);
};

}  // namespace qs::collectables

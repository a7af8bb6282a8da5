#pragma once

#include <memory>
#include <optional>

#include "api/collectables/forward.h"
#include "client/features/collectables/collectables_extensions.h"

namespace qs {
class GameObject;
}

namespace qs::collectables {

class ICollectablesSeasonalAssetsDownloadManager;

enum class CollectablesCardType {
  Normal,       // adds points to a card of the current set
  TradePoints,  // a duplicate
  Jackpot,      // a letter
};

// For several updates of the same card.
struct BalancePoints {
  int AddedPoints = 0;
  std::optional<int> OriginalPoints;  // before the first of them, if known
};

// A card from a box, as the screens show it. The last member is for a letter, the four before it are for other cards.
struct ItemStateUpdateWithAsset {
  int ItemId = 0;
  int AddedPoints = 0;
  collectables::CollectablesCardType CollectablesCardType{};

  std::shared_ptr<GameObject> Template;  // null if the season's bundle lacks it
  int OriginalPoints = 0;                // before this card
  int MaxPoints = 0;                     // of its current level
  CollectablesAlbumSetType AlbumSetType = CollectablesAlbumSetType::Bronze;

  int JackpotCardIndex = 0;
};

// Call it after the album was updated. Returns null, and logs why, for a card that the album does not have.
std::shared_ptr<const ItemStateUpdateWithAsset> MakeRevealedCard(const api::collectables::IItemStateUpdate& update,
                                                                 int currentSetId, const Album& album,
                                                                 ICollectablesSeasonalAssetsDownloadManager& assets,
                                                                 const std::optional<BalancePoints>& balance = {});

}  // namespace qs::collectables

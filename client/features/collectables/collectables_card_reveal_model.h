#pragma once

#include <memory>
#include <vector>

#include "api/collectables/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/collectables/revealed_card.h"

namespace qs::collectables {

// Remembers the cards that the player has turned over, for the summary and for the home screen.
class CollectablesCardRevealModel final : public Model {
 public:
  using Interfaces = TypeList<>;
  using Card = std::shared_ptr<const ItemStateUpdateWithAsset>;

  void Reset() override { _collectedItems.clear(); }

  const std::vector<Card>& CollectedItems() const { return _collectedItems; }
  // Returns null for a card that the album does not have.
  Card CollectItem(const api::collectables::IItemStateUpdate& update, int currentSetId, const Album& album);
  // Makes one card of all updates for the same one.
  void CollectItems(const std::vector<std::shared_ptr<api::collectables::IItemStateUpdate>>& updates, int currentSetId,
                    const Album& album);

 private:
  Card Collect(Card card);

  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
  std::vector<Card> _collectedItems;
};

}  // namespace qs::collectables

#pragma once

#include <vector>

#include "client/features/collectables/cards/collectables_set_rewards_view.h"
#include "client/features/collectables/home/ui/collectables_home_album_set_item_view.h"

namespace qs::collectables {

struct CollectablesHomeViewConfiguration;

// The set that the player collects now.
class CollectablesHomeAlbumSetView final : public Component {
 public:
  Event<std::shared_ptr<Item>> OnItemSelected;

  Ref<GameObject> ItemViewContainer{"_itemViewContainer"};
  Ref<GameObject> SeasonLogoContainer{"_seasonLogoContainer"};
  TemplateRef<CollectablesHomeAlbumSetItemView> ItemViewTemplate{"_itemViewTemplate"};
  Ref<CollectablesSetRewardsView> SetRewardsView{"_setRewardsView"};

  // Keeps the views of cards that it shows already. Otherwise a tap on them could be lost.
  void SetupView(const CollectablesHomeViewConfiguration& configuration);
  int CanBeSynchronisedItemViewsCount() const;
  // Brings one card after the other up to date.
  Routine SynchroniseView();
  // Brings all of them up to date at once.
  void RefreshView();

  const std::vector<Handle<CollectablesHomeAlbumSetItemView>>& ItemViews() const { return _itemViews; }

 private:
  void ReplaceCards(const std::vector<std::shared_ptr<Item>>& items, CollectablesAlbumSetType setType, int replay);
  void PlaceSeasonLogo();

  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
  std::vector<Handle<CollectablesHomeAlbumSetItemView>> _itemViews;
  Handle<GameObject> _seasonLogo;
};

}  // namespace qs::collectables

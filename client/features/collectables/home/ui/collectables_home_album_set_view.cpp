#include "client/features/collectables/home/ui/collectables_home_album_set_view.h"

#include <algorithm>

#include "base/log/log.h"
#include "client/features/collectables/collectables_seasonal_assets_download_manager.h"
#include "client/features/collectables/domain/album.h"
#include "client/features/collectables/home/ui/collectables_home_view_configuration.h"
#include "client/features/collectables/revealed_card.h"

namespace qs::collectables {

void CollectablesHomeAlbumSetView::SetupView(const CollectablesHomeViewConfiguration& configuration) {
  const auto set = configuration.Album->FindSet(configuration.CurrentSetId);
  if (!set) return Log::Warn(this, "Unable to find Current Set...");
  SetRewardsView->Setup(
      set->Rewards(), CollectablesExtensions::GetAlbumCurrentSetType(*configuration.Album, configuration.CurrentSetId),
      CollectablesExtensions::AreAllItemsShown(*set), set->BaseRewards());
  CreateCards(*set, configuration);
  PlaceSeasonLogo();
}

void CollectablesHomeAlbumSetView::CreateCards(const Set& set, const CollectablesHomeViewConfiguration& configuration) {
  for (const auto& former : _itemViews) {
    if (former) Destroy(former->Owner());
  }
  _itemViews.clear();
  const auto setType = CollectablesExtensions::GetAlbumCurrentSetType(*configuration.Album, configuration.CurrentSetId);
  for (const auto& item : set.Items()) {
    const auto update = std::ranges::find(configuration.UpdatedItems, item->Id(), &ItemStateUpdateWithAsset::ItemId);
    const int addedPoints = update == configuration.UpdatedItems.end() ? 0 : (*update)->AddedPoints;
    auto& card = ItemViewTemplate.Create(ItemViewContainer.Get());
    card.SetupView(item, setType, configuration.CurrentReplay, addedPoints);
    card.OnItemSelected += {this, [this](std::shared_ptr<Item> selected) { OnItemSelected(std::move(selected)); }};
    _itemViews.emplace_back(&card);
  }
}

void CollectablesHomeAlbumSetView::PlaceSeasonLogo() {
  const auto logo = _assets.GetAsset("CollectablesSeasonLogo");
  if (!logo) return Log::Warn(this, "Unable to locate season logo asset.");
  if (_seasonLogo) Destroy(*_seasonLogo);
  _seasonLogo = &Instantiate(*logo, SeasonLogoContainer.Get());
}

int CollectablesHomeAlbumSetView::CanBeSynchronisedItemViewsCount() const {
  return static_cast<int>(
      std::ranges::count_if(_itemViews, [](const auto& card) { return card->CanSynchroniseView(); }));
}

Routine CollectablesHomeAlbumSetView::SynchroniseView() {
  for (const auto& card : _itemViews) {
    if (!card->CanSynchroniseView()) continue;
    card->StartSynchronisingView();
    co_yield Wait::ForRoutine(card->Synchronisation());
  }
}

void CollectablesHomeAlbumSetView::RefreshView() {
  for (const auto& card : _itemViews) card->RefreshView();
}

}  // namespace qs::collectables

/*
 * Builds the row of cards for the current set, with its rewards and the season logo. SetupView
 * reuses the cards if they still fit and replaces them otherwise, then refreshes each one. Cards
 * whose items were updated start from their old points and so wait for SynchroniseView, which
 * plays them in order. RefreshView brings them up to date without playing.
 */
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
  // Leaves the rewards, logo and cards of an earlier setup in place.
  if (!set) return Log::Warn(this, "Unable to find Current Set...");
  const auto setType = CollectablesExtensions::GetAlbumCurrentSetType(*configuration.Album, configuration.CurrentSetId);
  SetRewardsView->Setup(set->Rewards(), setType, CollectablesExtensions::AreAllItemsShown(*set), set->BaseRewards());
  PlaceSeasonLogo();

  const auto items = set->Items();
  const int replay = configuration.CurrentReplay;
  const auto isOf = [replay](const auto& card, const auto& item) { return card->IsOf(item, replay); };
  // The cards stay if the same item objects come in the same number and order with the same
  // replay; one difference replaces them all. Either way _itemViews matches items index by index
  // afterwards, and the loop below relies on that.
  if (!std::ranges::equal(_itemViews, items, isOf)) ReplaceCards(items, setType, replay);
  for (std::size_t i = 0; i < items.size(); ++i) {
    // An updated item passes the points it had before, so its card can count up from them. Any
    // other item passes nothing, and its card jumps to the present points.
    const auto turned =
        std::ranges::find(configuration.UpdatedItems, items[i]->Id(), &ItemStateUpdateWithAsset::ItemId);
    _itemViews[i]->RefreshView(turned == configuration.UpdatedItems.end() ? std::nullopt
                                                                          : std::optional((*turned)->OriginalPoints));
  }
}

void CollectablesHomeAlbumSetView::ReplaceCards(const std::vector<std::shared_ptr<Item>>& items,
                                                CollectablesAlbumSetType setType, int replay) {
  // The handles lead to the objects to destroy, so they are cleared afterwards.
  for (const auto& former : _itemViews) Destroy(former->Owner());
  _itemViews.clear();
  for (const auto& item : items) {
    auto& card = ItemViewTemplate.Create(ItemViewContainer.Get());
    card.SetupView(item, setType, replay);
    card.OnItemSelected += {this, [this](std::shared_ptr<Item> selected) { OnItemSelected(std::move(selected)); }};
    _itemViews.emplace_back(&card);
  }
}

void CollectablesHomeAlbumSetView::PlaceSeasonLogo() {
  const auto logo = _assets.GetAsset("CollectablesSeasonLogo");
  if (!logo) return Log::Warn(this, "Unable to locate season logo asset.");
  // The old logo goes once its successor has been found, so a failed lookup keeps it on the page.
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
    // The card keeps the handle of its own routine, so that its RefreshView can stop it. Waiting
    // for that handle plays the cards one at a time.
    card->StartSynchronisingView();
    co_yield Wait::ForRoutine(card->Synchronisation());
  }
}

void CollectablesHomeAlbumSetView::RefreshView() {
  // Without seen points each card stops its routine, jumps to the present status and no longer
  // waits.
  for (const auto& card : _itemViews) card->RefreshView();
}

}  // namespace qs::collectables

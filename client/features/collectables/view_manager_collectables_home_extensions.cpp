/*
 * Opens card and trophy views through the view manager and packs the data they show. Apart from
 * the jackpot popup, an opened view gets the helper's argument, moved into a Payload. The type
 * packed here has to match what the receiver takes, as with the showcase presenter, which takes a
 * shared pointer to TrophyData. The helpers keep no state of their own.
 */
#include "client/features/collectables/view_manager_collectables_home_extensions.h"

#include <utility>

#include "api/collectables/records.h"
#include "client/features/collectables/domain/item.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

using views::ViewDefinitions;

void ViewManagerCollectablesHomeExtensions::ShowCollectablesItemsView(views::IQuellstarViewManager& viewManager,
                                                                      std::shared_ptr<Item> item) {
  // The item must not be null. Its category is read before the pointer is moved into the payload.
  switch (item->Category()) {
    case api::collectables::ItemCategory::Standard:
      return viewManager.OpenView(ViewDefinitions::CollectablesItemsDetailView,
                                  {.Payload = views::Payload(std::move(item))});
    case api::collectables::ItemCategory::Special:
      // Opened without a payload, so the popup does not learn from here which item was passed.
      return viewManager.OpenView(ViewDefinitions::CollectablesJackpotCardsPopupView);
    case api::collectables::ItemCategory::Wildcard:
      return;
  }
}

void ViewManagerCollectablesHomeExtensions::ShowCardsCollectablesItemLevelUpgradeSummaryView(
    views::IQuellstarViewManager& viewManager, std::vector<std::shared_ptr<Item>> items) {
  // The list is taken by value, so later changes to the caller's own list do not reach the view,
  // though the items themselves are shared.
  viewManager.OpenView(ViewDefinitions::CollectablesItemLevelUpgradeSummaryView,
                       {.Payload = views::Payload(std::move(items))});
}

void ViewManagerCollectablesHomeExtensions::ShowCollectablesItemLevelUpgradeRewards(
    views::IQuellstarViewManager& viewManager, Rewards rewards) {
  // Packs the same type as the gift popup, so only the view definition tells the two apart.
  viewManager.OpenView(ViewDefinitions::CollectablesItemLevelUpgradeRewardsPopup,
                       {.Payload = views::Payload(std::move(rewards))});
}

void ViewManagerCollectablesHomeExtensions::ShowCollectablesGiftPopup(views::IQuellstarViewManager& viewManager,
                                                                      Rewards rewards) {
  viewManager.OpenView(ViewDefinitions::CollectablesGiftPopup, {.Payload = views::Payload(std::move(rewards))});
}

void ViewManagerCollectablesHomeExtensions::ShowCollectablesSetCompletePopup(views::IQuellstarViewManager& viewManager,
                                                                             std::shared_ptr<Set> set) {
  viewManager.OpenView(ViewDefinitions::CollectablesSetCompletePopup, {.Payload = views::Payload(std::move(set))});
}

void ViewManagerCollectablesHomeExtensions::ShowCollectablesTradeView(views::IQuellstarViewManager& viewManager,
                                                                      std::shared_ptr<Album> album) {
  // The payload refers to the caller's album itself, not to a snapshot, so changes to the album
  // are visible on both sides.
  viewManager.OpenView(ViewDefinitions::CollectablesTradeView, {.Payload = views::Payload(std::move(album))});
}

void ViewManagerCollectablesHomeExtensions::ShowCollectablesTradingPackRevealPopup(
    views::IQuellstarViewManager& viewManager, std::shared_ptr<BoxTier> boxTier) {
  viewManager.OpenView(ViewDefinitions::CollectablesTradingPackReveal, {.Payload = views::Payload(std::move(boxTier))});
}

void ViewManagerCollectablesHomeExtensions::ShowTrophiesShowcaseView(views::IQuellstarViewManager& viewManager,
                                                                     std::shared_ptr<TrophyData> trophy) {
  // The trophy reaches the presenter through SetPayload, which has to run before Initialize uses
  // it.
  viewManager.OpenView(ViewDefinitions::CollectablesTrophyShowcaseView, {.Payload = views::Payload(std::move(trophy))});
}

bool ViewManagerCollectablesHomeExtensions::IsRewardPackRevealOpen(const views::IQuellstarViewManager& viewManager) {
  // Either of two views counts as the reveal; the second is asked about only if the first is not
  // open.
  return viewManager.IsViewOpen(*ViewDefinitions::RewardPacksReveal) ||
         viewManager.IsViewOpen(*ViewDefinitions::RewardPacksRevealWaitForCollectionAnimation);
}

}  // namespace qs::collectables

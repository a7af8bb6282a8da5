#pragma once

#include <memory>
#include <vector>

#include "api/shared/forward.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class Album;
class BoxTier;
class Item;
class Set;
class TrophyData;

// Opens those screens of the cards that need a payload.
struct ViewManagerCollectablesHomeExtensions {
  using ViewManager = views::IQuellstarViewManager;
  using Rewards = std::vector<std::shared_ptr<api::shared::IUncollectedReward>>;

  // The details of a card or of the jackpot's letters. A wildcard has none.
  static void ShowCollectablesItemsView(ViewManager& viewManager, std::shared_ptr<Item> item);
  // The cards that are about to reach their next level.
  static void ShowCardsCollectablesItemLevelUpgradeSummaryView(ViewManager& viewManager,
                                                               std::vector<std::shared_ptr<Item>> items);
  // What the new levels brought.
  static void ShowCollectablesItemLevelUpgradeRewards(ViewManager& viewManager, Rewards rewards);
  static void ShowCollectablesGiftPopup(ViewManager& viewManager, Rewards rewards);
  static void ShowCollectablesSetCompletePopup(ViewManager& viewManager, std::shared_ptr<Set> set);
  static void ShowCollectablesTradeView(ViewManager& viewManager, std::shared_ptr<Album> album);
  static void ShowCollectablesTradingPackRevealPopup(ViewManager& viewManager, std::shared_ptr<BoxTier> boxTier);
  static void ShowTrophiesShowcaseView(ViewManager& viewManager, std::shared_ptr<TrophyData> trophy);

  static bool IsRewardPackRevealOpen(const ViewManager& viewManager);
};

}  // namespace qs::collectables

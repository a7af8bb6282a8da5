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
  using Rewards = std::vector<std::shared_ptr<api::shared::IUncollectedReward>>;

  // The details of a card or of the jackpot's letters. A wildcard has none.
  static void ShowCollectablesItemsView(views::IQuellstarViewManager& viewManager, std::shared_ptr<Item> item);
  // The cards that are about to reach their next level.
  static void ShowCardsCollectablesItemLevelUpgradeSummaryView(views::IQuellstarViewManager& viewManager,
                                                               std::vector<std::shared_ptr<Item>> items);
  // What the new levels brought.
  static void ShowCollectablesItemLevelUpgradeRewards(views::IQuellstarViewManager& viewManager, Rewards rewards);
  static void ShowCollectablesGiftPopup(views::IQuellstarViewManager& viewManager, Rewards rewards);
  static void ShowCollectablesSetCompletePopup(views::IQuellstarViewManager& viewManager, std::shared_ptr<Set> set);
  static void ShowCollectablesTradeView(views::IQuellstarViewManager& viewManager, std::shared_ptr<Album> album);
  static void ShowCollectablesTradingPackRevealPopup(views::IQuellstarViewManager& viewManager,
                                                     std::shared_ptr<BoxTier> boxTier);
  static void ShowTrophiesShowcaseView(views::IQuellstarViewManager& viewManager, std::shared_ptr<TrophyData> trophy);

  static bool IsRewardPackRevealOpen(const views::IQuellstarViewManager& viewManager);
};

}  // namespace qs::collectables

/*
 * Declares the part of the popup that lists winners in rows made from a template.
 */
#pragma once

#include "client/features/collectables/cards/collectables_jackpot_leaderboard_item_view.h"
#include "client/features/collectables/collectables_jackpot_leaderboard.h"

namespace qs::collectables {

// The first ten winners of the jackpot set.
class CollectablesJackpotLeaderboardSubView final : public Component {
 public:
  // The number of rows created, however many winners there are, so the list keeps its length.
  static constexpr int LeaderboardEntryLimit = 10;

  TemplateRef<CollectablesJackpotLeaderboardItemView> ItemTemplate{"_leaderboardItemTemplate"};
  Ref<GameObject> ItemParent{"_leaderboardItemParent"};

  void SetupView(const CollectablesJackpotLeaderboard& leaderboard);
};

}  // namespace qs::collectables

#pragma once

#include <vector>

#include "client/features/seasons/tournaments/leaderboard_place_item_view.h"
#include "client/gui/widgets/scroll_rect_container.h"

namespace qs::seasons {

struct LeaderboardRow {
  LeaderboardUser User;
  bool IsYou = false;
  bool HasSeparator = false;  // above it, because places are left out there
};

// Leaves out the players who win nothing, but not the player himself.
std::vector<LeaderboardRow> GetLeaderboardRows(const LeaderboardUsers& users, const LeaderboardUser& you,
                                               int lastRewardedPlace);

class LeaderboardSeparatorItemProperties final : public widgets::BaseContainerItem {
 public:
  Ref<Text> TitleLabel{"TitleLabel"};
};

// The players in the order of their places. This is a member of a view, whose template sets these fields as its own.
struct LeaderboardUserListView {
  Ref<widgets::ScrollRectContainer> Container{"_topUserPlacesContainer"};
  TemplateRef<LeaderboardSeparatorItemProperties> Separator{"_separatorTemplate"};
  TemplateRef<LeaderboardPlaceItemView> PlaceItem{"_placeItemTemplate"};

  // Replaces all rows, and scrolls to the player's own.
  void PopulateLeaderboard(const LeaderboardUsers& users, UserLeaderboardPosition position, const LeaderboardUser& you,
                           int lastRewardedPlace);

 private:
  template <class Item>
  Item& Add(const TemplateRef<Item>& original);

  std::vector<Handle<GameObject>> _items;  // rows and separators
};

}  // namespace qs::seasons

/*
 * Turns a leaderboard into the rows of a scrolling list and rebuilds that list. GetLeaderboardRows
 * touches no scene objects: it decides who is kept, which row is the player's own and where a
 * separator goes. PopulateLeaderboard removes the former objects, creates the new ones through Add
 * and scrolls after the content height is updated. Add records each object in _items, which is how
 * the next call knows what to remove.
 */
#include "client/features/seasons/leaderboard/leaderboard_user_list_view.h"

#include <utility>

#include "client/features/seasons/tournaments/leaderboard_extensions.h"

namespace qs::seasons {

std::vector<LeaderboardRow> GetLeaderboardRows(const LeaderboardUsers& users, const LeaderboardUser& you,
                                               int lastRewardedPlace) {
  std::vector<LeaderboardRow> rows;
  const auto* const own = LeaderboardExtensions::FindOwn(users, you);
  int previousPlace = 0;
  for (const LeaderboardUser& each : users) {
    const bool isYou = &each == own;
    if (!isYou && each.Place > lastRewardedPlace) continue;
    const bool isFirst = &each == &users.front();
    // The gap is measured from the last kept row: after place 3, place 57 gets a separator because
    // 3 + 1 < 57, while 58 after 57 gets none. The player's own row never gets one.
    rows.push_back({.User = isYou ? you : each,
                    .IsYou = isYou,
                    .HasSeparator = !isFirst && !isYou && previousPlace + 1 < each.Place});
    previousPlace = each.Place;
  }
  return rows;
}

void LeaderboardUserListView::PopulateLeaderboard(const LeaderboardUsers& users, UserLeaderboardPosition position,
                                                  const LeaderboardUser& you, int lastRewardedPlace) {
  // The former rows hold their pictures until the new ones have taken them over. Those of a hidden list fetch theirs
  // anew once it is shown.
  const bool isShown = Container->Owner().IsActiveInHierarchy();
  for (const auto& each : std::exchange(_items, {})) {
    if (!each) continue;
    each->SetActive(false);
    isShown ? Destroy(*each) : DestroyNow(*each);
  }
  Container->Clear();
  // Stays null if the player is not among the users.
  const LeaderboardPlaceItemView* own = nullptr;
  for (const LeaderboardRow& each : GetLeaderboardRows(users, you, lastRewardedPlace)) {
    if (each.HasSeparator) Add(Separator);
    auto& row = Add(PlaceItem);
    row.ConfigureView(each.User, each.IsYou, position, lastRewardedPlace);
    if (each.IsYou) own = &row;
  }
  Container->UpdateContentHeight();
  Container->UpdateScrollBarState();
  Container->ScrollTo(Container->GetScrollPositionToItemAtCenter(own));
}

template <class Item>
Item& LeaderboardUserListView::Add(const TemplateRef<Item>& original) {
  Item& item = original.Create(&Container->Owner());
  Container->PutItem(item);
  _items.emplace_back(&item.Owner());
  return item;
}

}  // namespace qs::seasons

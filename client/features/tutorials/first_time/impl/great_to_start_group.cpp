/*
 * Moves a game to the front of a group of lobby tiles without changing the group's length.
 */
#include "client/features/tutorials/first_time/impl/great_to_start_group.h"

#include <algorithm>

#include "api/init/records.h"

namespace qs::tutorials {

lobby::GameTileList PromoteGame(lobby::GameTileList group, const std::shared_ptr<lobby::GameTile>& game) {
  const auto isPromoted = [id = game->GameTileSettings()->GameId](const auto& tile) {
    return tile->GameTileSettings()->GameId == id;
  };
  if (!group.empty() && std::ranges::none_of(group, isPromoted)) {
    auto& last = group.back();
    // The clone takes over the id and subcategory of the replaced tile. Promoting 9 turns 1, 2, 3
    // into 1, 2, 9 and then into 9, 1, 2.
    const auto clone = game->CloneWithId(last->Id());
    clone->SetGameTileGroupSubcategory(last->GameTileGroupSubcategory());
    last = clone;
  }
  std::ranges::stable_partition(group, isPromoted);
  return group;
}

}  // namespace qs::tutorials

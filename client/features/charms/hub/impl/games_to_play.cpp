/*
 * Picks candidate games from the charm's own list, limited to the lobby, or from the lobby alone
 * when that list is empty.
 */
#include "client/features/charms/hub/impl/games_to_play.h"

#include <algorithm>

namespace qs::charms {

std::vector<int> GamesToPlay(const std::vector<int>& gamesOfCharm, const std::vector<int>& gamesInLobby) {
  constexpr std::size_t kManyGames = 7;
  if (gamesOfCharm.empty()) {
    // Six games or fewer come back whole; from seven on, indices 3 to 5 surely exist.
    if (gamesInLobby.size() < kManyGames) return gamesInLobby;
    return {gamesInLobby[3], gamesInLobby[4], gamesInLobby[5]};  // the lobby shows popular games there
  }
  std::vector<int> games;
  for (const int each : gamesOfCharm) {
    if (std::ranges::count(gamesInLobby, each) > 0 && std::ranges::count(games, each) == 0) games.push_back(each);
  }
  return games;
}

}  // namespace qs::charms

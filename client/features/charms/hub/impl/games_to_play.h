#pragma once

#include <vector>

namespace qs::charms {

// The games of which one opens when the player plays with a charm. A charm without games of its own works in all of
// them; a few popular ones are taken then.
std::vector<int> GamesToPlay(const std::vector<int>& gamesOfCharm, const std::vector<int>& gamesInLobby);

}  // namespace qs::charms

#pragma once

#include <cstdint>
#include <string>

namespace qs::lobby {

// A group of tiles had too few games and was filled up with other games.
struct RefilledGroupGameTileInformation {
  std::string ContentGroupId;
  std::int64_t FilledGameTilesCount = 0;
  std::string GameTileNames;
};

}  // namespace qs::lobby

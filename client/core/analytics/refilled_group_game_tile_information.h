#pragma once

#include <cstdint>
#include <string>

namespace qs::lobby {

// A group of tiles had too few games, so that others were put into it.
struct RefilledGroupGameTileInformation {
  std::string ContentGroupId;
  std::int64_t FilledGameTilesCount = 0;
  std::string GameTileNames;
};

}  // namespace qs::lobby

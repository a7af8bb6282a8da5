/*
 * Fills a name into GameTilePath: "Comet" gives a path ending in
 * "GameTileConfigurations/Comet.asset".
 */
#include "client/core/utils/library_paths.h"

#include "base/format.h"

namespace qs::utils {

std::string LibraryPaths::GetGameTilePath(std::string_view gameName) { return Format(GameTilePath, gameName); }

}  // namespace qs::utils

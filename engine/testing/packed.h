#pragma once

#include <string>
#include <utility>
#include <vector>

namespace qs {

// Returns the bytes of an archive with these files in it, for a backend to serve or a test to write. Equal files give
// equal bytes. A zip file with an asset list is a bundle:
//   Packed({{"assets.json", R"([{"path": "Hub", "type": "skeleton", "value": "CharmsHubView"}])"}})
// ArchiveWriter has the other extensions.
std::string Packed(const std::vector<std::pair<std::string, std::string>>& files,
                   const std::string& extension = ".zip");

}  // namespace qs

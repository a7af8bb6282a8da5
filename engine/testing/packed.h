#pragma once

#include <string>
#include <utility>
#include <vector>

namespace qs {

// Returns the bytes of a zip file with these files in it, for a backend to serve or a test to write. With an asset list
// it is a bundle:
//   Packed({{"assets.json", R"([{"path": "Hub", "type": "skeleton", "value": "CharmsHubView"}])"}})
std::string Packed(const std::vector<std::pair<std::string, std::string>>& files);

}  // namespace qs

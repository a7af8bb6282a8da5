#pragma once

#include <string>
#include <utility>
#include <vector>

namespace qs {

// The bytes of a zip file with these files in it, to be served by a backend or written somewhere. With a list it is a
// bundle of assets:
//   Packed({{"assets.json", R"([{"path": "Hub", "type": "skeleton", "value": "CharmsHubView"}])"}})
std::string Packed(const std::vector<std::pair<std::string, std::string>>& files);

}  // namespace qs

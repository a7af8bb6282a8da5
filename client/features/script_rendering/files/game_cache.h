#pragma once

#include <string>
#include <string_view>

namespace qs::script_rendering {

// Where the files of a script game are kept: root/<hash of its address>/<platform>/.
struct GameCache {
  static constexpr const char* kFrontendScript = "/frontend.js";

  // The address of the game's folder on its server.
  static std::string SanitizeServerUrlForPublicFolder(std::string url);
  // The name of the game's folder, from the address of its folder on the server.
  static std::string GetHashedFolderName(std::string_view baseUrl);
  static std::string RemoteManifest(const std::string& baseUrl);
};

}  // namespace qs::script_rendering

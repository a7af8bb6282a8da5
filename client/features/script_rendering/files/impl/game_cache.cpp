#include "client/features/script_rendering/files/game_cache.h"

#include <array>
#include <cstdint>

#include "base/text.h"
#include "client/features/script_rendering/files/tessaline_manifest.h"

namespace qs::script_rendering {
namespace {

// Two hashes take turns with the UTF-16 units of the text. Installed clients have named their folders by it.
class LegacyTextHash {
 public:
  void Add(std::uint32_t unit) {
    std::uint32_t& hash = _hashes[_count++ % 2];
    hash = hash * 33 ^ unit;
  }
  std::uint32_t Result() const { return _hashes[0] + _hashes[1] * 1566083941u; }

 private:
  std::array<std::uint32_t, 2> _hashes{5381, 5381};
  std::size_t _count = 0;
};

}  // namespace

std::string GameCache::SanitizeServerUrlForPublicFolder(std::string url) {
  return ReplaceAll(url, kFrontendScript, "");
}

std::string GameCache::GetHashedFolderName(std::string_view baseUrl) {
  LegacyTextHash hash;
  for (const char32_t each : ToCodePoints(baseUrl.substr(0, baseUrl.find('\0')))) {
    if (each < 0x10000) {
      hash.Add(each);
    } else {
      hash.Add(0xD800 + ((each - 0x10000) >> 10));
      hash.Add(0xDC00 + (each & 0x3FF));
    }
  }
  // The smallest integer has no positive counterpart, and keeps its sign.
  const std::uint32_t result = hash.Result();
  return std::to_string(static_cast<std::int32_t>(result >> 31 ? 0 - result : result));
}

std::string GameCache::RemoteManifest(const std::string& baseUrl) {
  return baseUrl + "/resources/" + TessalineManifest::kManifestName;
}

}  // namespace qs::script_rendering

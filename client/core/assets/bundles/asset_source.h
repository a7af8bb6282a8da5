#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/core/assets/asset_sources_forward.h"
#include "client/core/assets/cache/cache_entry.h"

namespace qs::assets {

// Where a bundle comes from, where the web cache keeps it, and which other bundles it needs.
class AssetSource : public CacheEntry {
 public:
  AssetSource(std::string name, std::string url, std::string group, Hash128 hash, std::uint32_t crc,
              std::vector<std::string> dependencies = {});

  const std::vector<std::string>& Dependencies() const { return _dependencies; }

  // Ignores the group and the extension.
  bool operator==(const AssetSource& other) const;

 private:
  std::vector<std::string> _dependencies;
};

}  // namespace qs::assets

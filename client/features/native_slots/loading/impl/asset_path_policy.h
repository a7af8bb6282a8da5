#pragma once

#include <optional>
#include <string>

#include "client/core/assets/cache/cache_entry.h"
#include "engine/files/path.h"

namespace qs::native_slots {

// Knows the archives whose content is not at the top of their folder.
class IAssetPathPolicy {
 public:
  virtual ~IAssetPathPolicy() = default;
  // Returns the path that the engine needs, relative to the folder of all archives; nothing for any other archive.
  virtual std::optional<std::string> TryGetModifiedAssetPath(const assets::ICacheEntry& archive) const = 0;
};

class SharedAssetPathPolicy final : public IAssetPathPolicy {
 public:
  std::optional<std::string> TryGetModifiedAssetPath(const assets::ICacheEntry& archive) const override {
    if (!archive.Name().starts_with("Shared")) return {};
    return JoinPath(archive.Name(), "GAMES");
  }
};

class DellbrightCommonAssetPathPolicy final : public IAssetPathPolicy {
 public:
  std::optional<std::string> TryGetModifiedAssetPath(const assets::ICacheEntry& archive) const override {
    if (archive.Name() != "common") return {};
    return "common/common";
  }
};

}  // namespace qs::native_slots

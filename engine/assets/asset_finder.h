#pragma once

#include <memory>
#include <string_view>

namespace qs {

struct AssetType;
class Object;

// Resolves the asset references in templates and records.
class IAssetFinder {
 public:
  virtual ~IAssetFinder() = default;

  // Finds an asset by name or path. Returns null if it is missing or has another type.
  virtual std::shared_ptr<Object> FindAsset(std::string_view name, const AssetType& type) = 0;
};

}  // namespace qs

#pragma once

#include <memory>
#include <string_view>

namespace qs {

struct AssetType;
class Object;

// Where the references of templates and records lead.
class IAssetFinder {
 public:
  virtual ~IAssetFinder() = default;

  // By name or path; none when there is no such asset, or only one of another type.
  virtual std::shared_ptr<Object> FindAsset(std::string_view name, const AssetType& type) = 0;
};

}  // namespace qs

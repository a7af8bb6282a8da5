/*
 * Lets headers name shared source pointers and lists without the full class.
 */
#pragma once

#include <memory>
#include <vector>

namespace qs::assets {

class AssetSource;
class IBundle;

using AssetSourcePtr = std::shared_ptr<const AssetSource>;
using AssetSources = std::vector<AssetSourcePtr>;

}  // namespace qs::assets

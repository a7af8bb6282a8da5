#pragma once

#include <string>
#include <vector>

#include "base/container.h"

namespace qs::assets {

class IAssetSourceReader;

// The variant tags that this device can load. The application sets none: it chooses the texture format in the URL.
class BundleVariantRepository final : public Object {
 public:
  void SetActiveVariants(const std::vector<std::string>& tags);
  // Ignores case. A name without a tag is always supported.
  bool IsBundleSupported(const std::string& bundleName) const;

 private:
  std::vector<std::string> _activeVariants;
};

class BundleVariantResolver final : public Object {
 public:
  // Returns the name of the supported variant, or the given name if none is registered. Throws
  // InvalidOperationException if several variants are supported.
  std::string ResolveBundle(const std::string& bundleName) const;

 private:
  IAssetSourceReader& _assetSourceReader = Inject<IAssetSourceReader>();
  BundleVariantRepository& _variantRepository = Inject<BundleVariantRepository>();
};

}  // namespace qs::assets

#pragma once

#include <string>
#include <vector>

#include "engine/assets/data_asset.h"
#include "engine/device/hashes.h"
#include "engine/scene/fields.h"

namespace qs {

// Describes the bundles that were built together. A bundle whose name ends in a dot and a tag is a variant.
class BundleManifest final : public DataAsset {
 public:
  struct Entry {
    Setting<std::string> Name{"name"};
    Setting<Hash128> Hash{"hash"};
    Setting<std::vector<std::string>> Dependencies{"dependencies"};
  };
  RecordList<Entry> Bundles{"bundles"};

  std::vector<std::string> GetAllAssetBundles() const;
  std::vector<std::string> GetAllAssetBundlesWithVariant() const;
  std::vector<std::string> GetDirectDependencies(const std::string& bundle) const;
  // Includes indirect dependencies, without duplicates.
  std::vector<std::string> GetAllDependencies(const std::string& bundle) const;
  // Returns a zero hash for an unknown bundle.
  Hash128 GetAssetBundleHash(const std::string& bundle) const;

 private:
  const Entry* Find(const std::string& bundle) const;
};

void ReadSetting(const Json& json, Hash128& value);

}  // namespace qs

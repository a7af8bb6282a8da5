#pragma once

#include <string>
#include <vector>

#include "base/json.h"

namespace qs {

struct AssetKind;
class BundleContent;

// An asset of a bundle before it is loaded.
struct AssetEntry {
  std::string Path;
  std::string File;  // where its content is, unless Value holds it
  Json Value;
  const AssetKind* Kind = nullptr;
};

// What the bundle's list says, or all its files where it has none. Throws TemplateException for a list that makes no
// sense.
std::vector<AssetEntry> ListAssets(const BundleContent& content);

constexpr const char* kAssetList = "assets.json";

}  // namespace qs

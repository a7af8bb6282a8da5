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
  std::string File;  // the file with the content, unless Value holds it
  Json Value;
  const AssetKind* Kind = nullptr;
};

// Returns the entries of the bundle's asset list, or all its files if it has no list. Throws TemplateException for an
// invalid list.
std::vector<AssetEntry> ListAssets(const BundleContent& content);

constexpr const char* kAssetList = "assets.json";

}  // namespace qs

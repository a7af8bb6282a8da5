/*
 * Looks bundles up by exact name in the loaded list and follows the names of their dependencies.
 * The queries about a single bundle go through Find, and turn its null for an unknown name into an
 * empty list or a zero hash.
 */
#include "engine/assets/bundle_manifest.h"

#include <algorithm>

namespace qs {

template class KnownData<BundleManifest>;

void ReadSetting(const Json& json, Hash128& value) {
  std::string digits;
  ReadSetting(json, digits);
  value = Hash128::Parse(digits);
}

const BundleManifest::Entry* BundleManifest::Find(const std::string& bundle) const {
  const auto found =
      std::find_if(Bundles.begin(), Bundles.end(), [&](const auto& each) { return *each->Name == bundle; });
  return found == Bundles.end() ? nullptr : found->get();
}

std::vector<std::string> BundleManifest::GetAllAssetBundles() const {
  std::vector<std::string> names;
  for (const auto& each : Bundles) names.push_back(each->Name);
  return names;
}

std::vector<std::string> BundleManifest::GetAllAssetBundlesWithVariant() const {
  auto names = GetAllAssetBundles();
  std::erase_if(names, [](const std::string& name) { return name.find('.') == std::string::npos; });
  return names;
}

std::vector<std::string> BundleManifest::GetDirectDependencies(const std::string& bundle) const {
  const Entry* entry = Find(bundle);
  return entry ? *entry->Dependencies : std::vector<std::string>();
}

// The result doubles as the queue of a breadth-first search. If A needs B, and B needs C and A,
// the list grows from B to B, C.
std::vector<std::string> BundleManifest::GetAllDependencies(const std::string& bundle) const {
  auto all = GetDirectDependencies(bundle);
  // Indexed, since the loop appends to the list it walks.
  for (std::size_t i = 0; i < all.size(); ++i) {
    for (std::string& each : GetDirectDependencies(all[i])) {
      // Skipping the bundle itself and names already listed lets the search end when dependencies
      // form a circle.
      if (each != bundle && std::find(all.begin(), all.end(), each) == all.end()) all.push_back(std::move(each));
    }
  }
  return all;
}

Hash128 BundleManifest::GetAssetBundleHash(const std::string& bundle) const {
  const Entry* entry = Find(bundle);
  return entry ? *entry->Hash : Hash128();
}

}  // namespace qs

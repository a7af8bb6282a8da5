/*
 * Answers skin lookups from a map that the test fills, and records which skins were asked to be
 * cleared. The loading tasks are complete from the start and change nothing.
 */
#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/object.h"
#include "client/core/assets/feature_skins_model.h"
#include "client/gui/views/view_definition.h"

namespace qs::assets {

// Skins keyed by theme or feature, and asset: Skins["shop/ShopView"] = "skins/ShopView".
class FakeFeatureSkinsModel final : public Object, public IFeatureSkinsModel {
 public:
  std::string GetAssetPathForSkin(const views::ViewDefinition& view, std::string_view assetName) override {
    // A theme code replaces the feature name entirely: if the theme lacks the asset, the feature's
    // skin is not tried.
    return GetAssetPathForSkin(view.ThemeCode.empty() ? view.FeatureName : view.ThemeCode, assetName);
  }
  std::string GetAssetPathForSkin(std::string_view featureName, std::string_view assetName) override {
    const auto found = Skins.find(std::string(featureName) + "/" + std::string(assetName));
    return found == Skins.end() ? "" : found->second;
  }
  Task<> LoadCachedBlockingSkins() override { return Task<>::FromResult(); }
  Task<> DownloadSkins() override { return Task<>::FromResult(); }
  Task<> LoadPreloaderFeatureSkinBundle() override { return Task<>::FromResult(); }
  bool HasSkinForFeature(std::string_view featureName, std::string& bundleName) override {
    // Finds the first key at or after "shop/" in the sorted map. The slash keeps "shopping/View"
    // from counting as a skin of "shop".
    const auto next = Skins.lower_bound(std::string(featureName) + "/");
    const bool hasSkin = next != Skins.end() && next->first.starts_with(std::string(featureName) + "/");
    // The feature's own name serves as the bundle name.
    bundleName = hasSkin ? featureName : "";
    return hasSkin;
  }
  // The entry stays in Skins, so later lookups still find it.
  void ClearCorruptSkin(std::string_view featureName) override { Cleared.emplace_back(featureName); }

  std::map<std::string, std::string> Skins;
  std::vector<std::string> Cleared;
};

}  // namespace qs::assets

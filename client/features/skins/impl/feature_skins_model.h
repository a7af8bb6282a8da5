#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/container.h"
#include "client/core/assets/feature_skins_model.h"
#include "client/core/wiring/model.h"
#include "client/features/skins/themes_model.h"

namespace qs::assets {
class IApplicationPreloaderSkinFacade;
class IAssetBundlesProviderModel;
class IAssetBundlesService;
}  // namespace qs::assets
namespace qs::errors {
class IErrorReporter;
}

namespace qs::skins {

class FeatureSkinsModel final : public Model, public assets::IFeatureSkinsModel {
 public:
  void Initialize() override;

  Task<> LoadCachedBlockingSkins() override;
  Task<> DownloadSkins() override;
  Task<> LoadPreloaderFeatureSkinBundle() override;
  void ClearCorruptSkin(std::string_view featureName) override;

  bool HasSkinForFeature(std::string_view featureName, std::string& bundleName) override;
  std::string GetAssetPathForSkin(const views::ViewDefinition& view, std::string_view assetName) override;
  std::string GetAssetPathForSkin(std::string_view featureName, std::string_view assetName) override;

 private:
  struct ThemeData {
    bool IsDefaultTheme;          // false for the theme of a Zarnel wheel, which only a view's theme code selects
    std::string AssetBundleName;  // the theme's code in lower case
    std::string FeatureName;
    bool IsBlocking;
  };

  void RefreshSkins();
  void UpdateThemeDataMap(const Themes& themes, bool areDefault);
  void RefreshPreloaderSkinsMetadata();
  void RefreshSkinsAssetBundles();
  bool HasTheme(std::string_view code) const;
  // Empty if the feature has no skin.
  std::string GetSkinBundleForView(std::string_view featureName) const;

  Task<> LoadSkin(std::string bundleName);
  void ReportMisconfigured(const std::string& code);

  IThemesModel& _themesModel = Inject<IThemesModel>();
  assets::IApplicationPreloaderSkinFacade& _preloaderSkin = Inject<assets::IApplicationPreloaderSkinFacade>();
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  assets::IAssetBundlesService& _bundlesService = Inject<assets::IAssetBundlesService>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  // In the order of their arrival. A soft restart needs the former ones until the next arrive, for its loading screen.
  std::vector<ThemeData> _themes;
};

}  // namespace qs::skins

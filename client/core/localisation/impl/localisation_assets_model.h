/*
 * Declares the model that supplies texts and files from embedded and downloaded sources. Its state
 * is the locale component's asset, taken from init data, and the selected language; a download of
 * texts needs both.
 */
#pragma once

#include <memory>
#include <string>

#include "api/assets/forward.h"
#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/localisation/localisation_assets_model.h"
#include "client/core/wiring/model.h"

namespace qs::analytics {
class IQsAnalyticsModel;
}
namespace qs::assets {
class IAssetBundlesService;
class ILocalizationAssetService;
}  // namespace qs::assets
namespace qs::network {
class IDataRouterService;
}

namespace qs::localisation {

class LocalisationAssetsModel final : public Model, public ILocalisationAssetsModel {
 public:
  void Initialize() override;
  // The subscription and the cached files remain. Until new init data arrives, FindAddress finds
  // nothing and downloads end without a result.
  void Reset() override {
    _localeComponentAsset = nullptr;
    _selectedLanguage.clear();
  }

  void LoadEmbeddedLanguage(const std::string& languageCode) override;
  Task<> DownloadAssets(CancellationToken cancellation) override;
  Task<std::string> GetAsset(std::string assetName, CancellationToken cancellation) override;
  void DeleteCachedAsset() override;
  // Only stores the code. Texts change with the next DownloadAssets.
  void SetSelectedLanguage(std::string languageCode) override { _selectedLanguage = std::move(languageCode); }

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  // Logs a warning and returns an empty string if the backend lists no such file.
  std::string FindAddress(const std::string& assetName) const;
  // Throws JsonException on malformed text, after removing the cached texts.
  std::shared_ptr<LanguageTable> ParseDownloadedTexts(const std::string& text);

  assets::ILocalizationAssetService& _files = Inject<assets::ILocalizationAssetService>();
  assets::IAssetBundlesService& _assetBundles = Inject<assets::IAssetBundlesService>();
  analytics::IQsAnalyticsModel& _analytics = Inject<analytics::IQsAnalyticsModel>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  // Null before the init data, after Reset, and when the component is not configured.
  std::shared_ptr<const api::assets::ComponentAsset> _localeComponentAsset;
  // Becomes the end of the file name, such as de in Resources/main_de, so it has to match the
  // backend's spelling.
  std::string _selectedLanguage;
};

}  // namespace qs::localisation

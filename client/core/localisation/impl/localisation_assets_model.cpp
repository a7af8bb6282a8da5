/*
 * Loads the localised texts and the other files of the locale component. The init data supplies
 * that component, whose root path and file list give the address of each download. Embedded texts
 * need no init data, and downloaded ones reach listeners through the same event. DownloadAssets
 * therefore has to come after both the init data and SetSelectedLanguage.
 */
#include "client/core/localisation/impl/localisation_assets_model.h"

#include "api/assets/records.h"
#include "api/init/records.h"
#include "base/json.h"
#include "base/log/log.h"
#include "base/promise.h"
#include "base/text.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/localization_asset_service.h"
#include "client/core/device/language_util.h"
#include "client/core/network/data_router.h"

namespace qs::localisation {
namespace {

constexpr const char* kTextAssetName = "Resources/main";
constexpr const char* kLobbyComponentName = "locale";
// Each request deletes the other files of its group. In one group, the texts and another file would delete each other,
// and every start would download both.
constexpr const char* kGroupName = "Locale";
constexpr const char* kOtherFilesGroupName = "LocaleFiles";
constexpr const char* kEnglish = "en";

// Returns the first match or null. The pointer is borrowed from the list, so it must not be kept
// longer than the init data.
const api::assets::LobbyComponentJson* Find(const std::vector<std::shared_ptr<api::assets::ILobbyComponentJson>>& all) {
  for (const auto& each : all) {
    if (each && each->ComponentName == kLobbyComponentName) return each.get();
  }
  return nullptr;
}

}  // namespace

void LocalisationAssetsModel::Initialize() {
  _dataRouter.Subscribe<api::init::IInitData>({this, &LocalisationAssetsModel::OnInitData});
}

void LocalisationAssetsModel::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  const api::assets::LobbyComponentJson* locale =
      data->LobbyComponentsJson ? Find(*data->LobbyComponentsJson) : nullptr;
  // Assigned even if the component is absent, so that no address is built from the file list of
  // earlier init data.
  _localeComponentAsset = locale ? locale->ComponentAsset : nullptr;
  if (locale) return;
  Log::Warn(this, "Cannot load localisation! {0} lobby component is not configured", kLobbyComponentName);
}

void LocalisationAssetsModel::LoadEmbeddedLanguage(const std::string& languageCode) {
  auto texts = LocalizationDeserialization::LoadLocales(languageCode);
  if (!texts) texts = LocalizationDeserialization::LoadLocales(kEnglish);
  if (texts) return LocalizationTextLoaded(texts);
  // The client still starts, and shows keys instead of texts.
  BasePromise::OnCallbackException(
      std::make_exception_ptr(Exception(std::string("No locale found for language: ") + kEnglish)));
}

Task<> LocalisationAssetsModel::DownloadAssets(CancellationToken cancellation) {
  _analytics.LogLocalisationUpdate(device::LanguageUtil::GetIETFSystemLanguage(), _selectedLanguage);
  const std::string address = FindAddress(Format("{0}_{1}", kTextAssetName, _selectedLanguage));
  // An unlisted file is no failure: no event is raised, and the texts loaded before stay in use.
  if (address.empty()) co_return;
  const std::string text = co_await _files.RequestAssetAsync(kGroupName, address, true, std::move(cancellation));
  // Parsing comes first. If it throws, listeners receive nothing and keep their current texts.
  LocalizationTextLoaded(ParseDownloadedTexts(text));
}

// The texts have no checksum, so the cache keeps a corrupt file. It would then fail every start.
std::shared_ptr<LanguageTable> LocalisationAssetsModel::ParseDownloadedTexts(const std::string& text) {
  try {
    return LocalizationDeserialization::DeserializeLocalisation(text);
  } catch (const JsonException&) {
    _assetBundles.DeleteOldAssetBundles(kGroupName, {});
    // The current download still fails for the caller. Errors of the request itself do not pass
    // through here, so they leave the cache alone.
    throw;
  }
}

Task<std::string> LocalisationAssetsModel::GetAsset(std::string assetName, CancellationToken cancellation) {
  const std::string address = FindAddress(assetName);
  // Callers cannot tell an unlisted file from an empty one, as both give an empty string.
  if (address.empty()) co_return "";
  co_return co_await _files.RequestAssetAsync(kOtherFilesGroupName, address, true, std::move(cancellation));
}

// Affects the files of GetAsset only; the downloaded texts are in the other group and stay cached.
void LocalisationAssetsModel::DeleteCachedAsset() { _assetBundles.DeleteOldAssetBundles(kOtherFilesGroupName, {}); }

std::string LocalisationAssetsModel::FindAddress(const std::string& assetName) const {
  if (_localeComponentAsset) {
    for (const auto& file : _localeComponentAsset->AssetFiles) {
      if (!file || file->Name != assetName) continue;
      // A file Resources/main_de of type json under the root path r gives
      // r/Resources/main_de.json. With a blank type there is no dot either.
      const std::string extension = Trim(file->Type).empty() ? "" : "." + file->Type;
      return _localeComponentAsset->RootPath + "/" + file->Name + extension;
    }
  }
  Log::Warn(this, "Lobby component doesn't have asset: {0}. Using local", assetName);
  return "";
}

}  // namespace qs::localisation

#include "client/features/skins/impl/feature_skins_model.h"

#include <algorithm>

#include "api/shared/records.h"
#include "base/text.h"
#include "client/core/assets/application_preloader_skin_facade.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/asset_file_name.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/assets/feature_skin_errors.h"
#include "client/core/errors/error_reporter.h"
#include "client/gui/views/view_definitions.h"

namespace qs::skins {
namespace {

constexpr const char* kSkinGroup = assets::AssetGroups::FeatureSkins;
constexpr char kThemeCodeSeparator = '_';

const std::string& PreloaderFeatureName() { return views::ViewDefinitions::ApplicationPreloader->FeatureName; }

// Empty for a code without a separator.
std::string GetFeatureName(const std::string& code) {
  const std::size_t separator = code.find(kThemeCodeSeparator);
  return separator == std::string::npos ? "" : code.substr(0, separator);
}

std::string BundleNameOf(const std::string& codeOrUrl) { return ToLower(assets::AssetFileName(codeOrUrl)); }

}  // namespace

void FeatureSkinsModel::Initialize() { _themesModel.ThemesUpdated += {this, &FeatureSkinsModel::RefreshSkins}; }

void FeatureSkinsModel::RefreshSkins() {
  _themes.clear();
  UpdateThemeDataMap(_themesModel.DefaultThemes(), true);
  UpdateThemeDataMap(_themesModel.AdditionalThemes(), false);
  RefreshPreloaderSkinsMetadata();
  RefreshSkinsAssetBundles();
}

void FeatureSkinsModel::UpdateThemeDataMap(const Themes& themes, bool areDefault) {
  for (const auto& theme : themes) {
    if (HasTheme(theme->Code)) continue;
    if (theme->Code.find(kThemeCodeSeparator) == std::string::npos) ReportMisconfigured(theme->Code);
    _themes.push_back({.IsDefaultTheme = areDefault,
                       .AssetBundleName = ToLower(theme->Code),
                       .FeatureName = GetFeatureName(theme->Code),
                       .IsBlocking = theme->DownloadStrategy == api::shared::ThemeDownloadStrategy::Blocking});
  }
}

void FeatureSkinsModel::RefreshPreloaderSkinsMetadata() {
  _preloaderSkin.ClearCachedTemplateSkinName();
  for (const auto& theme : _themesModel.DefaultThemes()) {
    if (GetFeatureName(theme->Code) != PreloaderFeatureName()) continue;
    _preloaderSkin.CacheTemplateSkinName(_bundles.GetPathForBundle(kSkinGroup, ToLower(theme->Code)));
  }
}

void FeatureSkinsModel::RefreshSkinsAssetBundles() {
  std::vector<std::string> stale = _bundles.GetAllAssetBundles(kSkinGroup);
  std::erase_if(stale, [this](const std::string& name) { return HasTheme(name); });
  if (!stale.empty()) _bundles.DeleteAssetBundlesInGroup(kSkinGroup, stale);
}

bool FeatureSkinsModel::HasTheme(std::string_view code) const {
  return std::ranges::find(_themes, ToLower(code), &ThemeData::AssetBundleName) != _themes.end();
}

std::string FeatureSkinsModel::GetSkinBundleForView(std::string_view featureName) const {
  for (const ThemeData& theme : _themes) {
    if (theme.IsDefaultTheme && theme.FeatureName == featureName) return theme.AssetBundleName;
  }
  return {};
}

bool FeatureSkinsModel::HasSkinForFeature(std::string_view featureName, std::string& bundleName) {
  bundleName = GetSkinBundleForView(featureName);
  return !Trim(bundleName).empty() && _bundles.IsAssetBundleLoaded(bundleName);
}

std::string FeatureSkinsModel::GetAssetPathForSkin(std::string_view featureName, std::string_view assetName) {
  std::string bundleName;
  if (!HasSkinForFeature(featureName, bundleName)) return {};
  return _bundles.GetAssetLocation(bundleName, std::string(assetName));
}

// The loading screen's theme code is its bundle's URL, since no source is known when it opens.
std::string FeatureSkinsModel::GetAssetPathForSkin(const views::ViewDefinition& view, std::string_view assetName) {
  const std::string& code = view.ThemeCode;
  if (Trim(code).empty()) return GetAssetPathForSkin(view.FeatureName, assetName);
  if (!_bundles.IsAssetBundleLoaded(ToLower(code)) && !_bundlesService.IsCached(kSkinGroup, code)) return {};
  return _bundles.GetAssetLocation(BundleNameOf(code), std::string(assetName));
}

void FeatureSkinsModel::ClearCorruptSkin(std::string_view featureName) {
  if (featureName == PreloaderFeatureName()) _preloaderSkin.ClearCachedTemplateSkinName();
  const std::string bundleName = GetSkinBundleForView(featureName);
  if (!Trim(bundleName).empty()) _bundles.DeleteAssetBundlesInGroup(kSkinGroup, {bundleName});
}

// Both loops go over a copy, because new init data can add themes while a skin loads.
Task<> FeatureSkinsModel::LoadCachedBlockingSkins() {
  for (const ThemeData& theme : std::vector(_themes)) {
    if (theme.IsBlocking && _bundles.IsBundleCached(kSkinGroup, theme.AssetBundleName))
      co_await LoadSkin(theme.AssetBundleName);
  }
}

Task<> FeatureSkinsModel::DownloadSkins() {
  for (const ThemeData& theme : std::vector(_themes)) {
    if (!_bundles.IsAssetBundleLoaded(theme.AssetBundleName)) co_await LoadSkin(theme.AssetBundleName);
  }
}

Task<> FeatureSkinsModel::LoadSkin(std::string bundleName) {
  try {
    co_await _bundles.LoadBundle(kSkinGroup, bundleName);
  } catch (...) {
    _errorReporter.ReportNewRelicHandledException(
        assets::FeatureSkinErrors::BundleLoadFailed().CloneWithException(std::current_exception()),
        errors::ErrorSeverity::Silent);
  }
}

// A skin that crashes the client would do so at every start, before the backend could withdraw it. The stored flag
// breaks that loop.
Task<> FeatureSkinsModel::LoadPreloaderFeatureSkinBundle() {
  const std::string path = _preloaderSkin.GetLoadingScreenNameWithPath();
  if (path.empty() || !_bundlesService.IsCached(kSkinGroup, path)) co_return;
  if (_preloaderSkin.GetPreloaderLoadAttemptedStatus()) {
    _preloaderSkin.ClearCachedTemplateSkinName();
    _preloaderSkin.ResetPrelaoderBundleLoadAttemptedStatus();
    co_return;
  }
  const std::string bundleName = BundleNameOf(path);
  _bundlesService.SkipUnloadingForBundle(bundleName);
  _preloaderSkin.SetPreloaderBundleLoadAttemptedStatus();
  try {
    co_await _bundlesService.FetchBundle(bundleName, path, kSkinGroup);
    _preloaderSkin.ResetPrelaoderBundleLoadAttemptedStatus();
  } catch (...) {
    ReportMisconfigured(bundleName);
  }
}

void FeatureSkinsModel::ReportMisconfigured(const std::string& code) {
  const auto failure = std::make_exception_ptr(Exception("ThemeCode Misconfigured: " + code));
  _errorReporter.ReportNewRelicHandledException(
      assets::FeatureSkinErrors::LoadFeatureSkinError().CloneWithException(failure), errors::ErrorSeverity::Silent);
}

}  // namespace qs::skins

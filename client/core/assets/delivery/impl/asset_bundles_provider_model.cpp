/*
 * Picks the source of the asset bundles from the init data and passes requests for bundles to the
 * bundle service, with the paths that this source gives. Creating the model clears cached groups
 * if the application or the engine has a new version. Initialize subscribes to the init data,
 * whose arrival sets the source type and the provider. Until then, whatever needs a path fails,
 * while unloading and the queries for cached bundles and loaded assets give an empty answer. The
 * two UntilThere methods repeat failed fetches in the background until one succeeds or Reset ends
 * the run.
 */
#include "client/core/assets/delivery/impl/asset_bundles_provider_model.h"

#include <utility>

#include "api/init/records.h"
#include "base/enum_name.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/assets/bundles/asset_management_exceptions.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/network/data_router.h"
#include "engine/device/device.h"
#include "engine/platform.h"
#include "engine/waits.h"

namespace qs::assets {
namespace {

constexpr const char* kProjectVersionKey = "ApplicationProjectVersion";
constexpr const char* kEngineVersionKey = "ApplicationEngineVersion";
constexpr const char* kSourceExperimentName = "asset_bundle_source";
constexpr const char* kDefaultSourceVariant = "default_source";
const TimeSpan kPauseAfterFailure = TimeSpan::FromSeconds(30);

// Returns whether the stored version was missing or different.
bool UpdateStoredVersion(app::IPersistentStoreModel& store, const char* key, const std::string& version) {
  std::string stored;
  if (store.GetValueWithKey(key, stored) && stored == version) return false;
  store.AddOrUpdateKeyAndValue(key, version);
  return true;
}

}  // namespace

AssetBundlesProviderModel::AssetBundlesProviderModel() {
  auto& store = Inject<app::IPersistentStoreModel>();
  const DeviceFacts& facts = Platform::Get<IDevice>().Facts;
  // Both versions are compared and stored before the results are combined. Inside one `||`, a new
  // application version would skip the engine's update, and the next start would delete the groups
  // again.
  const bool isNewApplication = UpdateStoredVersion(store, kProjectVersionKey, facts.ApplicationVersion);
  const bool isNewEngine = UpdateStoredVersion(store, kEngineVersionKey, facts.EngineVersion);
  if (isNewApplication || isNewEngine) DeleteRemoteGroups();
}

void AssetBundlesProviderModel::DeleteRemoteGroups() {
  for (const std::string group : AssetGroups::Remote) {
    // The lobby's group stays on disk even after an update.
    if (group == AssetGroups::LobbyAssets) continue;
    try {
      _service.DeleteCachedGroup(group, true);
    } catch (const IoException& failure) {
      // One file that cannot be deleted must not stop the start, nor keep the other groups.
      Log::Warn(this, "Cannot delete the cached group {0}: {1}", group, failure.Message());
    }
  }
}

void AssetBundlesProviderModel::Initialize() {
  _dataRouter.Subscribe<api::init::IInitData>({this, &AssetBundlesProviderModel::OnInitData});
}

void AssetBundlesProviderModel::Reset() {
  // The new run is in place before the old one is cancelled, so code that the cancellation wakes
  // already sees the new one. Fetches under way hold a token of the old run and will not schedule
  // a retry.
  std::exchange(_run, {}).Cancel();
  // Retries cancelled during their pause do not get to erase their entries. Entries left here
  // would block later retries of the same bundles.
  _missing.clear();
}

void AssetBundlesProviderModel::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  // Must come before MakeProvider, which reads the source type from the field. A later init data
  // replaces both.
  _sourceType = ChooseSource(*data);
  _provider = MakeProvider(*data);
  Log::Debug(this, "AssetBundle Provider source : {0}", EnumName(_sourceType));
}

AssetBundleSourceType AssetBundlesProviderModel::ChooseSource(const api::init::InitData& data) const {
  const std::string variant = app::AbTestExtension::GetAbTestVariantByKey(data.AbTesting, kSourceExperimentName);
  // A blank variant and "default_source" both mean the configured source. Another name is looked
  // up, and an unknown one is reported and also ends at the configured source.
  if (Trim(variant).empty() || variant == kDefaultSourceVariant) return _configuration.AssetBundleSourceType;
  try {
    return app::GetAssetBundleSourceType(variant);
  } catch (const ArgumentOutOfRangeException&) {
    // Throwing would keep the init data from all later subscribers.
    _errorReporter.ReportNewRelicHandledException(
        errors::Error::GenericError().CloneWithException(std::current_exception()), errors::ErrorSeverity::Silent);
    return _configuration.AssetBundleSourceType;
  }
}

std::unique_ptr<AssetBundleProvider> AssetBundlesProviderModel::MakeProvider(const api::init::InitData& data) const {
  switch (_sourceType) {
    case AssetBundleSourceType::StreamingAssets:
      return std::make_unique<StreamingAssetsBundleProvider>();
    case AssetBundleSourceType::CDN:
      // Without lobby components in the init data, the provider gets a default-constructed set.
      return std::make_unique<CdnAssetBundleProvider>(
          _variants, data.LobbyComponentsJson.value_or(CdnAssetBundleProvider::Components()));
    case AssetBundleSourceType::GoogleCloudStorage:
      return std::make_unique<GoogleCloudStorageBundleProvider>(_configuration, _variants);
    default:
      return std::make_unique<EditorAssetsBundleProvider>();
  }
}

const AssetBundleProvider& AssetBundlesProviderModel::Provider() const {
  // Methods that must work before the init data test `_provider` themselves and do not call this.
  if (!_provider) throw InvalidOperationException("The source of the bundles is not known before the init data");
  return *_provider;
}

Task<> AssetBundlesProviderModel::LoadBundle(std::string bundleGroup, std::string bundleName, ProgressSink progress,
                                             CancellationToken token) {
  // The path is worked out inside the coroutine, so a missing provider shows up as a failure of
  // the task, not as a throw from the call.
  co_await _service.FetchBundle(bundleName, GetPathForBundle(bundleGroup, bundleName), bundleGroup, progress, token);
}

Task<> AssetBundlesProviderModel::DownloadAssetBundle(std::string bundleGroup, std::string bundleName,
                                                      ProgressSink progress, CancellationToken token) {
  co_await _service.PreFetchExternalBundle(bundleName, GetPathForBundle(bundleGroup, bundleName), bundleGroup, progress,
                                           token);
}

Task<> AssetBundlesProviderModel::LoadUntilThere(std::string bundleGroup, std::string bundleName,
                                                 ProgressSink progress) {
  // The flag chooses between LoadBundle and DownloadAssetBundle, and it stays with the bundle
  // through all retries.
  return FetchUntilThere({std::move(bundleGroup), std::move(bundleName), true}, std::move(progress));
}

Task<> AssetBundlesProviderModel::DownloadUntilThere(std::string bundleGroup, std::string bundleName) {
  return FetchUntilThere({std::move(bundleGroup), std::move(bundleName), false}, {});
}

// The caller's task stands for the first attempt alone. If that fails, the caller gets the
// exception, and the retries go on without the caller and without progress.
Task<> AssetBundlesProviderModel::FetchUntilThere(Wanted bundle, ProgressSink progress) {
  // Taken before the first wait, because Reset replaces `_run`. Afterwards this copy still tells
  // whether the run of this fetch has ended.
  const CancellationToken run = _run.Token();
  try {
    co_await (bundle.IsToLoad ? LoadBundle(bundle.Group, bundle.Name, progress, {})
                              : DownloadAssetBundle(bundle.Group, bundle.Name, progress, {}));
  } catch (...) {
    // The insertion succeeds once per waiting bundle. If two callers fail for the same one, the
    // first starts the pause and the second finds the entry and starts nothing. The check for
    // cancellation comes first, so an old run adds nothing to the set after Reset.
    if (!run.IsCancelled() && _missing.insert(bundle).second) Spawn(FetchLater(bundle));
    throw;
  }
}

Task<> AssetBundlesProviderModel::FetchLater(Wanted bundle) {
  co_await Delay(kPauseAfterFailure, _run.Token());
  // Must come before the new attempt. If the entry were still there, a second failure could not be
  // inserted, and the retries would end. So a bundle that fails at 0 seconds is tried again after
  // 30, and after another 30 if that fails too.
  _missing.erase(bundle);
  // The failure can be ignored here, because FetchUntilThere has already arranged the next
  // attempt.
  FetchUntilThere(std::move(bundle), {}).Ignore();
}

void AssetBundlesProviderModel::UnloadBundle(const std::string&, const std::string& bundleName) {
  // The service finds the bundle by its name alone, so the group is not used.
  if (_provider) _service.UnloadBundle(bundleName, true, true);
}

bool AssetBundlesProviderModel::IsAssetBundleLoaded(const std::string& bundleName) const {
  return _service.AreBundlesLoaded({bundleName});
}

Task<std::shared_ptr<Object>> AssetBundlesProviderModel::LoadAsset(AssetType type, std::string bundleGroup,
                                                                   std::string bundleName, std::string assetName,
                                                                   ProgressSink progress, CancellationToken token) {
  // Stands outside the try block, so a failure to load the bundle itself reaches the caller
  // unchanged. Progress covers this step and not the loading of the asset.
  co_await LoadBundle(bundleGroup, bundleName, progress, token);
  try {
    co_return co_await _service.LoadAssetAsync(GetAssetLocation(bundleName, assetName), type, token, {});
  } catch (const BundleNotCachedException&) {
    // The library takes a name that no bundle lists for the name of a bundle.
    throw ArgumentException("Unable to find asset: " + assetName, std::current_exception());
  }
}

std::shared_ptr<Object> AssetBundlesProviderModel::GetLoadedAsset(const AssetType& type, const std::string& bundleName,
                                                                  const std::string& assetName) {
  // Does not fetch the bundle, unlike LoadAsset. The result is null before the init data.
  return _provider ? _service.LoadAsset(GetAssetLocation(bundleName, assetName), type) : nullptr;
}

std::string AssetBundlesProviderModel::GetAssetLocation(const std::string& bundleName,
                                                        const std::string& assetName) const {
  return _service.GetAssetLocation(bundleName, assetName);
}

bool AssetBundlesProviderModel::IsBundleCached(const std::string& bundleGroup, const std::string& bundleName) const {
  // The test of `_provider` must come first, since GetPathForBundle throws without one. Before the
  // init data the answer is false.
  return _provider && _service.IsCached(bundleGroup, GetPathForBundle(bundleGroup, bundleName));
}

std::vector<std::string> AssetBundlesProviderModel::GetAllAssetBundles(const std::string& bundleGroup) const {
  // Needs no path and so works before the init data, as does DeleteAssetBundlesInGroup.
  return _service.GetAllAssetBundles(bundleGroup);
}

void AssetBundlesProviderModel::DeleteAssetBundlesInGroup(const std::string& bundleGroup,
                                                          const std::vector<std::string>& bundleNames) {
  _service.DeleteAssetBundlesInGroup(bundleGroup, bundleNames);
}

std::string AssetBundlesProviderModel::GetPathForBundle(const std::string& bundleGroup,
                                                        const std::string& bundleName) const {
  return Provider().GetPathForBundle(bundleGroup, bundleName);
}

std::string AssetBundlesProviderModel::GetRootPathForBundleGroup(const std::string& bundleGroup) const {
  // Throws InvalidOperationException before the init data, as GetPathForBundle does.
  return Provider().GetRootPathForGroup(bundleGroup);
}

}  // namespace qs::assets

/*
 * Loads assets and bundles by coordinating the bundle manager, the source and location
 * repositories, the bundle cache and the web cache on disk. A bundle needs a registered source
 * before it can be fetched, and once it is loaded, OnBundleLoaded lists its asset locations and
 * raises AssetBundleLoaded. Asset requests first try what the package itself offers and go to the
 * bundle manager only when FindPackaged returns null. Sources and locations are dropped together
 * through ForgetSource. The methods that list or delete by group work on the web cache and leave
 * loaded bundles alone.
 */
#include "client/core/assets/delivery/impl/asset_bundles_service.h"

#include <algorithm>

#include "base/log/log.h"
#include "base/text.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/assets/bundles/asset_bundle_manager.h"
#include "client/core/assets/bundles/asset_location.h"
#include "client/core/assets/bundles/asset_management_exceptions.h"
#include "client/core/assets/bundles/asset_source_repository.h"
#include "client/core/assets/bundles/bundle.h"
#include "client/core/assets/bundles/bundle_cache.h"
#include "client/core/assets/bundles/bundle_source.h"
#include "client/core/assets/caching.h"
#include "client/core/assets/delivery/embedded_bundles.h"
#include "client/core/assets/delivery/impl/asset_bundles_analytics.h"
#include "client/core/assets/delivery/impl/cached_group.h"
#include "client/core/assets/delivery/skeleton_source.h"
#include "engine/assets/assets.h"
#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/platform.h"
#include "engine/scene/game_object.h"
#include "engine/waits.h"

namespace qs::assets {

// The injected references are initialized before this body runs, so the extension can already call
// back into this service.
AssetBundlesService::AssetBundlesService() { AssetBundlesServiceQsExtension::LoadEmbeddedBundle(*this); }

// Unloads the bundles that came from a remote source, together with their assets but not their
// dependencies. Local bundles, those named in _skipBundleUnloading and those without a registered
// BundleSource stay loaded.
void AssetBundlesService::Reset() {
  for (const std::string& name : _assetBundleManager.GetLoadedBundleNames()) {
    const auto source = _sources.TryGetSource<const BundleSource>(name);
    if (source && !source->IsLocal() && !_skipBundleUnloading.contains(name)) UnloadBundle(name, true, false);
  }
}

// Turns every failure into a logged null, so callers must check the result. LoadAssetAsync
// rethrows instead.
std::shared_ptr<Object> AssetBundlesService::LoadAsset(std::string_view location, const AssetType& type) {
  try {
    if (auto packaged = FindPackaged(std::string(location), type)) return packaged;
    return _assetBundleManager.LoadAsset(std::string(location), type);
  } catch (...) {
    Log::Warn(this, "Asset has been loading failed {0} {1}", location, std::current_exception());
    return nullptr;
  }
}

Task<std::shared_ptr<Object>> AssetBundlesService::LoadAssetAsync(std::string location, AssetType type,
                                                                  CancellationToken token, ProgressSink progress) {
  try {
    // FindPackaged loads built-in assets synchronously, so what the asset refers to is awaited
    // beforehand.
    co_await Assets::Current().BuiltIn().LoadReferences(location, token);
    const auto packaged = FindPackaged(location, type);
    if (!packaged) co_return co_await _assetBundleManager.LoadAssetAsync(location, type, progress, token);
    // A packaged asset is already at hand here. Waiting for a frame gives the token a chance to
    // cancel, and the progress has to be completed by hand because the bundle manager, which
    // otherwise gets the sink, is bypassed.
    co_await NextFrame(token);
    progress(1);
    co_return packaged;
  } catch (...) {
    Log::Warn(this, "Asset loading failed {0} {1}", location, std::current_exception());
    // The caller must see the failure, which includes a cancellation thrown by one of the awaits.
    throw;
  }
}

// An asset's full path in a bundle always selects that bundle. For a name, the built-in assets come first, then the
// bundles, then a skeleton. A skin repeats the names of the default templates, so it must not answer for them.
std::shared_ptr<Object> AssetBundlesService::FindPackaged(const std::string& location, const AssetType& type) const {
  const auto listed = _locations.ParseAssetLocation(location);
  const bool isInLoadedBundle = listed && _bundleCache.IsCached(listed->BundleName);
  // True only if the request was the full path and not just a name, in any letter case. If the
  // repository has no location for the pair, the empty optional equals no string and the search
  // goes on below.
  if (isInLoadedBundle && _locations.GetAssetLocation(listed->BundleName, listed->AssetName) == ToLower(location)) {
    return nullptr;
  }
  if (auto builtIn = Assets::Current().BuiltIn().Load(location, type)) return builtIn;
  // Null sends the caller to the bundle manager. For a skin the search continues, so that a
  // skeleton can answer for a default template before the skin does.
  if (isInLoadedBundle && !IsSkin(listed->BundleName)) return nullptr;
  const std::shared_ptr<Object> skeleton = _skeletons.Grow(location);
  // A skeleton of the wrong type counts as none, which leaves the request to the bundles.
  return skeleton && type.Fits(skeleton) ? skeleton : nullptr;
}

// A bundle without a registered source is not taken for a skin.
bool AssetBundlesService::IsSkin(const std::string& bundleName) const {
  const auto source = _sources.TryGetSource<const AssetSource>(bundleName);
  return source && source->Group() == AssetGroups::FeatureSkins;
}

void AssetBundlesService::UnloadAsset(const std::string& location) {
  _assetBundleManager.UnloadAssets(IAssetBundleManager::Names{location});
}

std::string AssetBundlesService::GetAssetLocation(const std::string& bundleName, const std::string& assetName) const {
  // The repository may answer with a location in a bundle other than the one asked for, so the
  // result is parsed again to see which bundle it belongs to.
  const auto location = _locations.GetAssetLocation(bundleName, assetName);
  const auto listed = location ? _locations.ParseAssetLocation(*location) : std::nullopt;
  // What one skin lacks must come from the default templates, not from another skin.
  const bool isInOtherSkin = listed && listed->BundleName != bundleName && IsSkin(listed->BundleName);
  // The bare name is still usable as a location: LoadAsset then searches for it by name, with the
  // built-in assets first.
  return location && !isInOtherSkin ? *location : assetName;
}

Task<> AssetBundlesService::FetchBundle(std::string bundleName, std::string url, std::string group,
                                        ProgressSink progress, CancellationToken token) {
  // Reported before the source is registered, so that an empty URL, for which RegisterSource
  // throws, still counts as a started and failed download.
  _analytics.ReportDownloadStarted(bundleName);
  try {
    const AssetSourcePtr source = RegisterSource(bundleName, url, group);
    co_await _assetBundleManager.FetchBundlesSingle(progress, token, {bundleName});
    OnBundleLoaded(*_bundleCache.Get(bundleName), *source);
  } catch (...) {
    Log::Warn(this, "AssetBundle loading failed {0} {1}", bundleName, std::current_exception());
    _analytics.ReportDownloadFail(bundleName);
    throw;
  }
}

// Brings the bundle into the bundle cache's storage without calling OnBundleLoaded. Its asset
// locations are therefore not listed and AssetBundleLoaded is not raised.
Task<> AssetBundlesService::PreFetchExternalBundle(std::string bundleName, std::string url, std::string group,
                                                   ProgressSink progress, CancellationToken token) {
  _analytics.ReportDownloadStarted(bundleName);
  try {
    const AssetSourcePtr source = RegisterSource(bundleName, url, group);
    // RegisterSource may return a source that was registered earlier for the same URL under
    // another name. The bundle cache is asked by name, so the registered name has to be used from
    // here on.
    bundleName = source->Name();
    co_await _bundleCache.Prefetch(bundleName, progress, token);
  } catch (...) {
    Log::Warn(this, "AssetBundle downloading failed {0} {1}", bundleName, std::current_exception());
    _analytics.ReportDownloadFail(url);
    throw;
  }
}

Task<std::shared_ptr<IBundle>> AssetBundlesService::FetchExternalBundle(AssetSourcePtr source, ProgressSink progress,
                                                                        CancellationToken token) {
  _analytics.ReportDownloadStarted(source->Name());
  AddSources({source});
  try {
    const auto bundle = co_await _bundleCache.Fetch(source->Name(), progress, token);
    // Only a raw bundle reader can tell OnBundleLoaded which assets the bundle has. Any other kind
    // is treated as a failed load before its locations or the event are touched.
    if (!dynamic_cast<const IRawBundleReader*>(bundle.get())) {
      throw InvalidCastException("The bundle " + source->Name() + " was not read from a file");
    }
    OnBundleLoaded(*bundle, *source);
    co_return bundle;
  } catch (...) {
    Log::Warn(this, "AssetBundle has been loading failed {0} {1}", source->Name(), std::current_exception());
    _analytics.ReportDownloadFail(source->Url());
    throw;
  }
}

// Blocks until the bundle is loaded. A failure is logged and rethrown, without a failed download
// being reported.
void AssetBundlesService::LoadEmbeddedAssetBundleSync(const std::string& bundleName, const std::string& url,
                                                      const std::string& group) {
  _analytics.ReportLoadEmbeddedAssetBundle(bundleName, false);
  const AssetSourcePtr source = RegisterSource(bundleName, url, group);
  try {
    _assetBundleManager.LoadEmbeddedBundlesSingle({bundleName});
    OnBundleLoaded(*_bundleCache.Get(bundleName), *source);
  } catch (...) {
    Log::Warn(this, "Embedded AssetBundle has been loading failed {0} {1}", bundleName, std::current_exception());
    throw;
  }
}

// The common end of each successful load. The locations are added before AssetBundleLoaded is
// raised, so that its listeners can already look up assets of the new bundle. For a bundle that is
// not a raw reader, the repository gets a null bundle.
void AssetBundlesService::OnBundleLoaded(const IBundle& bundle, const AssetSource& source) {
  Log::Debug(this, "AssetBundle has been loaded successfully {0}", source.Name());
  const auto* reader = dynamic_cast<const IRawBundleReader*>(&bundle);
  _locations.AddAssetLocations(reader ? reader->RawBundle().get() : nullptr, source.Name());
  _analytics.ReportDownloadEnded(source.Name(), source.Url());
  AssetBundleLoaded();
}

// The source and the asset locations stay registered, so the bundle can be fetched again by its
// name.
void AssetBundlesService::UnloadBundle(const std::string& bundleName, bool unloadAllAssets, bool unloadDependencies) {
  _assetBundleManager.UnloadBundles(unloadAllAssets, unloadDependencies, {bundleName});
}

// Unlike UnloadBundle, this also forgets the source and goes straight to the bundle cache.
void AssetBundlesService::UnloadFetchedExternalBundle(const std::string& bundleName) {
  ForgetSource(bundleName);
  _bundleCache.UnloadBundle(bundleName, false);
}

bool AssetBundlesService::AreBundlesLoaded(const std::vector<std::string>& bundleNames) const {
  return _assetBundleManager.AreBundlesLoaded(bundleNames);
}

AssetSourcePtr AssetBundlesService::RegisterSource(const std::string& bundleName, const std::string& url,
                                                   const std::string& group) {
  // A group without a base path gives an empty URL.
  if (url.empty()) throw AssetSourceNotFoundException(bundleName);
  // The URL alone decides whether a source is known, ignoring letter case. The returned source can
  // therefore have another name or group than the arguments.
  if (auto known = GetBundleSource(url)) return known;
  // The hash comes from the URL, so a bundle that moves to another URL also gets another cache
  // version. DeleteOldAssetBundles builds its entries with the same hash and the same 0; change
  // both together, or it will delete files that are still wanted.
  const auto source = std::make_shared<BundleSource>(
      bundleName, AssetManagementUtils::GetBundleInvariantName(bundleName), url, group, Hash128::Of(url), 0);
  AddSources({source});
  return source;
}

// New init data can move a bundle to another URL. A loaded bundle keeps its source until it is fetched again after
// being unloaded.
void AssetBundlesService::AddSources(const AssetSources& sources) {
  for (const AssetSourcePtr& source : sources) {
    const auto current = _sources.TryGetSource<const AssetSource>(source->Name());
    // Three cases: an unknown or equal source is simply added, a different one for a loaded bundle
    // is skipped, and a different one for an unloaded bundle replaces the old source along with
    // its asset locations.
    if (current && *current != *source) {
      if (_bundleCache.IsCached(source->Name())) continue;
      ForgetSource(source->Name());
    }
    _sources.AddSources({source});
  }
}

void AssetBundlesService::RemoveSources(bool unloadBundle, const AssetSourcePtr& source) {
  // The lookup must precede ForgetSource, after which the URL might no longer be found. It goes by
  // URL because the bundle may be registered under a name other than that of the given source.
  const AssetSourcePtr registered = unloadBundle ? GetBundleSource(source->Url()) : nullptr;
  // Assets already taken from the bundle stay alive, and so do its dependencies.
  if (registered) UnloadBundle(registered->Name(), false, false);
  ForgetSource(source->Name());
}

// Both repositories are cleared together, since a location left behind would lead to a bundle that
// has no source.
void AssetBundlesService::ForgetSource(const std::string& bundleName) {
  _sources.RemoveSources(std::vector{bundleName});
  _locations.RemoveAssetLocations(bundleName);
}

// A linear search in which the first match wins. Returns null if no source has the URL.
AssetSourcePtr AssetBundlesService::GetBundleSource(std::string_view url) const {
  for (const AssetSourcePtr& source : _sources.GetAllSources()) {
    if (EqualsIgnoreCase(source->Url(), url)) return source;
  }
  return nullptr;
}

// Asks the web cache on disk. This differs from _bundleCache.IsCached, which tells whether a
// bundle is loaded.
bool AssetBundlesService::IsCached(const std::string& group, const std::string& url) const {
  try {
    return _caching.IsCached(CachedGroup(_caching, group).EntryOf(url));
  } catch (const IoException&) {
    return false;  // the name leads out of the cache, so nothing was ever stored under it
  }
}

std::vector<std::string> AssetBundlesService::GetAllAssetBundles(const std::string& group) const {
  return CachedGroup(_caching, group).BundleFolderNames();
}

void AssetBundlesService::DeleteCachedGroup(const std::string& group, bool ignoreCase) {
  if (!ignoreCase) return _caching.DeleteCacheGroup(group);
  // Folders that differ only in case can exist side by side, so the whole root is searched:
  // "Lobby" deletes both "lobby" and "LOBBY". Each is deleted under its actual name.
  const IFiles& files = Platform::Get<IFiles>();
  if (!files.IsFolder(_caching.RootDirectory())) return;
  for (const std::string& folder : files.ListFolders(_caching.RootDirectory())) {
    if (EqualsIgnoreCase(FileNameOf(folder), group)) _caching.DeleteCacheGroup(FileNameOf(folder));
  }
}

void AssetBundlesService::DeleteAssetBundlesInGroup(const std::string& group,
                                                    const std::vector<std::string>& bundleNames) {
  CachedGroup(_caching, group).DeleteBundles([&](const std::string& name) {
    // Names must match the folder names exactly, including their case.
    return std::ranges::find(bundleNames, name) != bundleNames.end();
  });
}

void AssetBundlesService::DeleteOtherAssetBundlesInGroupExcept(const std::string& group,
                                                               const std::string& nameToKeep) {
  CachedGroup(_caching, group).DeleteBundles([kept = ToLower(nameToKeep)](const std::string& name) {
    // A folder survives if its name occurs anywhere in nameToKeep, ignoring case, so the name to
    // keep may carry an extension. With "Lobby_1.bundle", the folder "lobby_1" is found at
    // position 0 and kept, while "lobby_12" is not found and goes. An empty nameToKeep deletes
    // every bundle of the group.
    return kept.find(ToLower(name)) == std::string::npos;
  });
}

// The files to keep are identified by URL, name and hash, so a file from a former URL of the same
// bundle goes. An empty list clears the files of the whole group.
void AssetBundlesService::DeleteOldAssetBundles(const std::string& group, const AssetSources& sourcesToKeep) {
  std::vector<CacheEntry> kept;
  for (const AssetSourcePtr& each : sourcesToKeep)
    kept.emplace_back(each->Url(), each->Name(), Hash128::Of(each->Url()), 0);
  CachedGroup(_caching, group).DeleteFilesExcept(std::move(kept));
}

}  // namespace qs::assets

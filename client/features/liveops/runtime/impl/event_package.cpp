/*
 * Downloads an event's configuration, derives the addresses of its bundles from it, and loads the
 * style, the preloader and the home template out of them. LoadConfig has to finish first, because
 * the other loads read the addresses and names that it stores. Loaded bundles gather in one list
 * for Unload, and those with templates also in a second one, which answers requests for sprite
 * sheets. The cancellation token given at construction ends the downloads when the event closes.
 */
#include "client/features/liveops/runtime/impl/event_package.h"

#include <algorithm>
#include <utility>

#include "base/json.h"
#include "base/text.h"
#include "client/core/assets/cache/cache_entry.h"
#include "client/core/assets/cache/web_cache_loader.h"
#include "client/core/assets/caching.h"
#include "client/features/liveops/runtime/ui_style.h"
#include "engine/engine.h"
#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/platform.h"
#include "engine/scene/game_object.h"

namespace qs::liveops {
namespace {

constexpr const char* kCacheGroup = "LO_Events";

assets::CacheEntry EventFile(const std::string& url) {
  assets::CacheEntry entry(url);
  entry.SetGroup(kCacheGroup);
  return entry;
}

}  // namespace

EventPackage::EventPackage(CancellationToken closed) : _closed(std::move(closed)) {
  Engine::Current().Get<LateSprites>().SheetRequested += {this, &EventPackage::OnSheetRequested};
}

// The address is taken by value, because the coroutine still needs it after its first wait, when a
// caller's string could be gone.
Task<> EventPackage::LoadConfig(std::string baseUrl) {
  const auto entry = EventFile(baseUrl + "/event_config.json");
  const std::string text = co_await _cache.DownloadAndLoad<std::string>(entry, {}, _closed);
  // Each opening downloads it again. This one may be broken, for example the page of a Wi-Fi portal.
  _caching.DeleteFileFromCache(entry);
  const Json config = Json::Parse(text);
  const std::string folder = baseUrl + "/Android/";
  const std::string style = config["style_bundle_name"].Or("");
  // A name of blanks counts as no style. The address then stays empty and LoadStyle returns at
  // once.
  if (!Trim(style).empty()) _styleUrl = folder + style;
  _preloaderUrl = folder + config["preloader_bundle_name"].Or("");
  _mainUrl = folder + config["main_bundle_name"].Or("");
  _preloaderName = config["preloader_template_name"].Or("Preloader");
  _homeName = config["event_home_template_name"].Or("LiveOpsEvenHome");  // packages use this spelling
  DeleteOthers({_preloaderUrl, _mainUrl});
}

void EventPackage::DeleteOthers(const std::vector<std::string>& keptUrls) {
  IFiles& files = Platform::Get<IFiles>();
  const std::string group = PathBelow(_caching.RootDirectory(), kCacheGroup);
  // The group has no folder until something has been cached in it.
  if (!files.IsFolder(group)) return;
  std::vector<std::string> kept;
  // Goes through EventFile so that the path includes the group, as it does for the download.
  // Otherwise no kept path would match a file found below.
  for (const std::string& each : keptUrls) kept.push_back(_caching.GetCachePath(EventFile(each)));
  for (const std::string& folder : files.ListFolders(group)) {
    for (const FileInfo& file : files.ListFiles(folder)) {
      if (!std::ranges::count(kept, file.Path)) files.Delete(file.Path);
    }
  }
}

// The event may have closed while the bundle was loading. Nobody would unload it then.
Task<EventPackage::BundlePointer> EventPackage::Load(std::string url) {
  auto bundle = co_await _cache.DownloadAndLoad<BundlePointer>(EventFile(url), {}, _closed);
  if (_closed.IsCancelled()) {
    bundle->Unload(true);
    throw OperationCancelledException();
  }
  // From here on Unload is responsible for the bundle.
  _bundles.push_back(bundle);
  co_return bundle;
}

// A loaded style becomes the current one by itself.
Task<> EventPackage::LoadStyle() {
  if (_styleUrl.empty()) co_return;
  const auto bundle = co_await Load(_styleUrl);
  co_await bundle->LoadAsync<UiStyle>("UIStyle", {}, _closed);
}

Task<std::shared_ptr<GameObject>> EventPackage::LoadPreloader() { return LoadTemplate(_preloaderUrl, _preloaderName); }

Task<std::shared_ptr<GameObject>> EventPackage::LoadHome() { return LoadTemplate(_mainUrl, _homeName); }

Task<std::shared_ptr<GameObject>> EventPackage::LoadTemplate(std::string bundleUrl, std::string name) {
  const auto bundle = co_await Load(std::move(bundleUrl));
  // Registered before the template loads, so that a sheet requested during that load can already
  // be found.
  _sheetBundles.push_back(bundle);
  auto loaded = co_await bundle->LoadAsync<GameObject>(name, {}, _closed);
  // Comes before the test for a missing template, so that closing the event is reported as a
  // cancellation and not as a faulty package.
  _closed.ThrowIfCancelled();
  if (!loaded) throw InvalidOperationException("The event's package has no template " + name);
  co_return loaded;
}

void EventPackage::OnSheetRequested(const std::string& name, const LateSprites::UseSheet& useSheet) {
  // Searches in the order of loading, so the preloader's bundle comes before the main one and the
  // first match wins. Without a match the request stays unanswered.
  for (const auto& each : _sheetBundles) {
    if (const auto sheet = each->Load<SpriteSheet>(name)) return useSheet(sheet);
  }
}

// Clears the whole group, and with it the cached files of any other event.
void EventPackage::DeleteFromCache() { _caching.DeleteCacheGroup(kCacheGroup); }

void EventPackage::Unload() {
  // The sheet list goes first, so that no request is answered from a bundle that is being
  // unloaded. A second call finds both lists empty and does nothing.
  _sheetBundles.clear();
  for (const auto& each : std::exchange(_bundles, {})) each->Unload(true);
}

}  // namespace qs::liveops

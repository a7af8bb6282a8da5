/*
 * Brings a game's files into its cache and then loads and unloads its scene files. PreloadAssets
 * gets the manifest, from the cache or the server, LoadManifestFile reads it, StartBatchDownload
 * fetches what is missing, and HandlePreloadRequests reports the end; an error on the way goes to
 * the failure handler instead. After that LoadTessalineFile hands a scene to the universal
 * manifest, a native manifest or the deserializer. For the last two, _assetLoadTracker counts the
 * loads of a file and knows its materials, which UnloadTessalineFile relies on.
 */
#include "client/features/script_rendering/files/tessaline_files.h"

#include <utility>

#include "client/core/assets/cache/discard_file.h"
#include "client/features/script_rendering/bridge/profile_manager.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/files/impl/asset_garbage_collect.h"
#include "client/features/script_rendering/files/impl/stored_manifest.h"
#include "client/features/script_rendering/files/skins_controller.h"
#include "client/features/script_rendering/files/tessaline_preloader.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/materials/buffered_file_stream.h"
#include "client/features/script_rendering/materials/tessaline_deserializer.h"
#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::script_rendering {
namespace {

constexpr std::string_view kSceneFileEnding = ".tessaline";
constexpr std::string_view kNativeManifestEnding = ".json";

// Asked anew at each call, so the setting must not change between the preload and the scenes that
// follow it.
bool IsUniversal() { return TessalineNativeFactory::Settings().ProfileSelector.ForcedUniversal(); }

}  // namespace

TessalineFiles::TessalineFiles() : _assetLoadTracker(std::make_unique<AssetGarbageCollect>()) {}
TessalineFiles::~TessalineFiles() = default;

// With the base "cache", the game "g" and the platform "mobile", the manifest lies in "cache/g"
// and the platform's files in "cache/g/mobile".
std::string TessalineFiles::GameFolder() const { return GameAssetBasePath + "/" + _gameName; }
std::string TessalineFiles::PlatformFolder() const { return GameFolder() + "/" + _platform; }

void TessalineFiles::PreloadAssets(const std::string& gameFolder, const std::string& serverUrl, Action completed,
                                   FailureHandler failed, ProgressHandler progress) {
  // The folders are built from _gameName and _platform, and the later steps call the handlers kept
  // here, so these are set before anything else happens.
  _gameName = gameFolder;
  _serverUrl = serverUrl;
  _completionHandler = std::move(completed);
  _onDownloadErrorHandler = std::move(failed);
  _progressHandler = std::move(progress);
  _platform = IsUniversal() ? "universal" : TessalinePreloader::GetPlatformString(MaterialsFactory::SimulatedPlatform);

  // Comes before the look for a stored manifest, which would otherwise be used once more. With no
  // base path set there is nothing to empty.
  if (ClearGameCache && !GameAssetBasePath.empty()) assets::DiscardFile(GameAssetBasePath);
  if (SkinsController* skins = SkinsController::Instance()) skins->InitializeStoragePath(GameFolder());
  // Both ways continue in LoadManifestFile, either at once or when the download is done.
  if (Platform::Get<IFiles>().IsFile(StoredManifestPath(GameFolder()))) return LoadManifestFile();
  _tessalineDownloader->Initialize({ManifestDownload(serverUrl)}, GameFolder(),
                                   {this, &TessalineFiles::LoadManifestFile}, _onDownloadErrorHandler, {});
}

void TessalineFiles::LoadManifestFile() {
  try {
    _manifestRoot = LoadStoredManifest(GameFolder(), _serverUrl, _platform);
  } catch (const Exception& unreadable) {
    // Ends the preload: the completion handler is not called.
    return _onDownloadErrorHandler(unreadable.Message());
  }
  if (SkinsController* skins = SkinsController::Instance()) skins->BaseRemote = _serverUrl;
  StartBatchDownload();
}

// A file that exists is never downloaded again.
void TessalineFiles::StartBatchDownload() {
  UniversalManifest& universal = _manifestRoot->Manifest.UniversalManifest;
  // The universal manifest gets the factory here, before it is asked for its downloads or a scene.
  universal.SetMaterialFactory(_materialsFactory.Get());
  auto downloads = IsUniversal() ? universal.GetDownloads() : _manifestRoot->GetPlatformFiles();
  std::erase_if(downloads, [&](const DownloadInfo& each) {
    // The same choice of folder as in the downloader: an entry's own path comes before the
    // platform's folder.
    const std::string folder = each.LocalPath.empty() ? PlatformFolder() : each.LocalPath;
    // LocalName is the file itself and not its archive, which is deleted after unpacking.
    return Platform::Get<IFiles>().IsFile(folder + "/" + each.LocalName);
  });
  // The downloader never reports the end of an empty list, so the preload has to go on from here.
  if (downloads.empty()) return HandlePreloadRequests();
  _tessalineDownloader->Initialize(std::move(downloads), PlatformFolder(),
                                   {this, &TessalineFiles::HandlePreloadRequests}, _onDownloadErrorHandler,
                                   _progressHandler);
}

void TessalineFiles::HandlePreloadRequests() {
  ProfileManager::StopAndReport(ProfileTaskNames::kTessalineFilesDownload);
  _completionHandler();
}

void TessalineFiles::PrimeNativeManifest() {
  // Drops the manifests of an earlier call, also when the game turns out to have none.
  _manifestCollection.Dispose();
  const IFiles& files = Platform::Get<IFiles>();
  const bool hasManifests = _manifestRoot && _manifestRoot->Manifest.Capabilities.NativeManifests;
  if (!hasManifests || !files.IsFolder(PlatformFolder())) return;
  for (const FileInfo& each : files.ListFiles(PlatformFolder(), "*.tessaline.json")) {
    std::string name = FileNameOf(each.Path);
    // "main.tessaline.json" becomes "main.tessaline", the name by which LoadTessalineFile looks
    // for it.
    name.resize(name.size() - kNativeManifestEnding.size());
    try {
      // A damaged manifest does not stop the others. Its scene has no entry in the collection and
      // goes through the deserializer.
      _manifestCollection.LoadManifest(name, each.Path);
    } catch (const Exception&) {
      Platform::Get<IEngineLog>().Failure(std::current_exception());
      assets::DiscardFile(each.Path);  // so that the next start downloads it again
    }
  }
}

bool TessalineFiles::LoadTessalineFile(const std::string& file) {
  if (_manifestRoot && IsUniversal()) {
    _manifestRoot->Manifest.UniversalManifest.LoadScene(file);
    return true;
  }
  _loadingErrors.clear();
  // A file that is already loaded is only counted. Each load needs an unload of its own before the
  // materials can go.
  if (TessalineFileContents* loaded = _assetLoadTracker->GetTessalineInfoForFile(file)) {
    ++loaded->FileLoadCount;
    return true;
  }
  TessalineFileContents contents{.File = file, .FileLoadCount = 1};
  if (const Json* manifest = _manifestCollection.RetrieveManifest(file)) {
    const bool isLoaded = LoadViaNativeManifest(*manifest, contents);
    _assetLoadTracker->UpdateReferenceCatalog(std::move(contents));  // after a failure too: it may have brought assets
    return isLoaded;
  }
  // A failed file is not entered in the tracker, so the next call tries it again.
  if (!LoadViaDeserializer(contents)) {
    _loadingErrors.push_back("Could not load file " + file);
    return false;
  }
  _assetLoadTracker->UpdateReferenceCatalog(std::move(contents));
  // Errors of single materials are noted, but the file still counts as loaded. They belong to this
  // file alone, because LoadViaDeserializer clears the factory's list first.
  for (const std::string& each : _materialsFactory->LoadingErrors()) {
    _loadingErrors.push_back("File: " + file + " Error: " + each);
  }
  return true;
}

bool TessalineFiles::LoadViaNativeManifest(const Json& manifest, TessalineFileContents& contents) {
  try {
    // Within the try block, so a name that leads out of the folder is logged and gives false like
    // any other failed load.
    const std::string path = PathBelow(PlatformFolder(), TextOf(manifest["file"]));
    BufferedFileStream stream(Platform::Get<IFiles>().OpenToRead(path));
    _materialsFactory->LoadMaterialsFromManifest(stream, manifest, &contents, path);
    return true;
  } catch (const Exception& failure) {
    WriteToEngineLog(LogKind::Error, "Exception, " + failure.Message() + ", " + failure.StackText());
    return false;
  }
}

bool TessalineFiles::LoadViaDeserializer(TessalineFileContents& contents) {
  _materialsFactory->ClearLoadingErrors();
  try {
    const std::string path = PathBelow(PlatformFolder(), contents.File);
    return TessalineDeserializer(path, *_materialsFactory, contents).IsValid();
  } catch (const IoException&) {  // the name leads out of the folder
    return false;
  }
}

void TessalineFiles::UnloadTessalineFile(const std::string& file) {
  if (_manifestRoot && IsUniversal()) return _manifestRoot->Manifest.UniversalManifest.UnloadScene(file);
  const std::size_t ending = file.rfind(kSceneFileEnding);
  // Cuts off what follows the ending: "menu.tessaline/part" becomes "menu.tessaline". A name
  // without the ending is used whole.
  const std::string name = ending == std::string::npos ? file : file.substr(0, ending + kSceneFileEnding.size());
  TessalineFileContents* const loaded = _assetLoadTracker->GetTessalineInfoForFile(name);
  // A file that was never loaded is ignored, and one loaded twice stays until its second unload.
  if (!loaded || --loaded->FileLoadCount != 0) return;

  std::vector<std::uint32_t> unloaded;
  for (const std::uint32_t hash : loaded->Hashes) {
    // A material that the tracker wants to keep is left out of the list below as well, so the
    // objects that use it stay.
    if (!_assetLoadTracker->ShouldUnloadMaterial(hash, name)) continue;
    _materialsFactory->UnloadMaterial(hash);
    unloaded.push_back(hash);
  }
  // Only now, as the loop above reads the hashes from this entry. The next loop uses the copied
  // list for that reason.
  _assetLoadTracker->RemoveFile(name);
  for (const std::uint32_t hash : unloaded) _tessalineObjects->UnloadObjectsReferencingMaterialId(hash);
}

void TessalineFiles::ResetRefsForFastReload() { _assetLoadTracker->ResetFileCountForFastReload(); }

void TessalineFiles::CleanUp() {
  if (SkinsController* skins = SkinsController::Instance()) skins->Clear();  // one may still be loading
  _assetLoadTracker->Dispose();
  // The objects and the factory may not have been set up yet.
  if (_tessalineObjects) _tessalineObjects->CleanUp();
  if (_materialsFactory) _materialsFactory->CleanUp_Stage1();
  _manifestCollection.Dispose();
}

}  // namespace qs::script_rendering

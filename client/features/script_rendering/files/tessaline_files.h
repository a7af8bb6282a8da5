#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/callback.h"
#include "client/features/script_rendering/files/tessaline_downloader.h"
#include "client/features/script_rendering/layer_part.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "client/features/script_rendering/materials/native_manifest_collection.h"
#include "client/features/script_rendering/objects/tessaline_objects.h"
#include "engine/scene/fields.h"

namespace qs::script_rendering {

class AssetGarbageCollect;
struct TessalineManifestRoot;

// The files of the running game: downloads them, and loads and unloads its scene files.
class TessalineFiles final : public LayerPart<TessalineFiles> {
 public:
  using FailureHandler = Callback<const std::string&>;
  using ProgressHandler = Callback<int, int>;  // bytes done, and all bytes

  TessalineFiles();
  ~TessalineFiles() override;

  std::string GameAssetBasePath;  // the folder of all game caches
  bool ClearGameCache = false;    // delete all game caches before the next preload

  // Null until a manifest is read.
  const std::shared_ptr<TessalineManifestRoot>& ManifestRoot() const { return _manifestRoot; }

  void PreloadAssets(const std::string& gameFolder, const std::string& serverUrl, Action completed,
                     FailureHandler failed, ProgressHandler progress);
  // Reads the native manifests of the game's files. Call it before the game's page is loaded.
  void PrimeNativeManifest();

  // Returns false if the file cannot be loaded. The textures' errors are in LoadingErrors.
  bool LoadTessalineFile(const std::string& file);
  void UnloadTessalineFile(const std::string& file);
  const std::vector<std::string>& LoadingErrors() const { return _loadingErrors; }
  bool HasErrors() const { return !_loadingErrors.empty(); }

  // The game starts again in the same layer: its materials stay, and its load requests are counted anew.
  void ResetRefsForFastReload();
  void CleanUp();

 private:
  void OnCreated() override { Register(); }
  void LoadManifestFile();
  void StartBatchDownload();
  void HandlePreloadRequests();
  bool LoadViaNativeManifest(const Json& manifest, TessalineFileContents& contents);
  bool LoadViaDeserializer(TessalineFileContents& contents);
  std::string GameFolder() const;
  std::string PlatformFolder() const;

  Sibling<TessalineObjects> _tessalineObjects;
  Sibling<MaterialsFactory> _materialsFactory;
  Sibling<TessalineDownloader> _tessalineDownloader;
  std::shared_ptr<TessalineManifestRoot> _manifestRoot;
  std::string _platform;
  std::string _gameName;
  std::string _serverUrl;
  Action _completionHandler;
  FailureHandler _onDownloadErrorHandler;
  ProgressHandler _progressHandler;
  const std::unique_ptr<AssetGarbageCollect> _assetLoadTracker;
  NativeManifestCollection _manifestCollection;
  std::vector<std::string> _loadingErrors;
};

}  // namespace qs::script_rendering

#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/callback.h"
#include "client/features/script_rendering/layer_part.h"

namespace qs::script_rendering {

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
  const std::shared_ptr<TessalineManifestRoot>& ManifestRoot() const;

  void PreloadAssets(const std::string& gameFolder, const std::string& serverUrl, Action completed,
                     FailureHandler failed, ProgressHandler progress);
  // Reads the native manifests of the game's files. Call it before the game's page is loaded.
  void PrimeNativeManifest();

  // Returns false if the file cannot be loaded. The textures' errors are in LoadingErrors.
  bool LoadTessalineFile(const std::string& file);
  void UnloadTessalineFile(const std::string& file);
  const std::vector<std::string>& LoadingErrors() const;
  bool HasErrors() const { return !LoadingErrors().empty(); }

  // The game starts again in the same layer: its materials stay, and its load requests are counted anew.
  void ResetRefsForFastReload();
  void CleanUp();

 private:
  struct State;
  const std::unique_ptr<State> _state;
};

}  // namespace qs::script_rendering

#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/callback.h"
#include "client/features/script_rendering/files/tessaline_downloader.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "engine/scene/fields.h"

namespace qs::script_rendering {

struct TessalineManifestRoot;

// Finds out which files a game needs. Each preloader answers one request and then removes its object.
class TessalinePreloader final : public Component {
 public:
  using ErrorHandler = Callback<const std::string&>;
  using SkinNames = std::vector<std::pair<std::string, std::string>>;  // ids and names

  // The folder with the files of a platform, in a game's cache and on its server.
  static std::string GetPlatformString(MaterialsFactory::Platform platform);

  std::string GameAssetBasePath;  // the folder of all game caches

  // Answers with the asset download description, a JSON text.
  void GetManifest(const std::string& frontendUrl, MaterialsFactory::Platform platform,
                   Callback<const std::string&> completed, ErrorHandler failed);
  // Asks the server even if the manifest is stored. Without a manifest there are no skins.
  void FetchAvailableSkins(const std::string& frontendUrl, Callback<const SkinNames&> completed);

 private:
  void OnCreated() override;
  void SetGame(const std::string& frontendUrl);
  void AnswerWithDescription();
  std::string ProcessManifest(const TessalineManifestRoot& root) const;
  SkinNames ReadSkinNames() const;
  void Tidy();

  Sibling<TessalineDownloader> _tessalineDownloader;
  std::string _serverUrl;
  std::string _gameFolder;
  std::string _platform;
  Callback<const std::string&> _completionHandler;
  ErrorHandler _onDownloadErrorHandler;
};

}  // namespace qs::script_rendering

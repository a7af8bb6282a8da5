/*
 * Names the place of a game's manifest in its cache, describes its download and reads it back. The
 * download must be over before LoadStoredManifest is called, which throws for a file that is
 * missing, empty or unreadable.
 */
#include "client/features/script_rendering/files/impl/stored_manifest.h"

#include "client/core/assets/cache/discard_file.h"
#include "client/features/script_rendering/files/game_cache.h"
#include "engine/files/files.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::script_rendering {

std::string StoredManifestPath(const std::string& gameFolder) {
  return gameFolder + "/" + TessalineManifest::kManifestName;
}

DownloadInfo ManifestDownload(const std::string& serverUrl) {
  return {.RemotePath = GameCache::RemoteManifest(serverUrl), .LocalName = TessalineManifest::kManifestName};
}

std::shared_ptr<TessalineManifestRoot> LoadStoredManifest(const std::string& gameFolder, const std::string& serverUrl,
                                                          const std::string& platform) {
  const std::string path = StoredManifestPath(gameFolder);
  try {
    const std::string text = Platform::Get<IFiles>().ReadText(path);
    // An empty file is not parsed; it leaves the block and ends in the message about the download.
    if (!text.empty()) {
      auto root = TessalineManifestRoot::FromJsonString(text, gameFolder, serverUrl);
      // Parsing does not set these two. GetPlatformFiles builds its addresses from ServerUrl.
      root->ServerUrl = serverUrl;
      root->Platform = platform;
      return root;
    }
  } catch (...) {
    // Kept so that the log gets the original failure and the new exception carries it as its
    // cause.
    const std::exception_ptr failure = std::current_exception();
    Platform::Get<IEngineLog>().Failure(failure);
    assets::DiscardFile(path);
    throw Exception("Error processing manifest: " + MessageOf(failure), failure);
  }
  assets::DiscardFile(path);
  throw Exception("Could not download manifest from " + serverUrl);
}

}  // namespace qs::script_rendering

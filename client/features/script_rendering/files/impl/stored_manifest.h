#pragma once

#include <memory>
#include <string>

#include "client/features/script_rendering/files/tessaline_manifest.h"

namespace qs::script_rendering {

// A game's manifest in its cache, which is used until that is emptied.

std::string StoredManifestPath(const std::string& gameFolder);

// For the downloader, with the game's folder as the target.
DownloadInfo ManifestDownload(const std::string& serverUrl);

// Throws an exception with a message for the player of the game. The stored manifest is then deleted, so that the next
// start downloads it again.
std::shared_ptr<TessalineManifestRoot> LoadStoredManifest(const std::string& gameFolder, const std::string& serverUrl,
                                                          const std::string& platform);

}  // namespace qs::script_rendering

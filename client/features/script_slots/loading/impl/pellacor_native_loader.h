#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/task.h"

namespace qs::script_slots {

struct PellacorManifestPath {
  std::string Remote;
  std::string Local;  // where the rendering layer expects the file
};

struct PellacorAssetInfo {
  std::string Remote;
  std::string Local;        // the folder for the unpacked files
  bool Downloaded = false;  // or needs no download here
  std::uint32_t CrcCompressed = 0;
};

// What the rendering layer tells about a game's files. A game is known by the address of its front end.
namespace PellacorNativeLoader {

void EnableNewDeserializer();
PellacorManifestPath RetrieveManifestDownloadDescription(const std::string& pellacorUrl,
                                                         const std::string& gameCachePath);
Task<std::vector<PellacorAssetInfo>> RetrieveAssetDownloadDescription(std::string pellacorUrl,
                                                                      std::string gameCachePath);

}  // namespace PellacorNativeLoader

}  // namespace qs::script_slots

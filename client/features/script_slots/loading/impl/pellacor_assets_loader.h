#pragma once

#include <string>

#include "base/cancellation.h"
#include "base/container.h"
#include "base/progress/progress_sink.h"
#include "base/task.h"

namespace qs::assets {
class ICaching;
class IWebCacheDecompressedLoader;
}  // namespace qs::assets
namespace qs::slots {
class ISlotsAssetsConfigurationWriteModel;
}

namespace qs::script_slots {

// Downloads the files of the open game into the folder where the rendering layer reads them.
class PellacorAssetsLoader final : public Object {
 public:
  // Downloads the game's manifest, and lists the files in it in the assets configuration.
  Task<> GetAssets(std::string gameName, std::string pellacorUrl, std::string gameCachePath, ProgressSink progress,
                   CancellationToken cancellation);
  // Downloads and unpacks the listed files that are missing. When this fails, none is being unpacked any more, so the
  // caller can delete the files.
  Task<> DownloadAssets(ProgressSink progress, CancellationToken cancellation);

 private:
  slots::ISlotsAssetsConfigurationWriteModel& _configurationModel =
      Inject<slots::ISlotsAssetsConfigurationWriteModel>();
  assets::ICaching& _caching = Inject<assets::ICaching>();
  assets::IWebCacheDecompressedLoader& _webCache = Inject<assets::IWebCacheDecompressedLoader>();
};

}  // namespace qs::script_slots

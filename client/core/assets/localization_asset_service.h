#pragma once

#include <string>

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::assets {

// Downloads and caches the text files that the lobby's components refer to.
class ILocalizationAssetService {
 public:
  virtual ~ILocalizationAssetService() = default;

  // Returns the file's text. clearOldAssets deletes the group's other cached files.
  virtual Task<std::string> RequestAssetAsync(std::string group, std::string url, bool clearOldAssets,
                                              CancellationToken cancellation) = 0;
};

}  // namespace qs::assets

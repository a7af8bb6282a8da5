#pragma once

#include <string>

#include "base/cancellation.h"
#include "base/task.h"

namespace qs::assets {

// Downloads text files that the lobby's components name, and keeps them.
class ILocalizationAssetService {
 public:
  virtual ~ILocalizationAssetService() = default;

  // The file's text. Clearing deletes what else is kept of the group.
  virtual Task<std::string> RequestAssetAsync(std::string group, std::string url, bool clearOldAssets,
                                              CancellationToken cancellation) = 0;
};

}  // namespace qs::assets

#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/cancellation.h"
#include "base/promise.h"
#include "base/task.h"

namespace qs::app {

// Controls reloads of the store's catalogs. Reloads requested during a purchase are deferred and run together after it.
class ICatalogReloadManager {
 public:
  virtual ~ICatalogReloadManager() = default;

  virtual void BlockCatalogReload() = 0;
  virtual void UnBlockCatalogReload() = 0;
  // Who covers the screen until a reload ends must not ask for one now: a purchase ends only after the player has
  // closed its popups.
  virtual bool IsCatalogReloadBlocked() const = 0;
  virtual std::shared_ptr<IPromise<>> ReloadCatalogs(std::vector<std::string> catalogTypes,
                                                     std::vector<std::string> tags = {}) = 0;
  virtual std::shared_ptr<IPromise<>> ReloadAllCatalogs() = 0;
  // Loads the catalogs for the first time.
  virtual Task<> StartupAsync(CancellationToken token) = 0;
};

}  // namespace qs::app

/*
 * Stands in for the catalog reload manager in tests, recording whether reloads are blocked without
 * letting that affect them.
 */
#pragma once

#include "base/promise_utils.h"
#include "client/core/app/catalog_reload_manager.h"

namespace qs::app {

// Every reload succeeds at once.
class FakeCatalogReloadManager final : public Object, public ICatalogReloadManager {
 public:
  // A flag, not a count: after two blocks, one unblock clears it.
  void BlockCatalogReload() override { IsBlocked = true; }
  void UnBlockCatalogReload() override { IsBlocked = false; }
  bool IsCatalogReloadBlocked() const override { return IsBlocked; }
  // Ignores both lists, and succeeds even while IsBlocked is set.
  std::shared_ptr<IPromise<>> ReloadCatalogs(std::vector<std::string>, std::vector<std::string>) override {
    return FulfilledPromise();
  }
  std::shared_ptr<IPromise<>> ReloadAllCatalogs() override { return FulfilledPromise(); }
  Task<> StartupAsync(CancellationToken) override { return Task<>::FromResult(); }

  bool IsBlocked = false;
};

}  // namespace qs::app

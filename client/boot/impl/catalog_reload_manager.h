/*
 * Holds the switch that defers catalog reloads, the requests made while they are blocked and the
 * promises handed out for them. UnBlockCatalogReload starts a reload from this state, while Reset
 * drops the deferred requests without one.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/container.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/core/wiring/model.h"

namespace qs::payments {
class IPaymentsService;
}

namespace qs::app {

class CatalogReloadManager final : public Model, public ICatalogReloadManager {
 public:
  static const std::vector<std::string> SupportedCatalogTypes;

  void BlockCatalogReload() override;
  void UnBlockCatalogReload() override;
  bool IsCatalogReloadBlocked() const override { return !_isReloadAvailable; }
  std::shared_ptr<IPromise<>> ReloadCatalogs(std::vector<std::string> catalogTypes,
                                             std::vector<std::string> tags) override;
  std::shared_ptr<IPromise<>> ReloadAllCatalogs() override;
  Task<> StartupAsync(CancellationToken token) override;

  void Reset() override;

 private:
  std::shared_ptr<IPromise<>> Reload(std::vector<std::string> catalogTypes, std::vector<std::string> tags);

  payments::IPaymentsService& _paymentsService = Inject<payments::IPaymentsService>();
  // Starts as true, so requests pass straight through until the first block.
  bool _isReloadAvailable = true;

  // The deferred reload requests, and the promises returned to their callers.
  std::vector<std::string> _catalogsToReload;
  std::vector<std::string> _catalogsTags;
  bool _shouldReloadAllCatalogs = false;
  // Null while no caller waits. Requests for chosen catalogs and for all catalogs have separate
  // promises.
  std::shared_ptr<Promise<>> _reloadCatalogPromise;
  std::shared_ptr<Promise<>> _reloadAllCatalogsPromise;

  // The reload that the last unblock started. Direct reloads hand their promise to the caller and
  // do not set this.
  std::shared_ptr<IPromise<>> _currentPromise;
};

}  // namespace qs::app

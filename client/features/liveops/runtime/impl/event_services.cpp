/*
 * Carries out what an event's game asks of the client: buying a product, showing a failure and
 * keeping a collected reward. Purchase looks up the id in the session's catalog and hands the
 * product to the payment command. ReportError depends on the session being open, while rewards go
 * straight to the model.
 */
#include "client/features/liveops/runtime/impl/event_services.h"

#include <algorithm>
#include <utility>

#include "api/payments/records.h"
#include "base/log/log.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/liveops/runtime/event_session.h"
#include "client/features/store/base_transaction_processor.h"
#include "client/features/store/process_payment_command.h"

namespace qs::liveops {
namespace {

constexpr errors::CataloguedError kInternalError{"ERROR_LIVE_OPS_INTERNAL"};

std::shared_ptr<api::payments::IProduct> FindProduct(const api::payments::ICatalog* catalog, const std::string& id) {
  // Both the catalog and its product list may be missing, which counts as not found.
  if (!catalog || !catalog->Products) return nullptr;
  const auto found = std::ranges::find_if(*catalog->Products, [&](const auto& each) { return each->ProductId == id; });
  return found == catalog->Products->end() ? nullptr : *found;
}

}  // namespace

void EventServices::Purchase(const std::string& productId) {
  const auto& catalog = _session->Catalog();
  const auto product = FindProduct(catalog.get(), productId);
  if (!product) return Log::Warn(this, "Liveops Product with product id - {0} was not found in the catalog", productId);
  // The callback captures the reload manager and not this object, so it can run after the event's
  // services are gone.
  _processPayment.Execute(
      Make<store::CatalogTransactionProcessor>(_payments, product, catalog,
                                               [&reloads = _catalogReloads] { reloads.UnBlockCatalogReload(); }),
      false);
}

void EventServices::ReportError(std::exception_ptr failure, Action closed) {
  // Once the event has closed, the failure is dropped without a log, and closed is not called.
  if (!_session->IsOpen()) return;
  Log::Warn(this, "{0}", FullTextOf(failure));
  _errors.Report(kInternalError().CloneWithException(std::move(failure)), std::move(closed));
}

void EventServices::ReportRewardCollected(std::shared_ptr<api::shared::IReward> reward) {
  _liveOps.AddReward(std::move(reward));
}

}  // namespace qs::liveops

/*
 * Puts the real store behind a fake payments service, so the code under test reads catalogs
 * through the production bindings while the test scripts the backend. A load logs itself, throws
 * LoadFailure if that is set, and otherwise parses Catalogs and writes the result into the store.
 * Purchases and resumes log themselves and return the task of a completion source that the test
 * completes. The scripted fields are read during the call, so set them before it.
 */
#pragma once

#include <exception>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "base/completion_source.h"
#include "base/container.h"
#include "base/text.h"
#include "client/features/payments/store/bindings.h"
#include "client/features/payments/store/store.h"
#include "client/features/payments/testing/idle_payments_service.h"

namespace qs::store {

// A payments service with the real store. The test sets the catalogs, and ends each purchase and each resume.
class ScriptedPayments final : public Object, public payments::IdlePaymentsService {
 public:
  // The calls since the last time: "buy coins", "buy coins of c1 for offer 7", "resume", "resync", "load general,orbs",
  // and "take general" for catalogs that the caller supplies.
  std::vector<std::string> TakeCalls() { return std::exchange(_calls, {}); }

  // Both overloads of PurchaseProductAsync take their task from this one source, so a result set
  // here ends the purchase whichever of them began it.
  CompletionSource<std::shared_ptr<const payments::PaymentResult>> Purchase;
  CompletionSource<std::shared_ptr<const payments::ResumeResult>> Resume;

  // The backend's catalogs, as JSON. The next load brings them into the store.
  std::string Catalogs = R"({"catalogs": []})";
  // While set, it fails loading and taking alike, after the call is logged and before the store
  // changes. Null means success.
  std::exception_ptr LoadFailure;
  std::exception_ptr ResyncFailure;

  void SetResumptionRequired(bool isRequired) {
    // The flag changes before the event is raised, so a handler that asks IsResumptionRequired()
    // gets the new value.
    _isResumptionRequired = isRequired;
    ResumptionRequiredChanged()(isRequired);
  }

  payments::IStoreWriter& Store() { return _container->Get<payments::IStoreWriter>(); }
  // The writer is also a reader, so what the test writes and what the code under test reads is one
  // object.
  payments::IStoreReader& StoreReader() override { return Store(); }
  bool IsResumptionRequired() const override { return _isResumptionRequired; }

  Task<> InitializeAsync(Texts catalogTypes, Texts tags, CancellationToken token) override {
    // Initialising is therefore logged as "load ..." and fails through LoadFailure too.
    co_await ReloadCatalogsAsync(std::move(catalogTypes), std::move(tags), std::move(token));
  }
  Task<std::shared_ptr<api::payments::ICatalogData>> ReloadCatalogsAsync(Texts catalogTypes, Texts,
                                                                         CancellationToken) override {
    _calls.push_back("load " + Join(catalogTypes, ","));
    if (LoadFailure) std::rethrow_exception(LoadFailure);
    const auto data = api::Read<api::payments::CatalogData>(Catalogs);
    // Everything in Catalogs is passed on, whichever types were asked for; the store gets the
    // requested types beside it.
    Store().UpdateStore(data, catalogTypes);
    co_return data;
  }
  Task<> LoadCatalogAsync(std::shared_ptr<api::payments::ICatalogData> data, std::optional<std::string>, Texts,
                          CancellationToken) override {
    Texts types;
    for (const auto& each : data->Catalogs) types.push_back(each->Type);
    _calls.push_back("take " + Join(types, ","));
    if (LoadFailure) std::rethrow_exception(LoadFailure);
    Store().UpdateStore(data, {});
    co_return;
  }
  Task<> ResyncAsync() override {
    _calls.push_back("resync");
    // This is a plain function and no coroutine, so a throw would escape at the call. FromFailure
    // delivers the failure through the task instead.
    return ResyncFailure ? Task<>::FromFailure(ResyncFailure) : Task<>::FromResult();
  }

  Task<std::shared_ptr<const payments::PaymentResult>> PurchaseProductAsync(
      std::shared_ptr<payments::StoreProduct> product, OrderedMap<std::string, std::string>,
      CancellationToken) override {
    _calls.push_back("buy " + product->ProductId());
    return Purchase.GetTask();
  }
  Task<std::shared_ptr<const payments::PaymentResult>> PurchaseProductAsync(
      std::shared_ptr<api::payments::IProduct> item, std::shared_ptr<api::payments::ICatalog> catalog,
      std::shared_ptr<api::payments::ICatalog>, std::string offerId, CancellationToken) override {
    _calls.push_back("buy " + item->ProductId + " of " + catalog->CatalogId + " for offer " + offerId);
    return Purchase.GetTask();
  }
  Task<std::shared_ptr<const payments::ResumeResult>> ResumeAsync(CancellationToken) override {
    _calls.push_back("resume");
    return Resume.GetTask();
  }

 private:
  // The lambda runs at once, so the store is bound before any method can ask for it. Each instance
  // has its own container, and tests share no catalogs.
  const std::shared_ptr<Container> _container = [] {
    auto container = Make<Container>();
    payments::BindStore(*container);
    return container;
  }();
  std::vector<std::string> _calls;
  bool _isResumptionRequired = false;
};

}  // namespace qs::store

/*
 * Gives the store interface inert answers, so that a test double can derive from it and override
 * just the calls it cares about. Reloads are fulfilled at once, processors are null and background
 * work does nothing. The one state that reads back is the flag for an attempted resumption.
 */
#pragma once

#include "base/exception.h"
#include "base/promise_utils.h"
#include "client/features/store/store_model.h"

namespace qs::store {

// Sells nothing. A test overrides what it needs.
class IdleStoreModel : public IStoreModel {
 public:
  using Processor = std::shared_ptr<IStoreTransactionProcessor>;

  Event<bool>& IsResumptionRequiredChanged() override { return _isResumptionRequiredChanged; }
  bool IsResumptionRequired() const override { return false; }
  bool ResumptionAttempted() const override { return _isResumptionAttempted; }
  void SetResumptionAttempted(bool isAttempted) override { _isResumptionAttempted = isAttempted; }
  bool IsPurchasesDisabled() const override { return false; }
  // A reference cannot be null, so there is no neutral answer to give.
  IStoreProductProvider& ProductProvider() override { throw InvalidOperationException("This store has no products"); }
  // A subclass that overrides one of these two overloads hides the other for calls through the
  // subclass's own type.
  Processor GetPurchaseProcessor(std::shared_ptr<payments::StoreProduct>) override { return nullptr; }
  Processor GetPurchaseProcessor(std::shared_ptr<const crm::CrmStoreProduct>, bool) override { return nullptr; }
  Processor GetResumptionProcessor() override { return nullptr; }
  std::shared_ptr<IPromise<>> ReloadCatalog(std::vector<std::string>, std::vector<std::string>) override {
    return FulfilledPromise();
  }
  std::shared_ptr<IPromise<>> ReloadAllCatalogs() override { return FulfilledPromise(); }
  void ReloadAllCatalogsInBackground() override {}
  void StartupAsync() override {}

 private:
  Event<bool> _isResumptionRequiredChanged;
  bool _isResumptionAttempted = false;
};

}  // namespace qs::store

#include "base/container.h"
#include "base/not_implemented_exception.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/features/store/store_model.h"

namespace qs::app {
namespace {

class NoStore final : public Object, public store::IStoreModel {
 public:
  using Processor = std::shared_ptr<store::IStoreTransactionProcessor>;

  Event<bool>& IsResumptionRequiredChanged() override { return _isResumptionRequiredChanged; }
  bool IsResumptionRequired() const override { return false; }
  bool ResumptionAttempted() const override { return false; }
  void SetResumptionAttempted(bool) override {}
  bool IsPurchasesDisabled() const override { return true; }
  store::IStoreProductProvider& ProductProvider() override { throw Refusal(); }
  Processor GetPurchaseProcessor(std::shared_ptr<payments::StoreProduct>) override { throw Refusal(); }
  Processor GetPurchaseProcessor(std::shared_ptr<const crm::CrmStoreProduct>, bool) override { throw Refusal(); }
  Processor GetResumptionProcessor() override { throw Refusal(); }
  std::shared_ptr<IPromise<>> ReloadCatalog(std::vector<std::string>, std::vector<std::string>) override {
    return FailedPromise(std::make_exception_ptr(Refusal()));
  }
  std::shared_ptr<IPromise<>> ReloadAllCatalogs() override { return FailedPromise(std::make_exception_ptr(Refusal())); }
  void StartupAsync() override {}

 private:
  static NotImplementedException Refusal() { return NotImplementedException("Nothing is sold yet"); }

  Event<bool> _isResumptionRequiredChanged;
};

void BindStoreStandIns(Container& container) { container.Bind<NoStore>().As<store::IStoreModel>().IfUnbound(); }

const Unbuilt kStore({
    .Bindings = {"StoreProductProvider", "StoreModel", "ProcessPaymentCommand", "PaymentCompletionCommand"},
    .LoadingSteps = {"StoreModel"},
    .Views = {"UpsaleSlotView", "PaymentCompleteRegularView", "LiveOpsPaymentResumptionCompletePopUpView",
              "ResumedPaymentAlreadyCompleteView", "PaymentResumptionRequiredView", "PaymentResumptionProcessingView",
              "UpsaleOrbsRatesInfoPopupView"},
    .StandIns = BindStoreStandIns,
});

}  // namespace
}  // namespace qs::app

/*
 * Checks the model that sells the products of a given list of catalogs: their order, the loading
 * with its progress, and how a purchase ends. The container builds the model on scripted payments
 * and a small store. The tests settle the reload or the payment by hand, so they can look at the
 * model while it is still waiting.
 */
#include "client/features/store/generic_store_model.h"

#include <gmock/gmock.h>

#include "base/promise_utils.h"
#include "client/core/errors/error.h"
#include "client/features/payments/kit/app_store_error.h"
#include "client/features/store/impl/transaction_processors.h"
#include "client/features/store/testing/idle_store_model.h"
#include "client/features/store/testing/scripted_payments.h"

namespace qs::store {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Records which catalogs are to be reloaded and returns a promise that the test settles. Purchases
// run through DefaultTransactionProcessor on the scripted payments, so the outcomes come from its
// own handling of failures.
class LoadingStore final : public Object, public IdleStoreModel {
 public:
  explicit LoadingStore(std::shared_ptr<ScriptedPayments> payments) : _payments(std::move(payments)) {}

  std::shared_ptr<IPromise<>> ReloadCatalog(std::vector<std::string> types, std::vector<std::string> tags) override {
    EXPECT_THAT(tags, IsEmpty());
    Reloaded = std::move(types);
    return Reload;
  }
  Processor GetPurchaseProcessor(std::shared_ptr<payments::StoreProduct> product) override {
    return Make<DefaultTransactionProcessor>(*_payments, std::move(product));
  }

  std::vector<std::string> Reloaded;
  const std::shared_ptr<Promise<>> Reload = Make<Promise<>>();

 private:
  const std::shared_ptr<ScriptedPayments> _payments;
};

class GenericStore : public testing::Test {
 protected:
  GenericStore() {
    // Both have to be registered before Sell, which lets the container build the model from them.
    _container->Instance(_payments).As<payments::IPaymentsService>();
    _container->Instance(_store).As<IStoreModel>();
  }
  std::shared_ptr<GenericStoreModel> Sell(std::vector<std::string> catalogTypes) {
    return _container->Create<GenericStoreModel>(std::move(catalogTypes));
  }

  const std::shared_ptr<Container> _container = Make<Container>();
  const std::shared_ptr<ScriptedPayments> _payments = Make<ScriptedPayments>();
  const std::shared_ptr<LoadingStore> _store = Make<LoadingStore>(_payments);
};

TEST_F(GenericStore, ListsTheProductsOfItsCatalogsInTheirOrder) {
  // The response puts second before first and b before a, so neither its own order nor sorting by
  // id would give the expected c, b, a.
  _payments->Store().UpdateStore(api::Read<api::payments::CatalogData>(R"({"catalogs": [
      {"type": "second", "products": [{"product_id": "b"}, {"product_id": "a"}]},
      {"type": "first", "products": [{"product_id": "c"}]}]})"),
                                 {});
  std::vector<std::string> ids;
  // The missing catalog is skipped without an error: first gives c, then second gives b and a.
  for (const auto& each : Sell({"first", "missing", "second"})->GetStoreProducts()) ids.push_back(each->ProductId());
  EXPECT_THAT(ids, ElementsAre("c", "b", "a"));
  EXPECT_THROW(Sell({}), ArgumentException);
}

TEST_F(GenericStore, LoadsItsCatalogsWithProgress) {
  std::vector<float> progress;
  const auto load = Sell({"first", "second"})->LoadCatalogs([&](float value) { progress.push_back(value); });
  EXPECT_THAT(_store->Reloaded, ElementsAre("first", "second"));
  _store->Reload->ReportProgress(0.5f);
  EXPECT_FALSE(load.IsDone());
  // A failed reload ends the task with the original exception and adds no further progress value.
  _store->Reload->ReportFail(std::make_exception_ptr(Exception("closed")));
  EXPECT_EQ(MessageOf(load.Failure()), "closed");
  EXPECT_THAT(progress, ElementsAre(0.5f));
}

TEST_F(GenericStore, TellsHowAPurchaseHasEnded) {
  const auto model = Sell({"first"});
  const auto product =
      Make<payments::StoreProduct>(api::Read<api::payments::Product>(R"({"product_type": "coins"})"), "");
  // Reads the outcome in order: a bought product, else a failure, else neither, which means that
  // the purchase was cancelled.
  const auto describe = [](const Task<PurchaseOutcome>& purchase) {
    const PurchaseOutcome& outcome = purchase.Result();
    return outcome.Bought ? outcome.Bought->ProductType : outcome.Failure ? outcome.Failure->Description : "cancelled";
  };
  const auto fail = [&](std::exception_ptr failure) {
    // Replaced before Buy, so that the purchase waits for the one settled below and not for one
    // that has already ended.
    _payments->Purchase = {};
    const auto purchase = model->Buy(product);
    _payments->Purchase.TrySetException(std::move(failure));
    return describe(purchase);
  };
  const auto purchase = model->Buy(product);
  EXPECT_FALSE(purchase.IsDone());
  _payments->Purchase.TrySetResult(std::make_shared<const payments::PaymentResult>());
  EXPECT_EQ(describe(purchase), "coins");
  // A cancellation by the user is no failure, so the outcome holds neither a product nor an error.
  EXPECT_EQ(fail(std::make_exception_ptr(payments::AppStoreError("no", payments::ErrorType::UserCancelled))),
            "cancelled");
  // Any other exception becomes the general payment error, and its own message, offline, does not
  // become the description.
  EXPECT_EQ(fail(std::make_exception_ptr(Exception("offline"))), "ERROR_PAYMENT_FAILED");
  EXPECT_EQ(describe(model->Buy(nullptr)), "ERROR_PAYMENT_LOAD_CATALOG") << "the store has lost the product";
}

}  // namespace
}  // namespace qs::store

/*
 * Runs the real payments service, app store, store domain and ledger between a scripted purchasing
 * client and a scripted backend. The fixture binds them in the stage's container and sets answers
 * with which a purchase succeeds. A test usually calls LoadCatalogs, starts a purchase with Buy,
 * reports the payment through the client, and then compares the recorded requests, analytics and
 * log events. The Take methods empty their record, so a check sees only what was added since the
 * one before. To look at a state in between, a test holds a request and completes it by hand.
 */
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "api/payments/client.h"
#include "api/runtime/reader.h"
#include "api/runtime/writer.h"
#include "base/completion_source.h"
#include "base/container.h"
#include "base/text.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/device/application_context.h"
#include "client/core/device/file_manager.h"
#include "client/core/device/file_manager_factory.h"
#include "client/core/device/kit/engine.h"
#include "client/core/device/testing/fake_application_context.h"
#include "client/core/network/api_exception.h"
#include "client/core/network/data_router.h"
#include "client/core/network/meridial_error.h"
#include "client/features/payments/kit/app_store.h"
#include "client/features/payments/ledger/bindings.h"
#include "client/features/payments/ledger/ledger.h"
#include "client/features/payments/payment_exception.h"
#include "client/features/payments/service/impl/app_store_event_reporter.h"
#include "client/features/payments/service/impl/intent_id_provider.h"
#include "client/features/payments/service/impl/payment_service_events.h"
#include "client/features/payments/service/impl/payments_service.h"
#include "client/features/payments/service/impl/receipt_verifier.h"
#include "client/features/payments/store/bindings.h"
#include "client/features/payments/testing/scripted_purchasing_client.h"
#include "engine/testing/stage.h"

namespace qs::payments {

using Words = std::vector<std::string>;

// Answers each request inside the call: with the text that the test has set for it, or with a failure if that text is
// no object. A held request waits for the test. An unfinished purchase is accepted if the test has set nothing.
class ScriptedPaymentsApi final : public api::payments::IIntentsApi,
                                  public api::payments::IPaymentsApi,
                                  public api::payments::IUnSeenPaymentsApi {
 public:
  // The answers by request name, such as "intent", "pay" or "resume". A text that begins with a
  // brace is read as the record, "null" gives a null answer, and anything else is thrown as the
  // message of an Exception. "offline" thus stands for a failed connection.
  std::map<std::string, std::string> Answers;
  std::string RefusedForGood;  // a transaction whose receipt the backend never accepts
  std::string Held;            // the name of the request to hold
  // Gets one source for each held request, in the order of the calls. Nothing is removed on
  // completion, so Waiting[0] remains the first request that was held. Completing a source with an
  // exception makes its request fail.
  std::deque<CompletionSource<>> Waiting;

  // The requests since the last call, each as its name and its content.
  Words TakeRequests() { return std::exchange(_requests, {}); }

  Task<std::shared_ptr<api::payments::IRegisterIntentResponse>> PurchaseIntentUpsalePost(
      api::payments::UpsaleIntentMetadata intent, CancellationToken) override {
    return Answer<api::payments::RegisterIntentResponse>("upsale", api::Write(intent));
  }
  Task<std::shared_ptr<api::payments::IRegisterIntentResponse>> RegisterPurchaseIntent(
      api::payments::IntentMetadata intent, CancellationToken) override {
    return Answer<api::payments::RegisterIntentResponse>("intent", api::Write(intent));
  }
  Task<> RemovePurchaseIntent(std::string intentId, std::optional<api::payments::IncompletePurchaseReason> reason,
                              CancellationToken) override {
    // The reason is written as its number, which gives lines such as "remove i1 1". A removal
    // without a reason fails here, since value() throws on an absent one.
    co_await Answer<api::payments::RegisterIntentResponse>(
        "remove", intentId + ' ' + std::to_string(static_cast<int>(reason.value())));
  }
  Task<std::shared_ptr<api::payments::IPaymentCreatedData>> CreatePayment(api::payments::CreatePaymentRequest request,
                                                                          CancellationToken) override {
    // The id is passed along so that RefusedForGood can apply. Besides this request, only "resume"
    // does so.
    return Answer<api::payments::PaymentCreatedData>("pay", api::Write(request), request.TransactionId.value_or(""));
  }
  Task<std::shared_ptr<api::payments::IPaymentsTransactionResponse>> GetPaymentTransaction(std::string, std::string,
                                                                                           CancellationToken) override {
    return Answer<api::payments::PaymentsTransactionResponse>("transaction", "");
  }
  Task<std::shared_ptr<api::payments::ICatalogData>> LoadCatalogs(Words types, Words tags, CancellationToken) override {
    return Answer<api::payments::CatalogData>("catalogs", Join(types, ",") + ' ' + Join(tags, ","));
  }
  Task<std::shared_ptr<api::payments::IPaymentsConsumedData>> ProcessUnconsumedPayment(
      api::payments::ConsumePaymentRequest request, CancellationToken) override {
    const std::string id = request.TransactionId.value_or("");
    // Unless the test sets another answer, the purchase comes back as delivered under its own id:
    // for t1, the answer is {"payment": {"transaction_id": "t1"}}. An empty object would deliver
    // nothing.
    return Answer<api::payments::PaymentsConsumedData>("resume", api::Write(request), id,
                                                       R"({"payment": {"transaction_id": ")" + id + "\"}}");
  }
  Task<std::shared_ptr<api::payments::IUnseenPaymentsResponse>> GetUnseenPayment(CancellationToken) override {
    return Answer<api::payments::UnseenPaymentsResponse>("unseen", "");
  }
  Task<> UpdateUnseenPayment(Words ids, CancellationToken) override {
    co_await Answer<api::payments::UnseenPaymentsResponse>("seen", Join(ids, ","));
  }

 private:
  // The order of the steps matters. The request is recorded before it is held, so a test can see
  // it while it waits. The answer is looked up after the wait, so a test can still change it until
  // then. The parameters are taken by value, because they have to outlast the wait.
  template <class Record>
  Task<std::shared_ptr<const Record>> Answer(std::string name, std::string content, std::string transactionId = {},
                                             std::string otherwise = "{}") {
    _requests.push_back(name + ' ' + content);
    if (name == Held) co_await Waiting.emplace_back().GetTask();
    // Comes before the lookup, so the refusal wins over any answer that is set. The code is one of
    // those that the receipt verifier treats as final.
    if (!transactionId.empty() && transactionId == RefusedForGood) {
      throw network::ApiException(network::MeridialError::TransactionVerificationFailed, "refused");
    }
    const std::string text = Answers.contains(name) ? Answers[name] : otherwise;
    if (text == "null") co_return nullptr;
    if (!text.starts_with('{')) throw Exception(text);
    co_return api::Read<Record>(text);
  }

  Words _requests;
};

// Records "name key=value key=value".
class RecordingStoreLogger final : public Object, public IAppStoreLogger {
 public:
  void RecordEvent(const std::string&, const std::string& name, const Payload& payload) override {
    // Keeps the events of the payments service only, and cuts the name after its first hyphen.
    // "PaymentsService-VerifyTransactionStarted" with the id t1 becomes "VerifyTransactionStarted
    // transactionId=t1".
    if (!name.starts_with("PaymentsService-")) return;
    std::string line = name.substr(name.find('-') + 1);
    for (const auto& [key, value] : payload) line += ' ' + key + '=' + value;
    Events.push_back(line);
  }
  void RecordPaymentException(const std::string&, const std::exception_ptr&) override {}

  Words Events;
};

// The payments service with the real app store, store domain and ledger, between a scripted store and backend.
class PaymentsFixture : public testing::Test {
 protected:
  PaymentsFixture() {
    Container& container = _stage.Container();
    container.Instance(_api)
        .As<api::payments::IIntentsApi, api::payments::IPaymentsApi, api::payments::IUnSeenPaymentsApi>();
    container.Instance(_client).As<IPurchasingClient>();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService>();
    container.Instance(_phone).As<device::IApplicationContext>();
    container.Instance(_user).As<account::IUserService>();
    container.Instance(_logger).As<IAppStoreLogger>();
    container.Instance(std::make_shared<kit::IEngineLifecycle>());
    container.Instance(device::FileManagerFactory::CreateFileManager(""));
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Bind<IntentIdProvider>().As<IIntentIdProvider>();
    container.Bind<ReceiptVerifier>().As<IAppStoreReceiptVerifier>();
    container.Bind<PaymentServiceEvents>();
    container.Bind<AppStoreEventReporter>();
    container.Bind<PaymentsService>().As<IPaymentsService, IResettable>();
    container.BindFactory<IAppStore>(CreateAppStore);
    BindStore(container);
    BindLedger(container);

    // The store sells just these two unless a test adds more, so a catalog with "store.orbs" names
    // a product that the store lacks.
    for (const char* each : {"store.coins", "store.gems"}) _client->Sell(each);
    _api->Answers["intent"] = R"({"intent_id": "i1"})";
    // An empty payment object is enough for the receipt verifier to accept the answer. Without it,
    // the verification would fail.
    _api->Answers["pay"] = R"({"payment": {}})";
    _api->Answers["catalogs"] = R"({"catalogs": [{"catalog_id": "c1", "type": "general", "products": [
        {"product_id": "coins", "store_product_id": "store.coins"},
        {"product_id": "gems", "store_product_id": "store.gems"}]}]})";
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  IPaymentsService& Service() { return Get<IPaymentsService>(); }

  // Waits for the catalogs, and then drops the requests and log events of the loading, so that a
  // test's checks begin with its own steps. The analytics are left alone, so a test that compares
  // them calls TakeAnalytics first.
  void LoadCatalogs() {
    Service().InitializeAsync({"general"}, {}).Result();
    _api->TakeRequests();
    _logger->Events.clear();
  }

  using Purchase = Task<std::shared_ptr<const PaymentResult>>;
  // Starts a purchase without waiting for it. Since the backend answers inside the call, the
  // intent is registered on return unless the request is held or fails. The task then waits until
  // the client reports a payment or a failure.
  Purchase Buy(const std::string& productId, OrderedMap<std::string, std::string> additionalData = {}) {
    return Service().PurchaseProductAsync(Service().StoreReader().GetProduct(productId), std::move(additionalData));
  }

  // The type and message of a finished task's failure, and those of its cause.
  template <class T>
  static std::string FailureOf(const Task<T>& task) {
    // Gives, for example, "PaymentException: Catalog Load Failed < Exception: offline", or "none"
    // after a success. Only the direct cause is named, not the causes behind it. An exception that
    // does not derive from Exception passes through and fails the test.
    try {
      task.Result();
      return "none";
    } catch (const Exception& failure) {
      return failure.TypeName() + ": " + failure.Message() +
             (failure.Inner() ? " < " + TypeNameOf(failure.Inner()) + ": " + MessageOf(failure.Inner()) : "");
    }
  }
  Words TakeAnalytics() {
    Words events;
    // Empties the record while reading it. Each event becomes its action, item type and item id,
    // with an absent value left empty between the spaces.
    for (const analytics::EventData& each : std::exchange(_analytics->Events, {})) {
      events.push_back(each.ActionType + ' ' + each.ItemType.value_or("") + ' ' + each.ItemId.value_or(""));
    }
    return events;
  }

  // Declared first, so it is constructed before the fakes below and destroyed after the fixture
  // has let go of them.
  Stage _stage;
  const std::shared_ptr<ScriptedPaymentsApi> _api = std::make_shared<ScriptedPaymentsApi>();
  const std::shared_ptr<ScriptedPurchasingClient> _client = Make<ScriptedPurchasingClient>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
  const std::shared_ptr<device::FakeApplicationContext> _phone = std::make_shared<device::FakeApplicationContext>();
  const std::shared_ptr<account::FakeUserService> _user = Make<account::FakeUserService>();
  const std::shared_ptr<RecordingStoreLogger> _logger = Make<RecordingStoreLogger>();
};

}  // namespace qs::payments

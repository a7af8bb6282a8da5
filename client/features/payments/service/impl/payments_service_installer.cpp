/*
 * Registers the payment service and what it is built from in the dependency container: the backend
 * clients, the store and ledger, the platform's purchasing client and the helpers around them. The
 * installer runs as a composition step that is declared at the end.
 */
#include "api/payments/client.h"
#include "client/core/device/application_context.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/payments/bridges/purchasing_client_factory.h"
#include "client/features/payments/ledger/bindings.h"
#include "client/features/payments/service/impl/app_store_event_reporter.h"
#include "client/features/payments/service/impl/app_store_logger_fake.h"
#include "client/features/payments/service/impl/intent_id_provider.h"
#include "client/features/payments/service/impl/payment_service_events.h"
#include "client/features/payments/service/impl/payments_service.h"
#include "client/features/payments/service/impl/receipt_verifier.h"
#include "client/features/payments/store/bindings.h"

namespace qs::payments {
namespace {

class PaymentsServiceInstaller final : public Installer {
  void BindApi() override {
    Single<api::payments::IIntentsApi, api::payments::IntentsApi>();
    Single<api::payments::IPaymentsApi, api::payments::PaymentsApi>();
    Single<api::payments::IUnSeenPaymentsApi, api::payments::UnSeenPaymentsApi>();
  }

  void BindServices() override {
    BindStore(GetContainer());
    BindLedger(GetContainer());
    // The platform is asked only when a client is created, not while the bindings are made.
    GetContainer().BindFactory<IPurchasingClient>([](Container& container) {
      return CreatePurchasingClientFor(container.Get<device::IApplicationContext>().Platform());
    });
    GetContainer().BindFactory<IAppStore>(CreateAppStore);
    GetContainer().Bind<AppStoreLoggerFake>().As<IAppStoreLogger>();
    GetContainer().Bind<PaymentServiceEvents>();
    GetContainer().Bind<AppStoreEventReporter>();
    Single<IIntentIdProvider, IntentIdProvider>();
    Single<IAppStoreReceiptVerifier, ReceiptVerifier>();
    // Bound under both interfaces, so a soft restart can reach Reset without knowing about
    // payments.
    GetContainer().Bind<PaymentsService>().As<IPaymentsService, IResettable>();
  }
};

// Nothing else here refers to this object; constructing it at program start is what adds the
// installer.
const CompositionStep kStep("PaymentsServiceInstaller", Install<PaymentsServiceInstaller>);

}  // namespace
}  // namespace qs::payments

/*
 * Gives the game of an opened event three services of the client in one object: purchases, error
 * messages and the reporting of rewards. The session passed in is what differs between events; the
 * rest is injected.
 */
#pragma once

#include <memory>
#include <string>
#include <utility>

#include "base/container.h"
#include "client/features/liveops/runtime/event_services.h"

namespace qs::app {
// Forward declarations are enough here, since the class holds these types by reference.
class ICatalogReloadManager;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::payments {
class IPaymentsService;
}
namespace qs::store {
class IProcessPaymentCommand;
}

namespace qs::liveops {

class EventSession;
class ILiveOpsModel;

// Made by the application's container, once for each opened event.
class EventServices final : public Object,
                            public ILiveOpsPurchaseService,
                            public ILiveOpsErrorService,
                            public ILiveOpsRewardCollectionReporter {
 public:
  // The session must not be null, as Purchase and ReportError use it without a check.
  explicit EventServices(std::shared_ptr<EventSession> session) : _session(std::move(session)) {}

  void Purchase(const std::string& productId) override;
  void ReportError(std::exception_ptr failure, Action closed) override;
  void ReportRewardCollected(std::shared_ptr<api::shared::IReward> reward) override;

 private:
  const std::shared_ptr<EventSession> _session;
  ILiveOpsModel& _liveOps = Inject<ILiveOpsModel>();
  payments::IPaymentsService& _payments = Inject<payments::IPaymentsService>();
  store::IProcessPaymentCommand& _processPayment = Inject<store::IProcessPaymentCommand>();
  app::ICatalogReloadManager& _catalogReloads = Inject<app::ICatalogReloadManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
};

}  // namespace qs::liveops

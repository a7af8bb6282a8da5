/*
 * Declares the service that links the attribution SDK with init data, player records,
 * notifications, payments and analytics. Its handlers share state: OnPlayer keeps _userId to
 * suppress repeated ids, and OnDeepLinkResolved writes _lastLink and _isLastLinkDeferred, the
 * second of which OnConversionData consults. Initialize subscribes to the init data alone; the
 * other handlers join after the SDK has started.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "api/init/forward.h"
#include "api/shared/forward.h"
#include "base/container.h"
#include "base/ordered_map.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/marketing/tracking/attribution_service.h"

namespace qs::analytics {
class IAnalyticsEventService;
}
namespace qs::device {
class IApplicationContext;
}
namespace qs::network {
class IDataRouterService;
}
namespace qs::payments {
class IPaymentsService;
struct PaidPurchaseMessage;
}  // namespace qs::payments

namespace qs::marketing {

class AttributionTracker;
class IAttributionSdk;
class INotificationsService;

// Starts the attribution with the first init data that has its settings. From then on it runs until the program ends.
class AttributionService final : public Model, public IAttributionService {
 public:
  void Initialize() override;

  // Empty until a link has been found. Results with a status other than FOUND and links of the age
  // check leave the previous link in place.
  const std::optional<DeepLinkInfo>& LastReceivedDeepLink() const override { return _lastLink; }

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  void Listen();
  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);
  void OnPaid(const std::shared_ptr<const payments::PaidPurchaseMessage>& purchase);
  void SendPushToken();
  void OnDeepLinkResolved(const std::string& text);
  void OnConversionData(const std::string& text);
  void OnConversionDataFailed(const std::string& error);
  // Takes the data by value because the task can outlive the call that spawns it.
  Task<> SendConversionData(OrderedMap<std::string, std::string> data);

  IAttributionSdk& _sdk = Inject<IAttributionSdk>();
  AttributionTracker& _tracker = Inject<AttributionTracker>();
  analytics::IAnalyticsEventService& _analytics = Inject<analytics::IAnalyticsEventService>();
  device::IApplicationContext& _application = Inject<device::IApplicationContext>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  INotificationsService& _notifications = Inject<INotificationsService>();
  payments::IPaymentsService& _payments = Inject<payments::IPaymentsService>();

  std::string _userId;  // as the SDK knows it
  std::optional<DeepLinkInfo> _lastLink;
  // Changes together with _lastLink. If true, DeepLinkReceived was not raised for that link.
  bool _isLastLinkDeferred = false;
};

}  // namespace qs::marketing

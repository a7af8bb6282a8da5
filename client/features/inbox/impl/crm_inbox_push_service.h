#pragma once

#include <memory>

#include "api/inbox/forward.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "base/event.h"
#include "base/task.h"
#include "client/features/inbox/crm_inbox_push_service.h"

namespace qs::api::inbox {
class IInboxApi;
}
namespace qs::app {
class ICatchUp;
}
namespace qs::network::push {
class IWebSocketClient;
}

namespace qs::inbox {

// A connection of its own, on which the backend announces new items and confirms clicks.
class CrmInboxPushService final : public Object, public ICrmInboxPushService {
 public:
  CrmInboxPushService();
  ~CrmInboxPushService() override;

  Event<api::inbox::IInboxUpdateData&> OnItemAdded;
  Event<api::inbox::IInboxItemProcessedData&> OnInboxItemClicked;

  network::push::LogLevel LogLevel() const override;
  void SetLogLevel(network::push::LogLevel level) override;
  bool IsSubscribed() const override;

  // Stays true while a lost connection is reopened.
  bool IsConnected() const { return _isConnected; }
  // Callers during a running attempt share its result.
  Task<> Connect(CancellationToken cancellation);
  // From now on, no event of this player arrives.
  void Disconnect();

 private:
  void OnConnected();
  void OnUpdate(const std::shared_ptr<api::inbox::IInboxUpdatePush>& push);
  void OnItemProcessed(const std::shared_ptr<api::inbox::IInboxItemProcessedPush>& push);

  api::inbox::IInboxApi& _api = Inject<api::inbox::IInboxApi>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  std::shared_ptr<network::push::IWebSocketClient> _webSocket;
  Task<> _attempt = Task<>::FromResult();
  bool _isConnected = false;
};

}  // namespace qs::inbox

#pragma once

#include <exception>
#include <memory>
#include <string>
#include <vector>

#include "api/inbox/forward.h"
#include "api/shared/forward.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "base/event.h"
#include "base/task.h"
#include "client/core/account/game_account_watch.h"
#include "client/core/wiring/model.h"

namespace qs::api::inbox {
class IInboxApi;
}
namespace qs::app {
class IServerTimeProvider;
}
namespace qs::errors {
class CataloguedError;
class IErrorReporter;
}  // namespace qs::errors
namespace qs::network {
class IApiEndpointProvider;
class IDataRouterService;
}  // namespace qs::network

namespace qs::inbox {

class CrmInboxItem;
class CrmInboxPushService;

// The inbox's backend. It can be asked once the player takes part in the inbox and the gateway is known.
class CrmInboxService final : public Model {
 public:
  using Interfaces = TypeList<>;
  using ItemPtr = std::shared_ptr<CrmInboxItem>;

  static constexpr const char* kOverviewRoute = "/inbox/external/v1/inbox/overview";

  Event<api::inbox::IInboxOverviewStatus&> OnCrmOverviewReceived;
  Event<const ItemPtr&> OnCrmLobbyItemReceived;  // has just arrived in the inbox
  // The backend has carried out a click.
  Event<api::inbox::IInboxItemProcessedData&> OnCrmItemClicked;
  Event<> ServiceFailedChanged;

  void Initialize() override;
  void Reset() override;

  // True after a failed start or request for the overview, until an overview arrives.
  bool ServiceFailed() const { return _hasFailed; }
  // Starts the inbox as soon as possible. Called for each list of experiments.
  void CheckServiceStatus(bool isFeatureEnabled);
  void GetOverview() { Spawn(TryToGetOverview()); }
  Task<> RefreshOverview();

  bool IsConnected() const;
  Task<std::vector<ItemPtr>> RefreshItems();
  // Returns null if the response lacks the item.
  Task<std::shared_ptr<api::inbox::IInboxContentItem>> MarkAsSeen(int itemId);
  // Does nothing before the push channel has been opened, because nothing could confirm the click.
  Task<> Click(int itemId, int targetId, std::string token, CancellationToken cancellation);
  Task<> ClickUsingApiCall(int itemId, int targetId, std::string token, CancellationToken cancellation);

 private:
  void OnUrlConfigured(bool isConfigured);
  Task<> StartInboxService();
  Task<> TryToGetOverview();
  void OnPlayer(const std::shared_ptr<api::shared::IPlayer>& player);
  void OnItemAdded(api::inbox::IInboxUpdateData& update);
  void OnInboxItemClickProcessed(api::inbox::IInboxItemProcessedData& item) { OnCrmItemClicked(item); }

  bool IsValid(const std::shared_ptr<api::inbox::IInboxContentItem>& record) const;
  void Fail(const errors::CataloguedError& error, const std::exception_ptr& failure);
  void SetHasFailed(bool hasFailed);

  network::IApiEndpointProvider& _endpoints = Inject<network::IApiEndpointProvider>();
  api::inbox::IInboxApi& _api = Inject<api::inbox::IInboxApi>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  CrmInboxPushService& _push = Inject<CrmInboxPushService>();
  app::IServerTimeProvider& _time = Inject<app::IServerTimeProvider>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();

  account::GameAccountWatch _accounts;
  CancellationSource _requests;
  bool _hasFailed = false;
};

}  // namespace qs::inbox

/*
 * Declares the model that stands between the live-ops service, which fetches events, and the
 * screens that show them. Its events last until the player changes, while the token, the start
 * flag, the pending rewards and the visit flag are also cleared by each Reset. The services it
 * works with are injected at construction, and Initialize subscribes to their events.
 */
#pragma once

#include <optional>

#include "api/init/forward.h"
#include "api/liveops/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/liveops/live_ops_model.h"

namespace qs::account {
struct ApiToken;
class IUserService;
}  // namespace qs::account
namespace qs::app {
class IApplicationModel;
class IServerTimeProvider;
}  // namespace qs::app
namespace qs::network {
class IApiEndpointProvider;
class IDataRouterService;
class IMeridialService;
}  // namespace qs::network
namespace qs::rewards {
class IAllocatedItemsModel;
}
namespace qs::views {
class IViewManager;
}

namespace qs::liveops {

class ILiveOpsService;

class LiveOpsModel final : public Model, public ILiveOpsModel {
 public:
  void Initialize() override;
  void Reset() override;  // the same player keeps his events, and the restart counts his rewards

  // Null until the player's first list has arrived, and empty if a later answer had no events for
  // him.
  std::shared_ptr<const EventList> ActiveEvents() const override { return _activeEvents; }
  Task<> Refresh() override;
  EventValidationType ValidateEvent(const std::string& eventInternalName) const override;
  void ReportEventLaunched(const std::string& eventInternalName) override;
  void AddReward(std::shared_ptr<api::shared::IReward> reward) override;
  void ExecutePendingRewardCallbacks() override;

 private:
  using RewardType = api::shared::RewardType;

  void OnUserChanged();
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  void OnApiToken(const std::shared_ptr<const account::ApiToken>& token);
  void StartService();
  void OnPopupsClosed();

  void OnEventBecomesActive();
  void OnCurrentEventUpdated(const std::shared_ptr<api::liveops::ILiveOpsEventUpdateMessage>& message);
  void OnCurrentEventProgress(const std::shared_ptr<api::liveops::ILiveOpsEventProgressMessage>& message);
  // Defined in the .cpp file, where both of its callers are.
  template <class Change>
  void Apply(const std::shared_ptr<Change>& change);
  void SynchroniseBalances();
  Task<> FetchEarnedCurrencies(std::vector<RewardType> currencies, std::string eventInternalName);

  ILiveOpsService& _service = Inject<ILiveOpsService>();
  account::IUserService& _user = Inject<account::IUserService>();
  app::IApplicationModel& _application = Inject<app::IApplicationModel>();
  app::IServerTimeProvider& _time = Inject<app::IServerTimeProvider>();
  network::IApiEndpointProvider& _endpoints = Inject<network::IApiEndpointProvider>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  network::IMeridialService& _meridial = Inject<network::IMeridialService>();
  rewards::IAllocatedItemsModel& _allocatedItems = Inject<rewards::IAllocatedItemsModel>();
  views::IViewManager& _layers = Inject<views::IViewManager>();

  std::optional<std::string> _apiToken;
  // Set by StartService and cleared by Reset. Without it, Refresh does nothing.
  bool _isServiceStarted = false;
  // Shared with the callers of ActiveEvents. A new list replaces it, but an answer without events
  // empties it in place.
  std::shared_ptr<EventList> _activeEvents;
  EventList _formerEvents;  // from before the server had none for the player
  // Null if no launch was reported for this player or the name wasn't listed.
  std::shared_ptr<LiveOpsActiveEvent> _lastLaunchedEvent;
  // Filled by AddReward, and emptied by the next payout or by Reset.
  std::vector<std::shared_ptr<api::shared::IReward>> _pendingRewards;
  bool _isInEvent = false;  // or in a popup that has replaced the event
};

}  // namespace qs::liveops

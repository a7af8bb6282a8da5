#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/collectables/forward.h"
#include "api/shared/forward.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/network/data_router.h"
#include "client/features/collectables/domain/opened_boxes.h"

namespace qs::api::collectables {
class ICollectablesApi;
}
namespace qs::api::uncollected_rewards {
class IRewardsApi;
}
namespace qs::network::push {
class IWebSocketDataListener;
}

namespace qs::collectables {

class CollectablesManager;

// The cards for a host that has no models of its own: sends the requests, keeps the store up to date with their
// responses and with what the backend pushes, and reports refusals as the exceptions of the cards. This client has its
// own models, so only a container that calls Install has the service.
class CollectablesService final : public Object {
 public:
  // Binds the service with its store. The container has a clock, the push channel, the data router and an HTTP client.
  static void Install(Container& container);

  CollectablesService();

  const CollectablesManager& Data() const { return _store; }

  Task<> GetCollectables(CancellationToken token = {});
  // Requests about an album, except ApplyWildcard, throw before they are sent if the album is unknown or has ended.
  Task<> GetBoxes(int albumId, CancellationToken token = {});
  Task<std::optional<OpenedBoxes>> OpenBox(int albumId, int tierId, CancellationToken token = {});
  Task<std::optional<OpenedBoxes>> OpenBoxes(int albumId, int tierId, int count, CancellationToken token = {});
  Task<std::shared_ptr<api::collectables::IItemsStatusResponse>> UpdateItems(int albumId, std::vector<int> itemIds,
                                                                             CancellationToken token = {});
  Task<std::shared_ptr<api::collectables::ITradeResultResponse>> Trade(int albumId,
                                                                       api::collectables::TradeRequest request,
                                                                       CancellationToken token = {});
  Task<> ReplayAlbum(int albumId, CancellationToken token = {});
  // Sends nothing.
  void ResetCollectableItemsStatusInAlbum(int albumId);
  Task<> ReplaySet(int setId, CancellationToken token = {});
  Task<> ApplyWildcard(int albumId, int itemId, std::int64_t boxId, CancellationToken token = {});

  Task<> CollectRewards(RewardList rewards, CancellationToken token = {});
  // Callers share a fetch that is already running.
  Task<> RefreshUncollectedRewards(CancellationToken token = {});

 private:
  void CheckAlbum(int albumId) const;
  template <class Send>
  auto Guard(Send send) -> decltype(send());
  Task<> FetchUncollectedRewards(CancellationToken token);
  Task<> CheckBoxTier(int albumId, int tierId);

  void OnBoxPushed(std::shared_ptr<api::collectables::IBoxDeliveryFayePush> delivery);
  void OnPlayer(std::shared_ptr<api::shared::IPlayer> player);
  void OnUncollectedRewards(const network::RecordList<api::shared::IUncollectedReward>& rewards);
  void OnBoxReward(std::shared_ptr<api::shared::ICollectablesBoxReward> reward);
  template <class Response>
  void OnResponse(std::shared_ptr<Response> response);

  CollectablesManager& _store = Inject<CollectablesManager>();
  api::collectables::ICollectablesApi& _api = Inject<api::collectables::ICollectablesApi>();
  api::uncollected_rewards::IRewardsApi& _rewardsApi = Inject<api::uncollected_rewards::IRewardsApi>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  network::push::IWebSocketDataListener& _pushes = Inject<network::push::IWebSocketDataListener>();

  Task<> _rewardsFetch = Task<>::FromResult();
  std::string _gameAccountId;
};

}  // namespace qs::collectables

/*
 * Holds the player's allocated items and keeps them current. Init data, game updates and the
 * response to a seen call all end in StoreAllocatedItems, which replaces and sorts the list, sets
 * the alarm for the next expiry and then raises OnItemsUpdated. When the alarm goes off, the items
 * are fetched again, which leads back to the same method.
 */
#pragma once

#include <functional>
#include <optional>

#include "api/init/forward.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"

namespace qs::api::update_seen {
class IUpdateSeenApi;
}
namespace qs::app {
class ICatchUp;
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::network {
class IDataRouterService;
class IMeridialService;
class IMissedResponses;
}  // namespace qs::network

namespace qs::rewards {

class AllocatedItemsModel final : public Model, public IAllocatedItemsModel {
 public:
  void Initialize() override;
  void Reset() override;

  const AllocatedItemList& AllocatedItems() const override { return _items; }
  void RemoveAllItems(AllocatedItemType type) override;
  void RemoveAllItems(AllocatedItemType type, const std::string& internalName) override;
  void RemoveAllItemsWithExclusion(AllocatedItemType type, const std::vector<std::string>& namesToKeep) override;
  std::shared_ptr<IPromise<>> UpdateAllocatedItems() override;
  void UpdateAllocatedItemsSeen(const AllocatedItemList& items) override;

 private:
  using ServerItems = std::optional<std::vector<std::shared_ptr<const api::shared::AllocatedItem>>>;

  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  void OnGameUpdate(const std::shared_ptr<api::init::IGameUpdate>& update);
  // An absent list changes nothing, while an empty one clears the items. Null entries are skipped,
  // and items with equal expiry times keep the backend's order.
  void StoreAllocatedItems(const ServerItems& items);
  // Relies on _items being sorted: the first item with a period and an expiry time is then the
  // next to expire.
  void SetExpiryAlarm();
  void OnExpiryAlarm();
  // Raises OnItemsUpdated even if nothing matched.
  void RemoveWhere(AllocatedItemType type, const std::function<bool(const std::string& internalName)>& matches);
  Task<> Fetch();
  // Takes the list by value, because a reference could dangle while the coroutine runs on after
  // its caller. An empty id is sent as 0.
  Task<> SendSeen(AllocatedItemList items);

  network::IMeridialService& _meridial = Inject<network::IMeridialService>();
  api::update_seen::IUpdateSeenApi& _updateSeenApi = Inject<api::update_seen::IUpdateSeenApi>();
  network::IMissedResponses& _responses = Inject<network::IMissedResponses>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  AllocatedItemList _items;
  CancellationSource _cancellation;
};

}  // namespace qs::rewards

#include "client/features/rewards/allocated_items/impl/allocated_items_model.h"

#include <algorithm>
#include <limits>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "api/update_seen/client.h"
#include "api/update_seen/records.h"
#include "base/parse_number.h"
#include "base/promise_bridge.h"
#include "client/core/app/catch_up.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/network/data_router.h"
#include "client/core/network/meridial_service.h"
#include "client/core/network/missed_responses.h"
#include "client/core/utils/timing/time.h"

namespace qs::rewards {
namespace {

constexpr const char* kFetchRoute = "/game_updates";

// The backend's item, except that the time left follows the game clock.
class MutableExpirationAllocatedItem final : public api::shared::AllocatedItem {
 public:
  MutableExpirationAllocatedItem(const AllocatedItem& item, const utils::ITime& time)
      : AllocatedItem(item), _time(time) {}

  std::optional<int> GetSecondsToExpire() const override {
    if (!ExpireTime) return {};
    // An expiry more than 68 years away does not fit, and must not wrap into the past.
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(
        std::clamp<double>((*ExpireTime - _time.Now()).TotalSeconds(), Limits::min(), Limits::max()));
  }

 private:
  const utils::ITime& _time;
};

bool ExpiresEarlier(const std::shared_ptr<const IAllocatedItem>& a, const std::shared_ptr<const IAllocatedItem>& b) {
  return a->GetExpireTime() && (!b->GetExpireTime() || *a->GetExpireTime() < *b->GetExpireTime());
}

}  // namespace

void AllocatedItemsModel::Initialize() {
  _cancellation = CancellationSource();
  _dataRouter.Subscribe<api::init::IInitData>({this, &AllocatedItemsModel::OnInitData});
  _dataRouter.Subscribe<api::init::IGameUpdate>({this, &AllocatedItemsModel::OnGameUpdate});
}

void AllocatedItemsModel::Reset() {
  _items.clear();
  _timeManager.RemoveAlarm({this, &AllocatedItemsModel::OnExpiryAlarm});
}

void AllocatedItemsModel::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  StoreAllocatedItems(data->AllocatedItems);
}

void AllocatedItemsModel::OnGameUpdate(const std::shared_ptr<api::init::IGameUpdate>& update) {
  StoreAllocatedItems(update->AllocatedItems);
}

void AllocatedItemsModel::StoreAllocatedItems(const ServerItems& items) {
  if (!items) return;
  _items.clear();
  for (const auto& each : *items) {
    if (each) _items.push_back(std::make_shared<MutableExpirationAllocatedItem>(*each, _serverTime.Time()));
  }
  std::ranges::stable_sort(_items, ExpiresEarlier);
  SetExpiryAlarm();
  OnItemsUpdated();
}

// If no item has a period, an earlier alarm stays set.
void AllocatedItemsModel::SetExpiryAlarm() {
  const auto next = std::ranges::find_if(_items, [](const auto& item) {
    return item->GetExpirationType() == api::shared::ExpirationType::WithinPeriod && item->GetExpireTime();
  });
  if (next == _items.end()) return;
  const Action alarm{this, &AllocatedItemsModel::OnExpiryAlarm};
  _timeManager.RemoveAlarm(alarm);
  // GetSecondsToExpire rounds down. An early alarm would fetch the same item again and again until it expires.
  _timeManager.AddAlarm(*(*next)->GetExpireTime() - _serverTime.Time().Now(), alarm);
}

void AllocatedItemsModel::OnExpiryAlarm() {
  OnItemExpired();
  UpdateAllocatedItems();
}

void AllocatedItemsModel::RemoveAllItems(AllocatedItemType type) {
  RemoveWhere(type, [](const std::string&) { return true; });
}

// Captures a copy, because the caller's name may belong to an item that is removed.
void AllocatedItemsModel::RemoveAllItems(AllocatedItemType type, const std::string& internalName) {
  RemoveWhere(type, [internalName](const std::string& name) { return name == internalName; });
}

void AllocatedItemsModel::RemoveAllItemsWithExclusion(AllocatedItemType type,
                                                      const std::vector<std::string>& namesToKeep) {
  RemoveWhere(type, [&](const std::string& name) { return std::ranges::find(namesToKeep, name) == namesToKeep.end(); });
}

void AllocatedItemsModel::RemoveWhere(AllocatedItemType type, const std::function<bool(const std::string&)>& matches) {
  std::erase_if(_items,
                [&](const auto& item) { return item->GetItemType() == type && matches(item->GetInternalName()); });
  OnItemsUpdated();
  _responses.Outdate(kFetchRoute);  // a list that is on its way may still have them
  // The player may have used only one of them. A label only marks him, so there is no other one.
  if (type != AllocatedItemType::Label) _catchUp.FetchItems();
}

std::shared_ptr<IPromise<>> AllocatedItemsModel::UpdateAllocatedItems() { return ToPromise(Fetch()); }

// The response arrives in OnGameUpdate.
Task<> AllocatedItemsModel::Fetch() { co_await _meridial.GameUpdateCall({.AllocatedItems = true}); }

void AllocatedItemsModel::UpdateAllocatedItemsSeen(const AllocatedItemList& items) { Spawn(SendSeen(items)); }

Task<> AllocatedItemsModel::SendSeen(AllocatedItemList items) {
  std::vector<std::int64_t> ids;
  for (const auto& each : items) {
    const std::string& id = each->GetAllocatedItemId();
    ids.push_back(id.empty() ? 0 : ParseNumber<std::int64_t>(id));
  }
  const auto response = co_await _updateSeenApi.UpdateSeen(ids, _cancellation.Token());
  if (response) StoreAllocatedItems(response->AllocatedItems);
}

}  // namespace qs::rewards

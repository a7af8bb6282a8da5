#include "client/core/analytics/impl/analytics_event_factory.h"

#include "client/core/device/device_data_provider.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::analytics {

EventData AnalyticsEventFactory::Create(std::string actionType, EventData::Text itemType, EventData::Text itemId) {
  return {
      .ActionType = std::move(actionType),
      .ItemId = std::move(itemId),
      .ItemType = std::move(itemType),
      .ArgumentType = "balance",
      .ArgumentNewValue = _coinWalletModel ? _coinWalletModel->ServerBalance().Value() : 0,
      .DeviceOs = _deviceDataProvider.DeviceOs(),
      .DeviceHighLevel = _deviceDataProvider.DeviceHighLevel(),
  };
}

}  // namespace qs::analytics

/*
 * Fills in the device and balance and leaves the timestamp and location to the event service. The
 * argument type "balance" labels the coins in ArgumentNewValue; a caller that replaces only the
 * type still sends the coins as the value.
 */
#include "client/core/analytics/impl/analytics_event_factory.h"

#include "client/core/analytics/coin_balance_provider.h"
#include "client/core/device/device_data_provider.h"

namespace qs::analytics {

EventData AnalyticsEventFactory::Create(std::string actionType, EventData::Text itemType, EventData::Text itemId) {
  return {
      .ActionType = std::move(actionType),
      .ItemId = std::move(itemId),
      .ItemType = std::move(itemType),
      .ArgumentType = "balance",
      .ArgumentNewValue = _balance.CoinBalance(),
      .DeviceOs = _deviceDataProvider.DeviceOs(),
      .DeviceHighLevel = _deviceDataProvider.DeviceHighLevel(),
  };
}

}  // namespace qs::analytics

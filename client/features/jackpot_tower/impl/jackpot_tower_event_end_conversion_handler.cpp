#include "client/features/jackpot_tower/impl/jackpot_tower_event_end_conversion_handler.h"

#include "client/features/account/currencies_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_trade_model.h"
#include "client/features/jackpot_tower/impl/load_jackpot_tower_expired_bundle_command.h"
#include "client/features/jackpot_tower/jackpot_tower_extensions.h"

namespace qs::jackpot_tower {

bool JackpotTowerEventEndConversionHandler::TryExecuteAction() {
  const std::int64_t keys = _currencies.GetServerBalance(_trades.ConversionCurrency());
  if (keys == _offeredKeys || !CanConvert(keys)) return false;
  _offeredKeys = keys;
  Spawn(_open.Execute());
  return true;
}

// The keys of the tower that stands now are not converted, but collected for an orb. While it is not known which tower
// that is, they could be anyone's.
bool JackpotTowerEventEndConversionHandler::CanConvert(std::int64_t keys) const {
  if (!_tower.FeatureFlagEnabled() || _trades.IsRefreshing()) return false;
  const JackpotTowerStatus status = _tower.Status().Value();
  const bool isOfEndedTower =
      status == JackpotTowerStatus::Expired || (JackpotTowerExtensions::ShouldShowJackpotTowerFeature(status) &&
                                                _trades.ConversionCurrency() != _tower.CurrentCollectableCurrency());
  return isOfEndedTower && _trades.GetConversionTradeAction(keys);
}

}  // namespace qs::jackpot_tower

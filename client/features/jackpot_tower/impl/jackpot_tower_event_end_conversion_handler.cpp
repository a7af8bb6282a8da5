#include "client/features/jackpot_tower/impl/jackpot_tower_event_end_conversion_handler.h"

#include "client/features/account/currencies_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_trade_model.h"
#include "client/features/jackpot_tower/impl/load_jackpot_tower_expired_bundle_command.h"

namespace qs::jackpot_tower {

bool JackpotTowerEventEndConversionHandler::TryExecuteAction() {
  if (_hasOffered || !CanConvert()) return false;
  _hasOffered = true;
  Spawn(_open.Execute());
  return true;
}

// The keys of the tower that is open now are not converted, but collected for an orb.
bool JackpotTowerEventEndConversionHandler::CanConvert() const {
  if (!_tower.FeatureFlagEnabled() || _trades.IsRefreshing()) return false;
  const std::string& currency = _trades.ConversionCurrency();
  const JackpotTowerStatus status = _tower.Status().Value();
  const bool isOfEndedTower =
      status == JackpotTowerStatus::Expired ||
      (status != JackpotTowerStatus::InitializationInProgress && currency != _tower.CurrentCollectableCurrency());
  const std::int64_t keys = _currencies.GetServerBalance(currency);
  return isOfEndedTower && keys > 0 && _trades.CanUserTradeCurrency(keys);
}

}  // namespace qs::jackpot_tower

/*
 * Looks up the jackpot values and type names for a total bet and joins them with a fixed update
 * interval into the jackpot part of the engine's configuration.
 */
#pragma once

#include <cstdint>
#include <optional>

#include "base/time.h"
#include "client/features/native_slots/loading/tolvar_configuration.h"
#include "client/features/slots/player/in_game_jackpots_storage_reader.h"

namespace qs::native_slots {

class TolvarJackpotConfigurationFactory {
 public:
  // The span is turned into seconds once, here, so 30 seconds is stored as 30.0f.
  TolvarJackpotConfigurationFactory(slots::IInGameJackpotsStorageReader& jackpots, TimeSpan updateInterval)
      : _jackpots(jackpots), _updateInterval(static_cast<float>(updateInterval.TotalSeconds())) {}

  // Returns nothing if the open game has no jackpots to show.
  std::optional<TolvarJackpotConfiguration> CreateJackpotConfiguration(std::int64_t totalBet) const {
    const auto tiers = _jackpots.TryGetTiers(totalBet);
    const auto types = _jackpots.TryGetTiersTypeNames(totalBet);
    // Both lookups must succeed. If either has no answer, the caller gets no configuration at all
    // rather than values without type names.
    if (!tiers || !types) return {};
    return TolvarJackpotConfiguration{tiers->TickerValues, *types, _updateInterval};
  }

 private:
  slots::IInGameJackpotsStorageReader& _jackpots;
  const float _updateInterval;  // seconds
};

}  // namespace qs::native_slots

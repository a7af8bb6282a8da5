#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/collections/bindable_property.h"
#include "client/features/jackpots/jackpot_tier.h"

namespace qs::jackpots {

class IJackpotWin;

// The jackpot that only players of the highest tier can win.
class ITopTierJackpotModel {
 public:
  virtual ~ITopTierJackpotModel() = default;

  // The unclaimed win, or null.
  virtual collections::IBindableProperty<std::shared_ptr<IJackpotWin>>& LastJackpotWinData() = 0;
  // Returns null if the game has no such jackpot for this player.
  virtual std::shared_ptr<IJackpotTier> GetTopTierJackpotDecorator(
      const std::shared_ptr<api::init::IGameTileConfiguration>& game) const = 0;
};

}  // namespace qs::jackpots

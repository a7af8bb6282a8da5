#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/collections/bindable_property.h"
#include "base/task.h"
#include "client/features/jackpots/jackpot_win.h"

namespace qs::jackpots {

class IJackpotGame;
class IJackpotTier;

// The jackpot that only players of a high Zarnel reward tier can win. It is recognised by its "zarnel_tier"
// requirement.
class ITopTierJackpotModel {
 public:
  // The theme of a lobby tile whose game has this jackpot.
  static constexpr const char* TopTierJackpotThemeName = "TopTierJackpot";

  virtual ~ITopTierJackpotModel() = default;

  // The latest unclaimed win, or null.
  virtual collections::IBindableProperty<std::shared_ptr<const JackpotWin>>& LastJackpotWinData() = 0;
  // Returns the jackpot whatever the player's reward tier is, or null if there is none.
  virtual std::shared_ptr<IJackpotTier> GetTopTierJackpotDecorator() const = 0;
  // These return null if the game has no such jackpot for this player.
  virtual std::shared_ptr<IJackpotTier> GetTopTierJackpotDecorator(
      const std::shared_ptr<api::init::IGameTileConfiguration>& game) const = 0;
  virtual std::shared_ptr<IJackpotGame> GetTopTierJackpotGameDecorator(
      const std::shared_ptr<api::init::IGameTileConfiguration>& game) const = 0;
  // Does not depend on the player's reward tier. False for null.
  virtual bool IsTopTierJackpotWin(const std::shared_ptr<IJackpotTier>& wonTier) const = 0;
  // True once the highest reward tier is known.
  virtual bool IsTopTierConfigured() const = 0;
  // Clears LastJackpotWinData first. If the request fails, it stays cleared until another win arrives.
  virtual Task<> Collect(std::shared_ptr<const JackpotWin> win) = 0;
};

}  // namespace qs::jackpots

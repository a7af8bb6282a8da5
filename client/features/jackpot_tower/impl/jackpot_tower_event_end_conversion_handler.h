#pragma once

#include <cstdint>

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::account {
class ICurrenciesModel;
}

namespace qs::jackpot_tower {

class JackpotTowerModel;
class JackpotTowerTradeModel;
class LoadJackpotTowerExpiredBundleCommand;

// Offers the player to convert the keys that an ended tower has left him. One trade need not take all of them, so he is
// asked again while their number changes. The popup has no other exit, so after a failed trade it must not come back at
// once.
class JackpotTowerEventEndConversionHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  bool CanConvert(std::int64_t keys) const;

  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
  JackpotTowerTradeModel& _trades = Inject<JackpotTowerTradeModel>();
  account::ICurrenciesModel& _currencies = Inject<account::ICurrenciesModel>();
  LoadJackpotTowerExpiredBundleCommand& _open = Inject<LoadJackpotTowerExpiredBundleCommand>();
  std::int64_t _offeredKeys = 0;  // in this visit to the lobby
};

}  // namespace qs::jackpot_tower

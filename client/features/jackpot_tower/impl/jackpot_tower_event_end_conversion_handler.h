#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::account {
class ICurrenciesModel;
}

namespace qs::jackpot_tower {

class JackpotTowerModel;
class JackpotTowerTradeModel;
class LoadJackpotTowerExpiredBundleCommand;

// Offers the player to convert the keys that an ended tower has left him, once in each visit to the lobby. The popup
// has no other exit, so after a failed trade it must not come back at once.
class JackpotTowerEventEndConversionHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  bool CanConvert() const;

  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
  JackpotTowerTradeModel& _trades = Inject<JackpotTowerTradeModel>();
  account::ICurrenciesModel& _currencies = Inject<account::ICurrenciesModel>();
  LoadJackpotTowerExpiredBundleCommand& _open = Inject<LoadJackpotTowerExpiredBundleCommand>();
  bool _hasOffered = false;
};

}  // namespace qs::jackpot_tower

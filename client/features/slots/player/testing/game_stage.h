#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <vector>

#include "api/games_play/records.h"
#include "api/runtime/reader.h"
#include "client/boot/testing/client_stage.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/testing/player_events.h"
#include "client/features/slots/unified_player.h"

namespace qs::slots {

// The whole client with a game open, for player 1001, who has 1,000 coins. Derive from it to play a provider's engine.
class GameStage : public app::ClientStage {
 public:
  GameStage() {
    InitData["user"] = JsonObject{{"platform_account_id", "1001"}, {"profile_language", "en"}, {"balance", 1000}};
  }

  // What the player told the client since the last time.
  std::vector<std::string> TakeEvents() { return _events.Take(); }

  const std::shared_ptr<BetConfiguration> Bets = std::make_shared<BetConfiguration>(
      *api::Read<BetConfiguration::BetLevels>(R"([{"bet_enabled":true,"bet_value":100},
          {"bet_enabled":true,"bet_value":200}, {"bet_enabled":true,"bet_value":500}])"));

 protected:
  // Call in the lobby, before the game's player is created.
  void SetBets() {
    Bets->SetMinMaxBets(100, 500);
    Bets->SetStartBet(100);
  }
  void Show(std::shared_ptr<IUltimateSlotPlayer> player) {
    _events.Follow(*player);
    Get<IUnifiedPlayer>().SetSpecificPlayer(std::move(player));
  }

 private:
  PlayerEvents _events;
};

}  // namespace qs::slots

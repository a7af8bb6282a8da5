#pragma once

namespace qs::app {
class IABTestModel;
}

namespace qs::jackpots {

// Where other players' jackpot wins are announced. The values are flags.
enum class NotificationAbTestingMode { None = 0, Lobby = 1, Game = 2, LobbyAndGame = Lobby | Game };

struct JackpotWinNotificationAbExperiment {
  static constexpr const char* ExperimentName = "jackpot_win_notifications";
  static constexpr const char* DisplayNone = "display_none";
  static constexpr const char* DisplayLobbyOnly = "display_lobby_only";
  static constexpr const char* DisplayLobbyAndSlot = "display_lobby_and_slot";  // also without the test
};

NotificationAbTestingMode AbTestingMode(const app::IABTestModel& abTests);

}  // namespace qs::jackpots

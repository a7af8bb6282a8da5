/*
 * Declares the sender of the crash game's analytics events, built on the common analytics base.
 * The click on the lobby icon is reported through the interface, while the events of rounds, lost
 * connections and the tutorial are called on the class itself.
 */
#pragma once

#include <cstdint>
#include <string>

#include "client/core/analytics/abstract_analytics_model.h"
#include "client/features/crash/crash_game_analytics_model.h"

namespace qs::wallet {
class ICoinWalletModel;
}

namespace qs::crash {

class CrashGameAnalyticsModel final : public analytics::AbstractAnalyticsModel, public ICrashGameAnalyticsModel {
 public:
  using Interfaces = TypeList<ICrashGameAnalyticsModel>;

  void LogRoundStarted(bool didPlayerBet, std::int64_t betAmount, const std::string& location);
  void LogRoundEnded(bool didPlayerBet, float userMultiplier, float gameMultiplier, const std::string& location);
  void LogBetLostConnectivity(std::int64_t betAmount, const std::string& location, const std::string& itemId);
  void LogGuidedTutorialViewed(const std::string& location, const std::string& itemId);
  void LogCrashGameLobbyIconClicked() override { LogEvent("crash_game_lobby_icon_clicked", kNothing); }
  void LogPlayersFailSafeActivated() { LogEvent("crash_game_players_failsafe_activated", kNothing); }

 private:
  // The details of events that have nothing to add. One constant is shared by all instances.
  static inline const analytics::EventDetails kNothing{.ItemType = "", .ItemId = "", .ArgumentType = ""};

  // Needed for the balance that LogRoundStarted sends.
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
};

}  // namespace qs::crash

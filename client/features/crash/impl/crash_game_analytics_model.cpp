/*
 * Turns what happens in the crash game into analytics events. Each method fills in the details of
 * one event and passes them on with the location where it happened. The amounts come from the
 * caller, except for the balance at the start of a round, which is read from the coin wallet.
 */
#include "client/features/crash/impl/crash_game_analytics_model.h"

#include <utility>

#include "base/format.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::crash {

void CrashGameAnalyticsModel::LogRoundStarted(bool didPlayerBet, std::int64_t betAmount, const std::string& location) {
  analytics::EventDetails details{.ItemType = "active_bet",
                                  .ItemId = didPlayerBet ? "1" : "0",
                                  .ArgumentType = "balance",
                                  .ArgumentNewValue = _coins.ServerBalance().Value()};
  // Without a bet the change stays unset, whatever amount was passed, so a watched round is not
  // mistaken for a bet of 0.
  if (didPlayerBet) details.ArgumentChange = betAmount;
  LogEventWithLocation("round_started", location, std::move(details));
}

// Both multipliers share one field, the player's before the game's: 1.5 and 3.25 are sent as
// "1.5/3.25".
void CrashGameAnalyticsModel::LogRoundEnded(bool didPlayerBet, float userMultiplier, float gameMultiplier,
                                            const std::string& location) {
  LogEventWithLocation("round_ended", location,
                       {.ItemType = "active_bet",
                        .ItemId = didPlayerBet ? "1" : "0",
                        .ArgumentType = "multiplier",
                        .AdditionalData = Format("{0}/{1}", userMultiplier, gameMultiplier)});
}

// The stake goes out as the change of the balance, without a new balance beside it.
void CrashGameAnalyticsModel::LogBetLostConnectivity(std::int64_t betAmount, const std::string& location,
                                                     const std::string& itemId) {
  LogEventWithLocation("bet_lost_connectivity_issue", location,
                       {.ItemType = "game", .ItemId = itemId, .ArgumentType = "balance", .ArgumentChange = betAmount});
}

void CrashGameAnalyticsModel::LogGuidedTutorialViewed(const std::string& location, const std::string& itemId) {
  LogEventWithLocation("guided_tutorial_viewed", location, {.ItemType = "game", .ItemId = itemId, .ArgumentType = ""});
}

}  // namespace qs::crash

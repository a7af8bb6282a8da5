/*
 * Turns the jackpots of one chosen game into lists for the slot player. Each query looks the game
 * up again through FindGame, so a new game id takes effect at the next call.
 */
#include "client/features/slots/services/impl/in_game_jackpots_storage.h"

#include <algorithm>

#include "base/text.h"
#include "client/features/jackpots/jackpot_game.h"
#include "client/features/jackpots/jackpot_tier.h"
#include "client/features/jackpots/jackpot_type.h"
#include "client/features/jackpots/jackpots_model.h"
#include "client/features/jackpots/ticker_update_configuration.h"

namespace qs::slots {

// This is the model's own event, so it is raised regardless of the game id set here.
Event<>& InGameJackpotsStorage::Updated() { return _jackpots.TickersUpdated; }

std::optional<InGameJackpotTiers> InGameJackpotsStorage::TryGetTiers(std::int64_t totalBet) {
  const auto game = FindGame();
  if (!game) return {};

  // The games get only the seconds component: 95 seconds read as 35.
  const int secondsLeft = _jackpots.UpdateConfiguration().SecondsLeftToUpdate().Seconds();
  InGameJackpotTiers tiers;
  for (const auto& tier : game->GetTiers(totalBet)) {
    // Each tier adds one entry to all three lists, so an index means the same tier in each. With
    // 95 seconds left, a Sap tier gets the interval 3 and another tier 35.
    const bool isSap = tier->Type() == jackpots::JackpotType::Sap;
    tiers.TickerValues.push_back(isSap ? tier->PreviousValue() : tier->TickerValue());
    tiers.CurrentValues.push_back(tier->CurrentValue());
    tiers.Intervals.push_back(isSap ? SapJackpotsInterval : secondsLeft);
  }
  // Handlers run before the caller has its result and get a reference to a local list, so they
  // must copy what they keep.
  JackpotValuesChanged(tiers.CurrentValues);
  return tiers;
}

std::optional<std::vector<std::string>> InGameJackpotsStorage::TryGetTiersTypeNames(std::int64_t totalBet) const {
  const auto game = FindGame();
  if (!game) return {};
  std::vector<std::string> names;
  for (const auto& tier : game->GetTiers(totalBet)) names.push_back(ToUpper(tier->Type()));
  return names;
}

// Tiers are compared by identity, so a tier that the bet multiplies never counts as the same.
bool InGameJackpotsStorage::AreJackpotsSame(std::int64_t previousBet, std::int64_t newBet) const {
  const auto game = FindGame();
  // False also if there is no game, so it does not prove that the tiers differ.
  return game && game->GetTiers(previousBet) == game->GetTiers(newBet);
}

std::shared_ptr<jackpots::IJackpotGame> InGameJackpotsStorage::FindGame() const {
  const auto game = _gameId == kNoGame ? nullptr : _jackpots.TryGetGame(_gameId);
  // One Single type among the game's types hides the whole game, and the queries then answer as if
  // no game were set.
  if (!game || std::ranges::count(game->Types(), jackpots::JackpotType::Single) > 0) return nullptr;
  return game;
}

}  // namespace qs::slots

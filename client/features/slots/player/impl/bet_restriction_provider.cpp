/*
 * Stores the restriction rows in maps keyed by the level from which they apply. A lookup takes the
 * row with the highest level that the player has reached, so levels without a row of their own
 * inherit the one below.
 */
#include "client/features/slots/player/bet_restriction_provider.h"

#include <iterator>
#include <limits>
#include <optional>
#include <vector>

#include "api/games/records.h"
#include "base/exception.h"

namespace qs::slots {
namespace {

using BetsByLevel = std::map<int, std::int64_t>;
using RestrictionRows = std::vector<std::shared_ptr<api::games::IBetRestrictionArrayData>>;

// Of several rows for one level, the last one counts.
BetsByLevel ReadRestrictionRows(const std::optional<RestrictionRows>& rows, int absentBet) {
  // Only a missing list is an error; an empty one is accepted and restricts nothing.
  if (!rows) throw ArgumentException("The bet restrictions need both the lowest and the highest bets");
  BetsByLevel bets;
  for (const auto& row : *rows) bets[row->PlayerValue] = row->BetValue.value_or(absentBet);
  return bets;
}

std::int64_t BetAtLevel(const BetsByLevel& bets, int level, std::int64_t unrestricted) {
  // With rows for levels 1, 10 and 20, level 15 uses the row of 10, and level 0 has no row to use.
  const auto above = bets.upper_bound(level);
  return above == bets.begin() ? unrestricted : std::prev(above)->second;
}

}  // namespace

BetRestrictionProvider::BetRestrictionProvider(const std::shared_ptr<api::games::IBetRestrictionsData>& restrictions) {
  if (!restrictions) throw ArgumentException("The response has no bet restrictions");
  // A row without a bet still hides the rows below it, and stands for this maximum.
  _highestBets = ReadRestrictionRows(restrictions->HighestBets, std::numeric_limits<std::int32_t>::max());
  _lowestBets = ReadRestrictionRows(restrictions->LowestBets, 0);
}

std::int64_t BetRestrictionProvider::GetMinBet(int level) const { return BetAtLevel(_lowestBets, level, 0); }

std::int64_t BetRestrictionProvider::GetMaxBet(int level) const {
  return BetAtLevel(_highestBets, level, std::numeric_limits<std::int64_t>::max());
}

}  // namespace qs::slots

/*
 * Keeps the backend's levels in two forms: all of them in the backend's order, with the line bets
 * at matching positions, and the enabled ones sorted, so that they can be found by binary search.
 * SetMinMaxBets must run before SetStartBet, because FindClosestBet clamps into the window and a
 * window of 0 to 0 turns a positive bet into 0.
 */
#include "client/features/slots/player/bet_configuration.h"

#include <algorithm>
#include <iterator>

#include "api/games_play/records.h"
#include "base/exception.h"
#include "base/seq.h"

namespace qs::slots {

BetConfiguration::BetConfiguration(const BetLevels& responseBetLevels) {
  for (const auto& level : responseBetLevels) {
    _allBets.push_back(level->BetValue);
    _lineBets.push_back(level->BetMultiplier);
    if (level->BetEnabled) _enabledBets.push_back(level->BetValue);
  }
  if (_enabledBets.empty()) throw ArgumentException("There should be at least one bet level!");
  std::ranges::sort(_enabledBets);
}

void BetConfiguration::SetStartBet(std::int64_t wantedBet) { _totalBet = FindClosestBet(wantedBet); }

std::int64_t BetConfiguration::FindClosestBetLessOrEqual(std::int64_t totalBet) const {
  // With rungs 10, 20 and 50, a bet of 30 gives 20, 20 gives itself, and 5 gives 10.
  const auto above = std::ranges::upper_bound(_enabledBets, totalBet);
  return above == _enabledBets.begin() ? _enabledBets.front() : *std::prev(above);
}

std::int64_t BetConfiguration::FindClosestBetGreaterOrEqual(std::int64_t totalBet) const {
  const auto found = std::ranges::lower_bound(_enabledBets, totalBet);
  // With the same rungs, 30 gives 50, but 60 has nothing above it and falls back to 10.
  return found == _enabledBets.end() ? _enabledBets.front() : *found;
}

// Not std::clamp: restrictions that leave no rung between them put the minimum above the maximum, which then wins.
std::int64_t BetConfiguration::FindClosestBet(std::int64_t totalBet) const {
  return std::min(std::max(FindClosestBetLessOrEqual(totalBet), _minBet), _maxBet);
}

std::int64_t BetConfiguration::GetLineBet(std::int64_t totalBet) const {
  // While the window is unset, FindClosestBet gives 0, which is not found unless the ladder has
  // such a rung.
  const int index = FindClosestBetIndex(totalBet);
  if (index < 0) throw InvalidOperationException("The lowest and the highest bet are not set");
  return _lineBets[index];
}

void BetConfiguration::SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) {
  // The limits are rounded inwards: with rungs 10, 20 and 50, limits of 15 and 60 give a window of
  // 20 to 50.
  _minBet = FindClosestBetGreaterOrEqual(minBet);
  _maxBet = FindClosestBetLessOrEqual(maxBet);
}

void BetConfiguration::ReportCurrentTotalBet(std::int64_t totalBet) {
  if (DiscardInvalidBets && totalBet < 1) return;
  _totalBet = totalBet;
  TotalBetChanged();
}

int BetConfiguration::FindClosestBetIndex(std::int64_t totalBet) const {
  return IndexOf(_allBets, FindClosestBet(totalBet));
}

int BetConfiguration::FindEnabledClosestBetIndex(std::int64_t totalBet) const {
  return IndexOf(_enabledBets, FindClosestBetGreaterOrEqual(totalBet));
}

std::int64_t BetConfiguration::FindBetAtIndex(int index) const {
  // The list is never empty, so the upper bound is at least 0; -1 gives the lowest rung.
  return _enabledBets[std::clamp(index, 0, static_cast<int>(_enabledBets.size()) - 1)];
}

}  // namespace qs::slots

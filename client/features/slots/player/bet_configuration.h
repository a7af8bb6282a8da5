#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "api/games_play/forward.h"
#include "base/event.h"

namespace qs::slots {

// The bet ladder of a game. All amounts are total bets, and the searches consider only enabled rungs.
class IBetConfiguration {
 public:
  virtual ~IBetConfiguration() = default;

  Event<> TotalBetChanged;
  bool DiscardInvalidBets = false;  // ignore a reported bet below 1

  // The window of the ladder that the player's level allows.
  virtual std::int64_t MaxBet() const = 0;
  virtual std::int64_t MinBet() const = 0;
  virtual std::int64_t TotalBet() const = 0;
  // In the backend's order, including disabled rungs.
  virtual const std::vector<std::int64_t>& AllBets() const = 0;

  // These two ignore the window. If no rung matches, both return the lowest one.
  virtual std::int64_t FindClosestBetLessOrEqual(std::int64_t totalBet) const = 0;
  virtual std::int64_t FindClosestBetGreaterOrEqual(std::int64_t totalBet) const = 0;
  // Rounds down to a rung, then clamps into the window.
  virtual std::int64_t FindClosestBet(std::int64_t totalBet) const = 0;
  // The line bet of the rung that FindClosestBet returns.
  virtual std::int64_t GetLineBet(std::int64_t totalBet) const = 0;
};

// The ladder as a provider's player sees it.
class ISlotBetConfiguration : public IBetConfiguration {
 public:
  // Moves the window to the rungs between these amounts. The caller must apply the current bet again.
  virtual void SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) = 0;
  // Stores the game's bet without clamping it, and raises TotalBetChanged.
  virtual void ReportCurrentTotalBet(std::int64_t totalBet) = 0;

  // The position of FindClosestBet in AllBets, or -1. The game knows a bet by this index.
  virtual int FindClosestBetIndex(std::int64_t totalBet) const = 0;
  // The position of FindClosestBetGreaterOrEqual among the enabled rungs, in ascending order.
  virtual int FindEnabledClosestBetIndex(std::int64_t totalBet) const = 0;
  // The enabled rung at such a position. The index is clamped.
  virtual std::int64_t FindBetAtIndex(int index) const = 0;
};

class BetConfiguration final : public ISlotBetConfiguration {
 public:
  using BetLevels = std::vector<std::shared_ptr<api::games_play::ILoadBetLevelsData>>;

  // Throws ArgumentException if no rung is enabled. The window and the bet are 0 until they are set.
  explicit BetConfiguration(const BetLevels& responseBetLevels);

  // Selects the allowed rung closest below the wanted bet, without raising TotalBetChanged.
  void SetStartBet(std::int64_t wantedBet);

  std::int64_t MaxBet() const override { return _maxBet; }
  std::int64_t MinBet() const override { return _minBet; }
  std::int64_t TotalBet() const override { return _totalBet; }
  const std::vector<std::int64_t>& AllBets() const override { return _allBets; }
  std::int64_t FindClosestBetLessOrEqual(std::int64_t totalBet) const override;
  std::int64_t FindClosestBetGreaterOrEqual(std::int64_t totalBet) const override;
  std::int64_t FindClosestBet(std::int64_t totalBet) const override;
  std::int64_t GetLineBet(std::int64_t totalBet) const override;

  void SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) override;
  void ReportCurrentTotalBet(std::int64_t totalBet) override;
  int FindClosestBetIndex(std::int64_t totalBet) const override;
  int FindEnabledClosestBetIndex(std::int64_t totalBet) const override;
  std::int64_t FindBetAtIndex(int index) const override;

 private:
  std::int64_t _maxBet = 0;
  std::int64_t _minBet = 0;
  std::int64_t _totalBet = 0;
  std::vector<std::int64_t> _allBets;
  std::vector<int> _lineBets;              // one for each of _allBets
  std::vector<std::int64_t> _enabledBets;  // ascending, never empty
};

}  // namespace qs::slots

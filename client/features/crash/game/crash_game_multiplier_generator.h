#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <vector>

#include "api/crash_game/forward.h"
#include "base/decimal.h"
#include "base/object.h"

namespace qs::crash {

using MultiplierTable = std::vector<std::shared_ptr<api::crash_game::ICrashGameMultiplierData>>;

// A draw, as QA sees it.
struct CrashGameTestMultiplierData {
  Decimal RandomNumberGenerated;
  Decimal MultiplierKey;
  float Multiplier = 0;
};

// Draws where each round crashes.
class CrashGameMultiplierGenerator final : public Object {
 public:
  // The table has at least one row.
  explicit CrashGameMultiplierGenerator(std::shared_ptr<const MultiplierTable> table) : _table(std::move(table)) {}

  float GetRandomMultiplier();
  CrashGameTestMultiplierData GetRandomMultiplierForDebug() const;
  // The next rounds crash at these, for QA.
  void SetMultipliersForUpcomingRounds(std::deque<float> multipliers) { _testMultipliers = std::move(multipliers); }

 private:
  const std::shared_ptr<const MultiplierTable> _table;
  std::deque<float> _testMultipliers;
};

// The first row whose key isn't below this one, or the last row.
api::crash_game::ICrashGameMultiplierData& FindClosestValue(const MultiplierTable& table, const Decimal& key);

struct CrashGameWinAmountCalculator {
  // Rounds up to whole coins.
  static std::int64_t CalculateWinAmount(float multiplier, std::int64_t wager);
};

}  // namespace qs::crash

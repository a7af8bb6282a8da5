/*
 * Draws round multipliers by looking up a random key in a sorted table, and works out the coins
 * that a multiplier pays on a wager. Queued test multipliers are used up before the table is
 * asked, while the debug draw passes the queue by and also returns the key and the row it hit.
 */
#include "client/features/crash/game/crash_game_multiplier_generator.h"

#include <algorithm>
#include <cstring>

#include "api/crash_game/records.h"
#include "base/format.h"
#include "engine/device/ciphers.h"

namespace qs::crash {
namespace {

// From 0 to 1, both included.
Decimal DrawLookupKey() {
  constexpr int kPrecision = 14;
  const std::string random = SecureRandomBytes(sizeof(std::uint32_t));
  std::uint32_t number = 0;
  std::memcpy(&number, random.data(), sizeof(number));
  return Decimal::FromDouble(number / 4294967295.0).Round(kPrecision);
}

}  // namespace

// Takes the first row whose key is not below the drawn one, so the table must be sorted by key and
// not empty. With keys 0.5 and 0.9, a draw of 0.6 takes the second row, and so does 0.95.
api::crash_game::ICrashGameMultiplierData& FindClosestValue(const MultiplierTable& table, const Decimal& key) {
  const auto row = std::ranges::lower_bound(table, key, {}, [](const auto& each) { return each->Key; });
  return row == table.end() ? *table.back() : **row;
}

float CrashGameMultiplierGenerator::GetRandomMultiplier() {
  if (_testMultipliers.empty()) return FindClosestValue(*_table, DrawLookupKey()).Value;
  const float next = _testMultipliers.front();
  _testMultipliers.pop_front();
  return next;
}

CrashGameTestMultiplierData CrashGameMultiplierGenerator::GetRandomMultiplierForDebug() const {
  const Decimal key = DrawLookupKey();
  const auto& row = FindClosestValue(*_table, key);
  return {key, row.Key, row.Value};
}

// The plain text of a float has seven digits, so 1.1 is exactly 1.1.
std::int64_t CrashGameWinAmountCalculator::CalculateWinAmount(float multiplier, std::int64_t wager) {
  const Decimal win = (Decimal::Parse(Format("{0}", multiplier)) * Decimal(wager)).Round(2);
  const Decimal whole = win.Round(0);
  // Part of a coin is paid as a whole one: 1.1 times 11 is 12.1, which pays 13.
  return (whole < win ? whole + 1 : whole).ToInt64();
}

}  // namespace qs::crash

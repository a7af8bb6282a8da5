/*
 * Provides a jackpot tier for tests that need no model, catalogue or clock. The shown and the
 * current value both come from the public Value, so the tier never appears to climb, and a test
 * changes both with one assignment. The other answers are fixed.
 */
#pragma once

#include <utility>

#include "client/features/jackpots/jackpot_tier.h"

namespace qs::jackpots {

// A tier whose value changes only when the test sets it.
class FakeJackpotTier final : public IJackpotTier {
 public:
  explicit FakeJackpotTier(std::string name, std::int64_t value = 0) : Value(value), _name(std::move(name)) {}

  std::int64_t Value;

  std::string Name() const override { return _name; }
  const std::string& Type() const override { return _type; }
  std::int64_t TickerValue() const override { return Value; }
  std::int64_t CurrentValue() const override { return Value; }
  std::int64_t PreviousValue() const override { return 0; }
  int Position() const override { return 0; }
  std::int64_t QualifyingBet() const override { return 0; }
  bool IsInitialised() const override { return true; }
  std::int64_t Multiplier() const override { return 1; }
  const std::vector<JackpotRequirementAdapter>& Requirements() const override { return _requirements; }
  const std::optional<NotificationThreshold>& CurrentNotificationThreshold() const override { return _threshold; }

 private:
  const std::string _name;
  const std::string _type = "fixed";
  // Empty, but still members: the interface returns references, which need an object that lives as
  // long as the tier.
  const std::vector<JackpotRequirementAdapter> _requirements;
  const std::optional<NotificationThreshold> _threshold;
};

}  // namespace qs::jackpots

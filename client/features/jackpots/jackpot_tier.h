#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "client/features/jackpots/jackpot_requirement.h"
#include "client/features/jackpots/notification_threshold.h"

namespace qs::jackpots {

// One of the prizes of a jackpot. A screen keeps the tier and reads TickerValue whenever it redraws.
class IJackpotTier {
 public:
  virtual ~IJackpotTier() = default;

  // The name also selects the tier's art. May be empty.
  virtual std::string Name() const = 0;
  virtual const std::string& Type() const = 0;
  // The value to show now, which climbs towards CurrentValue. Takes constant time and does not allocate.
  virtual std::int64_t TickerValue() const = 0;
  // The last value from the backend, and the one before it.
  virtual std::int64_t CurrentValue() const = 0;
  virtual std::int64_t PreviousValue() const = 0;
  virtual int Position() const = 0;
  // The smallest total bet that can win this tier.
  virtual std::int64_t QualifyingBet() const = 0;
  // False until the first value arrives.
  virtual bool IsInitialised() const = 0;
  // The three values already include it.
  virtual std::int64_t Multiplier() const = 0;
  virtual const std::vector<JackpotRequirementAdapter>& Requirements() const = 0;
  // The highest percentage threshold that the current value reaches.
  virtual const std::optional<NotificationThreshold>& CurrentNotificationThreshold() const = 0;
};

}  // namespace qs::jackpots

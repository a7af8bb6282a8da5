#pragma once

namespace qs::daily_spin {

// Opens the daily wheel's popup, if possible with the supreme wheel's current price.
class IOpenDailySupremeSpinCommand {
 public:
  virtual ~IOpenDailySupremeSpinCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::daily_spin

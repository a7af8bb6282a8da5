#pragma once

namespace qs::daily_spin {

// Opens the daily wheel's popup once the price of the supreme wheel is loaded.
class IOpenDailySupremeSpinCommand {
 public:
  virtual ~IOpenDailySupremeSpinCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::daily_spin

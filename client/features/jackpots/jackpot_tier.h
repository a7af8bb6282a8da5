#pragma once

#include <string>

namespace qs::jackpots {

// One of the prizes of a jackpot.
class IJackpotTier {
 public:
  virtual ~IJackpotTier() = default;
  // Also picks its art. May be empty.
  virtual std::string Name() const = 0;
};

}  // namespace qs::jackpots

#pragma once

#include <string>

namespace qs::jackpots {

// One of the prizes of a jackpot.
class IJackpotTier {
 public:
  virtual ~IJackpotTier() = default;
  // The name also selects the tier's art. May be empty.
  virtual std::string Name() const = 0;
};

}  // namespace qs::jackpots

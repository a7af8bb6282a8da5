#pragma once

#include "base/time.h"

namespace qs::offers {

// The chain of offers in which each step unlocks the next.
class IRollingOfferModel {
 public:
  virtual ~IRollingOfferModel() = default;

  virtual bool IsRollingOfferEnabled() const = 0;
  virtual DateTime EndTime() const = 0;  // on the server's clock
};

}  // namespace qs::offers

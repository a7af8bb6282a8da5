#pragma once

#include <string>

namespace qs::offers {

// Opens the chain of offers.
class IOpenRollingOfferCommand {
 public:
  virtual ~IOpenRollingOfferCommand() = default;
  virtual void Execute(std::string sourceLocation) = 0;
};

}  // namespace qs::offers

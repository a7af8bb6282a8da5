#pragma once

#include <exception>
#include <string>

#include "base/ordered_map.h"

namespace qs::payments {

// Receives a record of every step of a purchase.
class IAppStoreLogger {
 public:
  // The values may hold receipts and signatures: whoever writes them down masks those.
  using Payload = OrderedMap<std::string, std::string>;

  virtual ~IAppStoreLogger() = default;

  virtual void RecordEvent(const std::string& channel, const std::string& eventName, const Payload& payload) = 0;
  virtual void RecordPaymentException(const std::string& channel, const std::exception_ptr& exception) = 0;
};

}  // namespace qs::payments

#pragma once

#include <cstdint>
#include <string>

namespace qs::monitoring {

// Why an earlier run of the application ended, as recorded by the device.
struct ApplicationExitInfo {
  int Reason = 0;  // Android's code
  std::string Description;
  std::int64_t Timestamp = 0;  // Unix time in milliseconds

  std::string ToString() const {
    return "Reason:" + std::to_string(Reason) + ", Description:" + Description +
           ", Timestamp:" + std::to_string(Timestamp);
  }
};

}  // namespace qs::monitoring

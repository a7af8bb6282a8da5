#pragma once

#include <string>

namespace qs {

// A key of 32 bytes that belongs to this installation and is stored only by the platform.
class IPlatformKey {
 public:
  virtual ~IPlatformKey() = default;
  // Returns the same key on every call and in every run. Thread-safe.
  virtual std::string Get() = 0;
};

}  // namespace qs

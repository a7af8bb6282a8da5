#pragma once

#include <string>

namespace qs {

// A key of 32 bytes that belongs to this installation and never leaves the platform's keeping.
class IPlatformKey {
 public:
  virtual ~IPlatformKey() = default;
  // The same at every call and in every run. From any thread.
  virtual std::string Get() = 0;
};

}  // namespace qs

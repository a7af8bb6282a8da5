#pragma once

#include <string>

namespace qs::app {

// What the build says of itself. Never changes while the client runs.
class IApplicationConfigurationStorage {
 public:
  virtual ~IApplicationConfigurationStorage() = default;
  virtual std::string MeridialHost() const = 0;  // where the main backend is
  virtual bool DebugConsoleEnabled() const = 0;
};

}  // namespace qs::app

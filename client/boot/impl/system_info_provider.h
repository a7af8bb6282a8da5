#pragma once

#include <optional>
#include <string>

#include "base/object.h"

namespace qs::app {

// The operating system's version, for the backend. Only a tester's command sets IosVersion.
struct SystemInfoProvider final : Object {
  SystemInfoProvider();

  std::optional<int> AndroidApiVersion;
  std::string IosVersion;
};

}  // namespace qs::app

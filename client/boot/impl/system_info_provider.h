#pragma once

#include <optional>
#include <string>

#include "base/object.h"

namespace qs::app {

// The version of the system that runs here, for the backend. Each platform knows only its own.
struct SystemInfoProvider final : Object {
  SystemInfoProvider();

  std::optional<int> AndroidApiVersion;
  std::string IosVersion;
};

}  // namespace qs::app

#pragma once

#include <string>

namespace qs::device {

// Information about the installed application. Every call queries the platform.
struct ApplicationInfoUtils {
  static std::string AppDataPath();
  static int ProcessCountWithSameUID();
};

}  // namespace qs::device

#pragma once

#include <string>

namespace qs::device {

// What the platform tells of the installed application. It is asked at every call.
struct ApplicationInfoUtils {
  static std::string AppDataPath();
  static int ProcessCountWithSameUID();
};

}  // namespace qs::device

#include "client/core/device/platform.h"

#include <vector>

#include "client/core/device/app_tracking_status.h"

namespace qs::device {
namespace {

template <class E>
const std::string& NameOf(E value, const std::vector<std::string>& names) {
  return names.at(static_cast<std::size_t>(value));
}

}  // namespace

const std::string& AsString(Platform platform) {
  static const std::vector<std::string> names{"Unknown", "iPad", "iPhone", "Android", "Amazon"};
  return NameOf(platform, names);
}

const std::string& AsString(EnvironmentType environment) {
  static const std::vector<std::string> names{"Staging", "UAT", "production"};
  return NameOf(environment, names);
}

const std::string& AsString(AppTrackingStatus status) {
  static const std::vector<std::string> names{"unknown", "denied", "restricted", "authorized", "notDetermined"};
  return NameOf(status, names);
}

}  // namespace qs::device

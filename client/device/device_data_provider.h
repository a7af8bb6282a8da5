#pragma once

#include <optional>
#include <string>

namespace qs::device {

// What describes the device towards the backend.
class IDeviceDataProvider {
 public:
  virtual ~IDeviceDataProvider() = default;

  virtual std::string DeviceId() const = 0;
  virtual std::optional<std::string> ThirdDeviceId() const = 0;  // Android alone has one
  virtual std::string SystemLanguage() const = 0;                // "en-us"
  virtual std::string DeviceHighLevel() const = 0;               // the model
  virtual std::string DeviceOs() const = 0;                      // with its version
};

}  // namespace qs::device

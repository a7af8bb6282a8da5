/*
 * Describes a phone with a fixed id and language, and with a model, system and third id that a
 * test can overwrite.
 */
#pragma once

#include "client/core/device/device_data_provider.h"

namespace qs::device {

struct FakeDeviceDataProvider : IDeviceDataProvider {
  std::string DeviceId() const override { return "id"; }
  std::optional<std::string> ThirdDeviceId() const override { return ThirdId; }
  std::string SystemLanguage() const override { return "en-us"; }
  std::string DeviceHighLevel() const override { return Model; }
  std::string DeviceOs() const override { return Os; }

  // Empty unless a test sets it, so by default the phone has no such id.
  std::optional<std::string> ThirdId;
  std::string Model = "Test Phone";
  std::string Os = "Android OS 13";
};

}  // namespace qs::device

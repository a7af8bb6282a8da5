/*
 * Replaces the device and the platform key with plain members. The getters return what the members
 * hold and the setters write to the same members, so a test can prepare a state and afterwards
 * read what the code under test has changed.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/device/device.h"
#include "engine/device/platform_key.h"

namespace qs {

// A phone whose state the test sets.
class FakeDevice final : public IDevice {
 public:
  FakeDevice() {
    Facts.Platform = RuntimePlatform::Android;
    Facts.Model = "Test Phone";
    Facts.OperatingSystem = "Android OS 13.0 / API-33";
    Facts.MemoryMegabytes = 4096;
    Facts.UniqueId = "0123456789abcdef0123456789abcdef";
  }

  float Battery = 0.8f;
  BatteryStatus Charging = BatteryStatus::Discharging;
  NetworkReachability Network = NetworkReachability::LocalAreaNetwork;
  // Shifting by 20 turns mebibytes into bytes: 100 << 20 is 104,857,600.
  MemoryUse UsedMemory{.Allocated = 100 << 20, .Reserved = 200 << 20};
  std::string ClipboardText;
  int Sleep = kSystemSleep;
  std::vector<std::string> OpenedUrls;

  float BatteryLevel() const override { return Battery; }
  BatteryStatus GetBatteryStatus() const override { return Charging; }
  NetworkReachability Reachability() const override { return Network; }
  MemoryUse Memory() const override { return UsedMemory; }
  bool OpenUrl(const std::string& url) override {
    // Opens nothing; the addresses are kept in order, and the caller is told that it worked.
    OpenedUrls.push_back(url);
    return true;
  }
  std::string Clipboard() const override { return ClipboardText; }
  void SetClipboard(const std::string& text) override { ClipboardText = text; }
  int SleepTimeout() const override { return Sleep; }
  void SetSleepTimeout(int timeout) override { Sleep = timeout; }
};

class FakePlatformKey final : public IPlatformKey {
 public:
  // Change the letter to simulate another device's key.
  char Letter = 'k';
  // The parentheses matter: with braces this would be a string of two characters instead of 32
  // equal letters.
  std::string Get() override { return std::string(32, Letter); }
};

}  // namespace qs

#pragma once

#include <optional>
#include <string>

#include "engine/device/device.h"

namespace qs {

struct Folders;

// The machine that this program runs on.
class SdlDevice final : public IDevice {
 public:
  // The installation's own id is kept among the persistent files.
  explicit SdlDevice(const Folders& folders);

  // A backend on this machine can be reached without any network.
  void AssumeReachability(NetworkReachability reachability) { _assumed = reachability; }

  float BatteryLevel() const override;
  BatteryStatus GetBatteryStatus() const override;
  NetworkReachability Reachability() const override;
  MemoryUse Memory() const override;
  bool OpenUrl(const std::string& url) override;
  std::string Clipboard() const override;
  void SetClipboard(const std::string& text) override;
  int SleepTimeout() const override { return _sleepTimeout; }
  void SetSleepTimeout(int timeout) override;

 private:
  std::optional<NetworkReachability> _assumed;
  std::string _clipboard;  // as long as there is no window
  int _sleepTimeout = kSystemSleep;
};

}  // namespace qs

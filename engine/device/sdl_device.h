#pragma once

#include <optional>
#include <string>

#include "base/event.h"
#include "engine/device/device.h"

namespace qs {

struct Folders;

// The machine that this program runs on.
class SdlDevice final : public IDevice {
 public:
  // The installation id is stored in the persistent folder.
  explicit SdlDevice(const Folders& folders);

  // Overrides the detected reachability, since a backend on this machine needs no network.
  void AssumeReachability(NetworkReachability reachability) { _assumed = reachability; }

  // Raised when the browser shows a page. On a phone, it then covers the application.
  Event<const std::string&> UrlOpened;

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
  std::string _clipboard;  // used while there is no window
  int _sleepTimeout = kSystemSleep;
};

}  // namespace qs

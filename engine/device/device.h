#pragma once

#include <cstdint>
#include <string>

#include "engine/device/system_language.h"

namespace qs {

enum class RuntimePlatform {
  MacEditor,
  WindowsEditor,
  IPhone,
  Linux,
  Android = 11,  // the games rely on this number
};

enum class BatteryStatus { Unknown, Charging, Discharging, NotCharging, Full };

enum class NetworkReachability { NotReachable, CarrierNetwork, LocalAreaNetwork };

// What is known of the device and the application at start-up. Plain data, so that a test can simulate any phone.
struct DeviceFacts {
  RuntimePlatform Platform = RuntimePlatform::Linux;
  bool IsEditor = false;
  bool IsDebugBuild = true;
  std::string Model;
  std::string Name;
  std::string OperatingSystem;  // with its version
  int MemoryMegabytes = 0;
  int ProcessorCount = 1;
  std::string UniqueId;  // of this installation
  SystemLanguage Language = SystemLanguage::English;

  // The display as a whole, in pixels.
  int ScreenWidth = 1080;
  int ScreenHeight = 1920;
  float Dpi = 400;

  std::string ProductName = "Quellstar";
  std::string ApplicationId = "com.quellstar.client";
  std::string ApplicationVersion = "1.0.0";
  std::string EngineVersion = "1.0.0";
};

struct MemoryUse {
  std::int64_t Allocated = 0;  // in bytes
  std::int64_t Reserved = 0;
};

// The device that the client runs on.
class IDevice {
 public:
  static constexpr int kNeverSleep = -1;
  static constexpr int kSystemSleep = -2;  // use the user's system setting

  virtual ~IDevice() = default;

  DeviceFacts Facts;

  // The frame rate that the client asks for; -1 leaves it to the platform. `play` ignores it.
  int TargetFrameRate = -1;
  int VsyncCount = 1;

  virtual float BatteryLevel() const = 0;  // 0 to 1, or -1 where there is no battery
  virtual BatteryStatus GetBatteryStatus() const = 0;
  virtual NetworkReachability Reachability() const = 0;
  virtual MemoryUse Memory() const = 0;

  // Opens the URL in the user's default application. Returns false if the device refuses.
  virtual bool OpenUrl(const std::string& url) = 0;

  virtual std::string Clipboard() const = 0;
  virtual void SetClipboard(const std::string& text) = 0;

  virtual int SleepTimeout() const = 0;
  virtual void SetSleepTimeout(int timeout) = 0;
};

}  // namespace qs

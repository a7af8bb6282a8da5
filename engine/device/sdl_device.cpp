/*
 * Describes the machine through SDL, the C library and a system file. The constructor fills Facts
 * once, while battery, network and memory are queried at each call. Clipboard text and sleep
 * timeout are also remembered here, so they work before SDL's video part is initialized.
 */
#include "engine/device/sdl_device.h"

#include <SDL.h>
#include <ifaddrs.h>
#include <malloc.h>
#include <net/if.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <memory>
#include <string_view>

#include "base/exception.h"
#include "engine/device/base64.h"
#include "engine/device/ciphers.h"
#include "engine/files/folders.h"
#include "engine/files/local_files.h"
#include "engine/files/path.h"

namespace qs {
namespace {

std::string FirstLine(const std::string& path) {
  const LocalFiles files;
  if (!files.IsFile(path)) return {};
  const std::string text = files.Read(path);
  // Without a line break, find returns npos and the whole text is taken.
  return text.substr(0, text.find('\n'));
}

std::string FindUniqueId(const std::string& path) {
  std::string id = FirstLine(path);
  // An empty first line counts as no id, so a file that was created but never filled is replaced
  // at the next start.
  if (!id.empty()) return id;
  // 16 random bytes become 32 hexadecimal digits.
  id = ToHex(SecureRandomBytes(16));
  try {
    LocalFiles().Replace(path, id + "\n");
  } catch (const IoException&) {  // without room, the client starts all the same, to tell the player
  }
  return id;
}

SystemLanguage FindLanguage() {
  const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> preferred(SDL_GetPreferredLocales(), SDL_free);
  // SDL lists the preferred language first and ends the list with an entry whose language is null,
  // so an empty list also gives English.
  if (!preferred || !preferred->language) return SystemLanguage::English;
  // The country may be null, from which a string_view must not be made.
  return FindSystemLanguage(preferred->language, preferred->country ? preferred->country : "");
}

// Asks whether SDL's video part is initialized, since the clipboard and screen saver calls depend
// on that, not on an open window.
bool HasWindow() { return SDL_WasInit(SDL_INIT_VIDEO) != 0; }

// Goes by the usual Linux prefixes: "wwan0" and "rmnet_data0" are mobile, "wlan0" and "eth0" are
// not.
bool IsMobile(std::string_view interface) {
  return interface.starts_with("ww") || interface.starts_with("ppp") || interface.starts_with("rmnet");
}

}  // namespace

SdlDevice::SdlDevice(const Folders& folders) {
  utsname system;
  uname(&system);
  const std::string model = FirstLine("/sys/class/dmi/id/product_name");
  // Where the firmware gives no product name, the processor architecture takes its place, such as
  // "aarch64".
  Facts.Model = model.empty() ? system.machine : model;
  Facts.Name = system.nodename;
  Facts.OperatingSystem = std::string(system.sysname) + " " + system.release;
  Facts.MemoryMegabytes = SDL_GetSystemRAM();
  Facts.ProcessorCount = SDL_GetCPUCount();
  Facts.UniqueId = FindUniqueId(JoinPath(folders.Persistent, "device_id"));
  Facts.Language = FindLanguage();
#ifdef NDEBUG
  Facts.IsDebugBuild = false;
#endif
}

float SdlDevice::BatteryLevel() const {
  // Stays negative if SDL cannot tell the charge. Otherwise 57 percent becomes 0.57.
  int percent = -1;
  SDL_GetPowerInfo(nullptr, &percent);
  return percent < 0 ? -1 : static_cast<float>(percent) / 100;
}

BatteryStatus SdlDevice::GetBatteryStatus() const {
  switch (SDL_GetPowerInfo(nullptr, nullptr)) {
    case SDL_POWERSTATE_ON_BATTERY:
      return BatteryStatus::Discharging;
    case SDL_POWERSTATE_CHARGING:
      return BatteryStatus::Charging;
    case SDL_POWERSTATE_CHARGED:
      return BatteryStatus::Full;
    // Covers a machine without a battery too; NotCharging is not reported here.
    default:
      return BatteryStatus::Unknown;
  }
}

NetworkReachability SdlDevice::Reachability() const {
  if (_assumed) return *_assumed;
  ifaddrs* first = nullptr;
  if (getifaddrs(&first) != 0) return NetworkReachability::NotReachable;
  const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> owned(first, freeifaddrs);

  auto best = NetworkReachability::NotReachable;
  for (const ifaddrs* each = first; each; each = each->ifa_next) {
    const bool isConnected = (each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK);
    // An interface appears once per address, and an entry may have no address at all, so the
    // pointer is checked before its family.
    const bool hasAddress =
        each->ifa_addr && (each->ifa_addr->sa_family == AF_INET || each->ifa_addr->sa_family == AF_INET6);
    if (!isConnected || !hasAddress) continue;
    // A local network decides at once. A mobile one is only remembered, because a local one may
    // follow: "rmnet0" and then "wlan0" gives LocalAreaNetwork.
    if (!IsMobile(each->ifa_name)) return NetworkReachability::LocalAreaNetwork;
    best = NetworkReachability::CarrierNetwork;
  }
  return best;
}

MemoryUse SdlDevice::Memory() const {
  const auto heap = mallinfo2();
  // Large blocks are mapped outside the arena, so they count in both sums: 6 MB used of a 10 MB
  // arena plus 4 MB mapped gives 10 allocated and 14 reserved.
  return {.Allocated = static_cast<std::int64_t>(heap.uordblks + heap.hblkhd),
          .Reserved = static_cast<std::int64_t>(heap.arena + heap.hblkhd)};
}

bool SdlDevice::OpenUrl(const std::string& url) {
  if (SDL_OpenURL(url.c_str()) != 0) return false;
  UrlOpened(url);
  return true;
}

std::string SdlDevice::Clipboard() const {
  if (!HasWindow()) return _clipboard;
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
  // The text is copied into the result before SDL's buffer is freed.
  return text ? text.get() : "";
}

void SdlDevice::SetClipboard(const std::string& text) {
  _clipboard = text;
  if (HasWindow()) SDL_SetClipboardText(text.c_str());
}

void SdlDevice::SetSleepTimeout(int timeout) {
  _sleepTimeout = timeout;
  if (!HasWindow()) return;
  // Any value but kNeverSleep, even a number of seconds, leaves sleeping to the system, though
  // SleepTimeout still returns what was set.
  timeout == kNeverSleep ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

}  // namespace qs

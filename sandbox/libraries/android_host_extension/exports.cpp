// A small slot game that speaks the protocol of the native slot engine.
#include <boost/json.hpp>
#include <mutex>
#include <optional>
#include <string>

#include "sandbox/libraries/android_host_extension/event_thread.h"
#include "sandbox/libraries/android_host_extension/slot_game.h"

namespace host_extension {
namespace {

// The application calls from its main and its render thread.
struct Host {
  std::mutex Lock;
  EventThread Events;
  host_extension::Account Account;
  std::optional<SlotGame> Game;
  std::string Reply;
  std::string PartsList;
  host_extension::Surface Surface;
  SlotPicture::Scale Scale;
  std::int32_t Pictures = 0;  // how many it has drawn

  // Never destroyed, since its thread runs until the process ends.
  static Host& Instance() {
    static Host& host = *new Host;
    return host;
  }

  std::string Handle(std::string_view call, std::string_view parameters) {
    const boost::json::value value = parameters.empty() ? nullptr : boost::json::parse(parameters);
    if (call == "createGame") {
      Game.reset();
      Game.emplace(Account, Events, value.as_object());
      return R"({"r":true})";
    }
    if (call == "destroyGame") {
      Game.reset();
      Events.Clear();
      Events.Send("destroyed", R"({"success":true})");
    } else if (call == "setBalance") {
      Account.Balance = value.at(0).to_number<std::int64_t>();
    } else if (call == "setEnabled") {
      Account.IsEnabled = value.at(0).as_bool();
    } else if (Game) {
      Game->Handle(call, value);
    }
    return "{}";
  }
};

void DrawFrame(int) {
  Host& host = Host::Instance();
  const std::lock_guard lock(host.Lock);
  if (!host.Game) return;
  host.Game->Advance();
  if (host.Surface.Pixels && host.Game->Draw(host.Surface, host.Scale)) ++host.Pictures;
}

}  // namespace
}  // namespace host_extension

using host_extension::Host;

#define EXPORTED extern "C" __attribute__((visibility("default")))

EXPORTED const char* engineHandleCall(const char* name, const char* parameters) try {
  Host& host = Host::Instance();
  const std::lock_guard lock(host.Lock);
  host.Reply = host.Handle(name, parameters);
  return host.Reply.c_str();
} catch (...) {
  return nullptr;
}

EXPORTED void engineSetEventCallbackFunction(host_extension::EventThread::Callback callback) {
  Host::Instance().Events.SetCallback(callback);
}

EXPORTED void (*GetRenderEventFunc())(int) { return &host_extension::DrawFrame; }

// The rest belongs to the sandbox.

// The game draws on these pixels, which stand for the whole screen: see Surface. If there are none, it draws nothing.
// The scales are the surface's pixels for each pixel of the screen on which the game was opened.
EXPORTED void sandboxSetSurface(std::uint8_t* pixels, std::int32_t width, std::int32_t height, double scaleX,
                                double scaleY) {
  Host& host = Host::Instance();
  const std::lock_guard lock(host.Lock);
  host.Surface = {pixels, width, height};
  host.Scale = {scaleX, scaleY};
}

// Rises whenever the surface has changed.
EXPORTED std::int32_t sandboxCountPictures() {
  Host& host = Host::Instance();
  const std::lock_guard lock(host.Lock);
  return host.Pictures;
}

// The named parts of the game's screen, with their texts and their places in screen pixels, for players that cannot see
// the picture.
EXPORTED const char* sandboxGetParts() {
  Host& host = Host::Instance();
  const std::lock_guard lock(host.Lock);
  boost::json::array parts;
  for (const host_extension::Part& each : host.Game ? host.Game->Parts() : std::vector<host_extension::Part>()) {
    parts.push_back({{"name", each.Name},
                     {"text", each.Text},
                     {"x", each.Place.X},
                     {"y", each.Place.Y},
                     {"width", each.Place.Width},
                     {"height", each.Place.Height},
                     {"is_button", each.CanBeTapped()}});
  }
  host.PartsList = boost::json::serialize(parts);
  return host.PartsList.c_str();
}

// Returns once every event has been sent, so that a test does not depend on the speed of the library's thread.
EXPORTED void sandboxFinishEvents() { Host::Instance().Events.Finish(); }

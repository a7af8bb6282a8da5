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
  std::string Picture;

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
  if (host.Game) host.Game->DrawFrame();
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

// The next two belong to the sandbox. Its window cannot show what a library draws, so it draws this list itself.
EXPORTED const char* sandboxGetPicture() {
  Host& host = Host::Instance();
  const std::lock_guard lock(host.Lock);
  host.Picture = host.Game ? boost::json::serialize(host.Game->Picture()) : "[]";
  return host.Picture.c_str();
}

// Returns once every event has been sent, so that a test does not depend on the speed of the library's thread.
EXPORTED void sandboxFinishEvents() { Host::Instance().Events.Finish(); }

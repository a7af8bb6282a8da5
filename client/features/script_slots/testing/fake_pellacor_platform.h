#pragma once

#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/format.h"
#include "base/object.h"
#include "client/features/script_slots/bridge/pellacor_platform.h"

namespace qs::script_slots {

// A script game that records its calls, and sends the events that the test tells it to. With the real IPellacorMethods
// and IPellacorEvents on top, a test sees what the rendering layer would:
//
//   const auto game = std::make_shared<FakePellacorPlatform>();
//   const auto methods = MakePellacorMethods(game, logger);
//   const auto events = MakePellacorEvents(*game, logger);
//   game->Send("roundStarted", R"({"wager": 100})");  // raised before this call returns
//   EXPECT_THAT(game->TakeCalls(), ElementsAre("updateBalance [950]", "spin"));
class FakePellacorPlatform final : public IPellacorPlatform {
 public:
  // By the name of the call. Calls without a reply here get an empty one.
  std::map<std::string, std::string> Replies{{"createGame", R"({"r":"true"})"}};

  void Send(const std::string& eventName, const std::string& parameters = "{}") const {
    const EventCallback callback = _callback;
    callback(eventName, parameters);
  }

  // The calls since the last time, each with its name and parameters, and the touches: "setMuted [true]", "spin",
  // "touch 0 12 34".
  std::vector<std::string> TakeCalls() { return std::exchange(_calls, {}); }
  const std::vector<std::string>& Calls() const { return _calls; }

  std::string HandleCall(const std::string& name, const std::string& parameters) override {
    _calls.push_back(parameters.empty() ? name : name + " " + parameters);
    const auto reply = Replies.find(name);
    return reply == Replies.end() ? std::string() : reply->second;
  }
  void SetEventCallback(EventCallback callback) override { _callback = std::move(callback); }
  void SendTouchEvent(float x, float y, TouchPhase phase) override {
    _calls.push_back(Format("touch {0} {1} {2}", static_cast<int>(phase), x, y));
  }

 private:
  EventCallback _callback;
  std::vector<std::string> _calls;
};

}  // namespace qs::script_slots

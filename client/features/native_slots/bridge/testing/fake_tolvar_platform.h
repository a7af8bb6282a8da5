#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/object.h"
#include "client/features/native_slots/bridge/tolvar_platform.h"

namespace qs::native_slots {

// A slot engine that records its calls, and sends the events that the test tells it to. With the real ITolvarMethods
// and ITolvarEvents on top, a test sees what the library would:
//
//   const auto engine = std::make_shared<FakeTolvarPlatform>();
//   const auto methods = MakeTolvarMethods(engine, logger);
//   const auto events = MakeTolvarEvents(*engine, logger, scheduler);
//   engine->Send("roundStarted", R"({"wager": 100, "token": 1})");  // raised before this call returns
//   EXPECT_THAT(engine->TakeCalls(), ElementsAre("setBalance [950]", "clearRecoveryData"));
class FakeTolvarPlatform final : public ITolvarPlatform {
 public:
  // By the name of the call. Calls without a reply here get none.
  std::map<std::string, std::string> Replies{{"createGame", R"({"r":true})"}};
  RenderFunction Render = nullptr;
  EventCallback Callback = nullptr;
  // Called inside each call, for an engine that answers with an event at once.
  std::function<void(const std::string& name, const std::string& parameters)> Called;

  // On the main thread the listeners run inside this call.
  void Send(const std::string& eventName, const std::string& payload = "") const {
    if (Callback) Callback(eventName.c_str(), payload.c_str());
  }

  // The calls since the last time, each with its name and parameters: "setMuted [true]", "spin".
  std::vector<std::string> TakeCalls() { return std::exchange(_calls, {}); }

  std::optional<std::string> EngineHandleCall(const std::string& name, const std::string& parameters) override {
    _calls.push_back(parameters.empty() ? name : name + " " + parameters);
    if (Called) Called(name, parameters);
    const auto reply = Replies.find(name);
    return reply == Replies.end() ? std::nullopt : std::optional(reply->second);
  }
  void EngineSetEventCallbackFunction(EventCallback callback) override { Callback = callback; }
  RenderFunction EngineGetRenderEventFunc() override { return Render; }

 private:
  std::vector<std::string> _calls;
};

// Gives every game the same engine.
class FakeTolvarPlatformFactory final : public Object, public ITolvarPlatformFactory {
 public:
  const std::shared_ptr<FakeTolvarPlatform> Engine = std::make_shared<FakeTolvarPlatform>();

  std::shared_ptr<ITolvarPlatform> Create() override { return Engine; }
};

}  // namespace qs::native_slots

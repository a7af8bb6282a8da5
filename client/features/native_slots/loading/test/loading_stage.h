#pragma once

#include <memory>
#include <string>
#include <utility>

#include "client/features/native_slots/bridge/testing/fake_tolvar_platform.h"
#include "client/features/slots/player/testing/game_load_stage.h"
#include "engine/testing/packed.h"

namespace qs::native_slots {

class TolvarPlayerFactory;

// The whole client with a fake slot engine, which can load the game 42, "reels".
class LoadingStage : public slots::GameLoadStage {
  const std::shared_ptr<FakeTolvarPlatformFactory> _platformFactory = Make<FakeTolvarPlatformFactory>();

 public:
  LoadingStage() : GameLoadStage(slots::ProviderEnum::Tolvar) {
    Container().Instance(_platformFactory).As<ITolvarPlatformFactory>().OnlyInto<TolvarPlayerFactory>();
    SlotEngine.Called = [this](const std::string& name, const std::string& parameters) {
      if (name == "createGame") Configuration = Json::Parse(parameters);
    };
  }

  // Serves an archive of https://cdn.test, and lists it in the response to the next load.
  void AddArchive(const std::string& name, ScriptedAnswer answer, char signature = 'a') {
    Backend().Answer("GET /" + name + ".zip", std::move(answer));
    JsonObject provider = Response["tolvar_provider"].Members();
    JsonArray assets = provider["required_assets"].Items();
    assets.push_back(
        JsonObject{{"url", "https://cdn.test/" + name + ".zip"}, {"file_signature", std::string(32, signature)}});
    provider["required_assets"] = assets;
    Response["tolvar_provider"] = provider;
  }

  Task<> Load(CancellationToken cancellation = {}) {
    Configuration = {};
    return GameLoadStage::Load(std::move(cancellation));
  }
  // Returns when the engine has been asked to create the game.
  Task<> LoadToEngine(CancellationToken cancellation = {}) {
    Task<> load = Load(std::move(cancellation));
    WaitUntil([&] { return !Configuration.IsNull(); });
    return load;
  }
  void OpenGame() {
    const Task<> load = LoadToEngine();
    SlotEngine.Send("loaded", R"({"success": true})");
    EXPECT_EQ(FailureOf(load), nullptr);
  }

  Json Configuration;  // of the latest game
  FakeTolvarPlatform& SlotEngine = *_platformFactory->Engine;
};

}  // namespace qs::native_slots

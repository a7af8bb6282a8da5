#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "api/tolvar/client.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/utils/scheduling/main_thread_scheduler.h"
#include "client/core/wiring/installer.h"
#include "client/features/native_slots/bridge/testing/fake_tolvar_platform.h"
#include "client/features/native_slots/bridge/tolvar_events.h"
#include "client/features/native_slots/bridge/tolvar_methods.h"
#include "client/features/native_slots/loading/bindings.h"
#include "client/features/native_slots/rounds/tolvar_player_factory.h"
#include "client/features/slots/player/game_loader.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/packed.h"

namespace qs::native_slots {

// A player that only gives access to the engine.
class EnginePlayer final : public slots::FakeSlotPlayer<ITolvarPlayerContext> {
 public:
  EnginePlayer(std::shared_ptr<ITolvarMethods> methods, std::shared_ptr<ITolvarEvents> events)
      : _methods(std::move(methods)), _events(std::move(events)) {}

  const std::shared_ptr<ITolvarMethods>& TolvarMethods() const override { return _methods; }
  const std::shared_ptr<ITolvarEvents>& TolvarEvents() const override { return _events; }

 private:
  const std::shared_ptr<ITolvarMethods> _methods;
  const std::shared_ptr<ITolvarEvents> _events;
};

class EnginePlayerFactory final : public Object, public ITolvarPlayerFactory {
 public:
  std::shared_ptr<ITolvarPlayerContext> Create(const TolvarPlayerConfiguration& configuration,
                                               std::shared_ptr<slots::ISlotBetConfiguration>) override {
    Configuration = configuration;
    const auto engine = _platformFactory.Create();
    return std::make_shared<EnginePlayer>(MakeTolvarMethods(engine, _logger),
                                          MakeTolvarEvents(*engine, _logger, _scheduler));
  }

  TolvarPlayerConfiguration Configuration;

 private:
  ITolvarPlatformFactory& _platformFactory = Inject<ITolvarPlatformFactory>();
  const std::shared_ptr<slots::ISlotGameLogger> _logger = InjectShared<slots::ISlotGameLogger>();
  const std::shared_ptr<utils::IMainThreadScheduler> _scheduler = InjectShared<utils::IMainThreadScheduler>();
};

// The whole client with a fake slot engine, which can load the game 42, "reels".
class LoadingStage : public app::ClientStage {
  const std::shared_ptr<FakeTolvarPlatformFactory> _platformFactory = Make<FakeTolvarPlatformFactory>();

 public:
  LoadingStage() {
    BindTolvarLoading(Container());
    BindSingle<api::tolvar::ITolvarApi, api::tolvar::TolvarApi>(Container());
    BindSingle<ITolvarPlayerFactory, EnginePlayerFactory>(Container());
    Container().Instance(_platformFactory).As<ITolvarPlatformFactory>();
    Backend().Answer("POST /api/games/load/*",
                     [this](const SentRequest&) { return ScriptedAnswer{.Body = Json(Response).ToString()}; });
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
    Progress.clear();
    Configuration = {};
    return Get<slots::IUnifiedGameLoader>().Load(
        Game, {}, [this](float value) { Progress.push_back(value); }, cancellation);
  }
  // Returns when the engine has been asked to create the game.
  Task<> LoadToEngine(CancellationToken cancellation = {}) {
    Task<> load = Load(std::move(cancellation));
    WaitUntil([&] { return !Configuration.IsNull(); });
    return load;
  }
  // Null on success.
  std::exception_ptr FailureOf(const Task<>& load) {
    load.Ignore();
    WaitUntil([&] { return load.IsDone(); });
    return load.Failure();
  }
  void OpenGame() {
    const Task<> load = LoadToEngine();
    SlotEngine.Send("loaded", R"({"success": true})");
    EXPECT_EQ(FailureOf(load), nullptr);
  }

  // The paths of all files below a folder of the persistent data, counted from it.
  std::vector<std::string> FilesIn(const std::string& name) {
    const std::string folder = Platform().Folders->Persistent + "/" + name;
    std::vector<std::string> paths;
    if (!Platform().Files->IsFolder(folder)) return paths;
    for (const FileInfo& file : Platform().Files->ListFiles(folder, "*", IFiles::Depth::Recursive)) {
      paths.push_back(file.Path.substr(folder.size() + 1));
    }
    return paths;
  }

  slots::GameLoadData Game{.ProviderType = slots::ProviderEnum::Tolvar,
                           .IsLandscape = true,
                           .GameId = 42,
                           .SetGameId = 7,
                           .InternalName = "reels"};
  JsonObject Response{{"game_id", 42},
                      {"game_session_id", "gs1"},
                      {"bet_restrictions", Json::Parse(R"({"lowest_bets": [], "highest_bets": []})")},
                      {"bet_levels", Json::Parse(R"([{"bet_enabled": true, "bet_value": 100}])")}};
  std::vector<float> Progress;
  Json Configuration;  // of the latest game
  FakeTolvarPlatform& SlotEngine = *_platformFactory->Engine;
};

}  // namespace qs::native_slots

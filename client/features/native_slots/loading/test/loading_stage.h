#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "client/boot/testing/client_stage.h"
#include "client/features/native_slots/bridge/testing/fake_tolvar_platform.h"
#include "client/features/slots/player/game_loader.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/packed.h"

namespace qs::native_slots {

class TolvarPlayerFactory;

// The whole client with a fake slot engine, which can load the game 42, "reels".
class LoadingStage : public app::ClientStage {
  const std::shared_ptr<FakeTolvarPlatformFactory> _platformFactory = Make<FakeTolvarPlatformFactory>();

 public:
  LoadingStage() {
    Container().Instance(_platformFactory).As<ITolvarPlatformFactory>().OnlyInto<TolvarPlayerFactory>();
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

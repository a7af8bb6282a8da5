#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/json.h"
#include "client/boot/testing/client_stage.h"
#include "client/features/script_slots/testing/fake_pellacor_platform.h"
#include "client/features/slots/player/game_loader.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/packed.h"

namespace qs::script_slots {

class PellacorPlayer;

// The whole client with a fake script game, which can load the game 42, "reels".
class LoadingStage : public app::ClientStage {
 public:
  static constexpr const char* kFiles = "https://games.test/reels/resources/";

  LoadingStage() {
    Container().Instance(ScriptGame).As<IPellacorPlatform>().OnlyInto<PellacorPlayer>();
    Backend().Answer("POST /api/games/load/*",
                     [this](const SentRequest&) { return ScriptedAnswer{.Body = Json(Response).ToString()}; });
    Backend().Answer(std::string("GET ") + kFiles + "tessaline_manifest.json", [this](const SentRequest&) {
      const Json platform = JsonObject{{"platform", "android"}, {"files", ManifestFiles}};
      return ScriptedAnswer{
          .Body = Json(JsonObject{{"manifest", JsonObject{{"platforms", JsonArray{platform}}}}}).ToString()};
    });
  }

  // Lists a file in the manifest, and serves the archive with it.
  void AddFile(const std::string& name, ScriptedAnswer archive) {
    Backend().Answer(std::string("GET ") + kFiles + "android/" + name + ".zip", std::move(archive));
    ManifestFiles.push_back(JsonObject{{"file", name}, {"compressedFile", name + ".zip"}});
  }
  void AddFile(const std::string& name) { AddFile(name, {.Body = Packed({{name, "content"}})}); }

  Task<> Load(CancellationToken cancellation = {}) {
    Progress.clear();
    return Get<slots::IUnifiedGameLoader>().Load(
        Game, {}, [this](float value) { Progress.push_back(value); }, cancellation);
  }
  bool IsCreated() const { return !Configuration().IsNull(); }
  // Returns when the game has been asked to load.
  Task<> LoadToGame(CancellationToken cancellation = {}) {
    ScriptGame->TakeCalls();
    Task<> load = Load(std::move(cancellation));
    WaitUntil([&] { return IsCreated(); });
    return load;
  }
  // Null on success.
  std::exception_ptr FailureOf(const Task<>& load) {
    load.Ignore();
    WaitUntil([&] { return load.IsDone(); });
    return load.Failure();
  }
  void OpenGame() {
    const Task<> load = LoadToGame();
    ScriptGame->Send("loaded", R"({"success": true})");
    EXPECT_EQ(FailureOf(load), nullptr);
  }

  // What the game was created with.
  Json Configuration() const {
    constexpr std::string_view kCall = "createGame ";
    for (const std::string& each : ScriptGame->Calls()) {
      if (each.starts_with(kCall)) return Json::Parse(std::string_view(each).substr(kCall.size()));
    }
    return {};
  }

  // The names of all files of the game.
  std::vector<std::string> GameFiles() {
    const std::string folder = Platform().Folders->Persistent + "/game_cache";
    std::vector<std::string> names;
    if (!Platform().Files->IsFolder(folder)) return names;
    for (const FileInfo& file : Platform().Files->ListFiles(folder, "*", IFiles::Depth::Recursive)) {
      names.push_back(file.Path.substr(file.Path.find('/', folder.size() + 1) + 1));
    }
    return names;
  }

  slots::GameLoadData Game{.ProviderType = slots::ProviderEnum::Pellacor,
                           .IsLandscape = true,
                           .GameId = 42,
                           .SetGameId = 7,
                           .InternalName = "reels"};
  JsonObject Response{{"game_id", 42},
                      {"game_session_id", "gs1"},
                      {"bet_restrictions", Json::Parse(R"({"lowest_bets": [], "highest_bets": []})")},
                      {"bet_levels", Json::Parse(R"([{"bet_enabled": true, "bet_value": 100}])")},
                      {"pellacor_provider", JsonObject{{"pellacor_url", "https://games.test/reels/frontend.js"},
                                                       {"server_host", "https://server.test"}}}};
  JsonArray ManifestFiles;
  std::vector<float> Progress;
  const std::shared_ptr<FakePellacorPlatform> ScriptGame = std::make_shared<FakePellacorPlatform>();
};

}  // namespace qs::script_slots

#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/json.h"
#include "client/boot/testing/client_stage.h"
#include "client/features/slots/player/game_loader.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::slots {

// The whole client, which can load the game 42, "reels", of one provider. Derive from it to play that provider's
// engine.
class GameLoadStage : public app::ClientStage {
 public:
  explicit GameLoadStage(ProviderEnum provider) {
    Game.ProviderType = provider;
    Backend().Answer("POST /api/games/load/*",
                     [this](const SentRequest&) { return ScriptedAnswer{.Body = Json(Response).ToString()}; });
  }

  Task<> Load(CancellationToken cancellation = {}) {
    Progress.clear();
    return Get<IUnifiedGameLoader>().Load(Game, {}, [this](float value) { Progress.push_back(value); }, cancellation);
  }
  // Null on success.
  std::exception_ptr FailureOf(const Task<>& load) {
    load.Ignore();
    WaitUntil([&] { return load.IsDone(); });
    return load.Failure();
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

  GameLoadData Game{.IsLandscape = true, .GameId = 42, .SetGameId = 7, .InternalName = "reels"};
  JsonObject Response{{"game_id", 42},
                      {"game_session_id", "gs1"},
                      {"bet_restrictions", Json::Parse(R"({"lowest_bets": [], "highest_bets": []})")},
                      {"bet_levels", Json::Parse(R"([{"bet_enabled": true, "bet_value": 100}])")}};
  std::vector<float> Progress;
};

}  // namespace qs::slots

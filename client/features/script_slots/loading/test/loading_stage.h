#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "client/features/script_slots/testing/fake_pellacor_platform.h"
#include "client/features/slots/player/testing/game_load_stage.h"
#include "engine/testing/packed.h"

namespace qs::script_slots {

class PellacorPlayer;

// The whole client with a fake script game, which can load the game 42, "reels".
class LoadingStage : public slots::GameLoadStage {
 public:
  static constexpr const char* kFiles = "https://games.test/reels/resources/";

  LoadingStage() : GameLoadStage(slots::ProviderEnum::Pellacor) {
    Response["pellacor_provider"] =
        JsonObject{{"pellacor_url", "https://games.test/reels/frontend.js"}, {"server_host", "https://server.test"}};
    Container().Instance(ScriptGame).As<IPellacorPlatform>().OnlyInto<PellacorPlayer>();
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

  bool IsCreated() const { return !Configuration().IsNull(); }
  // Returns when the game has been asked to load.
  Task<> LoadToGame(CancellationToken cancellation = {}) {
    ScriptGame->TakeCalls();
    Task<> load = Load(std::move(cancellation));
    WaitUntil([&] { return IsCreated(); });
    return load;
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
    std::vector<std::string> names;
    for (const std::string& path : FilesIn("game_cache")) names.push_back(path.substr(path.find('/') + 1));
    return names;
  }

  JsonArray ManifestFiles;
  const std::shared_ptr<FakePellacorPlatform> ScriptGame = std::make_shared<FakePellacorPlatform>();
};

}  // namespace qs::script_slots

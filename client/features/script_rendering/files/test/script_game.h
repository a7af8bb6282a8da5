/*
 * Gives the tests of script games a common ground: a stage with a scripted server and a cache
 * below the stage's root. Serve sets what the server answers, Files and CachedFiles look at what
 * was stored, and MakePart puts the component under test into the engine's scene. The settings of
 * TessalineNativeFactory are static, so they are reset before and after each test and do not pass
 * from one to the next.
 */
#pragma once

#include <gmock/gmock.h>

#include <string>
#include <utility>
#include <vector>

#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "engine/files/archive_writer.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {

// The server of a script game, and an empty cache.
struct ScriptGame : testing::Test {
  ScriptGame() { TessalineNativeFactory::Settings() = {}; }
  ~ScriptGame() override { TessalineNativeFactory::Settings() = {}; }

  // Derived fixtures call MakePart while their own members are initialized. That works because
  // this base, and the stage with it, is built before them and destroyed after them.
  Stage TheStage;
  const std::string Server = "https://games.example/demo";
  const std::string GameName = "849243982";  // by the server's address

  std::string Cached(const std::string& file) { return TheStage.Platform().Root / ("cache/" + file); }
  ScriptedFiles& Files() { return *TheStage.Platform().Files; }
  // The paths of all files in the cache, in order.
  std::vector<std::string> CachedFiles() {
    // Ends in a slash, so cutting off its length leaves paths such as
    // "game/skins/i/manifest.json".
    const std::string root = Cached("");
    std::vector<std::string> paths;
    // Before anything is stored there is no folder to list, which counts as an empty cache.
    if (!Files().IsFolder(root)) return paths;
    for (const FileInfo& each : Files().ListFiles(root, "*", IFiles::Depth::Recursive)) {
      paths.push_back(each.Path.substr(root.size()));
    }
    return paths;
  }

  void Serve(const std::string& path, std::string body) {
    TheStage.Backend().Answer("GET " + Server + path, ScriptedAnswer{.Body = std::move(body)});
  }
  std::size_t Requests() { return TheStage.Backend().Sent().size(); }

  std::string Packed(const std::vector<std::pair<std::string, std::string>>& files) {
    // Lies beside the cache and not in it, so CachedFiles does not list it.
    const std::string path = TheStage.Platform().Root / "packed.tgz";
    ArchiveWriter writer(path);
    for (const auto& [name, content] : files) writer.Add(name, content);
    // The archive has to be finished before its bytes are read back.
    writer.Finish();
    return Files().Read(path);
  }

  template <class T>
  T& MakePart() {
    // Each call makes a new object, so two calls give two separate parts.
    return TheStage.Engine().GetScene().Create("Pellacor").Add<T>();
  }
};

}  // namespace qs::script_rendering

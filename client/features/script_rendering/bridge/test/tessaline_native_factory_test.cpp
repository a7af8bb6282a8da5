#include "client/features/script_rendering/bridge/tessaline_native_factory.h"

#include <gtest/gtest.h>

#include "client/features/script_rendering/files/game_cache.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {
namespace {

TEST(TessalineNativeFactory, KnowsWhereAGamesManifestIs) {
  const std::string folder = GameCache::GetHashedFolderName("https://games.test/demo");
  EXPECT_EQ(
      TessalineNativeFactory::RetrieveManifestDownloadDescription("https://games.test/demo/frontend.js", "/cache"),
      R"({"remote": "https://games.test/demo/resources/tessaline_manifest.json", "local": "/cache/)" + folder +
          R"(/tessaline_manifest.json"})");
  EXPECT_EQ(TessalineNativeFactory::RetrieveManifestDownloadDescription("", "/cache"),
            R"({"remote": "", "local": ""})");
  EXPECT_EQ(TessalineNativeFactory::RetrieveManifestDownloadDescription("https://a", ""),
            R"({"remote": "", "local": ""})");
}

TEST(TessalineNativeFactory, RefusesASkinWithoutAGame) {
  Stage stage;
  std::vector<bool> answers;
  TessalineNativeFactory::RequestSkinChange("gold", [&](bool isApplied) { answers.push_back(isApplied); }, true);
  EXPECT_EQ(answers, std::vector{false});
}

}  // namespace
}  // namespace qs::script_rendering

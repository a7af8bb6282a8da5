/*
 * Runs TessalinePreloader against a scripted server and checks its answers: the JSON text that
 * describes a game's files, the error texts and the list of skins. Each request makes a new
 * preloader and steps the stage until a callback has run. The cache lives as long as the test, so
 * a manifest stored by one request serves the next, and the order of Serve and Describe matters.
 */
#include "client/features/script_rendering/files/tessaline_preloader.h"

#include "client/features/script_rendering/files/test/script_game.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;

// The second file has a quote in its name and a checksum that is no number, to test the escaping
// and the fallback. The viewport of 9 by 5 makes the game landscape.
constexpr const char* kManifest = R"({
  "manifest": {"platforms": [{"platform": "ios", "info": {"viewport": [0, 0, 9, 5]}, "files": [
    {"file": "main.tessaline", "compressedFile": "main.tgz", "crc": "12", "compressedCrc": "34"},
    {"file": "\"x", "compressedCrc": "?"}]}]},
  "skins": {"available": [{"id": "gold", "name": "Gold"}, {"id": "ice", "name": "Ice"}]}})";

struct PreloaderTest : ScriptGame {
  TessalinePreloader& Make() {
    auto& preloader = MakePart<TessalinePreloader>();
    preloader.GameAssetBasePath = Cached("games");
    return preloader;
  }
  // The answer or the error, once there is one.
  std::string Describe() {
    std::string answer;
    const auto take = [&](const std::string& text) { answer += text; };
    // Success and failure both end in the same text, so a test compares either in one way. An
    // empty text could not be told from no answer yet.
    Make().GetManifest(Server + "/frontend.js", MaterialsFactory::Platform::IPhone, take, take);
    TheStage.WaitUntil([&] { return !answer.empty(); });
    TheStage.Step(2);
    // The preloader removes itself: two steps after the answer the scene holds none.
    EXPECT_FALSE(TheStage.Engine().GetScene().FindFirst<TessalinePreloader>());
    return answer;
  }
};

TEST_F(PreloaderTest, DescribesTheFilesOfAGame) {
  Serve("/resources/tessaline_manifest.json", kManifest);
  const std::string folder = Cached("games/" + GameName + "/ios");
  // Checksums that are numbers lose their quotes, "12" becoming 12, while "?" stays a text and a
  // missing one becomes 0.
  const auto expected = [&](const char* downloaded) {
    return R"({"entries":[{"remote":"https://games.example/demo/resources/ios/main.tgz","local":")" + folder +
           R"(","downloaded":)" + downloaded +
           R"(,"compressed":true,"crc":12,"crc_compressed":34},{"remote":"https://games.example/demo/resources/ios/\"x","local":")" +
           folder +
           R"(","downloaded":false,"compressed":false,"crc":0,"crc_compressed":"?"}],"orientation": "landscape"})";
  };
  EXPECT_EQ(Describe(), expected("false"));
  // The unpacked scene file decides whether the entry counts as downloaded, not the archive
  // main.tgz that the entry names.
  Files().Write(folder + "/main.tessaline", "scene");
  EXPECT_EQ(Describe(), expected("true"));
  EXPECT_EQ(Requests(), 1u);  // the manifest is stored
}

TEST_F(PreloaderTest, ReportsAManifestThatItCannotGetAndKeepsNone) {
  const std::string path = "/resources/tessaline_manifest.json";
  EXPECT_EQ(Describe(), "HTTP error 404 => " + Server + path);
  Serve(path, "");
  EXPECT_EQ(Describe(), "Could not download manifest from " + Server);
  Serve(path, "<html>");
  TheStage.ExpectError("JsonException");
  EXPECT_THAT(Describe(), HasSubstr("Error processing manifest: "));
  // A manifest that cannot be parsed must not stay in the cache, or the next request would read it
  // again and never see the good one served below.
  EXPECT_THAT(CachedFiles(), IsEmpty());
  Serve(path, kManifest);
  EXPECT_THAT(Describe(), HasSubstr("main.tgz"));
}

TEST_F(PreloaderTest, ListsTheSkins) {
  const auto list = [&] {
    std::optional<TessalinePreloader::SkinNames> answer;
    Make().FetchAvailableSkins(Server, [&](const auto& skins) { answer = skins; });
    TheStage.WaitUntil([&] { return answer.has_value(); });
    return *answer;
  };
  // FetchAvailableSkins has no error callback here: a missing or broken manifest gives an empty
  // list.
  EXPECT_THAT(list(), IsEmpty());  // there is no manifest
  Serve("/resources/tessaline_manifest.json", "<html>");
  EXPECT_THAT(list(), IsEmpty());
  Serve("/resources/tessaline_manifest.json", kManifest);
  EXPECT_THAT(list(), ElementsAre(Pair("gold", "Gold"), Pair("ice", "Ice")));
}

}  // namespace
}  // namespace qs::script_rendering

/*
 * Follows TessalineFiles through the life of a game: PreloadAssets downloads what the manifest
 * lists, PrimeNativeManifest reads the native manifests, and scene files are then loaded and
 * unloaded by name. The tests judge this from outside, by the number of requests, the files in the
 * cache and the image sequences that MaterialsFactory holds.
 */
#include "client/features/script_rendering/files/tessaline_files.h"

#include "client/features/script_rendering/files/test/script_game.h"
#include "client/features/script_rendering/materials/testing/scene_file_writer.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct TessalineFilesTest : ScriptGame {
  TessalineFilesTest() {
    // The manifest below lists files for android only, so the platform must not depend on the
    // machine that runs the test.
    MaterialsFactory::SimulatedPlatform = MaterialsFactory::Platform::Android;
    TheFiles.GameAssetBasePath = Cached("games");
  }

  // Returns the error, or an empty text when everything is there.
  std::string Preload() {
    // Success is an empty text, so an optional is needed to tell it from no outcome yet.
    std::optional<std::string> outcome;
    TheFiles.PreloadAssets(
        GameName, Server, [&] { outcome = ""; }, [&](const std::string& error) { outcome = error; },
        [this](int done, int all) { Progress.push_back(done * 100 / all); });
    TheStage.WaitUntil([&] { return outcome.has_value(); });
    return *outcome;
  }

  // A scene file with a native manifest and one without. Both hold asset 7.
  void ServeGame() {
    // The broken file downloads like the others and fails only when PrimeNativeManifest parses it.
    Serve("/resources/tessaline_manifest.json",
          R"({"manifest": {"version": "6.0", "platforms": [{"platform": "android", "files": [
                {"file": "data", "size": 1}, {"file": "a.tessaline.json", "size": 1}, {"file": "b.tessaline", "size": 2},
                {"file": "bad.tessaline.json"}]}]}})");
    Serve("/resources/android/data", "-");
    // The native manifest lists the assets and names "data" as the file that belongs to them,
    // while b.tessaline holds its own nodes.
    Serve("/resources/android/a.tessaline.json", R"({"file": "data", "catalog": {"imagesequence": {"entry": [
      {"Hash": 1, "Frames": 0, "Sequence": [], "SequenceRects": []},
      {"Hash": 7, "Frames": 0, "Sequence": [], "SequenceRects": []}]}}})");
    Serve("/resources/android/b.tessaline",
          SceneFile({SceneNode::ImageSequence(2, {}), SceneNode::ImageSequence(7, {})}));
    Serve("/resources/android/bad.tessaline.json", "{");
  }

  // The loaded image sequences.
  std::vector<std::uint32_t> Loaded() {
    std::vector<std::uint32_t> hashes;
    for (const std::uint32_t hash : {1, 2, 7}) {
      if (MaterialsFactory::Instance()->GetImageSequence(hash)) hashes.push_back(hash);
    }
    return hashes;
  }

  TessalineFiles& TheFiles = MakePart<TessalineFiles>();
  std::vector<int> Progress;
};

TEST_F(TessalineFilesTest, DownloadsWhatIsMissing) {
  ServeGame();
  EXPECT_EQ(Preload(), "");
  EXPECT_EQ(Progress.back(), 100);
  // The manifest and its four files.
  EXPECT_EQ(Requests(), 5u);

  Files().Delete(Cached("games/" + GameName + "/android/data"));
  EXPECT_EQ(Preload(), "");
  // Only the deleted file is fetched again; the manifest comes from the cache.
  EXPECT_EQ(Requests(), 6u);

  Progress.clear();
  EXPECT_EQ(Preload(), "");
  EXPECT_EQ(Requests(), 6u);
  // With nothing to download, the success callback runs without a report of progress.
  EXPECT_THAT(Progress, IsEmpty());

  Files().Write(Cached("games/other/file"), "");
  // The whole folder of games is cleared, other games included, so the manifest and four files are
  // fetched again: 6 + 5 = 11.
  TheFiles.ClearGameCache = true;
  EXPECT_EQ(Preload(), "");
  EXPECT_EQ(Requests(), 11u);
  EXPECT_FALSE(Files().Exists(Cached("games/other")));
}

TEST_F(TessalineFilesTest, ReportsAnUnusableManifestAndKeepsNone) {
  // The version lacks its minor part, so the text is valid JSON but no usable manifest.
  Serve("/resources/tessaline_manifest.json", R"({"manifest": {"version": "6"}})");
  TheStage.ExpectError("is no version");
  EXPECT_THAT(Preload(), HasSubstr("Error processing manifest: "));
  EXPECT_THAT(CachedFiles(), IsEmpty());
}

TEST_F(TessalineFilesTest, KeepsAssetsWhileTheirFileIsWanted) {
  ServeGame();
  Preload();
  TheStage.ExpectError("JsonException");  // the bad file
  TheFiles.PrimeNativeManifest();
  // The broken file is deleted, so a later PreloadAssets finds it missing and downloads it again.
  EXPECT_FALSE(Files().Exists(Cached("games/" + GameName + "/android/bad.tessaline.json")));

  EXPECT_TRUE(TheFiles.LoadTessalineFile("a.tessaline"));
  EXPECT_TRUE(TheFiles.LoadTessalineFile("a.tessaline"));
  EXPECT_TRUE(TheFiles.LoadTessalineFile("b.tessaline"));
  EXPECT_THAT(Loaded(), ElementsAre(1, 2, 7));
  // The file was loaded twice, so one unload, here by the name of its native manifest, must leave
  // its assets in place.
  TheFiles.UnloadTessalineFile("a.tessaline.json");
  EXPECT_THAT(Loaded(), ElementsAre(1, 2, 7));
  TheFiles.UnloadTessalineFile("b.tessaline");
  // Asset 7 is in both files but stays, since a.tessaline was loaded first and is still wanted;
  // only asset 2 goes.
  EXPECT_THAT(Loaded(), ElementsAre(1, 7));  // the first file has brought what both hold
  TheFiles.UnloadTessalineFile("a.tessaline");
  TheFiles.UnloadTessalineFile("a.tessaline");
  EXPECT_THAT(Loaded(), IsEmpty());

  // After a fast reload, the game asks for its files again.
  TheFiles.LoadTessalineFile("a.tessaline");
  TheFiles.LoadTessalineFile("a.tessaline");
  // Forgets the two loads above. The load that follows is then the only one that counts, and a
  // single unload is enough; without the reset it would take three.
  TheFiles.ResetRefsForFastReload();
  TheFiles.LoadTessalineFile("a.tessaline");
  TheFiles.UnloadTessalineFile("a.tessaline");
  EXPECT_THAT(Loaded(), IsEmpty());

  TheFiles.LoadTessalineFile("b.tessaline");
  TheFiles.CleanUp();
  // A second call finds nothing left to release and must do no harm.
  TheFiles.CleanUp();
  EXPECT_THAT(Loaded(), IsEmpty());
}

TEST_F(TessalineFilesTest, ReportsASceneFileThatItCannotLoad) {
  ServeGame();
  Preload();
  // A valid scene file one level above the android folder. It could be loaded, so only the check
  // of its path can refuse it.
  Files().Write(Cached("games/" + GameName + "/secret.tessaline"), SceneFile({}));
  for (const char* name : {"missing.tessaline", "../secret.tessaline"}) {
    EXPECT_FALSE(TheFiles.LoadTessalineFile(name));
    // Each round expects its own error alone, so the error of the first name must be gone by the
    // second.
    EXPECT_THAT(TheFiles.LoadingErrors(), ElementsAre(std::string("Could not load file ") + name));
    TheFiles.UnloadTessalineFile(name);
  }
}

}  // namespace
}  // namespace qs::script_rendering

/*
 * Parses manifest texts held in the tests and checks what is built from them: capability flags,
 * the file lists of the platforms, the orientation, the universal packaging and the refusal of bad
 * input. The manifest tests go through Read, which needs no server or stored file, so results
 * depend on the text and on the static settings of TessalineNativeFactory. Reading also leaves the
 * manifest's version in those settings, and the fixture resets them around each test. The last
 * test stands apart: it checks how GameCache turns a server address into a folder name and a
 * manifest address.
 */
#include "client/features/script_rendering/files/tessaline_manifest.h"

#include <gmock/gmock.h>

#include "base/json.h"
#include "client/features/script_rendering/files/game_cache.h"
#include "client/features/script_rendering/files/test/script_game.h"
#include "client/features/script_rendering/materials/materials_factory.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;

struct ManifestTest : ScriptGame {
  // The download tests expect local paths below /cache/7 and remote ones below this address, so
  // changing either argument changes their expected texts.
  static std::shared_ptr<TessalineManifestRoot> Read(const std::string& text) {
    auto root = TessalineManifestRoot::FromJsonString(text, "/cache/7", "https://games.example/demo");
    root->ServerUrl = "https://games.example/demo";
    return root;
  }
};

// Keeps the order of the downloads, so that ElementsAre checks the order as well as the content.
std::vector<std::string> RemotePaths(const std::vector<DownloadInfo>& downloads) {
  std::vector<std::string> paths;
  for (const DownloadInfo& each : downloads) paths.push_back(each.RemotePath);
  return paths;
}

TEST_F(ManifestTest, GivesCapabilitiesByVersionMembersAndOverrides) {
  using enum CapabilityOverride;
  // Without a version or below 6.0 nothing is on, even when forced. Version 6.0 brings native
  // manifests unless the member says false, and the 6.1 rows add stencil masking, which has no
  // override here. From there an override beats the member: ForceOff turns off a dynamic loading
  // that is true in the text, and ForceOn turns on native manifests that are false in it.
  const struct {
    const char* Game;
    const char* Capabilities;
    CapabilityOverride DynamicLoading;
    CapabilityOverride NativeManifest;
    std::string Expected;  // dynamic loading, native manifests, stencil masking
  } cases[] = {
      {"{}", "{}", Unset, Unset, "---"},
      {R"({"version": "5.99"})", R"({"dynamic-loading": true, "native-manifests": true})", ForceOn, ForceOn, "---"},
      {R"({"version": "6.0"})", "null", Unset, Unset, "-n-"},
      {R"({"version": "6.00"})", R"({"native-manifests": false})", Unset, Unset, "---"},
      {R"({"version": "6.1"})", R"({"dynamic-loading": true})", Unset, Unset, "dns"},
      {R"({"version": "6.1"})", R"({"dynamic-loading": true})", ForceOff, ForceOff, "--s"},
      {R"({"version": "7.0"})", R"({"native-manifests": false})", ForceOn, ForceOn, "dns"},
  };
  for (const auto& each : cases) {
    // The settings outlive a row, so both overrides are set anew for each one, and before the text
    // is read.
    auto& settings = TessalineNativeFactory::Settings();
    settings.DynamicLoading = each.DynamicLoading;
    settings.NativeManifest = each.NativeManifest;
    const auto root =
        Read(std::string(R"({"manifest": )") + each.Game + R"(, "capabilities": )" + each.Capabilities + "}");
    const Capabilities& found = root->Manifest.Capabilities;
    // The braces list three characters, which makes a text such as "-n-": a flag that is off
    // leaves a dash in its place.
    const std::string flags = {found.DynamicLoading ? 'd' : '-', found.NativeManifests ? 'n' : '-',
                               found.StencilMasking ? 's' : '-'};
    EXPECT_EQ(flags, each.Expected) << each.Game << " " << each.Capabilities;
  }
  // The last row read has version 7.0, and the shared settings still hold it after the loop.
  EXPECT_TRUE(TessalineNativeFactory::Settings().ManifestVersion.MatchesOrExceeds(7, 0));
}

TEST_F(ManifestTest, ListsEachFileOfThePlatformOnce) {
  // The name "shared" stands in the android, mobile and mobile/low entries, which makes the choice
  // between them visible. The high profile asks for a memory of only 1, so that it applies at
  // first.
  const auto root = Read(R"({
    "manifest": {"platforms": [
      {"platform": "universal", "files": [{"file": "no"}]},
      {"platform": "android", "info": {"viewport": [0, 0, 1920, 1080]}, "files": [
        {"file": "shared", "size": 5},
        {"file": "main.tessaline", "size": 7, "compressedFile": "main.tgz", "crc": "1", "compressedCrc": "2"}]},
      {"platform": "mobile", "files": [{"file": "shared"}]},
      {"platform": "mobile/low", "files": [{"file": "shared"}, {"file": "small"}]}]},
    "capabilities": {"asset-pack-rules": {"android": {"high": {"memory": 1, "textureSupportASTC": false}}}}})");
  const TessalinePlatform* android = root->GetPlatform("android");
  ASSERT_TRUE(android);
  EXPECT_EQ(android->Orientation, "landscape");
  // The sum of the entry's own sizes, 5 + 7.
  EXPECT_EQ(android->TotalSize, 12);
  // The universal entry is in the text but is not offered as a platform.
  EXPECT_FALSE(root->GetPlatform("universal"));

  const auto downloads = root->GetPlatformFiles(android);
  // The file that android and mobile both list comes once, from the mobile folder, but stays in
  // first place. The second path ends in the name of the compressed file.
  EXPECT_THAT(RemotePaths(downloads), ElementsAre("https://games.example/demo/resources/mobile/shared",
                                                  "https://games.example/demo/resources/android/main.tgz"));
  // The size is 0 because the mobile entry is the one used and gives none; the 5 of the android
  // entry is not carried over.
  EXPECT_EQ(downloads[0].ToString(),
            "remote_path: https://games.example/demo/resources/mobile/shared local_name: shared compressed: False "
            "file_size: 0 crc: 0 crc_compressed: 0");
  // Only the remote name is that of the archive. The local name stays that of the scene file.
  EXPECT_EQ(downloads[1].LocalName, "main.tessaline");
  EXPECT_TRUE(downloads[1].Compressed);

  // The low profile prefers its own files.
  TessalineNativeFactory::Settings().ProfileSelector.ApplyRules(
      Json::Parse(R"({"android": {"high": {"memory": 99999999}}})"));
  // A demand of 99999999 rules out the high profile, so mobile/low now supplies "shared" in place
  // of mobile and adds "small". Without a platform the android files drop out.
  EXPECT_THAT(RemotePaths(root->GetPlatformFiles(nullptr)),
              ElementsAre("https://games.example/demo/resources/mobile/low/shared",
                          "https://games.example/demo/resources/mobile/low/small"));
}

TEST_F(ManifestTest, DerivesTheOrientationFromTheViewport) {
  // The third and fourth numbers are compared: 1080 by 1920 is portrait, and equal sides count as
  // portrait too. A list of three numbers or a null gives "unknown" and no exception.
  const std::pair<const char*, const char*> cases[] = {{"[0, 0, 1080, 1920]", "portrait"},
                                                       {"[0, 0, 1000, 1000]", "portrait"},
                                                       {"[0, 0, 1920]", "unknown"},
                                                       {"null", "unknown"}};
  for (const auto& [viewport, expected] : cases) {
    const auto root = Read(std::string(R"({"manifest": {"platforms": [{"platform": "ios", "info": {"viewport": )") +
                           viewport + "}}]}}");
    EXPECT_EQ(root->GetPlatform("ios")->Orientation, expected) << viewport;
  }
}

TEST_F(ManifestTest, ReadsTheUniversalPackaging) {
  // The hash 1 occurs twice in "main" and once more in "bonus", to show that duplicates are
  // dropped within a scene but not across scenes.
  const auto root = Read(R"({
    "game": {"compiler": {"universal": {"variations": [{}, {}, {}]}}},
    "compiledManifest": {"universal": {"EngineMaterials": {
      "main": {
        "textures": [{"Hash": 1, "Name": "fonts/digits 1.mfnt_0", "fileOffset": 9}, {"Hash": 1, "Name": "again"}],
        "audio": [{"Hash": 3, "Name": "win.ogg"}],
        "imagesequence": [{"Hash": 4, "Sequence": [1],
                           "SequenceRects": [{"left": 0.25, "top": 0.5, "right": 0.75, "bottom": 1}]}],
        "videos": [{"Hash": 2, "Name": "videos/intro.ogv", "Width": 64, "Height": 32, "ScaledFramerate": 15}]},
      "bonus": {"textures": [{"Hash": 1, "Name": "a.png"}]}}}}})");
  const UniversalManifest& universal = root->Manifest.UniversalManifest;
  // One level for each of the three variations, though they are empty objects.
  EXPECT_EQ(universal.AvailableLevels(), 3);

  const auto downloads = universal.GetDownloads();
  const std::string server = "https://games.example/demo/resources/universal/0/";
  // Within a scene the order is textures, videos, audio. The ending "_0" of the font's name is cut
  // off, the space becomes %20 in the address, the second texture with hash 1 is left out, and the
  // image sequence brings no file of its own.
  EXPECT_THAT(RemotePaths(downloads),
              ElementsAre(server + "main/fonts/digits%201.mfnt", server + "main/videos/intro.ogv",
                          server + "main/win.ogg", server + "bonus/a.png"));
  // The local name keeps its space, unlike the remote one, and the folder inside the asset's name
  // becomes part of the local path.
  EXPECT_EQ(downloads[0].LocalPath + "|" + downloads[0].LocalName, "/cache/7/universal/0/main/fonts|digits 1.mfnt");

  const SceneConfig& main = universal.Scenes()[0];
  // The entry has a fileOffset of 9, and an offset other than 0 marks a font.
  EXPECT_TRUE(main.Textures[0].IsFontTexture());
  // The manifest gives edges and the rectangle holds a size: the width is 0.75 - 0.25 = 0.5 and
  // the height 1 - 0.5 = 0.5.
  EXPECT_EQ(main.ImageSequences[0].SequenceRects[0].Rect, (Rectangle{0.25f, 0.5f, 0.5f, 0.5f}));
  // The entry names no scaled or source size, so both take its width and height, 64 by 32.
  EXPECT_EQ(main.Videos[0].ToString(),
            "Hash: 2 Path: videos/intro.ogv ScaledFramerate: 15 Width: 64 Height: 32 ScaledWidth: 64 ScaledHeight: 32 "
            "SourceWidth: 64 SourceHeight: 32");
}

TEST_F(ManifestTest, LoadsAUniversalScene) {
  const auto root = Read(R"({"compiledManifest": {"universal": {"EngineMaterials": {
    "main": {"imagesequence": [{"Hash": 4, "Sequence": [], "SequenceRects": []}]}}}}})");
  UniversalManifest& universal = root->Manifest.UniversalManifest;
  // Loading without a factory is reported as an error and does not throw, so the test can go on
  // with the same manifest.
  TheStage.ExpectError("Request to load scene but material factory is unset");
  universal.LoadScene("main.tessaline");

  auto& materials = MakePart<MaterialsFactory>();
  universal.SetMaterialFactory(&materials);
  // A scene that the manifest lacks loads nothing. The name "main.tessaline" finds the scene
  // "main", so the extension does not count.
  universal.LoadScene("other.tessaline");
  EXPECT_FALSE(materials.GetImageSequence(4));
  universal.LoadScene("main.tessaline");
  EXPECT_TRUE(materials.GetImageSequence(4));
}

TEST_F(ManifestTest, RefusesWhatItCannotUse) {
  const auto withFile = [](const std::string& name) {
    return R"({"manifest": {"platforms": [{"platform": "ios", "files": [{"file": ")" + name + R"("}]}]}})";
  };
  const auto withAsset = [](const std::string& scene, const std::string& name) {
    return R"({"compiledManifest": {"universal": {"EngineMaterials": {")" + scene +
           R"(": {"audio": [{"Hash": 1, "Name": ")" + name + R"("}]}}}}})";
  };
  EXPECT_NO_THROW(Read(withFile("sub/a.tessaline")));
  // Going up is allowed while the result stays inside: from /cache/7/universal/0/main this leads
  // to /cache/7/universal/0/other/a.ogg.
  EXPECT_NO_THROW(Read(withAsset("main", "../other/a.ogg")));
  // The version "6" lacks its minor part. The path "a/../../../b" starts inside and leaves later,
  // so looking at its start alone would not do. Both bad assets, one through its name and one
  // through its scene, would end at /cache/7/a, which is inside the cache but outside the
  // universal folder.
  for (const std::string& each :
       {std::string("<html>"), std::string("[]"), std::string(R"({"manifest": {"version": "6"}})"),
        withFile("../a.tessaline"), withFile("/etc/passwd"), withFile("a/../../../b"), withAsset("main", "../../../a"),
        withAsset("../..", "a")}) {
    // The exception has to come from reading itself, before a list of downloads is asked for.
    EXPECT_THROW(Read(each), Exception) << each;
  }
}

TEST(GameCacheTest, NamesAFolderByItsAddress) {
  const std::pair<std::string, const char*> cases[] = {
      {"", "371857150"},
      {"a", "372029373"},
      {"https://games.example/demo", "849243982"},
      {"https://a.example/0", "1995859999"},  // its hash is negative
      {"ü😀", "923829105"},                   // the second character has two UTF-16 units
  };
  // These are fixed values because the name finds a game's stored files again: with another hash
  // the folders already on a device would no longer be found.
  for (const auto& [address, expected] : cases) EXPECT_EQ(GameCache::GetHashedFolderName(address), expected) << address;
  // The script's file name is cut off before the path of the manifest is added, so "frontend.js"
  // does not appear in the result.
  EXPECT_EQ(GameCache::RemoteManifest(GameCache::SanitizeServerUrlForPublicFolder("https://games.example/frontend.js")),
            "https://games.example/resources/tessaline_manifest.json");
}

}  // namespace
}  // namespace qs::script_rendering

/*
 * Checks SkinsController from its configuration to the sprites it redirects: the files of a
 * selected skin are fetched, stored and then used for a range of hashes. ServeGold fills the
 * server, Select starts a change and notes its outcome, and WaitFor steps the stage until enough
 * outcomes are there. Outcomes grows until a test clears it, so WaitFor takes the total and not
 * the number of new ones.
 */
#include "base/json.h"
#include "client/features/script_rendering/bridge/testing/game_page.h"
#include "client/features/script_rendering/files/skins_controller.h"
#include "client/features/script_rendering/files/test/script_game.h"
#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "engine/graphics/picture.h"

namespace qs::script_rendering {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

struct SkinsTest : ScriptGame {
  SkinsTest() {
    // Skins is a member and so exists before this body runs. The factory comes after the
    // controller but before its Init.
    MakePart<MaterialsFactory>();
    Skins.BaseRemote = Server;
    Skins.InitializeStoragePath(Cached("game"));
    ReadManifest();
  }

  void ReadManifest() {
    // The path of "out" leads out of the storage folder on purpose. Only p1 names a scene, which
    // shows in the calls that the page gets.
    Skins.Init(Json::Parse(R"({
      "available": [{"id": "gold", "name": "Gold", "path": "g"}, {"id": "ice", "name": "Ice", "path": "i"},
                    {"id": "out", "name": "Out", "path": "../.."}],
      "replacement_points": [{"id": "p1", "path": "x/1", "scene": "main"}, {"id": "p2", "path": "x/2"},
                             {"id": "p3", "path": "x/3"}, {"id": "film", "path": "x/film"}]})"));
  }

  // Two sheets of three frames and two, and a video.
  void ServeGold() {
    // The picture "missing" is in neither sheet, and the film stands between the pictures, so that
    // its hash of 1006 breaks the row 1000, 1001, 1002 of the others.
    ServeFile("g/manifest.json", R"({
      "base_hash": 1000,
      "replacements": [{"id": "p1", "filename": "a"}, {"id": "film", "filename": "film.ogv"},
                       {"id": "p2", "filename": "d"}, {"id": "p3", "filename": "missing"}],
      "sheets": [{"json": "s/1.json", "texture": "s/1.png"}, {"json": "s/2.json", "texture": "s/2.png"}]})");
    // The entry "ignored" has no frame and does not count as one.
    ServeFile("g/s/1.json", R"({"meta": {"size": {"w": 512, "h": 256}}, "frames": [
      {"filename": "a", "frame": {"x": 128, "y": 64, "w": 64, "h": 32}}, {"filename": "ignored"},
      {"filename": "b", "frame": {}}, {"filename": "c", "frame": {}}]})");
    ServeFile("g/s/2.json", R"({"meta": {"size": {"w": 64, "h": 64}}, "frames": [
      {"filename": "d", "frame": {"x": 0, "y": 0, "w": 64, "h": 64}}, {"filename": "e", "frame": {}}]})");
    // One pixel is enough, because the texture coordinates come from the size in the sheet's JSON
    // and not from the picture.
    const std::vector<std::uint8_t> png = Picture{1, 1, {0, 0, 0, 255}}.EncodePng();
    for (const char* name : {"g/s/1.png", "g/s/2.png"}) ServeFile(name, {png.begin(), png.end()});
    // The skin's manifest says just "film.ogv"; videos are looked for in a folder of their own.
    ServeFile("g/videos/film.ogv", "film");
  }
  void ServeFile(const std::string& path, std::string body) { Serve("/dynamic/packed/" + path, std::move(body)); }

  void Select(const std::string& skin) {
    // The callback can run after Select has returned, so it holds its own copy of the name.
    Skins.UpdateSkin(skin, [this, skin](bool isLoaded) { Outcomes.push_back(skin + (isLoaded ? " yes" : " no")); });
  }
  // Waits for the outcome of the last selection.
  void WaitFor(std::size_t outcomes) {
    TheStage.WaitUntil([&] { return Outcomes.size() >= outcomes; });
  }

  SkinsController& Skins = MakePart<SkinsController>();
  std::vector<std::string> Outcomes;
};

TEST_F(SkinsTest, DrawsReplacedPicturesFromTheSheetsOfTheSkin) {
  ServeGold();
  Select("gold");
  WaitFor(1);
  EXPECT_THAT(Outcomes, ElementsAre("gold yes"));
  // Tests both ends of the range: 1000 and 1006 belong to the skin, their outer neighbours do not.
  const std::vector<std::pair<std::uint32_t, bool>> range = {{999, false}, {1000, true}, {1006, true}, {1007, false}};
  for (const auto& [hash, isOverridden] : range) EXPECT_EQ(Skins.CurrentlyOverriding(hash), isOverridden) << hash;

  const struct {
    std::uint32_t Hash;
    std::uint32_t Expected;
    Rectangle UVs;
  } cases[] = {
      {1000, 1000, {0.25f, 0.25f, 0.125f, 0.125f}},
      {1001, 1003, {0, 0, 1, 1}},
      {1002, 1002, {}},  // no sheet has its frame
      {1006, 1006, {}},  // the video
  };
  for (const auto& each : cases) {
    Sprite2dCommand command{.Hash = each.Hash};
    // Without a picture to draw from, the command must stay as it was, even for a hash that
    // CurrentlyOverriding accepts, such as 1002.
    Skins.ProvideOverride(command);
    EXPECT_EQ(command.Hash, each.Expected);
    EXPECT_EQ(command.UVs, each.UVs);
  }
  EXPECT_THAT(MaterialsFactory::Instance()->GetVideoTextureKeys(), ElementsAre(1006));

  // The empty name means no skin. It takes effect before Select returns and also removes the
  // texture of the video.
  Select("");
  EXPECT_FALSE(Skins.CurrentlyOverriding(1000));
  EXPECT_THAT(MaterialsFactory::Instance()->GetVideoTextureKeys(), IsEmpty());

  const std::size_t before = Requests();
  Select("gold");
  // The second outcome is that of the empty selection.
  WaitFor(3);
  EXPECT_TRUE(Skins.CurrentlyOverriding(1000));
  EXPECT_EQ(Requests(), before);  // all files are stored
}

TEST_F(SkinsTest, TellsThePageWhichAssetsAreReplaced) {
  GamePage page(TheStage);
  page.Open();
  // Drops the scripts sent while the page opened, so that the check below sees only those of the
  // skin.
  page.TakeScripts();
  ServeGold();
  Select("gold");
  WaitFor(1);
  const std::string reset = R"(window.tessalineIF.resetScene("main.tessaline"))";
  // The calls follow the order of the skin's replacements, with the film second, and not that of
  // the replacement points. The third argument is the point's scene, or empty without one. The
  // third picture is announced although no sheet has it.
  EXPECT_THAT(page.TakeScripts(), ElementsAre(reset, reset, R"(window.tessalineIF.replace("x/1",1000,"main"))",
                                              R"(window.tessalineIF.replace("x/film",1006,""))",
                                              R"(window.tessalineIF.replace("x/2",1001,""))",
                                              R"(window.tessalineIF.replace("x/3",1002,""))"));
}

TEST_F(SkinsTest, AnswersEveryRequest) {
  ServeGold();
  Select("");  // is selected already
  Select("gold");
  Select("gold");
  // Only the empty selection has its answer so far; both requests for gold still wait and are
  // answered one by one below.
  EXPECT_THAT(Outcomes, ElementsAre(" yes"));
  WaitFor(3);
  Select("gold");
  // The last request finds the skin loaded and is answered without a further wait.
  EXPECT_THAT(Outcomes, ElementsAre(" yes", "gold yes", "gold yes", "gold yes"));

  Outcomes.clear();
  Select("ice");
  Select("unknown");
  // A new selection ends the one still loading with "no". An unknown name is answered with "yes"
  // at once.
  EXPECT_THAT(Outcomes, ElementsAre("ice no", "unknown yes"));
  // Leaves time for a late answer to "ice", which must not count as a second outcome.
  TheStage.Wait(1);
  EXPECT_EQ(Outcomes.size(), 2u);
}

// A skin that fails leaves the game with its own pictures, and can be tried again.
TEST_F(SkinsTest, ReportsASkinThatCannotBeLoaded) {
  // The faults hit each stage of a load: the skin's manifest, a sheet's picture, a sheet's JSON
  // and the video. The 404 carries valid JSON, so there the status alone has to make it fail.
  const std::pair<const char*, ScriptedAnswer> faults[] = {
      {"g/manifest.json", {.Status = 404, .Body = "{}"}},
      {"g/manifest.json", {.Body = "<html>"}},
      {"g/s/2.png", {.Status = 500}},
      {"g/s/2.png", {.Body = "no picture"}},
      {"g/s/1.json", {.Body = "{}"}},
      {"g/videos/film.ogv", {.Fault = Mishap::Drop}},
  };
  ServeGold();
  for (const auto& [path, answer] : faults) {
    Outcomes.clear();
    // Replaces the good answer for one request only, so the second selection below gets what
    // ServeGold has set.
    TheStage.Backend().AnswerOnce("GET " + Server + "/dynamic/packed/" + path, answer);
    Select("gold");
    WaitFor(1);
    EXPECT_THAT(Outcomes, ElementsAre("gold no")) << path;
    // A download that breaks off must not leave its partial file behind.
    EXPECT_THAT(CachedFiles(), Not(Contains(HasSubstr(".part")))) << path;
    EXPECT_FALSE(Skins.CurrentlyOverriding(1000)) << path;
    EXPECT_THAT(MaterialsFactory::Instance()->GetVideoTextureKeys(), IsEmpty()) << path;
    Select("gold");
    WaitFor(2);
    EXPECT_EQ(Outcomes.back(), "gold yes") << path;
    // Reading the configuration again drops the selected skin and its video, so the next round
    // starts without one.
    ReadManifest();
    EXPECT_THAT(MaterialsFactory::Instance()->GetVideoTextureKeys(), IsEmpty()) << path;
    // Otherwise the next round would find the files in the cache and never ask for the faulty one.
    Files().Delete(Cached("game"));
  }
}

TEST_F(SkinsTest, KeepsFilesInsideItsFolder) {
  Select("out");
  WaitFor(1);
  ServeFile("i/manifest.json", R"({"replacements": [{"id": "p1", "filename": "a"}],
                                   "sheets": [{"json": "../../../evil", "texture": "/tmp/evil"}]})");
  // The server does have this file, so a controller that followed the path would succeed and the
  // stray file would show up in the cache.
  ServeFile("i/../../../evil", "evil");
  Select("ice");
  WaitFor(2);
  EXPECT_THAT(Outcomes, ElementsAre("out no", "ice no"));
  // The skin's own manifest is stored, as its path is inside the folder; nothing that it points to
  // is.
  EXPECT_THAT(CachedFiles(), ElementsAre("game/skins/i/manifest.json"));
}

TEST_F(SkinsTest, KnowsTheSkinsOfTheGame) {
  EXPECT_TRUE(Skins.IsValidSkin("ice"));
  EXPECT_FALSE(Skins.IsValidSkin("fire"));
  // No skin has the empty name, although UpdateSkin accepts it to return to the game's own
  // pictures.
  EXPECT_FALSE(Skins.IsValidSkin(""));
  EXPECT_THAT(Skins.GetAllSkinNames(), ElementsAre("Gold", "Ice", "Out"));
  TheStage.ExpectError("Invalid skin configuration");
  // The second entry lacks a name and a path. The error ends the reading but keeps the entry
  // before it, and the earlier skins are gone.
  Skins.Init(Json::Parse(R"({"available": [{"id": "new", "name": "New", "path": ""}, {"id": "x"}]})"));
  EXPECT_THAT(Skins.GetAllSkinIds(), ElementsAre("new"));
}

}  // namespace
}  // namespace qs::script_rendering

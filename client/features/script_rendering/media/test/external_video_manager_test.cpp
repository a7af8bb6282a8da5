/*
 * Takes external videos from a page's request to a sprite and back to the page. Request sends the
 * page event; a play makes the manager ask for the element at a path, AnswerPath supplies its id,
 * and the sprite with that id is hidden until the video runs on it. TakeScripts returns what the
 * page was told, which is compared as exact text, and the renderer's enabled flag shows the state
 * of the sprite. Videos advance as the stage steps or waits, so the order of these calls matters.
 */
#include "client/features/script_rendering/media/external_video_manager.h"

#include <gmock/gmock.h>

#include "base/format.h"
#include "base/json.h"
#include "client/features/script_rendering/bridge/testing/game_page.h"
#include "client/features/script_rendering/objects/sprite_2d.h"
#include "client/features/script_rendering/objects/testing/layer_scene.h"
#include "engine/media/video_player.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;

const std::string kReport = "pellacor.Game.gameClient.externalVideoClient.informVideoStatusChange";
// The duration is the Length that the fixture gives its clip, so the two must change together.
const std::string kStarted = kReport + R"(("playStarted", { "duration": 0.5, "sceneryId": "intro" });)";
const std::string kEnded = kReport + R"(("playEnded", {"sceneryId": "intro" });)";
const std::string kFindPath = R"(findPath("main","root/screen"))";

class ExternalVideoManagerTest : public testing::Test {
 protected:
  ExternalVideoManagerTest() {
    _clip->Length = 0.5f;
    // _hasClip is read at each call, so a test can withhold the clip and hand it over later.
    ExternalVideoManager::SetExternalHandler([this](const std::vector<std::string>& tags) {
      _tags = tags;
      return _hasClip ? _clip : nullptr;
    });
    _page.Open();
    _page.SendEvent("loaded", JsonObject{{"success", true}});
    MaterialsFactory::Instance()->InsertDynamicTextureAsset(Texture::White(), kTexture, *Material::ForInterface());
    TakeScripts();
  }
  // The handler is static and holds this fixture's address, so it must not outlive the fixture.
  ~ExternalVideoManagerTest() override { ExternalVideoManager::SetExternalHandler(nullptr); }

  void Request(const char* type, const std::string& path = "root/screen", const std::string& id = "intro") {
    _page.SendEvent("externalTaggedVideoRequest", JsonObject{{"requestType", type},
                                                             {"data", JsonObject{{"sceneryId", id},
                                                                                 {"tessalineFile", "main"},
                                                                                 {"tessalinePath", path},
                                                                                 {"tags", JsonArray{"win", "big"}}}}});
  }
  // Doubled braces become single ones: 5 gives findPath,0,0,{"foundId":5}. The path is not
  // repeated, so answers are told apart by their order.
  void AnswerPath(int id) { _page.Send(Format(R"(findPath,0,0,{{"foundId":{0}}})", id)); }
  std::vector<std::string> TakeScripts() {
    // The step also moves a playing video on, which counts in a test's timing.
    _stage.Step();
    return _page.TakeScripts();
  }
  static Renderer& ShowSprite(std::uint32_t id) {
    auto command = LayerScene::SpriteOf(id, kTexture, {0, 0, 100, 100});
    auto& objects = *TessalineObjects::Instance();
    objects.ProcessSpriteCommand(command);
    return *objects.FindSprite(id)->GetRenderer();
  }

  static constexpr std::uint32_t kTexture = 8;

  Stage _stage;
  GamePage _page{_stage};
  const std::shared_ptr<VideoClip> _clip = Make<VideoClip>();
  bool _hasClip = true;
  std::vector<std::string> _tags;
};

TEST_F(ExternalVideoManagerTest, PlaysAClipOnASprite) {
  Request("play");
  EXPECT_THAT(TakeScripts(), IsEmpty()) << "nothing is prepared";
  Request("prepare", "root/old");
  // A second prepare for the same id replaces the first: one child remains, and the search asks
  // for root/screen.
  Request("prepare");
  EXPECT_EQ(TessalineObjects::Instance()->PellacorVideoRoot()->ChildCount(), 1);
  Request("play");
  EXPECT_THAT(TakeScripts(), ElementsAre(kFindPath));

  // The id arrives before the sprite and the clip do. The sprite is hidden once it is there, and
  // playStarted waits for the clip.
  _hasClip = false;
  AnswerPath(5);
  _stage.Step(3);
  const Renderer& renderer = ShowSprite(5);
  EXPECT_THAT(TakeScripts(), IsEmpty());
  EXPECT_FALSE(renderer.IsEnabled());
  EXPECT_THAT(_tags, ElementsAre("win", "big"));
  _hasClip = true;
  EXPECT_THAT(TakeScripts(), ElementsAre(kStarted));
  _stage.Step(2);
  EXPECT_TRUE(renderer.IsEnabled());
  // A pause does not hold the video: its 0.5 seconds are over within the 0.6 waited, and the end
  // is reported.
  Request("pause");
  _stage.Wait(0.6f);
  EXPECT_FALSE(renderer.IsEnabled());
  EXPECT_THAT(TakeScripts(), ElementsAre(kEnded));

  Request("play");
  AnswerPath(5);
  _stage.Wait(0.6f);
  EXPECT_THAT(TakeScripts(), ElementsAre(kFindPath, kStarted, kEnded));
}

TEST_F(ExternalVideoManagerTest, StopCancelsAPlayThatStillWaits) {
  ShowSprite(5);
  Request("prepare");
  Request("play");
  // The search is still open here. Its late answer must not start the video, yet the stop reports
  // an end.
  Request("stop");
  AnswerPath(5);
  _stage.Step(3);
  EXPECT_THAT(TakeScripts(), ElementsAre(kFindPath, kEnded));

  // Now the path is answered and the play waits for its clip, which must not start it after the
  // stop.
  _hasClip = false;
  Request("play");
  AnswerPath(5);
  _stage.Step();
  Request("stop");
  _hasClip = true;
  _stage.Step(3);
  EXPECT_THAT(TakeScripts(), ElementsAre(kFindPath, kEnded));

  Request("play");
  AnswerPath(0);  // the game has no such place
  _stage.Step(3);
  EXPECT_THAT(TakeScripts(), ElementsAre(kFindPath));
}

TEST_F(ExternalVideoManagerTest, GivesEachSearchItsOwnAnswer) {
  const Renderer &left = ShowSprite(5), &right = ShowSprite(6), &old = ShowSprite(7);
  // Without a clip no video starts, so a disabled renderer marks the sprite that a play has
  // claimed.
  _hasClip = false;
  Request("prepare", "old", "left");
  Request("prepare", "right", "right");
  Request("play", "", "left");
  Request("play", "", "right");
  // This replaces the path of a search that is still open. Answer 7 belongs to that first search
  // and must claim nothing; 6 goes to the second and 5 to the third.
  Request("prepare", "left", "left");
  Request("play", "", "left");
  AnswerPath(7);
  EXPECT_TRUE(old.IsEnabled());
  AnswerPath(6);
  EXPECT_FALSE(right.IsEnabled());
  EXPECT_TRUE(left.IsEnabled());
  AnswerPath(5);
  EXPECT_FALSE(left.IsEnabled());
  EXPECT_TRUE(old.IsEnabled());
}

// The sprite's engine objects are pooled.
TEST_F(ExternalVideoManagerTest, LeavesASpriteThatBecomesAnother) {
  const Renderer& renderer = ShowSprite(5);
  Request("prepare");
  Request("play");
  AnswerPath(5);
  TessalineObjects::Instance()->ProcessRemoveList({5});
  // Unless sprite 6 gets the renderer of sprite 5, the checks below prove nothing.
  ASSERT_EQ(&ShowSprite(6), &renderer);
  EXPECT_TRUE(renderer.IsEnabled());
  // The end of a video disables its sprite's renderer, but this one now belongs to sprite 6. The
  // page still gets both reports.
  _stage.Wait(0.6f);
  EXPECT_TRUE(renderer.IsEnabled());
  EXPECT_THAT(TakeScripts(), ElementsAre(kFindPath, kStarted, kEnded));
}

TEST_F(ExternalVideoManagerTest, ReportsThatTheClientHasNoVideos) {
  ExternalVideoManager::SetExternalHandler(nullptr);
  // The quotes must come back escaped, or the reported JSON would be broken.
  const std::string id = "\"quoted\"";
  Request("prepare", "", id);
  const LogLines errors(LogLevel::Error);
  Request("play", "", id);
  EXPECT_THAT(errors(), ElementsAre(EndsWith("External video handler has not been registered")));
  Request("stop", "", id);
  EXPECT_THAT(TakeScripts(), ElementsAre(kReport + R"(("playEnded", {"sceneryId": "\"quoted\"" });)"));
}

}  // namespace
}  // namespace qs::script_rendering

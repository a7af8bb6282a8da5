#include "client/features/script_rendering/media/external_video_manager.h"

#include <gmock/gmock.h>

#include "base/format.h"
#include "base/json.h"
#include "client/features/script_rendering/media/test/fake_page.h"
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

constexpr const char* kStarted = R"(playStarted { "duration": 0.5, "sceneryId": "intro" })";
constexpr const char* kEnded = R"(playEnded {"sceneryId": "intro" })";

class ExternalVideoManagerTest : public testing::Test {
 protected:
  ExternalVideoManagerTest() {
    _clip->Length = 0.5f;
    ExternalVideoManager::SetExternalHandler([this](const std::vector<std::string>& tags) {
      _tags = tags;
      return _hasClip ? _clip : nullptr;
    });
    _layer.AddTexture(8);
  }
  ~ExternalVideoManagerTest() override { ExternalVideoManager::SetExternalHandler(nullptr); }

  void Request(const char* type, const std::string& path = "root/screen", const std::string& id = "intro") {
    _videos.HandleVideoRequest(JsonObject{{"requestType", type},
                                          {"data", JsonObject{{"sceneryId", id},
                                                              {"tessalineFile", "main"},
                                                              {"tessalinePath", path},
                                                              {"tags", JsonArray{"win", "big"}}}}});
  }
  void AnswerPath(int id) { _page->AnswerPath(Format(R"({{"foundId":{0}}})", id)); }
  Renderer& ShowSprite(std::uint32_t id) {
    auto command = LayerScene::SpriteOf(id, 8, {0, 0, 100, 100});
    _layer.Objects.ProcessSpriteCommand(command);
    return *_layer.Objects.FindSprite(id)->GetRenderer();
  }

  Stage _stage;
  LayerScene _layer;
  ExternalVideoManager& _videos = _layer.Root.Add<ExternalVideoManager>();
  const std::shared_ptr<FakePage> _page = Make<FakePage>();
  const std::shared_ptr<VideoClip> _clip = Make<VideoClip>();
  bool _hasClip = true;
  std::vector<std::string> _tags;
};

TEST_F(ExternalVideoManagerTest, PlaysAClipOnASprite) {
  Request("play");
  EXPECT_EQ(_page->AskedPath, "") << "nothing is prepared";
  Request("prepare", "root/old");
  Request("prepare");
  EXPECT_EQ(_layer.Objects.PellacorVideoRoot()->ChildCount(), 1);
  Request("play");
  EXPECT_EQ(_page->AskedPath, "main:root/screen");

  _hasClip = false;
  AnswerPath(5);
  _stage.Step(3);
  const Renderer& renderer = ShowSprite(5);
  _stage.Step();
  EXPECT_FALSE(renderer.IsEnabled());
  EXPECT_THAT(_tags, ElementsAre("win", "big"));
  EXPECT_THAT(_page->TakeMessages(), IsEmpty());
  _hasClip = true;
  _stage.Step();
  EXPECT_THAT(_page->TakeMessages(), ElementsAre(kStarted));
  _stage.Step(2);
  EXPECT_TRUE(renderer.IsEnabled());
  Request("pause");
  _stage.Wait(0.6f);
  EXPECT_FALSE(renderer.IsEnabled());
  EXPECT_THAT(_page->TakeMessages(), ElementsAre(kEnded));

  Request("play");
  AnswerPath(5);
  _stage.Wait(0.6f);
  EXPECT_THAT(_page->TakeMessages(), ElementsAre(kStarted, kEnded));
}

TEST_F(ExternalVideoManagerTest, StopCancelsAPlayThatStillWaits) {
  ShowSprite(5);
  Request("prepare");
  Request("play");
  Request("stop");
  AnswerPath(5);
  _stage.Step(3);
  EXPECT_THAT(_page->TakeMessages(), ElementsAre(kEnded));

  _hasClip = false;
  Request("play");
  AnswerPath(5);
  _stage.Step();
  Request("stop");
  _hasClip = true;
  _stage.Step(3);
  EXPECT_THAT(_page->TakeMessages(), ElementsAre(kEnded));

  Request("play");
  AnswerPath(0);  // the game has no such place
  _stage.Step(3);
  EXPECT_THAT(_page->TakeMessages(), IsEmpty());
}

// The sprite's engine objects are pooled.
TEST_F(ExternalVideoManagerTest, LeavesASpriteThatBecomesAnother) {
  const Renderer& renderer = ShowSprite(5);
  Request("prepare");
  Request("play");
  AnswerPath(5);
  _layer.Objects.ProcessRemoveList({5});
  ASSERT_EQ(&ShowSprite(6), &renderer);
  EXPECT_TRUE(renderer.IsEnabled());
  _stage.Wait(0.6f);
  EXPECT_TRUE(renderer.IsEnabled());
  EXPECT_THAT(_page->TakeMessages(), ElementsAre(kStarted, kEnded));
}

TEST_F(ExternalVideoManagerTest, ReportsThatTheClientHasNoVideos) {
  ExternalVideoManager::SetExternalHandler(nullptr);
  Request("prepare", "root/screen", "\"quoted\"");
  const LogLines errors(LogLevel::Error);
  Request("play", "", "\"quoted\"");
  EXPECT_THAT(errors(), ElementsAre(EndsWith("External video handler has not been registered")));
  Request("stop", "", "\"quoted\"");
  EXPECT_THAT(_page->TakeMessages(), ElementsAre(R"(playEnded {"sceneryId": "\"quoted\"" })"));
}

}  // namespace
}  // namespace qs::script_rendering

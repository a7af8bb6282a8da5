/*
 * Runs the whole layer on a fake stage, from the opening of a game to the last frame of its end,
 * and checks which objects survive each step. GamePage plays both the lobby and the web page:
 * tests send commands and events through it and take out the scripts and events that result. Time
 * moves only as the tests ask, by Step for frames and by Wait for seconds. The second fixture adds
 * a page that falls silent, which ends in an error or in a new page.
 */
#include <gmock/gmock.h>

#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/bridge/testing/game_page.h"
#include "client/features/script_rendering/media/tessaline_sound_manager.h"
#include "client/features/script_rendering/media/video_manager.h"
#include "client/features/script_rendering/objects/mask_manager.h"
#include "engine/engine.h"
#include "engine/graphics/camera.h"
#include "engine/graphics/graphics_device.h"
#include "engine/graphics/material.h"
#include "engine/graphics/texture.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::script_rendering {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;
using testing::UnorderedElementsAre;

class LayerLifetimeTest : public testing::Test {
 protected:
  std::vector<std::string> Roots() {
    std::vector<std::string> names;
    for (const auto& each : Stage.Engine().GetScene().Roots()) names.push_back(each->Name());
    return names;
  }

  // The local owner is gone after the return, so the weak pointer expires as soon as the materials
  // factory and any other holder let go of the texture.
  std::weak_ptr<Texture> AddTexture() {
    auto texture = Make<Texture>(2, 2);
    MaterialsFactory::Instance()->InsertDynamicTextureAsset(texture, 1, *Material::ForInterface());
    return texture;
  }

  // The type needs its namespace because the member has the same name. The page uses the stage, so
  // it is declared after it and destroyed before it.
  qs::Stage Stage;
  GamePage Page{Stage};
};

TEST_F(LayerLifetimeTest, ExistsOnceAndWaitsForAGame) {
  Page.SetUp();
  auto& again = TessalineNativeFactory::Setup(MaterialsFactory::Platform::Android, false);
  EXPECT_EQ(&again, &Page.Connection());
  EXPECT_THAT(Roots(), ElementsAre("Pellacor"));
  auto* camera = Stage.Engine().GetScene().FindTagged("PellacorCamera")->Get<Camera>();
  EXPECT_FALSE(camera->IsEnabled());
  Page.Open();
  EXPECT_TRUE(camera->IsEnabled());
  // No first stage has run, so Destroy must refuse and leave the running game connected.
  EXPECT_FALSE(TessalineNativeFactory::Destroy());
  EXPECT_TRUE(Page.IsConnected());
}

TEST_F(LayerLifetimeTest, EndsInTwoStages) {
  Page.Open();
  const std::weak_ptr<FakeWebView> view = Page.View();
  const std::weak_ptr<Texture> texture = AddTexture();
  // Taking the scripts empties the list, so the next check sees only what destroyGame sends.
  Page.TakeScripts();
  EXPECT_EQ(Page.Connection().MessageFromLobby("destroyGame", ""), R"({"r":"true"})");
  EXPECT_THAT(Page.TakeScripts(), ElementsAre("pellacor.Game.gameClient.dispose()"));
  // A second request must do no harm. After it, events from the page no longer reach the lobby.
  Page.Connection().MessageFromLobby("destroyGame", "");
  Page.TakeEvents();
  Page.SendEvent("roundPresented");
  EXPECT_THAT(Page.TakeEvents(), IsEmpty());

  // After three frames the first stage is done: the layer has its inactive name and the texture is
  // released, but the sounds and the web view still exist. The fourth frame removes them.
  Stage.Step(3);
  EXPECT_THAT(Roots(), UnorderedElementsAre("PellacorInactive", "PellacorSoundRoot"));
  EXPECT_TRUE(TessalineSoundManager::Instance());
  EXPECT_TRUE(texture.expired());
  EXPECT_FALSE(view.expired());
  Stage.Step();
  EXPECT_THAT(Roots(), IsEmpty());
  EXPECT_TRUE(view.expired());
}

TEST_F(LayerLifetimeTest, TheNextGameCanStartWhileTheLastOneEnds) {
  Page.Open();
  // The skin is set after one game's end is requested and before the next opens, so the late
  // clean-up of the old layer must not wipe it.
  for (int i = 0; i < 3; ++i) {
    Page.Connection().MessageFromLobby("destroyGame", "");
    Page.Configuration["skinId"] = "gold";
    Page.Open();
  }
  // Remembered while an older layer may still be ending. Finding the same object ten frames later
  // shows that the tag belonged to the new camera all along.
  const auto* camera = Stage.Engine().GetScene().FindTagged("PellacorCamera");
  Stage.Step(10);
  EXPECT_THAT(Roots(), UnorderedElementsAre("Pellacor", "PellacorSoundRoot"));
  EXPECT_EQ(Stage.Engine().GetScene().FindTagged("PellacorCamera"), camera);
  EXPECT_EQ(TessalineNativeFactory::Settings().SkinId, "gold");
  Page.TakeEvents();
  Page.SendEvent("roundPresented");
  EXPECT_THAT(Page.TakeEvents(), ElementsAre(Pair("roundPresented", "{}")));

  // With no next game waiting, the end also clears the skin. Five frames are enough, as an end
  // takes four.
  Page.Connection().MessageFromLobby("destroyGame", "");
  Stage.Step(5);
  EXPECT_THAT(Roots(), IsEmpty());
  EXPECT_EQ(TessalineNativeFactory::Settings().SkinId, "");
}

TEST_F(LayerLifetimeTest, FollowsTheSettingsAndTheDevice) {
  // Both values must be set before the game opens: Setup hands the recording mode to the
  // connection, and the video materials are chosen while the layer is built.
  TessalineNativeFactory::Settings().RecordingMode = true;
  Stage.Engine().Get<GraphicsDevice>().Api = GraphicsApi::OpenGlEs3;
  Page.Open();
  EXPECT_EQ(VideoManager::Instance()->YuvaStencilMaterialTemplate->Name, "yuva_stencil_es3");
  Page.Connection().MessageFromLobby("destroyGame", "");
  // A recording is complete only once its recorder is destroyed, so the files are examined after
  // the layer has gone.
  Stage.Step(5);
  const auto& files = *Stage.Platform().Files;
  const auto recordings = files.ListFolders(Stage.Platform().Folders->Persistent + "/Recordings");
  // An assertion that stops the test, because the next line reads the first entry and the list
  // could be empty.
  ASSERT_EQ(recordings.size(), 1u);
  EXPECT_TRUE(files.IsFile(recordings[0] + "/outro.qvx.json"));
}

class LostPageTest : public LayerLifetimeTest {
 protected:
  // Opens a game under watch; the argument chooses between a new page and a fatal error when the
  // page is lost.
  void OpenWatched(bool recovers) {
    Page.Configuration["watchdog-timer"] = true;
    Page.Configuration["webkit-autorecovery"] = recovers;
    Page.Open();
    Page.SendEvent("loaded", JsonObject{{"success", true}});
    // A page that talks is alive.
    for (int i = 0; i < 5; ++i) {
      // The waits add up to 15 seconds, well over the limit of 5, but each is shorter than it. The
      // page therefore stays alive only if every message restarts the count.
      Stage.Wait(3);
      Page.Send("bootCompleted,0,0,");
    }
    Page.TakeEvents();
  }
};

TEST_F(LostPageTest, IsAFatalError) {
  OpenWatched(false);
  // Long enough to pass the limit several times, yet exactly one error is expected.
  Stage.Wait(30);
  EXPECT_THAT(Page.TakeEvents(), ElementsAre(Pair("error", HasSubstr("Connection to webkit instance lost"))));
}

TEST_F(LostPageTest, IsOfNoInterestWhileTheGameEnds) {
  Page.Configuration["watchdog-timer"] = true;
  Page.Open();
  Page.SendEvent("loaded", JsonObject{{"success", true}});
  Page.TakeEvents();
  // Together with the second after destroyGame this makes 5.9 seconds, so the limit passes while
  // the game is ending and must not be reported.
  Stage.Wait(4.9f);  // the page counts as lost after 5 seconds
  Page.Connection().MessageFromLobby("destroyGame", "");
  Stage.Wait(1);
  EXPECT_THAT(Page.TakeEvents(), IsEmpty());
}

// A new page knows nothing of what the old one was told, so the skin's replacements and the
// player's mute have to be sent again.
TEST_F(LostPageTest, KeepsItsSkinAndMute) {
  Page.Configuration["skinId"] = "gold";
  // The id "p" joins the two manifests: the path "a/b" and the scene come from this one, the hash
  // 1000 from the skin's own.
  Page.Manifest["skins"] = Json::Parse(R"({"available": [{"id": "gold", "name": "Gold", "path": "g"}],
                                           "replacement_points": [{"id": "p", "path": "a/b", "scene": "main"}]})");
  Stage.Backend().Answer(
      "GET https://games.test/demo/dynamic/packed/g/manifest.json",
      ScriptedAnswer{.Body = R"({"base_hash": 1000, "replacements": [{"id": "p", "filename": "a"}]})"});
  const std::string replacement = R"(window.tessalineIF.replace("a/b",1000,"main"))";
  OpenWatched(true);
  // This also empties the list of scripts, so finding the same replacement later proves that it
  // was sent a second time.
  EXPECT_THAT(Page.TakeScripts(), Contains(replacement));
  Page.Connection().MessageFromLobby("setMuted", "[true]");
  Stage.Wait(30);
  Page.FinishPage();
  Page.SendEvent("loaded", JsonObject{{"success", true}});
  Stage.Wait(1);
  const auto scripts = Page.TakeScripts();
  EXPECT_THAT(scripts, Contains(replacement));
  EXPECT_THAT(scripts, Contains("pellacor.Game.gameClient.legacy.setMuted(1)"));
  // Still muted after loading, because the player asked for it. Without that wish a recovered game
  // becomes audible, as the next test shows.
  EXPECT_TRUE(TessalineSoundManager::Instance()->EffectiveMute());
}

TEST_F(LostPageTest, IsReplaced) {
  OpenWatched(true);
  const std::weak_ptr<FakeWebView> lost = Page.View();
  Stage.Wait(30);
  // The old view must be released and not just hidden, and the count of 2 shows that one new view
  // took its place.
  EXPECT_TRUE(lost.expired());
  EXPECT_EQ(Stage.Platform().WebViews->CreatedCount, 2);
  EXPECT_THAT(Page.TakeEvents(), IsEmpty());
  // The game goes on with masks and sounds of its own.
  EXPECT_TRUE(MaskManager::Instance());
  EXPECT_THAT(Roots(), UnorderedElementsAre("Pellacor", "PellacorSoundRoot"));
  // The sounds stay muted while the new page loads, although nobody asked for it; its "loaded"
  // event ends that.
  EXPECT_TRUE(TessalineSoundManager::Instance()->EffectiveMute());
  Page.FinishPage();
  Page.SendEvent("loaded", JsonObject{{"success", true}});
  EXPECT_FALSE(TessalineSoundManager::Instance()->EffectiveMute());

  // A recovered game must end like any other and leave no root object of the old page or the new
  // one.
  Page.Connection().MessageFromLobby("destroyGame", "");
  Stage.Step(5);
  EXPECT_THAT(Roots(), IsEmpty());
}

}  // namespace
}  // namespace qs::script_rendering

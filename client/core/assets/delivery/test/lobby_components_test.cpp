/*
 * Checks, on the real services of a delivery stage, how lobby components in the init data become
 * asset URLs, and how localization texts are downloaded, cached and cleaned up. The tests edit the
 * init data or the scripted answers, start or publish, and then read the services, the cached
 * folders, the recorded events and the log. A reset of the models plays the part of a client
 * restart: it forgets the known components and cancels running downloads.
 */
#include "client/core/assets/bundles/asset_source.h"
#include "client/core/assets/delivery/test/delivery_test.h"
#include "client/core/assets/lobby_component_service.h"
#include "client/core/assets/localization_asset_service.h"
#include "engine/testing/device/scripted_files.h"

namespace qs::assets {
namespace {

using LobbyComponentsTest = DeliveryTest;

TEST_F(LobbyComponentsTest, KeepsTheFirstComponentOfANameUntilARestart) {
  // Only the type "bundle" adds an extension here. A missing type and a blank one both leave the
  // file name as it is.
  const JsonArray files{JsonObject{{"name", "main"}, {"type", "bundle"}}, JsonObject{{"name", "main_spritesheet1"}},
                        JsonObject{{"name", "main_spritesheet1_spritesheet"}, {"type", " "}}};
  // The two crash entries differ only in case and root path, so an "r" at the start of a URL
  // proves that the first one won.
  stage.InitData["lobby_components_json"] = JsonArray{
      stage.Component("empty", "r"), stage.Component("Crash", "r", files), stage.Component("crash", "s", files)};
  StartWithInitData();
  const auto& service = stage.Container().Get<ILobbyComponentService>();
  // A component without files is looked up as null, which GetLobbyComponentUrls turns into
  // nullopt, so no check is needed in between.
  const auto urls = [&](const char* name) { return service.GetLobbyComponentUrls(service.GetLobbyComponent(name)); };
  EXPECT_FALSE(urls("empty"));
  EXPECT_THAT(urls("CRASH").value(),
              ElementsAre("r/main.bundle", "r/main_spritesheet1", "r/main_spritesheet1_spritesheet"));
  const auto main = service.GetLobbyComponentAsset("crash", "MAIN");
  EXPECT_EQ(main->Group(), "Crash");
  // The bundle depends on both other files, while main_spritesheet1 depends on nothing although
  // another file's name starts with its own.
  EXPECT_THAT(main->Dependencies(), ElementsAre("main_spritesheet1", "main_spritesheet1_spritesheet"));
  EXPECT_THAT(service.GetLobbyComponentAsset("crash", "main_spritesheet1")->Dependencies(), IsEmpty());
  EXPECT_FALSE(service.GetLobbyComponentAsset("crash", "other"));

  stage.InitData["lobby_components_json"] = JsonArray{stage.Component("crash", "s", files)};
  stage.PublishInitData();
  EXPECT_EQ(urls("crash")->front(), "r/main.bundle");
  stage.ResetModels();
  stage.PublishInitData();
  EXPECT_EQ(urls("crash")->front(), "s/main.bundle");
}

class LocalizationAssetsTest : public DeliveryTest {
 protected:
  LocalizationAssetsTest() {
    stage.SetExperiment("new_relic_asset_bundle", "enabled");
    StartWithInitData();
    // One byte a chunk spreads the five bytes of "Hallo" out, so that a test can act in the middle
    // of the download.
    stage.Backend().Answer("GET /de.txt", {.Body = "Hallo", .ChunkBytes = 1});
    stage.Backend().Answer("GET /fr.txt", {.Body = "Salut"});
  }
  Task<std::string> Request(const std::string& file, bool clearOldAssets) {
    return stage.Container().Get<ILocalizationAssetService>().RequestAssetAsync("Locale", "https://cdn.test/" + file,
                                                                                clearOldAssets, {});
  }
};

TEST_F(LocalizationAssetsTest, DeletesTheGroupsOtherFilesButNotItsOwnDownload) {
  EXPECT_EQ(stage.Await(Request("fr.txt", true)), "Salut");
  const auto first = Request("de.txt", false);
  // The second folder shows that Locale/de exists while its download still runs. The next request
  // clears the group at just that moment.
  stage.WaitUntil([&] { return stage.CachedFolders().size() == 2; });
  EXPECT_FALSE(first.IsDone());
  EXPECT_EQ(stage.Await(Request("de.txt", true)), "Hallo");
  EXPECT_EQ(stage.Await(first), "Hallo");
  EXPECT_EQ(stage.Await(Request("de.txt", true)), "Hallo");
  EXPECT_THAT(stage.CachedFolders(), ElementsAre("Locale/de"));
  // One download is for fr.txt and one for de.txt: the second request for de.txt shares the
  // running download, and the third is served from the cache.
  EXPECT_EQ(stage.Downloads(), 2u);
  EXPECT_EQ(Events().back(),
            R"(Asset Bundle Download Ended {"Asset Bundle Name":"Locale","url":"https://cdn.test/de.txt"})");
}

TEST_F(LocalizationAssetsTest, DownloadsAlthoughAnOldFileCannotBeDeleted) {
  stage.PutInCache("Locale/de/locked.cache");
  stage.Platform().Files->Fail(ScriptedFiles::Action::Delete, "locked.cache");
  EXPECT_EQ(stage.Await(Request("fr.txt", true)), "Salut");
}

TEST_F(LocalizationAssetsTest, ReportsABlankTextAndADownloadThatARestartCancels) {
  const LogLines warnings(LogLevel::Warn);
  stage.Backend().Answer("GET /blank.txt", {.Body = " "});
  // A blank text still reaches the caller; only the log and the events treat it as a failure.
  EXPECT_EQ(stage.Await(Request("blank.txt", false)), " ");
  const auto cancelled = Request("de.txt", false);
  stage.ResetModels();
  EXPECT_THROW(stage.Await(cancelled), OperationCancelledException);
  EXPECT_THAT(warnings(), ElementsAre(testing::EndsWith("=> https://cdn.test/blank.txt failed"),
                                      HasSubstr("=> https://cdn.test/de.txt failed: ")));
  EXPECT_THAT(Events(), Contains(HasSubstr("Download Fail")).Times(2));
}

}  // namespace
}  // namespace qs::assets

/*
 * Runs the home screen of the map on a stage with a faked backend, faked asset bundles and a clock
 * that the tests move. The fixture prepares icons and a home answer, and its helpers open and
 * close the screen and find item buttons by index. Its tests cover what is open before and after
 * the home sector is completed, constellations that end while the screen is open or closed, and
 * the way out of failed loads. The last test has its own stage and checks which view each debug
 * command opens.
 */
#include <gmock/gmock.h>

#include "client/core/app/server_time_provider.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/debug/testing/console_commands.h"
#include "client/core/network/testing/fake_network_reachability.h"
#include "client/core/utils/timing/time.h"
#include "client/features/starscapes/assets/starscapes_icon_asset.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/home/ui/starscapes_home_presenter.h"
#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "client/features/starscapes/open_starscapes_home_command.h"
#include "client/features/starscapes/testing/starscapes_stage.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/test_clock.h"

namespace qs::starscapes {
namespace {

using views::ViewDefinitions;

class StarscapesHomeTest : public testing::Test {
 protected:
  StarscapesHomeTest() {
    auto& container = _stage.Container();
    // The fakes go into the container before StartWithMap. The network fake is bound for the
    // presenter alone, so other classes don't get it.
    container.Instance(_bundles).As<assets::IAssetBundlesProviderModel>().Override();
    container.Instance(_network).As<network::INetworkReachability>().OnlyInto<StarscapesHomePresenter>();
    for (const std::string icon :
         {"sectorconstellationconfig/home_icon", "sectorconstellationconfig/classic_icon",
          "seasonalconstellations/lyre_icon", "seasonalconstellations/harp_icon", "seasonalconstellations/fair_icon"}) {
      // The bundle is stored under the full path and the asset in it under the part after the
      // slash, such as "home_icon" for "sectorconstellationconfig/home_icon".
      _bundles->Bundles[icon][icon.substr(icon.find('/') + 1)] = GrowData<StarscapesIconAsset>();
    }
    _stage.StartWithMap();
    AnswerHome(/*isHomeSectorComplete=*/true);
  }

  // The season and the themed constellation end in 10 minutes, the revived one in 5.
  void AnswerHome(bool isHomeSectorComplete) {
    // Times are fixed when the answer is built. A test that moves the clock still gets these ends
    // unless it calls AnswerHome again.
    const std::int64_t now = _stage.Get<app::IServerTimeProvider>().Time().Now().ToUnixSeconds();
    const auto constellation = [&](int id, const char* shape) {
      return JsonObject{{"id", id},
                        {"shape", shape},
                        {"active_from", now - 600},
                        {"active_to", now + 600},
                        {"rewards", JsonArray()},
                        {"stars", JsonArray()}};
    };
    // The regular run of this one ended 300 seconds ago, and its revived run lasts from then until
    // 300 seconds from now.
    JsonObject revived = constellation(6, "harp");
    revived["active_to"] = now - 300;
    revived["revived_from"] = now - 300;
    revived["revived_to"] = now + 300;
    const JsonObject map{
        {"sectors",
         JsonArray{JsonObject{{"id", 1}, {"shape", "home"}, {"status", isHomeSectorComplete ? "complete" : "pending"}},
                   JsonObject{{"id", 2}, {"shape", "classic"}, {"status", "pending"}, {"gems_sufficient", true}}}},
        {"season_constellation", constellation(7, "lyre")},
        {"revived_constellation", revived},
        {"timed_constellation", constellation(5, "fair")},
        {"user_status", JsonObject{{"star_level", 0}}}};
    _stage.Backend().Answer(StarscapesStage::kHome, {.Body = Json(map).ToString()});
  }

  void TapHome() { _stage.Container().Resolve<IOpenStarscapesHomeCommand>()->Execute("Lobby"); }
  // Waits for the view first and then for its sector items, since the view can be open before they
  // exist. Two more steps let the items settle.
  StarscapesHomeView& OpenHome() {
    TapHome();
    _stage.WaitForView(*ViewDefinitions::StarscapesHome);
    _stage.WaitUntil([&] { return !_stage.All<StarscapesSectorItem>().empty(); });
    _stage.Step(2);
    return *_stage.All<StarscapesHomeView>().front();
  }
  void Close(StarscapesHomeView& view) {
    _stage.Tap(view.CloseButton);
    _stage.WaitUntil([&] { return !_stage.IsOpen(*ViewDefinitions::StarscapesHome); });
  }
  Part SectorButton(int index) { return {*_stage.All<StarscapesSectorItem>().at(index), "_sectorButton"}; }
  Part ConstellationButton(int index) {
    return {*_stage.All<StarscapesTemporalConstellationItem>().at(index), "_button"};
  }
  // The flag is set by Show when the item is enabled but the home sector's explored animation
  // hadn't been seen at that time.
  bool IsNewlyOpen(int constellation) {
    const Part animator(*_stage.All<StarscapesTemporalConstellationItem>().at(constellation), "_animator");
    return _stage.Find(animator).Get<Animator>()->GetBool("IsFirstTimeActivated");
  }
  bool IsInHome() { return _stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::StarscapesHome); }

  StarscapesStage _stage;
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> _bundles = Make<assets::FakeAssetBundlesProviderModel>();
  const std::shared_ptr<network::FakeNetworkReachability> _network = Make<network::FakeNetworkReachability>();
};

TEST_F(StarscapesHomeTest, OpensTheMapOnceTheHomeSectorIsCompleted) {
  AnswerHome(/*isHomeSectorComplete=*/false);
  auto& view = OpenHome();
  EXPECT_TRUE(IsInHome());
  // WhyNotTap gives an empty string for a part that can be tapped and a reason for one that can't.
  EXPECT_EQ(_stage.WhyNotTap(SectorButton(0)), "");
  EXPECT_NE(_stage.WhyNotTap(ConstellationButton(0)), "");
  EXPECT_TRUE(_stage.All<StarscapesRevivedSatelliteHomeButton>().empty());
  Close(view);
  EXPECT_FALSE(IsInHome());
  EXPECT_THAT(_stage.Logged("starscapes_closed"), testing::SizeIs(1));

  AnswerHome(/*isHomeSectorComplete=*/true);
  auto& opened = OpenHome();
  // The first visit after completion shows both constellations as newly opened. By the time it
  // closes, the home sector's animation counts as seen, so the next visit shows them as plainly
  // active.
  EXPECT_TRUE(IsNewlyOpen(0) && IsNewlyOpen(1));
  Close(opened);
  EXPECT_TRUE(_stage.Home().Sectors()[0]->ExploredAnimationSeen());
  OpenHome();
  EXPECT_FALSE(IsNewlyOpen(0) || IsNewlyOpen(1));
  EXPECT_EQ(_stage.WhyNotTap(ConstellationButton(0)), "");
  EXPECT_EQ(_stage.WhyNotTap(ConstellationButton(1)), "");
  EXPECT_NE(_stage.WhyNotTap(SectorButton(1)), "") << "it is coming soon";
}

TEST_F(StarscapesHomeTest, EndsTheConstellationsWhileThePlayerLooksAtThem) {
  OpenHome();
  EXPECT_EQ(_stage.All<StarscapesRevivedSatelliteHomeButton>().size(), 1u);
  // 301 seconds pass the revived end at 300 but not the other two at 600.
  _stage.Clock().Advance(TimeSpan::FromSeconds(301));
  _stage.Step(2);
  EXPECT_TRUE(_stage.All<StarscapesRevivedSatelliteHomeButton>().empty());
  EXPECT_EQ(_stage.All<StarscapesTemporalConstellationItem>().size(), 2u);

  // Now 601 seconds have passed, so the season and the themed constellation are over too. The
  // themed item goes away, while the season's item stays with its button disabled.
  _stage.Clock().Advance(TimeSpan::FromSeconds(300));
  _stage.Step(2);
  const auto left = _stage.All<StarscapesTemporalConstellationItem>();
  ASSERT_EQ(left.size(), 1u) << "no themed constellation follows";
  EXPECT_EQ(left[0]->GetConstellation()->Id(), 7);
  EXPECT_NE(_stage.WhyNotTap(ConstellationButton(0)), "");
  EXPECT_FALSE(_stage.Get<StarscapesData>().CurrentSeasonalConstellationId().has_value());
}

TEST_F(StarscapesHomeTest, OffersNoConstellationThatEndedWhileTheMapWasClosed) {
  Close(OpenHome());
  // Both constellations end 600 seconds after the start, so 660 puts their ends a minute in the
  // past before the map opens again.
  _stage.Clock().Advance(TimeSpan::FromSeconds(660));
  _stage.Step(2);
  OpenHome();
  for (const int each : {0, 1}) EXPECT_NE(_stage.WhyNotTap(ConstellationButton(each)), "");
}

TEST_F(StarscapesHomeTest, LeadsOutOfAFailureAndWorksTheNextTime) {
  // Extract takes the icon out of the map but keeps its key and value, so the same entry can be
  // put back below.
  const auto lost = _bundles->Bundles.extract("sectorconstellationconfig/home_icon");
  OpenHome();
  _stage.WaitForView(*ViewDefinitions::StarscapesReloadPopup);
  _stage.Tap("GenericReloadPopupView/_button");
  _stage.WaitUntil([&] { return !_stage.IsOpen(*ViewDefinitions::StarscapesHome); });
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::StarscapesReloadPopup));

  _bundles->Bundles[lost.key()] = lost.mapped();
  Close(OpenHome());

  // The unreachable case comes first, while no restart has happened yet. In it the home isn't open
  // behind the error and confirming restarts nothing. With a network, the home is still open and
  // confirming restarts the game once.
  for (const bool isReachable : {false, true}) {
    SCOPED_TRACE(isReachable);
    _network->IsReachable = isReachable;
    _stage.Backend().AnswerOnce(StarscapesStage::kHome, {.Status = 400});
    TapHome();
    _stage.WaitUntil([&] { return _stage.Shows("ERROR_GENERIC"); });
    _stage.Wait(1);
    EXPECT_EQ(_stage.IsOpen(*ViewDefinitions::StarscapesHome), isReachable);
    _stage.Tap("ErrorView/_button");
    _stage.Wait(1);
    EXPECT_EQ(_stage.Restarts(), isReachable ? 1 : 0);
  }
  _stage.WaitForLobby();
}

TEST(StarscapesHomeDebugCommand, OpensTheScreensOfTheMap) {
  StarscapesStage stage;
  const auto views = Make<views::RecordingViewManager>();
  // The fold expression repeats the binding for each listed command, so these get the recording
  // manager and the rest of the stage doesn't.
  const auto record = [&]<class... Commands>(TypeList<Commands...>) {
    (stage.Container().Instance(views).As<views::IQuellstarViewManager>().template OnlyInto<Commands>(), ...);
  };
  record(TypeList<OpenStarscapesHomeCommand, ShowPlanetShopCommand, ShowCompleteConstellationPopupCommand>());
  stage.StartWithMap();
  // Sector 7 and a constellation of four stars match what LoadPlanetShop looks for: kSectorId and
  // the star at index 3.
  stage.Backend().Answer(StarscapesStage::kHome, {.Body = R"({"user_status": {"star_level": 0}, "sectors": [
      {"id": 7, "shape": "coin", "status": "pending"}]})"});
  stage.Backend().Answer(StarscapesStage::kConstellation, {.Body = R"({"constellations": [{"admin_id": 20,
      "rewards": [], "stars": [{"id": 1, "planets": [], "status": "pending"}, {"id": 2, "planets": [], "status": "pending"},
          {"id": 3, "planets": [], "status": "pending"}, {"id": 4, "planets": [], "status": "pending"}]}]})"});
  const debug::ConsoleCommands commands(stage.Container(), "StarscapesHomeDebugCommand");
  for (const auto& [command, view] :
       {std::pair("OpenStarscapesHome", &ViewDefinitions::StarscapesHome),
        {"OpenSeasonalConstellationPopup", &ViewDefinitions::StarscapesHome},
        {"OpenPlanetShop", &ViewDefinitions::StarscapeNonLinearPlanetShop},
        {"OpenConstellationCompletedPopup", &ViewDefinitions::CompleteConstellationPopup}}) {
    SCOPED_TRACE(command);
    // Without the reset, the wait would end at once on the view that the command before had
    // opened.
    views->Opened = nullptr;
    commands.Run(command);
    stage.WaitUntil([&] { return views->Opened != nullptr; });
    EXPECT_TRUE(views->HasOpened(*view));
  }
  EXPECT_EQ(stage.Get<StarscapesSectorModel>().CurrentSector()->Id(), 7);
}

}  // namespace
}  // namespace qs::starscapes

/*
 * Plays through the sector screen in a running app with a fake backend: opening it, selecting
 * constellations, moving the map, leaving, and recovering from failures. The fixture prepares one
 * sector with two constellations; a test opens it through the same command as the app, then taps
 * and reads what is on the screen. OpenMap waits until the map has come to rest, while OpenSector
 * returns as soon as the view is there, for tests in which the content is late. Answers given with
 * AnswerOnce replace the usual one for a single request.
 */
#include <gmock/gmock.h>

#include "client/core/app/ui_state_model.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/network/testing/fake_network_reachability.h"
#include "client/features/starscapes/assets/starscapes_constellation_configuration.h"
#include "client/features/starscapes/assets/starscapes_stars_config.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "client/features/starscapes/sector/starscapes_non_linear_view.h"
#include "client/features/starscapes/sector/ui/starscapes_sector_presenter.h"
#include "client/features/starscapes/testing/starscapes_stage.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/input/virtual_screen.h"
#include "engine/scene/scene.h"

namespace qs::starscapes {
namespace {

using views::ViewDefinitions;

// Sector 2 has the constellations 20, Crown, and 30, Lantern, which depends on it.
class StarscapesSectorTest : public testing::Test {
 protected:
  // The recording view manager goes only into the command that opens the planet shop, so that the
  // shop is merely noted while the other screens really open. The fakes and answers are in place
  // before the app starts. In Crown, star 21 is complete and 22 is not, which makes 22 the star to
  // go on with.
  StarscapesSectorTest() {
    auto& container = _stage.Container();
    container.Instance(_bundles).As<assets::IAssetBundlesProviderModel>().Override();
    container.Instance(_network).As<network::INetworkReachability>().OnlyInto<StarscapesSectorPresenter>();
    container.Instance(_opened).As<views::IQuellstarViewManager>().OnlyInto<ShowPlanetShopCommand>();
    _bundles->Bundles[kLayout]["coin"] = Layout();
    _bundles->Bundles[kCrown]["crown"] = GrowData<StarscapesConstellationConfiguration>();
    _bundles->Bundles["regularconstellations/lantern"]["lantern"] = GrowData<StarscapesConstellationConfiguration>();
    _stage.Backend().Answer(StarscapesStage::kSector, {.Body = R"({"constellation_dependencies": [
        {"admin_id": 20, "name": "Crown", "status": "ongoing", "dependent_admin_ids": [30]},
        {"admin_id": 30, "name": "Lantern", "status": "locked", "dependent_admin_ids": []}]})"});
    _stage.Backend().Answer(StarscapesStage::kConstellation, {.Body = R"({"constellations": [
        {"admin_id": 20, "name": "Crown", "shape": "crown", "rewards": [], "stars": [
            {"id": 21, "status": "complete", "planets": []}, {"id": 22, "status": "pending", "planets": []}]},
        {"admin_id": 30, "name": "Lantern", "shape": "lantern", "rewards": [], "hide_rewards": true, "stars": []}]})"});
    _stage.UseSandboxContent();
    _stage.StartWithMap();
  }

  // Crown lies at a height of 200 and Lantern at 900. The map adds 600 to both, which gives the
  // 800 and 1500 that the tests subtract.
  static std::shared_ptr<StarscapesStarsConfig> Layout() {
    const auto layout = GrowData<StarscapesStarsConfig>();
    layout->ConstellationDependencies.Clear();
    for (const auto& [id, position] : {std::pair(20, Vector2{100, 200}), {30, {-300, 900}}}) {
      auto& placed = layout->ConstellationDependencies.Add();
      placed.AdminId = id;
      placed.Position = position;
    }
    return layout;
  }

  void OpenSector(std::optional<int> constellation = {}) {
    _stage.Container().Resolve<OpenStarscapesSectorCommand>()->Execute({_stage.Home().Sectors()[1], constellation});
    _stage.WaitForView(*ViewDefinitions::StarscapesSectorView);
  }
  // Both constellations must exist before the wait, which then lets the opening movement end, so
  // that positions can be compared exactly.
  StarscapesSectorView& OpenMap(std::optional<int> constellation = {}) {
    OpenSector(constellation);
    _stage.WaitUntil([&] { return _stage.All<ConstellationItem>().size() == 2; });
    _stage.Wait(3);
    return View();
  }
  StarscapesSectorView& View() { return *_stage.All<StarscapesSectorView>().at(0); }
  // The index is the place in the layout, not the id: 0 is Crown and 1 is Lantern.
  void TapConstellation(int index) { _stage.Tap({*_stage.All<ConstellationItem>().at(index), "ConstellationButton"}); }
  bool IsPanelOpen() { return _stage.All<SectorSidePanel>().at(0)->IsOpen(); }
  bool IsVisible(const char* part) { return _stage.Find({View(), part}).IsActiveInHierarchy(); }
  Vector2 MapPosition() { return _stage.Find({View(), "_scrollView/Content"}).Rect().AnchoredPosition(); }
  bool IsOpen() { return _stage.IsOpen(*ViewDefinitions::StarscapesSectorView); }
  void WaitUntilClosed() {
    _stage.WaitUntil([&] { return _stage.All<StarscapesSectorView>().empty(); });
  }
  // Other steps load the home screen too, so tests compare this with an earlier count.
  std::size_t HomeLoads() { return _stage.Backend().Sent(StarscapesStage::kHome).size(); }
  // What centres a constellation vertically: half of the screen, without half of the offset of 85.
  float CenteringHeight() { return static_cast<float>(_stage.Screen().Height() / 2 - 42); }

  static constexpr const char* kLayout = "sectorconstellationconfig/coin";
  static constexpr const char* kCrown = "regularconstellations/crown";

  StarscapesStage _stage;
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> _bundles = Make<assets::FakeAssetBundlesProviderModel>();
  const std::shared_ptr<network::FakeNetworkReachability> _network = Make<network::FakeNetworkReachability>();
  const std::shared_ptr<views::RecordingViewManager> _opened = Make<views::RecordingViewManager>();
};

TEST_F(StarscapesSectorTest, LeadsToTheStarWithWhichThePlayerGoesOn) {
  OpenMap();
  EXPECT_TRUE(_stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::StarscapesSector));
  // No constellation was asked for, so the map centres on Crown, the one in progress.
  EXPECT_FLOAT_EQ(MapPosition().Y, CenteringHeight() - 800);
  EXPECT_TRUE(_stage.Shows("Coins") && IsVisible("_nextSectorButton"));

  TapConstellation(0);
  _stage.WaitUntil([&] { return IsVisible("_inProgressFooter") && _stage.Shows("Crown"); });
  EXPECT_FALSE(IsVisible("_nextSectorButton"));
  // The zoom takes time, so the scale is read only after a wait. It is 1.3 for the constellation
  // in progress and returns to 1 for the locked one below.
  _stage.Wait(3);
  EXPECT_FLOAT_EQ(_stage.Find({View(), "_viewMask"}).Rect().LocalScale().X, 1.3f);
  _stage.Tap({View(), "_planetShopButton"});
  EXPECT_TRUE(_opened->HasOpened(ViewDefinitions::StarscapeNonLinearPlanetShop));
  EXPECT_EQ(_opened->PayloadAs<PlanetShopPayload>().Star->Id(), 22);

  TapConstellation(1);
  _stage.WaitUntil([&] { return _stage.Shows("Lantern"); });
  EXPECT_TRUE(IsVisible("_lockedFooter") && IsVisible("_hiddenRewardsHeader"));
  EXPECT_FALSE(IsVisible("_inProgressFooter") || IsVisible("_currencyHeader"));
  _stage.Wait(3);
  EXPECT_FLOAT_EQ(_stage.Find({View(), "_viewMask"}).Rect().LocalScale().X, 1);

  _stage.Tap({View(), "_sidePanelCloseButton"});
  _stage.Wait(3);
  EXPECT_TRUE(!IsPanelOpen() && IsVisible("_nextSectorButton"));
  TapConstellation(1);
  EXPECT_TRUE(IsPanelOpen()) << "the same constellation can be selected again";
}

// Lantern lies at x = -300, so the map moves by 300, less half of the panel's width without the
// offset of 85. With a panel 500 wide, that would be 300 - 165 = 135.
TEST_F(StarscapesSectorTest, ComesBackToAConstellationAtOnce) {
  auto& view = OpenMap(30);
  EXPECT_TRUE(IsPanelOpen() && _stage.Shows("Lantern"));
  const float panelWidth = _stage.Find({view, "SidePanel"}).Rect().Size().X;
  EXPECT_EQ(MapPosition(), Vector2(300 - (panelWidth / 2 - 85), CenteringHeight() - 1500));
}

TEST_F(StarscapesSectorTest, FindsTheSelectedConstellationAgain) {
  OpenMap(20);
  const Vector2 start = MapPosition();
  const Part locateMe(View(), "_locateMeButton");
  // A drag of 60 is too short to turn the button on, and one of 300 is enough.
  _stage.Drag({View(), "_scrollView"}, {-60, 0});
  EXPECT_FALSE(_stage.CanTap(locateMe));
  _stage.Drag({View(), "_scrollView"}, {-300, 0});
  _stage.Tap(locateMe);
  _stage.Wait(3);
  // The button leads back to exactly the position at opening, with the panel still taken into
  // account.
  EXPECT_EQ(MapPosition(), start);
  EXPECT_FALSE(_stage.CanTap(locateMe));

  _stage.Drag({View(), "_scrollView"}, {-300, 0});
  EXPECT_TRUE(_stage.CanTap(locateMe));
  _stage.Tap({View(), "_sidePanelCloseButton"});
  EXPECT_FALSE(_stage.CanTap(locateMe)) << "it would move the map away from its middle";
}

TEST_F(StarscapesSectorTest, ShowsTheConstellationThatWasSelectedLast) {
  OpenMap();
  // Lantern's answer is empty and arrives after 2 seconds, when Crown has already been selected
  // for one. The wait of 4 below goes past that moment, so a late answer that replaced the panel
  // would be noticed.
  _stage.Backend().AnswerOnce(StarscapesStage::kConstellation, {.Body = R"({"constellations": []})", .Seconds = 2});
  TapConstellation(1);
  _stage.Wait(1);
  TapConstellation(0);
  _stage.WaitUntil([&] { return IsVisible("_inProgressFooter"); });
  _stage.Wait(4);
  EXPECT_TRUE(IsVisible("_inProgressFooter") && _stage.Shows("Crown"));
}

// The first press of the back button closes only the panel, and the second one the screen. Going
// back sends no request for the home screen, while the close button sends one and closes even if
// it fails. As each exit leaves the sector, the map is opened anew for the next.
TEST_F(StarscapesSectorTest, LeavesByEachOfItsExits) {
  OpenMap(20);
  const std::size_t loads = HomeLoads();
  _stage.PressBack();
  _stage.Wait(1);
  EXPECT_TRUE(IsOpen() && !IsPanelOpen());
  _stage.PressBack();
  WaitUntilClosed();
  EXPECT_EQ(HomeLoads(), loads);
  EXPECT_FALSE(_stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::StarscapesSector));

  auto& map = OpenMap();
  _stage.Backend().AnswerOnce(StarscapesStage::kHome, {.Status = 400});  // the player doesn't learn of it
  _stage.Tap(map.CloseButton);
  WaitUntilClosed();
  EXPECT_EQ(HomeLoads(), loads + 1);

  _stage.Tap({OpenMap(), "_previousSectorButton"});
  // The model changes to sector 1 before its layout is found to be absent. The screen is still
  // open behind the popup, so its state stays active until the popup's button closes it.
  _stage.WaitUntil([&] { return _stage.Get<StarscapesSectorModel>().CurrentSector()->Id() == 1; });
  _stage.WaitForView(*ViewDefinitions::StarscapesReloadPopup);  // the home sector has no layout here
  EXPECT_TRUE(_stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::StarscapesSector));
  _stage.Tap("GenericReloadPopupView/_button");
  WaitUntilClosed();
  _stage.WaitForLobby();

  _stage.Tap({OpenMap(), "_galaxyButton"});
  _stage.WaitForView(*ViewDefinitions::StarscapesHome);
}

TEST_F(StarscapesSectorTest, LeadsOutOfAFailure) {
  // The unreachable case must come first, because restarts are counted over both rounds: 0 after
  // the first and 1 after the second. Without a network, the sector screen is no longer open under
  // the error, and the error's button restarts nothing.
  for (const bool isReachable : {false, true}) {
    SCOPED_TRACE(isReachable);
    _network->IsReachable = isReachable;
    _stage.Backend().AnswerOnce(StarscapesStage::kSector, {.Status = 400});
    _stage.Container().Resolve<OpenStarscapesSectorCommand>()->Execute({_stage.Home().Sectors()[1]});
    _stage.WaitUntil([&] { return _stage.Shows("Something went wrong"); });
    _stage.Wait(1);
    EXPECT_EQ(IsOpen(), isReachable);
    _stage.Tap("ErrorView/_button");
    _stage.Wait(1);
    EXPECT_EQ(_stage.Restarts(), isReachable ? 1 : 0);
  }
}

TEST_F(StarscapesSectorTest, HasAFormerScreenThatTellsThatItIsOpen) {
  // The presenter stands on a bare object and is driven by hand, since it needs no view to report
  // its state.
  auto& presenter = _stage.Engine().GetScene().Create("Former").Add<StarscapesNonLinearPresenter>();
  const auto isOpen = [&] { return _stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::Constellation); };
  presenter.Initialize();
  EXPECT_TRUE(isOpen());
  presenter.Dispose();
  EXPECT_FALSE(isOpen());
}

TEST_F(StarscapesSectorTest, DownloadsAConstellationsArtAgain) {
  // Taking out Crown's bundle makes only its art fail; the layout is still there, so the map
  // opens. The extracted node keeps the content, which goes back before the reload.
  const auto lost = _bundles->Bundles.extract(kCrown);
  OpenMap(20);
  _stage.WaitUntil([&] { return IsVisible("_errorContainer"); });
  _bundles->Bundles[kCrown] = lost.mapped();
  _stage.Tap({View(), "_reloadConstellationButton"});
  _stage.WaitUntil([&] { return IsVisible("_inProgressFooter"); });
  EXPECT_FALSE(IsVisible("_errorContainer"));
}

TEST_F(StarscapesSectorTest, ForgetsWhatArrivesAfterThePlayerHasLeft) {
  // While downloads are held, no constellations appear, so OpenMap would wait in vain. The
  // downloads end only after the view is gone, and the last wait gives their results time to
  // arrive.
  _bundles->HoldDownloads();
  OpenSector();
  _stage.Wait(1);
  _stage.Tap(View().CloseButton);
  WaitUntilClosed();
  _bundles->FinishDownloads();
  _stage.Wait(1);
  EXPECT_TRUE(_stage.All<ConstellationItem>().empty());
}

}  // namespace
}  // namespace qs::starscapes

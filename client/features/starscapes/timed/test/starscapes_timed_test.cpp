/*
 * Plays the seasonal and themed popups and the intro popup for past constellations in a running
 * client. The fixture starts the client with an empty map, then answers with constellations placed
 * around the current server time and loads the home data again. Tests open a popup through the
 * show command, move the clock or tap buttons, and read back the name, the buy button and the five
 * places of the carousel. The fake bundles and the fake reachability stay in the test's hands, so
 * that it can make loading fail midway.
 */
#include <gmock/gmock.h>

#include "client/core/app/server_time_provider.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/network/testing/fake_network_reachability.h"
#include "client/core/utils/timing/time.h"
#include "client/features/account/user_flags_model.h"
#include "client/features/starscapes/assets/starscapes_constellation_configuration.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/data/records.h"
#include "client/features/starscapes/testing/starscapes_stage.h"
#include "client/features/starscapes/timed/ui/past_constellation_intro_popup_presenter.h"
#include "client/features/starscapes/timed/ui/starscapes_temporal_constellation_presenter.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/test_clock.h"

namespace qs::starscapes {
namespace {

using views::ViewDefinitions;

constexpr const char* kIntroSeen = "starscapes_past_constellations_intro_seen";

class StarscapesTimedTest : public testing::Test {
 protected:
  // The seasons: 5 is over, 6 is revived for 5 minutes, 7 runs for 10, and 8 follows it. Themed are 15 and 16, which
  // follow each other at the same time as 7 and 8.
  StarscapesTimedTest() {
    auto& container = _stage.Container();
    // Both fakes must be in the container before StartWithMap, which creates the client's objects.
    container.Instance(_bundles).As<assets::IAssetBundlesProviderModel>().Override();
    // Only the seasonal presenter gets this fake, so making it unreachable doesn't touch the rest
    // of the client.
    container.Instance(_network)
        .As<network::INetworkReachability>()
        .OnlyInto<StarscapesSeasonalConstellationPresenter>();
    // The bundle path and the asset in it both end in the shape's name, which is how a
    // constellation's shape leads to its drawing.
    for (const std::string each : {"harp", "lyre"}) {
      _bundles->Bundles["seasonalconstellations/" + each][each] = GrowData<StarscapesConstellationConfiguration>();
    }
    _stage.Backend().Answer("GET /api/user_flags", {.Body = R"({"flags": {"collectables_album_tutorial_seen": true,
        "starscapes_nonlinear_onboarding_seen": true, "starscapes_past_constellations_intro_seen": false}})"});
    // The first load gets no constellations. Their times depend on the server time, which is read
    // from the client once it has started.
    _stage.Backend().Answer(StarscapesStage::kHome, {.Body = R"({"user_status": {"star_level": 0}, "sectors": []})"});
    _stage.StartWithMap();

    const Json current = Constellation(7, -600, 600), themed = Constellation(15, -600, 600);
    // Constellation 6 ran from two hours ago until one hour ago. Its members are copied out so
    // that the revival, from 300 seconds ago to 300 seconds ahead, can be added.
    JsonObject revived = Constellation(6, -7200, -3600).Members();
    revived["revived_from"] = Now() - 300;
    revived["revived_to"] = Now() + 300;
    _stage.Backend().Answer(
        StarscapesStage::kHome,
        {.Body =
             Json(JsonObject{{"user_status", JsonObject{{"star_level", 0}}},
                             {"sectors", JsonArray{JsonObject{{"id", 1}, {"shape", "home"}, {"status", "complete"}}}},
                             {"season_constellation", current},
                             {"revived_constellation", revived},
                             {"timed_constellation", themed}})
                 .ToString()});
    // The list is deliberately not in order of time: 8 comes first and 5 last, while the carousel
    // is expected to show 5, 6, 7, 8. Season 8 starts at 602, two seconds after the end of 7,
    // which leaves a moment when neither runs.
    _stage.Backend().Answer(
        kSeasons,
        {.Body = Json(JsonObject{{"season_constellations", JsonArray{Constellation(8, 602, 1200), current, revived,
                                                                     Constellation(5, -9000, -8000)}}})
                     .ToString()});
    _stage.Backend().Answer(
        "GET /api/starscapes/v2/timed_constellations",
        {.Body =
             Json(JsonObject{{"timed_constellations", JsonArray{themed, Constellation(16, 600, 1200)}}}).ToString()});
    // Replacing the answers changes nothing in the client by itself; this load brings the new
    // constellations in before a test begins.
    _stage.Await(_stage.Home().LoadHome(/*includeSeasonalConstellation=*/true));
  }

  std::int64_t Now() { return _stage.Get<app::IServerTimeProvider>().Time().Now().ToUnixSeconds(); }
  // The times are offsets in seconds from now. Each constellation has one star with one planet,
  // numbered after it: 7 gets star 70 and planet 700, so a single purchase completes it.
  Json Constellation(int id, int from, int to) {
    const JsonObject planet{{"id", id * 100}, {"cost", 5}, {"status", "pending"}, {"rewards", JsonArray()}};
    const JsonObject star{{"id", id * 10}, {"status", "pending"}, {"total_planets", 1}, {"planets", JsonArray{planet}}};
    return JsonObject{{"id", id},
                      {"name", "Constellation " + std::to_string(id)},
                      {"shape", id == 5 ? "harp" : "lyre"},
                      {"active_from", Now() + from},
                      {"active_to", Now() + to},
                      {"rewards", JsonArray()},
                      {"stars", JsonArray{star}}};
  }

  // Ids below 10 are looked up among the seasonal constellations and the rest among the themed, so
  // new test ids must keep to that split.
  std::shared_ptr<TemporalConstellation> Find(int id) {
    const auto& data = _stage.Get<StarscapesData>();
    return FindById(id < 10 ? data.SeasonalConstellations() : data.ThemedConstellations(), id);
  }
  void Show(int id) { _stage.Container().Resolve<ShowTemporalConstellationCommand>()->Execute(Find(id)); }
  // Waits first for the view to exist and then for its close button to take taps, since a tap
  // during the opening could be lost.
  template <class View = StarscapesSeasonalConstellationView>
  View& Open(int id) {
    Show(id);
    _stage.WaitUntil([&] { return !_stage.All<View>().empty(); });
    View& view = *_stage.All<View>().front();
    _stage.WaitUntil([&] { return _stage.CanTap(view.CloseButton); });
    return view;
  }
  std::string NameOn(StarscapesTemporalConstellationView& view) {
    return _stage.TextOf({*view.ActiveConstellation, "_name"});
  }
  bool CanBuyPlanets(StarscapesTemporalConstellationView& view) {
    return _stage.Find({*view.ActiveConstellation, "_buyPlanetsButton"}).IsActive();
  }
  // What each place of the carousel shows: (-) nothing, (?) the future, (*) a constellation.
  std::string Carousel(StarscapesTemporalConstellationView& view) {
    // The string has one character for each place, from left to right. A dot means that a place is
    // active but shows neither the future image nor a drawing, as while it loads.
    std::string shown;
    for (const auto& each : view.Elements) {
      const bool isFuture = _stage.Find({*each, "_futureConstellationImage"}).IsActive();
      const auto drawings = each->Owner().GetAllInChildren<StarscapesConstellationView>();
      const bool isDrawn = std::ranges::any_of(drawings, [](const auto& one) { return one->Owner().IsActive(); });
      shown += !each->Owner().IsActive() ? '-' : isFuture ? '?' : isDrawn ? '*' : '.';
    }
    return shown;
  }
  // The clock jumps in one go, so the client sees only the later time and none of the seconds
  // between; the steps give it a chance to react.
  void Pass(int seconds) {
    _stage.Clock().Advance(TimeSpan::FromSeconds(seconds));
    _stage.Step(2);
  }

  static constexpr const char* kSeasons = "GET /api/starscapes/v2/season_constellations";
  StarscapesStage _stage;
  // Shared with the container, so a change made here during a test reaches the running client.
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> _bundles = Make<assets::FakeAssetBundlesProviderModel>();
  const std::shared_ptr<network::FakeNetworkReachability> _network = Make<network::FakeNetworkReachability>();
};

TEST_F(StarscapesTimedTest, LeadsThroughTheSeasons) {
  auto& view = Open(7);
  EXPECT_EQ(NameOn(view), "Constellation 7");
  // The middle of the five places is the one the player looks at: 5, 6 and 7 are drawn, 8 is still
  // to come and nothing follows it.
  EXPECT_EQ(Carousel(view), "***?-");
  EXPECT_FALSE(_stage.Find({view, "_navigateButton"}).IsActive());

  _stage.Tap({view, "_revivedWidget/_revivedButton"});
  _stage.Wait(0.5f);
  EXPECT_EQ(NameOn(view), "Constellation 6");
  // With 6 in the middle the row moves one place to the right: nothing stands before 5, and 8
  // takes the last place.
  EXPECT_EQ(Carousel(view), "-***?");
  EXPECT_THAT(_stage.Logged("starscapes_sector_viewed"), testing::SizeIs(1));
  // The shop must follow the carousel and not the running season, or it would sell planets of 7
  // while 6 is shown.
  EXPECT_EQ(_stage.Get<StarscapesSeasonalConstellationsModel>().ActiveShopConstellation(), Find(6));

  _stage.Tap({view, "_scrollLeftButton"});
  _stage.Wait(0.5f);
  EXPECT_EQ(NameOn(view), "Constellation 5");
  EXPECT_FALSE(_stage.CanTap({view, "_scrollLeftButton"}));
  _stage.Tap({view, "_navigateButton"});
  _stage.Wait(0.5f);
  EXPECT_EQ(NameOn(view), "Constellation 7");

  _stage.Tap({view, "_scrollRightButton"});
  _stage.Wait(0.5f);
  // Season 8 lies ahead, and the panel leaves the name of a future constellation blank.
  EXPECT_EQ(NameOn(view), "");
  EXPECT_EQ(Carousel(view), "**?--");
  EXPECT_FALSE(_stage.CanTap({view, "_scrollRightButton"}));

  _stage.Tap(view.CloseButton);
  _stage.WaitUntil([&] { return !_stage.IsOpen(*ViewDefinitions::StarscapesNonLinearSeasonalConstellationPopup); });
}

TEST_F(StarscapesTimedTest, ShowsTheNextConstellationWhenTheCurrentOneEnds) {
  const auto& data = _stage.Get<StarscapesData>();
  auto& seasonal = Open(6);
  // Season 7 ended at 600 and 8 starts at 602. The revival of 6, on which the popup was opened,
  // ended at 300.
  Pass(601);
  EXPECT_EQ(NameOn(seasonal), "");  // the next season begins a second after the end of the last
  Pass(2);
  EXPECT_EQ(NameOn(seasonal), "Constellation 8");
  EXPECT_FALSE(data.CurrentSeasonalConstellationId().has_value());
  // Constellation 15 ended at 600 as well, yet its id still stands: only the seasonal popup has
  // been open so far.
  EXPECT_EQ(data.CurrentThemedConstellationId(), 15);
  _stage.Tap({seasonal, "_revivedWidget/_revivedButton"});  // its time is over too
  _stage.Wait(0.5f);
  EXPECT_EQ(NameOn(seasonal), "Constellation 6");

  // The other one was over before the player came.
  auto& themed = Open<StarscapesThemedConstellationView>(15);
  Pass(1);
  // The popup stays on the constellation it was opened for, even though 16 has been running since
  // 600; the navigate button leads there.
  EXPECT_EQ(NameOn(themed), "Constellation 15");
  EXPECT_FALSE(CanBuyPlanets(themed));
  _stage.Tap({themed, "_navigateButton"});
  _stage.Wait(0.5f);
  EXPECT_EQ(NameOn(themed), "Constellation 16");
  EXPECT_TRUE(CanBuyPlanets(themed));
}

TEST_F(StarscapesTimedTest, SellsNothingMoreOfAConstellationThatEndsInItsShop) {
  _stage.Tap({*Open(7).ActiveConstellation, "_buyPlanetsButton/_button"});
  _stage.WaitForView(*ViewDefinitions::StarscapeNonLinearPlanetShop);
  // Season 7 ends at 600, while the shop covers its popup.
  Pass(605);
  _stage.Tap("StarscapesPlanetShopView/_closeButton");
  _stage.WaitForView(*ViewDefinitions::StarscapesNonLinearSeasonalConstellationPopup);
  _stage.Wait(0.5f);
  auto& view = *_stage.All<StarscapesSeasonalConstellationView>().front();
  // Coming back from the shop doesn't move the player on to 8, but the season that ended can no
  // longer be bought from.
  EXPECT_EQ(NameOn(view), "Constellation 7");
  EXPECT_FALSE(CanBuyPlanets(view));
}

TEST_F(StarscapesTimedTest, ShowsTheNextConstellationAfterACompletion) {
  auto& view = Open(7);
  // This is the only planet of 7, so the constellation is complete at once.
  Find(7)->UnlockPlanet({.Source = {.StarId = 70}, .PlanetId = 700, .GemBalance = 0});
  EXPECT_TRUE(_stage.Find({*view.ActiveConstellation, "_completedText"}).IsActive());
  // The completed constellation stays for about 3 seconds: it is still there after 2.9 and has
  // given way to 8 after 3.1.
  _stage.Wait(2.9f);
  EXPECT_EQ(NameOn(view), "Constellation 7");
  _stage.Wait(0.2f);
  EXPECT_EQ(NameOn(view), "");
  EXPECT_EQ(Carousel(view), "**?--");
}

TEST_F(StarscapesTimedTest, LeadsOutOfAFailure) {
  _bundles->Bundles.erase("seasonalconstellations/harp");
  // Taken out and not erased, so that it can be put back below. The shape lyre belongs to 6, 7 and
  // 8, so without it the constellation in the middle has no drawing.
  const auto lost = _bundles->Bundles.extract("seasonalconstellations/lyre");
  Show(7);
  _stage.WaitForView(*ViewDefinitions::StarscapesReloadPopup);
  _stage.Tap("GenericReloadPopupView/_button");
  _stage.WaitForView(*ViewDefinitions::StarscapesHome);
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::StarscapesNonLinearSeasonalConstellationPopup));
  _bundles->Bundles[lost.key()] = lost.mapped();
  // The harp of 5 is still gone, and its place shows the future image instead, while 6 and 7 are
  // drawn again.
  EXPECT_EQ(Carousel(Open(7)), "?**?-") << "a drawing beside it may be missing";

  // The unreachable case runs first, because the other one ends in a restart of the client.
  for (const bool isReachable : {false, true}) {
    SCOPED_TRACE(isReachable);
    _network->IsReachable = isReachable;
    _stage.Backend().AnswerOnce(kSeasons, {.Status = 400});
    Show(7);
    _stage.WaitUntil([&] { return _stage.Shows("ERROR_GENERIC"); });
    _stage.Wait(1);
    // Without a network the popup closes behind the error and the client carries on. With one, the
    // popup stays until the error is dismissed, and that restarts the client.
    EXPECT_EQ(_stage.IsOpen(*ViewDefinitions::StarscapesNonLinearSeasonalConstellationPopup), isReachable);
    _stage.Tap("ErrorView/_button");
    _stage.Wait(1);
    EXPECT_EQ(_stage.Restarts(), isReachable ? 1 : 0);
  }
  _stage.WaitForLobby();
}

TEST_F(StarscapesTimedTest, IntroducesPastConstellationsUntilThePlayerHasSeenIt) {
  // Counts the calls of the payload action, which should run on a tap but not when time closes the
  // popup.
  int closed = 0;
  auto& flags = _stage.Get<account::IUserFlagsModel>();
  const auto open = [&] {
    _stage.Get<views::IQuellstarViewManager>().OpenView(ViewDefinitions::StarscapesPastContellationIntroPopup,
                                                        {.Payload = views::Payload(Action([&] { ++closed; }))});
    _stage.WaitForView(*ViewDefinitions::StarscapesPastContellationIntroPopup);
  };
  const auto isOpen = [&] { return _stage.IsOpen(*ViewDefinitions::StarscapesPastContellationIntroPopup); };
  open();
  // The back button must not close the popup, so after a second it is still open.
  _stage.PressBack();
  _stage.Wait(1);
  EXPECT_TRUE(isOpen());
  _stage.Tap("PastConstellationIntroPopupView/_closeButton");
  _stage.WaitUntil([&] { return !isOpen(); });
  EXPECT_EQ(closed, 1);
  EXPECT_TRUE(flags.GetFlag(kIntroSeen, false));

  // The flag is reset so that the second closing can show that it leaves the flag alone.
  flags.SetFlag(kIntroSeen, false);
  open();
  // The revival of 6 ends at 300 seconds, and its countdown then closes the popup with no tap.
  Pass(301);
  _stage.WaitUntil([&] { return !isOpen(); });
  EXPECT_EQ(closed, 1);
  EXPECT_FALSE(flags.GetFlag(kIntroSeen, true));
}

}  // namespace
}  // namespace qs::starscapes

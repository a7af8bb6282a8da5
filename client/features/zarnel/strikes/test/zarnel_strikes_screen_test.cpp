/*
 * Drives the strikes screen as a player would: it opens the screen by its command, taps buttons
 * and reads back what the rows and level tiles show. The helpers turn the view into short lists of
 * words, so a test can compare the order and state of the whole list at once. The server's side is
 * changed through _days, _status and _uncollected, and shows on the open screen after a refresh, a
 * completed objective or a new request for the missions. Many checks depend on time, since
 * animations, delayed answers, ad waits and the end of the day run on the stage's clock.
 */
#include "client/features/account/user_flags_model.h"
#include "client/features/marketing/ads/iron_source.h"
#include "client/features/zarnel/open_zarnel_strikes_command.h"
#include "client/features/zarnel/strikes/test/strikes_fixture.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_view.h"
#include "client/gui/views/view_definitions.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"

namespace qs::zarnel {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

// Adds ways to open the screen and to read it as text. The helpers read the live view at each
// call, so the same view can be compared before and after a change.
class ZarnelStrikesScreenTest : public StrikesFixture {
 protected:
  ZarnelStrikesView& Open() {
    _stage.Container().Resolve<IOpenZarnelStrikesCommand>()->Execute("Lobby");
    _stage.WaitForView(*ViewDefinitions::ZarnelStrikesView);
    return *_stage.Engine().GetScene().FindAll<ZarnelStrikesView>().at(0);
  }
  // An index into the result is a place on the screen, not an objective. Collecting or completing
  // can move the rows, so the tests ask again instead of keeping the pointers.
  static std::vector<ZarnelStrikesObjectiveView*> Rows(const ZarnelStrikesView& view) {
    return view.ObjectivesContainer->Owner().GetAllInChildren<ZarnelStrikesObjectiveView>(Search::All);
  }
  // The name of each objective, with the panel that is shown.
  static Strings Objectives(const ZarnelStrikesView& view) {
    // Every active panel adds its word. A row that wrongly shows two panels becomes something like
    // "a progress done" and fails the comparison.
    Strings rows;
    for (const auto* each : Rows(view)) {
      std::string row = each->Title->GetText();
      if (each->ProgressPanel->IsActive()) row += " progress";
      if (each->WatchAdButton->Owner().IsActive()) row += " ad";
      if (each->ClaimButtonPanel->IsActive()) row += " claim";
      if (each->CompletedPanel->IsActive()) row += " done";
      rows.push_back(std::move(row));
    }
    return rows;
  }
  static Strings Levels(const ZarnelStrikesView& view) {
    Strings levels;
    for (const auto* each : view.WeeklyRewards->Container->Owner().GetAllInChildren<ZarnelStrikesWeeklyRewardView>()) {
      // The order matters: a locked tile counts as locked whatever else it shows. The active
      // CompletedPanel marks the current level, and a tile with neither panel is a level already
      // passed.
      levels.push_back(each->LockedPanel->IsActive()      ? "locked"
                       : each->CompletedPanel->IsActive() ? "current"
                                                          : "passed");
    }
    return levels;
  }
};

TEST_F(ZarnelStrikesScreenTest, ListsWhatCanBeClaimedFirstAndCollectsItOnce) {
  // Objectives "a" and "c" are both complete, but only "c" has a waiting reward, "day_c", made of
  // the mission's id and the objective's name. So "c" can be claimed and comes first, while "a" is
  // done and comes last.
  _days = {Day({Objective("a", true), Objective("b"), Objective("c", true), Objective("d", false, "watch_ads")})};
  _uncollected = {Uncollected(1, "zarnel_strike_objective", "day_c", Coins(7))};
  Start();
  auto& view = Open();
  EXPECT_THAT(Objectives(view), ElementsAre("c claim", "b progress", "d ad", "a done"));

  _stage.Backend().TakeSent();
  _stage.Tap(Rows(view)[0]->ClaimButton);
  _stage.Wait(3);
  // Once collected, "c" joins the finished rows behind "a", which keeps the order of the day among
  // them.
  EXPECT_THAT(Objectives(view), ElementsAre("b progress", "d ad", "a done", "c done"));
  EXPECT_EQ(Requests("POST /api/rewards/collect"), 1u);

  // The next reward shows as soon as the list of rewards has it.
  _uncollected = {Uncollected(2, "zarnel_strike_objective", "day_b", Coins(7))};
  // The new reward has to be in _uncollected before the completion, since that is what makes the
  // client fetch the list.
  Complete("b");
  _stage.Wait(1);
  EXPECT_THAT(Objectives(view), ElementsAre("b claim", "d ad", "a done", "c done"));
}

TEST_F(ZarnelStrikesScreenTest, CollectsARewardOnceAlthoughTheListChangesMeanwhile) {
  _days = {Day({Objective("a", true), Objective("b")})};
  _uncollected = {Uncollected(1, "zarnel_strike_objective", "day_a", Coins(7))};
  Start();
  auto& view = Open();
  // The answer takes 3 seconds, which leaves time to change the list while the first reward is
  // still being collected.
  _stage.Backend().AnswerOnce("POST /api/rewards/collect", {.Body = R"({"user": {}})", .Seconds = 3});
  _stage.Tap(Rows(view)[0]->ClaimButton);
  _uncollected.push_back(Uncollected(2, "zarnel_strike_objective", "day_b", Coins(7)));
  Complete("b");
  _stage.Wait(1);
  // One second in, "a" still waits for its answer. Its row stays in place with a locked button,
  // and the update of the list must not unlock it, while the new row can be used at once.
  EXPECT_THAT(Objectives(view), ElementsAre("a claim", "b claim"));
  EXPECT_FALSE(Rows(view)[0]->ClaimButton->Interactable);
  EXPECT_TRUE(Rows(view)[1]->ClaimButton->Interactable);
  _stage.Wait(5);
  EXPECT_THAT(Objectives(view), ElementsAre("b claim", "a done"));
}

TEST_F(ZarnelStrikesScreenTest, OffersARewardAgainIfItCannotBeCollected) {
  _days = {Day({Objective("a", true)})};
  _uncollected = {Uncollected(1, "zarnel_strike_objective", "day_a", Coins(7))};
  Start();
  Button& claim = *Rows(Open())[0]->ClaimButton;
  _stage.Backend().AnswerOnce("POST /api/rewards/collect", {.Status = 400});
  _stage.Tap(claim);
  EXPECT_FALSE(claim.Interactable);
  // The same button becomes usable again after the refusal, without the screen being opened anew.
  _stage.WaitUntil([&] { return *claim.Interactable; });
  _stage.TakeErrors();
}

TEST_F(ZarnelStrikesScreenTest, PlaysTheUnlockedRewardThenTheNewOrbLevelOnce) {
  // Three finished objectives are enough for the day's reward. The fourth is left open so that it
  // can change the list in the middle of the animation.
  _days = {Day({Objective("a", true), Objective("b", true), Objective("c", true), Objective("d")})};
  _status["zarnel_strikes"] = JsonArray{Week(3)};
  Start();
  {
    auto& view = Open();
    EXPECT_LT(view.CompletedObjectives->Progress(), 0.9f);
    EXPECT_FALSE(view.DailyPortal->CompletedEffect->IsActive());
    // The player is at level 3, but the screen starts one level lower, as the rise has not been
    // played yet. The bar agrees: (2 - 1) / (5 - 1) is 0.25, and after the rise (3 - 1) / (5 - 1)
    // is 0.5.
    EXPECT_THAT(Levels(view), ElementsAre("passed", "current", "locked", "locked", "locked"));
    EXPECT_EQ(view.WeeklyProgress->Progress(), 0.25f);
    EXPECT_FALSE(Model().DidSeeOrbUpgrade());

    // Half a second lands inside the first animation, which is when the list has to change.
    _stage.Wait(0.5f);
    Complete("d");
    EXPECT_LT(view.CompletedObjectives->Progress(), 0.9f) << "a change of the list must not end the animation";
    EXPECT_FALSE(view.DailyPortal->CompletedEffect->IsActive());
    _stage.WaitUntil([&] { return view.DailyPortal->CompletedEffect->IsActive(); }, 3);
    EXPECT_EQ(view.CompletedObjectives->Progress(), 1);
    // The level is marked as seen when the portal lights up, before the tiles below have moved on.
    EXPECT_TRUE(Model().DidSeeOrbUpgrade());
    _stage.Wait(2.2f);
    EXPECT_THAT(Levels(view), ElementsAre("passed", "passed", "current", "locked", "locked"));
    EXPECT_EQ(view.WeeklyProgress->Progress(), 0.5f);
    _stage.Tap(view.CloseButton);
    _stage.Wait(1);
  }
  // The second opening shows the final state at once, so these checks follow without a wait.
  auto& view = Open();
  EXPECT_TRUE(view.DailyPortal->CompletedEffect->IsActive());
  EXPECT_EQ(view.CompletedObjectives->Progress(), 1);
  EXPECT_EQ(view.WeeklyProgress->Progress(), 0.5f);
}

TEST_F(ZarnelStrikesScreenTest, FollowsTheWeek) {
  Start();
  auto& view = Open();
  _stage.Wait(3);
  for (const char* end : {"2026-03-09T00:00:00Z", "2026-03-10T00:00:00Z"}) {
    // Each pass asks for one level fewer than the screen shows now, so tiles left over from the
    // previous week would fail the count.
    const int levels = static_cast<int>(Levels(view).size()) - 1;
    _status["zarnel_strikes"] = JsonArray{Week(2, levels, "2026-03-02T00:00:00Z", end)};
    Refresh();
    EXPECT_THAT(Levels(view), testing::SizeIs(levels));
  }
}

TEST_F(ZarnelStrikesScreenTest, ShowsNoRewardWithoutOneAndAWeekOfOneLevel) {
  Json day = Day({Objective("a", true)});
  // The members are copied and changed, so the day keeps its finished objective but has no reward
  // for the count.
  JsonObject members = day.Members();
  members["objective_count_rewards"] = JsonArray();
  _days = {std::move(members)};
  _status["zarnel_strikes"] = JsonArray{Week(1, 1)};
  Start();
  auto& view = Open();
  _stage.Wait(3);
  EXPECT_FALSE(view.ObjectiveCountPanel->IsActive() || view.RewardChargedPanel->IsActive());
  EXPECT_FALSE(view.DailyPortal->ProgressEffect->IsActive());
  EXPECT_THAT(Levels(view), ElementsAre("current"));
  // With a single level there are no steps to divide by, as 0 / 0 would be, and the bar counts as
  // full.
  EXPECT_EQ(view.WeeklyProgress->Progress(), 1);
}

TEST_F(ZarnelStrikesScreenTest, OffersTheNextAdAtOnceOnlyIfThisOneWasNotSeen) {
  _days = {Day({Objective("ad", false, "watch_ads")})};
  Start();
  auto& view = Open();
  // Looks the row up at each use, as the list may have been updated since the last one.
  const auto button = [&]() -> Button& { return *Rows(view).at(0)->WatchAdButton; };
  auto& mediation = Platform::Get<marketing::IIronSource>();
  // Taps the ad button and checks that it is locked. Both attempts below start from here and
  // differ in how they end.
  const auto begin = [&] {
    _stage.Tap(button());
    _stage.Wait(2);
    EXPECT_FALSE(button().Interactable);
  };
  begin();
  _stage.Wait(30);
  // No ad arrived, and the player gives up waiting. That must not start the wait for the next one.
  _stage.Tap("WaitForAdsPopup", "_closeButton");
  _stage.Wait(2);
  EXPECT_TRUE(button().Interactable);

  begin();
  // The events of the ad network are raised by hand. An ad that was available and then closed
  // counts as seen, so the button stays locked even after the missions are fetched again.
  mediation.OnRewardedVideoAdAvailableEvent(nullptr);
  mediation.OnRewardedVideoAdClosedEvent(nullptr);
  _stage.Wait(2);
  _stage.Get<missions::IMissionsModel>().GetMissionsPromise();
  _stage.Wait(1);
  EXPECT_FALSE(button().Interactable);

  // A minute more than the 30 minutes that have to lie between two ads.
  _stage.Clock().Advance(TimeSpan::FromMinutes(31));
  _stage.Get<missions::IMissionsModel>().GetMissionsPromise();
  _stage.Wait(1);
  EXPECT_TRUE(button().Interactable);
}

TEST_F(ZarnelStrikesScreenTest, TellsThatTheDayIsOverAndCloses) {
  Start();
  auto& view = Open();
  EXPECT_FALSE(view.ExpiredPanel->Owner().IsActive());
  // Moves the clock past the end of the day while the screen is open, and the panel has to appear
  // by itself.
  _stage.Clock().Advance(TimeSpan::FromHours(9.1));
  _stage.WaitUntil([&] { return view.ExpiredPanel->Owner().IsActive(); });
  _stage.Tap(view.ExpiredPanel->CloseButton);
  _stage.Wait(1);
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::ZarnelStrikesView));

  // The command has to refuse as well, since there is no running day to show.
  _stage.Container().Resolve<IOpenZarnelStrikesCommand>()->Execute();
  _stage.Wait(2);
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::ZarnelStrikesView));
}

TEST_F(ZarnelStrikesScreenTest, ExplainsItselfOnTheFirstVisit) {
  // Both flags of the strikes are false, which makes this the first visit and brings up the
  // introduction.
  _stage.Backend().Answer("GET /api/user_flags", {.Body = R"({"flags": {"collectables_album_tutorial_seen": true,
      "zarnel_strikes_seen": false, "zarnel_strikes_introduction_seen": false}})"});
  _stage.StartToLobby();
  _stage.WaitForView(*ViewDefinitions::ZarnelStrikesIntroPopup);
  _stage.Tap("ExploreButton");
  _stage.WaitForView(*ViewDefinitions::ZarnelStrikesInfoPopup);
  // The explanation lies on top of the strikes screen, so both are open at the same time.
  EXPECT_TRUE(_stage.IsOpen(*ViewDefinitions::ZarnelStrikesView));
  for (const char* each : {"zarnel_strikes_seen", "zarnel_strikes_introduction_seen"}) {
    // The fallback is false, so a true result can only come from a flag that was really set.
    EXPECT_TRUE(_stage.Get<account::IUserFlagsModel>().GetFlag(each, false)) << each;
  }
}

}  // namespace
}  // namespace qs::zarnel

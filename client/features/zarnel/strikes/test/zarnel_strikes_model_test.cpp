/*
 * Checks what the client knows about the strikes without opening their screen: the week's data,
 * the day's mission, background rewards, banners, marks of seen animations and the wait between
 * ads. Most tests put the server's answers into _days and _status, call Start, change those fields
 * and then let the model read them again. That reading is set off by Refresh, by a request for the
 * missions or by moving the stage's clock, so the fields have to be set before it. Banners and ad
 * waits are checked from the side, through a recording double and through entries in the
 * persistent store.
 */
#include "api/shared/records.h"
#include "api/zarnel_strike/records.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/debug/testing/console_commands.h"
#include "client/features/missions/mission.h"
#include "client/features/zarnel/strikes/impl/zarnel_strikes_ads_facade.h"
#include "client/features/zarnel/strikes/test/strikes_fixture.h"

namespace qs::zarnel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Adds to the shared fixture a way to see which banners the model queues and a short path to the
// persistent store. The banner tests call RecordBanners before Start, so the binding is in place
// when the game starts.
class ZarnelStrikesModelTest : public StrikesFixture {
 protected:
  // Records the banners instead of showing them.
  void RecordBanners() {
    // The binding is limited to ZarnelStrikesModel, so it does not serve other classes that ask
    // for the same interface.
    _stage.Container().Instance(_banners).As<notifications::INotificationsModel>().OnlyInto<ZarnelStrikesModel>();
  }
  Strings TakeBanners() {
    Strings names;
    // The exchange leaves an empty queue behind, so each call returns just the banners queued
    // since the last one, and a second call in a row returns none.
    for (const auto& each : std::exchange(_banners->Queued, {})) names.push_back(each->Type().Name());
    return names;
  }
  app::IPersistentStoreModel& Store() { return _stage.Get<app::IPersistentStoreModel>(); }

  // The test keeps hold of the object it hands to the container, so it can read what the model has
  // put into it.
  const std::shared_ptr<notifications::RecordingNotificationsModel> _banners =
      Make<notifications::RecordingNotificationsModel>();
};

const std::string kObjectiveBanner = "ZarnelStrikesObjectiveCompletedNotification";
const std::string kMissionBanner = "ZarnelStrikesMissionCompletedNotification";

TEST(ZarnelStrikesWeek, ListsTheLevelsWithOrbsAndRoundsItsDaysToEven) {
  // The ends lie 6.5 and 7.5 days after the start. A half goes to the even neighbour, so they give
  // 6 and 8, where plain rounding up would give 7 and 8.
  const std::pair<const char*, int> ends[] = {{"2026-03-07T12:00:00Z", 6}, {"2026-03-08T12:00:00Z", 8}};
  for (const auto& [end, days] : ends) {
    const std::string json = R"({"current_level": 2, "start_time": "2026-03-01T00:00:00Z", "end_time": ")" +
                             std::string(end) + R"(", "level_rewards": [
        {"level": 1, "rewards": [{"id": 1, "type": "coins", "value": 5}]},
        {"level": 2, "rewards": [{"id": 2, "type": "coins", "value": 5}, {"id": 3, "type": "reward_pack", "value": {}},
                                 {"id": 4, "type": "reward_pack", "value": {}}]}]})";
    const ZarnelStrikesData week(*api::Read<api::zarnel_strike::ZarnelStrike>(json));
    EXPECT_EQ(week.TotalDays, days);
    // Level 1 holds only coins and is left out, so one entry remains although the answer has two
    // levels.
    ASSERT_EQ(week.WeeklyRewards.size(), 1u);
    EXPECT_EQ(week.WeeklyRewards[0].Level, 2);
    EXPECT_EQ(week.WeeklyRewards[0].OrbCount, 2);
    // The reward of a level is its first pack, id 3, not its first reward, which is the coins with
    // id 2.
    EXPECT_EQ(week.WeeklyRewards[0].Reward->Id, 3);
  }
}

TEST_F(ZarnelStrikesModelTest, AreAvailableWithAMissionAndAWeek) {
  Start();
  EXPECT_TRUE(Model().IsAvailable());
  EXPECT_EQ(Model().ZarnelStrikesMission()->InstanceId, "day");
  EXPECT_EQ(Model().ZarnelStrikesData()->CurrentOrbLevel, 2);

  // All three answers leave the strikes unavailable: no week, a failed request, and a week that
  // starts later. The event still fires only twice for the three refreshes.
  int updates = 0;
  Model().ZarnelStrikesUpdated += [&] { ++updates; };
  const JsonObject answers[] = {
      {{"zarnel_strikes", JsonArray()}},
      {},  // a failure
      {{"zarnel_strikes", JsonArray{Week(1, 1, "2026-03-03T00:00:00Z", "2026-03-10T00:00:00Z")}}},
  };
  for (const auto& each : answers) {
    _status = each;
    Refresh();
    EXPECT_FALSE(Model().IsAvailable());
  }
  EXPECT_EQ(updates, 2);

  // The last answer has told when the next week begins.
  _days = {};
  // This takes the clock past midnight into 3 March, when the week of the third answer starts. The
  // model then has to get the week without a Refresh from the test, while the emptied _days leave
  // it without a mission.
  _stage.Clock().Advance(TimeSpan::FromHours(9.1));
  _stage.Wait(2);
  EXPECT_TRUE(Model().ZarnelStrikesData());
  EXPECT_FALSE(Model().ZarnelStrikesMission());
}

TEST_F(ZarnelStrikesModelTest, AnnounceEachPeriodOfBackgroundRewardsOnce) {
  Start();
  // The id is above 4,294,967,295, so it would not survive being stored in 32 bits.
  const std::int64_t id = 5'000'000'000;
  _status["async_process_started"] = true;
  _status["previous_zs_ids"] = JsonArray{id};
  Refresh();
  EXPECT_TRUE(Model().AsyncRewardsInProgress());
  _status["async_process_started"] = false;
  Refresh();
  // The server has finished, but the popup has not been shown yet, so the period still has to be
  // announced.
  EXPECT_TRUE(Model().AsyncRewardsInProgress());

  Model().AsyncPopupShown();
  _status["async_process_started"] = true;
  Refresh();
  // The ids are the same as when the popup was shown, so a process that runs again is not news.
  // Only the further id 6 below makes a new period.
  EXPECT_FALSE(Model().AsyncRewardsInProgress());
  _status["previous_zs_ids"] = JsonArray{id, 6};
  Refresh();
  EXPECT_TRUE(Model().AsyncRewardsInProgress());
}

TEST_F(ZarnelStrikesModelTest, TellOfObjectivesAndOnceOfTheDaysReward) {
  RecordBanners();
  Start();
  Complete("a");
  EXPECT_THAT(TakeBanners(), ElementsAre(kObjectiveBanner));
  // An objective that the day does not contain must not lead to a banner.
  Complete("unknown");
  EXPECT_THAT(TakeBanners(), IsEmpty());
  Complete("b");
  Complete("c");
  // Two completions give two banners: "c" is the third objective and brings the mission's banner
  // in place of its own. The fourth, "d", gets an ordinary one again, since the day's reward is
  // told of once.
  EXPECT_THAT(TakeBanners(), ElementsAre(kObjectiveBanner, kMissionBanner));
  Complete("d");
  EXPECT_THAT(TakeBanners(), ElementsAre(kObjectiveBanner));
}

TEST_F(ZarnelStrikesModelTest, TellAgainAfterTheRoundUnlessABannerIsShown) {
  RecordBanners();
  Start();
  auto& states = _stage.Get<app::IUIStateModel>();
  states.UpdateState(app::UIState::IsPlaying, true);
  // The first pass has no banner on show when the play ends, so the model queues it once more, and
  // a second end adds nothing. In the second pass one is on show, so nothing is repeated.
  for (const int shown : {0, 1}) {
    Complete(shown == 0 ? "a" : "b");
    EXPECT_THAT(TakeBanners(), ElementsAre(kObjectiveBanner));
    Model().ShownNotifications = shown;
    _player->PlayEnded();
    EXPECT_EQ(TakeBanners().size(), shown == 0 ? 1u : 0u);
    _player->PlayEnded();
    EXPECT_THAT(TakeBanners(), IsEmpty());
  }
  // Outside of play nothing is kept for later: the end of a round repeats no banner, even with
  // none on show.
  states.UpdateState(app::UIState::IsPlaying, false);
  Complete("c");
  EXPECT_EQ(TakeBanners().size(), 1u);
  Model().ShownNotifications = 0;
  _player->PlayEnded();  // the round of the crash game, after the player has cashed out
  EXPECT_THAT(TakeBanners(), IsEmpty());
}

TEST_F(ZarnelStrikesModelTest, FetchTheRewardsWithEachUpdateOfTheirMission) {
  Start();
  // Drops the requests made by the start, so the counts below cover only what the completed
  // objective causes.
  _stage.Backend().TakeSent();
  Complete("a");
  _stage.Wait(1);
  EXPECT_GE(Requests("POST /api/rewards/uncollected"), 1u);
  EXPECT_GE(Requests("GET /api/zarnel_strike/status"), 1u);

  _stage.Clock().Advance(TimeSpan::FromHours(9.1));  // the day is over
  _stage.Wait(2);
  ASSERT_FALSE(Model().IsAvailable());
  _stage.Backend().TakeSent();
  // Raises the event by hand. With no strikes available, an update of the missions must not lead
  // to a request for their status.
  _stage.Get<missions::IMissionsModel>().MissionsUpdatedPreprocess();
  _stage.Wait(1);
  EXPECT_EQ(Requests("GET /api/zarnel_strike/status"), 0u);
}

TEST_F(ZarnelStrikesModelTest, FetchTheOrbOfTheWeekAtItsEnd) {
  // The week ends at 15:01, and the wait of 90 seconds below crosses that moment. Exactly one more
  // request for the rewards has to follow.
  _status = {{"zarnel_strikes", JsonArray{Week(2, 5, "2026-02-26T00:00:00Z", "2026-03-02T15:01:00Z")}}};
  Start();
  const std::size_t before = Requests("POST /api/rewards/uncollected");
  _stage.Wait(90);
  EXPECT_EQ(Requests("POST /api/rewards/uncollected"), before + 1);
}

TEST_F(ZarnelStrikesModelTest, RememberWhatThePlayerHasSeenWithoutHisToken) {
  const std::string token = "secret";
  _stage.InitData["user"] = JsonObject{{"api_token", token}};
  _stage.Backend().Answer("POST /api/user_profiles/profile_language", {.Body = "{}"});
  Start();
  // These are entries whose keys contain the token. The model has to honour them and then remove
  // them, as the loop below checks.
  Store().AddOrUpdateKeyAndValue("day_" + token + "_zsRewardUnlock", 1);
  Store().AddOrUpdateKeyAndValue("day_" + token + "_zsOrbUpgrade", 1);
  EXPECT_TRUE(Model().DidSeeRewardUnlock());
  // The stored value is a level, not a flag: 1 is below the current orb level 2, so the new level
  // still counts as unseen.
  EXPECT_FALSE(Model().DidSeeOrbUpgrade()) << "he has seen level 1";
  Model().MarkOrbUpgradeSeen();
  EXPECT_TRUE(Model().DidSeeOrbUpgrade());
  for (const char* mark : {"_zsRewardUnlock", "_zsOrbUpgrade"}) {
    EXPECT_FALSE(Store().ContainsKey("day_" + token + mark));
  }

  debug::ConsoleCommands(_stage.Container(), "ZarnelStrikesDebugCommand").Run("ZarnelStrikeResetAnimationFlags");
  EXPECT_FALSE(Model().DidSeeRewardUnlock() || Model().DidSeeOrbUpgrade());
  Model().MarkRewardUnlockSeen();
  EXPECT_TRUE(Model().DidSeeRewardUnlock());

  // Without a mission both animations count as seen. The orb mark shows this, because it was reset
  // above and not set again.
  _days = {};
  _stage.Get<missions::IMissionsModel>().GetMissionsPromise();
  _stage.Wait(1);
  EXPECT_TRUE(Model().DidSeeRewardUnlock() && Model().DidSeeOrbUpgrade());
}

TEST_F(ZarnelStrikesModelTest, AreGoneAfterARestartWithAnotherAccount) {
  _status["async_process_started"] = true;
  _status["previous_zs_ids"] = JsonArray{3};
  Start();
  ASSERT_TRUE(Model().IsAvailable() && Model().AsyncRewardsInProgress());
  // Both answers change before the restart, so whatever is left afterwards could only come from
  // the first session.
  _days = {};
  _status = {{"zarnel_strikes", JsonArray()}};
  _stage.Restart();
  _stage.Wait(1);
  _stage.WaitForLobby();
  EXPECT_FALSE(Model().ZarnelStrikesMission() || Model().ZarnelStrikesData() || Model().AsyncRewardsInProgress());
}

TEST_F(ZarnelStrikesModelTest, LetThePlayerWaitForTheNextAd) {
  _days = {Day({Objective("ad", false, "watch_ads")})};
  Start();
  auto& ads = _stage.Get<ZarnelStrikesAdsFacade>();
  const auto mission = Model().ZarnelStrikesMission();
  const char* const key = "CurrentZarnelStrikesMission";
  // A null mission is allowed and is not cooling down.
  EXPECT_FALSE(ads.IsAdsCoolingDown(mission) || ads.IsAdsCoolingDown(nullptr));
  ads.AddMissionEntryToPersistentStore(mission);
  EXPECT_TRUE(ads.IsAdsCoolingDown(mission));
  _stage.Clock().Advance(TimeSpan::FromMinutes(29));
  // One minute is left of the 30, so the removal must keep the entry and the wait goes on.
  ads.RemovePersistantMissionEntryIfApplicable(mission);
  EXPECT_TRUE(ads.IsAdsCoolingDown(mission));

  _stage.Clock().Advance(TimeSpan::FromMinutes(1));
  // At exactly 30 minutes the wait is over, and from then on the removal deletes the entry.
  EXPECT_FALSE(ads.IsAdsCoolingDown(mission));
  ads.RemovePersistantMissionEntryIfApplicable(mission);
  EXPECT_FALSE(Store().ContainsKey(key));

  // An entry is the mission's id, an underscore and a number. These lack the number or the
  // underscore, belong to another mission, or have 20 digits, more than 64 bits can hold. None of
  // them may block the ads or throw.
  for (const char* entry : {"day_soon", "day", "day_", "other_640000000000000000", "day_99999999999999999999"}) {
    Store().AddOrUpdateKeyAndValue(key, std::string(entry));
    EXPECT_FALSE(ads.IsAdsCoolingDown(mission)) << entry;
  }
}

}  // namespace
}  // namespace qs::zarnel

/*
 * Tests the season model inside the whole client, against a scripted backend and a clock that the
 * tests move. A season comes in with the init data, from a spin or from the answer to a request,
 * and the fixture records the model's two events in the order they occur. The tests then check the
 * alarms for the end of the season and of its lock, the entry into the next season, and what
 * survives a restart or a change of account.
 */
#include "client/features/seasons/season_model.h"

#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "api/tolvar/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/debug/testing/console_commands.h"
#include "client/core/network/data_router.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/wallet/wallet_model.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/test_clock.h"

namespace qs::seasons {
namespace {

using api::shared::IPlayer;
using api::shared::IZarnelRewardSet;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr const char* kSeen = "POST /api/user_profiles/season_info_seen";

// The lock flag follows from the lock time, so a season built without one is unlocked.
JsonObject SeasonOf(const char* name, int timeLeft, double lockedTime = 0) {
  return {{"name", name},
          {"time_left", timeLeft},
          {"locked", lockedTime > 0},
          {"spin_locked_time", lockedTime},
          {"season_info_popup_seen", false}};
}

// The whole client in the lobby.
class SeasonModelTest : public testing::Test {
 protected:
  // The handlers are added once the lobby is reached, so events raised during the start aren't
  // recorded.
  void Start(Json season) {
    Answer(std::move(season), "1");
    _stage.StartToLobby();
    Model().SeasonUpdated += [this] { _events.push_back("updated"); };
    Model().SeasonResetHappened += [this] { _events.push_back("reset"); };
  }
  // The season in a spin carries just the lock. Its other fields keep their defaults, and the
  // model may not take them over: the first test checks that the end of the season hasn't moved.
  void ReceiveSpin(double lockedTime) {
    api::shared::Season season{.SpinLockedTime = lockedTime};
    season.Locked = lockedTime > 0;
    auto spin = std::make_shared<api::tolvar::ProcessedSpinData>();
    spin->Season = std::make_shared<api::shared::Season>(season);
    Router().Publish<api::tolvar::IProcessedSpinData>(spin);
  }
  void Restart(Json season, const char* account = "1") {
    Answer(std::move(season), account);
    _stage.Restart();
    _stage.Wait(1);
    _stage.WaitForLobby();
  }

  // Changes the init data for the next start. A client that is already running doesn't see it
  // until it restarts.
  void Answer(Json season, const char* account) {
    _stage.InitData["user"] = JsonObject{{"game_account_id", account}, {"profile_language", "en"}};
    _stage.InitData["season"] = std::move(season);
  }

  // Moving the clock alone runs nothing. The steps after it give the alarms that have come due
  // their turn.
  void Skip(double seconds) {
    _stage.Clock().Advance(TimeSpan::FromSeconds(seconds));
    _stage.Step(2);
  }

  ISeasonModel& Model() { return _stage.Get<ISeasonModel>(); }
  // Needs a current season. Where there may be none, tests read CurrentSeason() directly.
  SeasonInfo& Season() { return *Model().CurrentSeason().Value(); }
  network::IDataRouterService& Router() { return _stage.Get<network::IDataRouterService>(); }
  // Empties the record, so each check covers what happened since the previous one.
  std::vector<std::string> TakeEvents() { return std::exchange(_events, {}); }

  app::ClientStage _stage;
  std::vector<std::string> _events;
};

// The lock counts from the end of the season, not from the spin. The season ends at 300 seconds,
// and the lock of 60 lifts at 360. The replaced lock of 30 would have lifted at 330, which lies
// inside the 50 seconds that must stay silent.
TEST_F(SeasonModelTest, TellsWhenTheSeasonAndItsLockEnd) {
  Start(SeasonOf("Spring", 300, 30));
  EXPECT_EQ(Season().Name, "Spring");
  EXPECT_FALSE(Model().SeasonAlreadyEnded().Value());
  const DateTime end = Model().EndOfSeasonTime().Value();

  ReceiveSpin(30);
  EXPECT_THAT(TakeEvents(), IsEmpty());  // nothing has changed
  ReceiveSpin(60);
  EXPECT_THAT(TakeEvents(), ElementsAre("updated"));
  Skip(301);
  EXPECT_THAT(TakeEvents(), ElementsAre("updated"));
  EXPECT_TRUE(Season().IsSpinLocked);
  Skip(50);
  EXPECT_THAT(TakeEvents(), IsEmpty());  // the former lock's alarm is gone
  Skip(10);
  EXPECT_THAT(TakeEvents(), ElementsAre("updated"));
  EXPECT_FALSE(Season().IsSpinLocked);
  EXPECT_EQ(Model().EndOfSeasonTime().Value(), end);
}

TEST_F(SeasonModelTest, EndsWhenQaWantsItTo) {
  Start(SeasonOf("Frost", 3600));
  const debug::ConsoleCommands commands(_stage.Container(), "SeasonDebugCommand");
  commands.Run("SetSeasonEndTimeAndSpinLock", {10, 60});
  EXPECT_THAT(TakeEvents(), ElementsAre("updated"));
  Skip(11);
  // At 11 seconds the season has ended and spins are locked. By 21 seconds the lock has lifted
  // too, with one event for each change.
  EXPECT_THAT(TakeEvents(), ElementsAre("updated"));
  EXPECT_TRUE(Season().IsSpinLocked);
  Skip(10);
  EXPECT_THAT(TakeEvents(), ElementsAre("updated"));
  EXPECT_FALSE(Season().IsSpinLocked);

  commands.Run("SetSeasonEndTime", {0});
  // Drops what the command itself raised, so the event checked below comes from the alarm in the
  // next step.
  TakeEvents();
  _stage.Step();
  EXPECT_THAT(TakeEvents(), ElementsAre("updated"));
}

TEST_F(SeasonModelTest, KnowsASeasonThatEndedBeforeTheStart) {
  Start(SeasonOf("Spring", 300));
  const DateTime end = Model().EndOfSeasonTime().Value();
  // With no time left, SeasonInfo would put the end at the moment of the restart. The model keeps
  // the end it already knew.
  Restart(SeasonOf("Spring", 0));
  EXPECT_TRUE(Model().SeasonAlreadyEnded().Value());
  EXPECT_EQ(Model().EndOfSeasonTime().Value(), end);
  // A locked season with no time left is still in its change, so it doesn't count as already
  // ended.
  Restart(SeasonOf("Spring", 0, 30));
  EXPECT_FALSE(Model().SeasonAlreadyEnded().Value());
}

// The backend refuses both attempts. After the first, a restart with an ended season doesn't mark
// it as already ended, so its end can be announced once more. After the second it is marked, and
// the player isn't asked again.
TEST_F(SeasonModelTest, OffersTheNextSeasonOnceMoreAfterAFailure) {
  Start(SeasonOf("Spring", 300));
  _stage.Backend().Answer("POST /api/season", {.Status = 400});
  for (const bool isPlayedOn : {false, true}) {
    const Task<> failed = Model().UpdateSeason();
    _stage.WaitUntil([&] { return failed.IsDone(); });
    failed.Ignore();
    Restart(SeasonOf("Spring", 0));
    EXPECT_EQ(Model().SeasonAlreadyEnded().Value(), isPlayedOn);
  }
}

TEST_F(SeasonModelTest, EntersTheNextSeasonWithItsTiersAndBalances) {
  Start(SeasonOf("Spring", 300));
  Model().SetCurrentState(SeasonsViewState::Missions);
  // A refused request must leave the current season in place. The same call then succeeds with a
  // new answer, which shows that the failure doesn't block a later attempt.
  _stage.Backend().Answer("POST /api/season", {.Status = 400});
  const Task<> failed = Model().UpdateSeason();
  _stage.WaitUntil([&] { return failed.IsDone(); });
  EXPECT_TRUE(failed.IsFailed());
  failed.Ignore();
  EXPECT_EQ(Season().Name, "Spring");

  const JsonObject tier{{"id", 1}, {"name", "Seed"}, {"from", 0}, {"milestones", JsonArray()}};
  const JsonObject user{
      {"currencies", JsonArray{JsonObject{{"type", "zarnel"}, {"value", 7}, {"update_version", 1000}}}}};
  _stage.Backend().Answer(
      "POST /api/season",
      {.Body = Json(JsonObject{{"season", SeasonOf("Summer", 600)},
                               {"user", user},
                               {"zarnel_reward_set", JsonObject{{"zarnel_tiers", JsonArray{tier}}}}})
                   .ToString()});
  std::vector<std::string> published;
  Router().Subscribe<IZarnelRewardSet>([&](const auto&) { published.push_back("tiers"); });
  Router().Subscribe<IPlayer>([&](const auto&) { published.push_back("player"); });
  // Clears the record so that it holds the events of the successful attempt alone.
  TakeEvents();
  const Task<> update = Model().UpdateSeason();
  _stage.WaitUntil([&] { return update.IsDone(); });
  update.Result();
  EXPECT_EQ(Season().Name, "Summer");
  // The tab chosen in the former season is dropped on entry.
  EXPECT_EQ(Model().CurrentStateActive().Value(), SeasonsViewState::None);
  // The reset comes last, so its handlers already find the new season in the model.
  EXPECT_THAT(TakeEvents(), ElementsAre("updated", "updated", "reset"));
  // The order is part of the contract: the tiers go out before the player record that carries the
  // new balance.
  EXPECT_THAT(published, ElementsAre("tiers", "player"));
  EXPECT_EQ(_stage.Get<wallet::IZarnelWalletModel>().ServerBalance().Value(), 7);
  EXPECT_EQ(_stage.Get<rewards::ITierRewardsModel>().TopTier().Value()->Name, "Seed");
  // Spring would have ended 300 seconds after the start, while Summer has 600, so an event here
  // could come just from an alarm left over from Spring.
  Skip(301);
  EXPECT_THAT(TakeEvents(), IsEmpty());  // the former season's alarm is gone
}

TEST_F(SeasonModelTest, RemembersThatThePlayerSawTheNewSeason) {
  Start(SeasonOf("Spring", 300));
  _stage.Backend().Answer(kSeen, {.Status = 400});
  const Task<> failed = Model().SendSetSeasonPopUpSeen();
  _stage.WaitUntil([&] { return failed.IsDone(); });
  EXPECT_TRUE(failed.IsFailed());
  failed.Ignore();
  // The flag waits for the backend's consent. After a refusal it stays false, and the screen
  // counts as unseen.
  EXPECT_FALSE(Season().IsPopUpSeen);

  _stage.Backend().Answer(kSeen, {});
  const Task<> seen = Model().SendSetSeasonPopUpSeen();
  _stage.WaitUntil([&] { return seen.IsDone(); });
  seen.Result();
  EXPECT_TRUE(Season().IsPopUpSeen);
  EXPECT_THAT(_stage.Backend().Sent(kSeen).back().Url, testing::HasSubstr("season_info_popup_seen=true&api_token="));
}

TEST_F(SeasonModelTest, KeepsTheSeasonOverARestartButNotForAnotherAccount) {
  Start(SeasonOf("Spring", 300));
  // The init data has no season this time, so the model falls back on the one it kept for this
  // account.
  Restart(nullptr);
  EXPECT_EQ(Season().Name, "Spring");

  // The answer takes 20 seconds, so it arrives after the second account has entered. It belongs to
  // the first account and may not mark Autumn as seen.
  _stage.Backend().Answer(kSeen, {.Seconds = 20});
  const Task<> seen = Model().SendSetSeasonPopUpSeen();
  Restart(SeasonOf("Autumn", 300), "2");
  _stage.WaitUntil([&] { return seen.IsDone(); }, 60);
  EXPECT_FALSE(Season().IsPopUpSeen);
  // A new account without a season starts from nothing: the season of the former account is
  // cleared along with its end time and its alarm, which would otherwise go off within the 301
  // seconds below.
  Restart(nullptr, "3");
  EXPECT_EQ(Model().CurrentSeason().Value(), nullptr);
  EXPECT_EQ(Model().EndOfSeasonTime().Value(), DateTime());
  TakeEvents();
  Skip(301);
  EXPECT_THAT(TakeEvents(), IsEmpty());
}

// The summary has no season of its own, so this also runs the constructor's path with an empty
// record.
TEST(SeasonInfo, OffersTheRewardsOfThePreviousSeasonButNoEnergy) {
  const auto rewards = [](std::vector<api::shared::RewardType> types) {
    auto previous = std::make_shared<api::shared::PreviousSeasonInfo>();
    for (const auto type : types) {
      auto reward = std::make_shared<api::shared::Reward>();
      reward->Type = type;
      previous->AutocollectedRewards.push_back(reward);
    }
    previous->ZarnelCollected = 40;
    auto season = std::make_shared<api::shared::Season>();
    season->PreviousSeasonInfo = previous;
    // The outer SeasonInfo is a temporary. The returned shared pointer keeps the previous season
    // alive after it is gone.
    return SeasonInfo(season, DateTime()).PreviousSeasonInfo;
  };
  using api::shared::RewardType;
  EXPECT_EQ(rewards({})->AutocollectedRewards, nullptr);
  // A list that held nothing but energy ends up empty, not null as in the case before.
  EXPECT_THAT(*rewards({RewardType::Energy})->AutocollectedRewards, IsEmpty());
  EXPECT_THAT(*rewards({RewardType::Energy, RewardType::Coins})->AutocollectedRewards, testing::SizeIs(1));
  EXPECT_EQ(rewards({})->OverrideZarnelBalance.Value(), 40);
}

}  // namespace
}  // namespace qs::seasons

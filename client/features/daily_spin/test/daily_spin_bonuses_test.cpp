/*
 * Tests how bonus records from the backend drive the daily wheel: whether the feature is on, when
 * the next spin is due, how far the visits have come and which rewards are uncollected. Most tests
 * start the feature, feed it lists of bonuses through Receive and read the models. Time passes
 * only when a test says so, which makes the moment of a refresh exact to the second.
 */
#include "api/bonuses/records.h"
#include "client/features/daily_spin/test/daily_spin_fixture.h"
#include "client/features/rewards/testing/make_rewards.h"

namespace qs::daily_spin {
namespace {

using testing::ElementsAre;
using testing::FloatEq;
using testing::IsEmpty;

// The ids 7 and 8 in these reports must match those in the bonuses that the tests send.
constexpr const char* kWheelReport =
    "Daily Supreme Spin Error: Bonus of type spin_wheel_bonus with Id: 7 is incorrectly configured";
constexpr const char* kReturnReport =
    "Daily Supreme Spin Error: Bonus of type daily_bonus with Id: 8 is incorrectly configured";

class DailySpinBonuses : public DailySpinFixture {};

TEST_F(DailySpinBonuses, SwitchTheFeatureOnWithTheExperimentAndTheFlag) {
  std::vector<bool> told;
  // Subscribes before Start, so that the first announcement, which is false, is caught as well.
  Model().DailySpinAvailableUpdated += [&](bool isAvailable) { told.push_back(isAvailable); };
  Start();
  EXPECT_TRUE(Model().IsDailySpinAvailable());
  EXPECT_FALSE(told.front());
  EXPECT_TRUE(told.back());

  JoinExperiment("disabled");
  EXPECT_FALSE(Model().IsDailySpinAvailable());
  JoinExperiment("any_other");
  EXPECT_TRUE(Model().IsDailySpinAvailable());
  Get<network::IDataRouterService>().Publish<api::init::IInitData>(api::Read<api::init::InitData>("{}"));
  EXPECT_FALSE(Model().IsDailySpinAvailable()) << "the player is in no experiment";

  // Clearing the flags is followed by joining an experiment that would otherwise switch the
  // feature on, so the missing flag alone decides.
  _flags->Enabled.clear();
  JoinExperiment("enabled_multiplier");
  EXPECT_FALSE(Model().IsDailySpinAvailable());
}

TEST_F(DailySpinBonuses, SwitchTheFeatureOffIfOneIsWrong) {
  Start();
  TakeEvents();
  // Each row spoils one bonus and leaves the other as the fixture builds it, so the report must
  // name the spoilt one. The counts 17 and 19 lie on either side of 18.
  const struct {
    std::string Wheel;
    std::string Return;
    const char* Report;
  } cases[] = {
      {Wheel("", 17), ReturnBonus(), kWheelReport},
      {Wheel("", 19), ReturnBonus(), kWheelReport},
      {Wheel("", 18, "0"), ReturnBonus(), kWheelReport},
      {Wheel(R"(, "prizes_array": [null])"), ReturnBonus(), kWheelReport},
      {R"({"id": 7, "type": "spin_wheel_bonus"})", ReturnBonus(), kWheelReport},
      {Wheel(), ReturnBonus(R"(, "visits": 15)"), kReturnReport},
      {Wheel(), ReturnBonus("", ""), kReturnReport},
      {Wheel(), ReturnBonus("", Tier(1, 3) + "," + Tier(4, 7, "coins")), kReturnReport},
      {Wheel(), ReturnBonus("", R"({"start": 1, "end": 3, "last_day_rewards": []})"), kReturnReport},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Wheel + each.Return);
    Receive("[" + each.Wheel + "," + each.Return + "]");
    EXPECT_FALSE(Model().IsDailySpinAvailable());
    EXPECT_THAT(TakeSilentReports(), ElementsAre(each.Report));
    EXPECT_THAT(TakeEvents(), ElementsAre("daily_wheel_shown_failed"));
    // A correct pair must switch the feature on again, which also gives the next row a clean
    // start.
    Receive("[" + Wheel() + "," + ReturnBonus() + "]");
    EXPECT_TRUE(Model().IsDailySpinAvailable());
  }
}

TEST_F(DailySpinBonuses, AnnounceWhenTheNextSpinIsDue) {
  Start();
  const auto& wheel = Get<IDailySupremeSpinWheelRewardsModel>();
  const struct {
    const char* TimeLeft;
    // A positive wait gets five seconds more, so 3600 becomes 3605, while zero, null and negative
    // values get none. The last row, 2147483647 + 5, no longer fits in 32 bits.
    double Seconds;
  } cases[] = {{"3600", 3605}, {"1", 6}, {"0", 0}, {"null", 0}, {"-30", -30}, {"2147483647", 2147483652}};
  for (const auto& each : cases) {
    Receive("[" + Wheel(std::string(R"(, "time_left": )") + each.TimeLeft) + "]");
    EXPECT_EQ((wheel.NextSpinAvailableTime() - _clock->Clock.Now()).TotalSeconds(), each.Seconds);
    EXPECT_EQ(wheel.IsInCooldownPeriod(), each.Seconds > 0);
  }
}

TEST_F(DailySpinBonuses, CountTheVisitsTowardsEachMilestone) {
  Start();
  const auto& model = Get<IDailySupremeSpinReturnBonusModel>();
  const auto milestones = [&] {
    std::vector<int> visits;
    for (const auto& each : model.RewardPerSpinMilestone()) visits.push_back(each.first);
    return visits;
  };
  EXPECT_EQ(model.SpinCount(), 5);
  EXPECT_THAT(milestones(), ElementsAre(14, 7, 3));
  // The levels follow the order 14, 7, 3. Five visits have passed 3, lie halfway between 3 and 7,
  // and have not begun the stretch to 14.
  EXPECT_THAT(model.ProgressLevel(), ElementsAre(FloatEq(0), FloatEq(0.5), FloatEq(1)));

  // One tier has no end, one has no rewards and one is null. They are skipped without making the
  // bonus count as badly configured.
  const std::string incomplete =
      R"({"start": 8, "last_day_rewards": [{"type": "coins"}]}, {"start": 8, "end": 9}, null,)";
  Receive("[" + ReturnBonus(R"(, "visits": 7)", incomplete + Tier(4, 7)) + "]");
  EXPECT_THAT(milestones(), ElementsAre(7));
  EXPECT_THAT(model.ProgressLevel(), ElementsAre(FloatEq(1)));
  EXPECT_TRUE(model.IsWellConfigured());
}

TEST_F(DailySpinBonuses, RefreshTheirStatusWhenTheWaitIsOver) {
  Start();
  _backend->Answers["/bonuses/status"] = "{}";
  Receive("[" + ReturnBonus(R"(, "time_left": 100)") + "]");
  // Replaces the wait of 100 seconds. If the first alarm survived, a request would already have
  // been sent when the time is checked below.
  Receive("[" + ReturnBonus(R"(, "time_left": 86400)") + "]");
  EXPECT_TRUE(Get<IDailySupremeSpinReturnBonusModel>().IsInCooldownPeriod());
  // The refresh is due after 86400 + 5 seconds, so one second is still missing here.
  PassTime(86404);
  EXPECT_THAT(_backend->Sent, IsEmpty());
  PassTime(1);
  EXPECT_THAT(_backend->Sent, ElementsAre("/bonuses/status"));
  EXPECT_FALSE(Get<IDailySupremeSpinReturnBonusModel>().IsInCooldownPeriod());

  Receive("[" + ReturnBonus(R"(, "time_left": 100)") + "]");
  // A bonus without a wait must cancel the pending alarm. The 200 seconds that follow would have
  // covered its 105, yet the count of requests stays at one.
  Receive("[" + ReturnBonus() + "]");
  PassTime(200);
  EXPECT_EQ(_backend->Sent.size(), 1u);
}

TEST_F(DailySpinBonuses, KnowTheUncollectedRewardsThatTheyGranted) {
  Start();
  const auto& model = Get<IDailySupremeSpinReturnBonusModel>();
  using rewards::RewardSourceType;
  using namespace rewards::samples;
  // Two rewards differ in their source, and only the one from the daily bonus may be found.
  _rewards->List = {Uncollected(Pack("a"), "", RewardSourceType::Ads),
                    Uncollected(Pack("b"), "", RewardSourceType::DailyBonus)};
  EXPECT_FALSE(model.HasUncollectedRewards());
  // Changing the list is not enough: the model takes notice when Updated is raised.
  _rewards->Updated();
  EXPECT_THAT(model.UncollectedRewards(), ElementsAre(_rewards->List.back()));
}

}  // namespace
}  // namespace qs::daily_spin

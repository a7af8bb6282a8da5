/*
 * Checks how charms, their boosts, their charge and the result of an upgrade are derived from
 * backend records. The records are parsed from short JSON texts, and the time is passed in as a
 * constant, so no test depends on a server or the real clock. Most tests run a table of cases
 * through one loop and name the failing case in the message. The others change one charm step by
 * step, so the order of their calls matters.
 */
#include "client/features/charms/models/charm_data.h"

#include <gtest/gtest.h>

#include "api/charms/records.h"
#include "api/missions/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "base/format.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/models/charms_upgrade_result.h"
#include "client/features/charms/models/wrapped_charm_boost.h"

namespace qs::charms {
namespace {

// Whole seconds, so that the expire times in the JSON below can be compared with it: 1000001 is
// one second later.
const DateTime kNow = DateTime::FromUnixSeconds(1'000'000);

// Builds a charm with 4 fragments and 1 use. The levels are the inside of a JSON array, without
// its brackets. Doubled braces in the pattern come out of Format as single ones.
CharmData Charm(int level, const std::string& levels) {
  return CharmData(api::Read<api::charms::Charm>(Format(R"({{"user_status": {{"current_level": {0}, "current_amount": 4,
          "usage": {{"current_amount": 1}}}}, "levels": [{1}]}})",
                                                        level, levels)));
}

TEST(WrappedCharmBoost, DescribesWhatAFullChargeDoes) {
  // The first row has both a boost and a reward, and the boost decides the type. Without a boost,
  // the reward does. The long text ends at the first slash and the short one starts after the
  // last, so "/a/b" gives an empty text and "b". Without a slash, both are the whole description.
  const struct {
    const char* Boost;
    const char* Reward;
    WrappedCharmBoostType Type;
    const char* Long;
    const char* Short;
  } cases[] = {
      {R"({"type": "win_multiplier", "description": "Triples wins/x3"})", R"({"type": "coins"})",
       WrappedCharmBoostType::WIN_MULTIPLIER, "Triples wins", "x3"},
      {R"({"type": "bet_multiplier", "description": "/a/b"})", "null", WrappedCharmBoostType::BET_MULTIPLIER, "", "b"},
      {R"({"type": "zero_multiplier"})", "null", WrappedCharmBoostType::ZERO_MULTIPLIER, "", ""},
      {R"({"type": "jackpot_multiplier"})", "null", WrappedCharmBoostType::JACKPOT_MULTIPLIER, "", ""},
      {R"({"type": "spin_to_win_multiplier"})", "null", WrappedCharmBoostType::SPIN_TO_WIN_MULTIPLIER, "", ""},
      {R"({"type": "a new one", "description": "News"})", "null", WrappedCharmBoostType::UNKNOWN, "News", "News"},
      {"null", R"({"type": "allocated_item", "value": {"item_type": "free_spins", "description": "Spins"}})",
       WrappedCharmBoostType::FREE_SPINS, "Spins", "Spins"},
      {"null", R"({"type": "allocated_item", "value": {"item_type": "reward_multiplier"}})",
       WrappedCharmBoostType::REWARDS_MULTIPLIER, "", ""},
      {"null", R"({"type": "allocated_item", "value": {"item_type": "label"}})", WrappedCharmBoostType::UNKNOWN, "",
       ""},
      {"null", R"({"type": "reward_pack", "value": {"description": "Loot"}})",
       WrappedCharmBoostType::INSTANT_REWARD_PACK, "Loot", "Loot"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(std::string(each.Boost) + each.Reward);
    const auto boost = WrappedCharmBoost::Of(api::Read<api::charms::CharmBoost>(each.Boost),
                                             api::Read<api::shared::Reward>(each.Reward));
    // Stops the test here on null, because the next lines read through the pointer.
    ASSERT_TRUE(boost);
    EXPECT_EQ(boost->Type, each.Type);
    EXPECT_EQ(boost->Description, each.Long);
    EXPECT_EQ(boost->ShortDescription, each.Short);
    // None of the rows has an expire time, so no boost counts as running.
    EXPECT_FALSE(boost->IsRunning(kNow));
  }
  // Coins alone make no boost, so the result is null, as it is when both records are missing.
  EXPECT_FALSE(WrappedCharmBoost::Of(nullptr, api::Read<api::shared::Reward>(R"({"type": "coins", "value": 5})")));
  EXPECT_FALSE(WrappedCharmBoost::Of(nullptr, nullptr));
}

TEST(CharmData, FindsTheLevelThatCounts) {
  const std::string levels = R"({"level": 1, "required_amount": 5, "boost": {"description": "one"}, "charging_source":
          {"type": "mission", "data": {"objectives": [{"description": "bet", "game_ids": [7]}]}}},
      {"level": 2, "required_amount": 10, "boost": {"description": "two"}},
      {"level": 3, "required_amount": 20, "charging_rewards": [{"type": "reward_pack", "value": {"description": "three"}}]})";
  // A charm that is not owned shows the texts of level 1 and needs that level's 5 fragments. An
  // owned one shows its own level but needs the amount of the next: 10 at level 1, 20 at level 2.
  // The last level has no next one and keeps its own 20. Level 9 is not in the list, so it gives 0
  // and empty texts, yet counts as the maximum.
  const struct {
    int Level;
    bool IsOwned;
    bool IsMaxLevel;
    int Needed;
    const char* Skill;
    const char* Charging;
    std::optional<std::vector<int>> Games;
  } cases[] = {
      {0, false, false, 5, "one", "bet", std::vector{7}}, {1, true, false, 10, "one", "bet", std::vector{7}},
      {2, true, false, 20, "two", "", std::nullopt},      {3, true, true, 20, "three", "", std::nullopt},
      {9, true, true, 0, "", "", std::nullopt},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Level);
    const CharmData charm = Charm(each.Level, levels);
    EXPECT_EQ(charm.IsOwned(), each.IsOwned);
    EXPECT_EQ(charm.IsMaxLevel(), each.IsMaxLevel);
    EXPECT_EQ(charm.LevelMaxFragmentsAmount(), each.Needed);
    EXPECT_EQ(charm.SkillText(), each.Skill);
    EXPECT_EQ(charm.ChargingText(), each.Charging);
    EXPECT_EQ(charm.GetEligibleGames(), each.Games);
  }
}

TEST(CharmData, KnowsWhichBetsChargeIt) {
  // Only a wager condition with ">=" sets a minimum, so the win threshold of 9 is passed over and
  // "> 500" gives 0. Five billion does not fit into 32 bits and must come through whole.
  const struct {
    const char* Conditions;
    std::int64_t MinimumBet;
  } cases[] = {
      {R"([{"type": "win", "relational_operator": ">=", "threshold": 9},
           {"type": "wager", "relational_operator": ">=", "threshold": 5000000000}])",
       5'000'000'000},
      {R"([{"type": "wager", "relational_operator": ">", "threshold": 500}])", 0},
      {"[]", 0},
      {"null", 0},
  };
  for (const auto& each : cases) {
    const std::string level = Format(R"({{"level": 1, "charging_source": {{"type": "mission", "data":
        {{"objectives": [{{"conditions": {0}}}]}}}}}})",
                                     each.Conditions);
    EXPECT_EQ(Charm(1, level).GetMinimumBetRequiredToCharge(), each.MinimumBet) << each.Conditions;
    // Unlike the charging text, the minimum bet is not taken from level 1 for a charm that is not
    // owned.
    EXPECT_EQ(Charm(0, level).GetMinimumBetRequiredToCharge(), 0) << "not owned";
  }
}

TEST(CharmData, TakesWhatAnUpgradeChanges) {
  CharmData charm = Charm(1, R"({"level": 1}, {"level": 2, "required_amount": 10})");
  // No levels come with this update, so the known ones stay and level 2 still asks for 10. The
  // status has no usage, which turns the 1 use into 0.
  charm.Update(api::Read<api::charms::CharmUserStatus>(R"({"current_level": 2, "current_amount": 1})"), {}, kNow);
  EXPECT_EQ(charm.LevelMaxFragmentsAmount(), 10);
  EXPECT_EQ(charm.FragmentsAmount(), 1);
  EXPECT_EQ(charm.CurrentUses(), 0);
  // A level in the update replaces the known one with the same number: 10 becomes 30.
  charm.Update(api::Read<api::charms::CharmUserStatus>(R"({"current_level": 2, "current_amount": 1})"),
               {api::Read<api::charms::CharmLevel>(R"({"level": 2, "required_amount": 30})")}, kNow);
  EXPECT_EQ(charm.LevelMaxFragmentsAmount(), 30);
  // This overload takes the fragment balance separately, and its 12 wins over the 1 in the status.
  charm.Update(api::Read<api::charms::CharmUserStatus>(R"({"current_level": 2, "current_amount": 1})"), 12);
  EXPECT_EQ(charm.FragmentsAmount(), 12);
  charm.Update(nullptr, {}, kNow);
  EXPECT_EQ(charm.Level(), 2) << "the response need not tell what stays";
  charm.Update(nullptr, 7);
  EXPECT_EQ(charm.Level(), 2);
  EXPECT_EQ(charm.FragmentsAmount(), 7);
}

TEST(CharmData, HidesTheActiveCharmsCooldownWhileItsBoostRuns) {
  CharmData charm = Charm(1, R"({"level": 1})");
  EXPECT_FALSE(charm.IsCooldownState(kNow, false));
  // The cooldown ends one tick after now, the shortest that still counts.
  charm.UpdateCooldownEndTime(kNow + TimeSpan(1));
  // The boost runs for one more second. It hides the cooldown only if the caller says that the
  // charm is the active one.
  charm.UpdateBoosterData(api::Read<api::charms::CharmBoost>(R"({"expire_time": 1000001})"), nullptr);
  EXPECT_TRUE(charm.IsCooldownState(kNow, false));
  EXPECT_FALSE(charm.IsCooldownState(kNow, true));
  // A boost that expires exactly now is over, so the cooldown shows again. The same holds for the
  // cooldown's own end below.
  charm.UpdateBoosterData(api::Read<api::charms::CharmBoost>(R"({"expire_time": 1000000})"), nullptr);
  EXPECT_TRUE(charm.IsCooldownState(kNow, true));
  charm.UpdateCooldownEndTime(kNow);
  EXPECT_FALSE(charm.IsCooldownState(kNow, true));
}

TEST(CharmsUpgradeResult, NotesWhatTheFragmentsDid) {
  const auto charm = [](int id, int level, int uses) {
    return std::make_shared<CharmData>(api::Read<api::charms::Charm>(Format(
        R"({{"id": {0}, "user_status": {{"current_level": {1}, "usage": {{"current_amount": {2}, "max_amount": 5}}}}}})",
        id, level, uses)));
  };
  const auto fragments = [](const auto& charm, std::int64_t amount) {
    return std::make_shared<FragmentData>(FragmentData{.CharmData = charm, .FragmentsAmount = amount});
  };
  // The first charm was not owned and has 4 of 5 uses, so it is new but has no surplus. The second
  // has all 5 uses and was at level 1, so it gains a level without being new. The third, in the
  // summary only, has all its uses but no fragments, so its surplus is 0.
  const auto isNew = charm(1, 0, 4);
  const auto isFull = charm(2, 1, 5);
  const auto result =
      CharmsUpgradeResult::Of({fragments(isNew, 1), fragments(isFull, 3), fragments(isNew, 2), fragments(isFull, 4)},
                              {SummaryFragmentData::Of(isNew, true), SummaryFragmentData::Of(isFull, true),
                               SummaryFragmentData::Of(charm(3, 0, 5), false)});
  std::vector<bool> newOnes;
  for (const auto& each : result.FragmentsData) newOnes.push_back(each->IsNewCharm);
  EXPECT_EQ(newOnes, (std::vector{true, false, false, false})) << "only the first fragments of a new charm";
  std::vector<int> surplus;
  // The full charm's two records add up: 3 + 4 = 7.
  for (const auto& each : result.SummaryFragmentsData) surplus.push_back(each->MaxUsesAddedFragments);
  EXPECT_EQ(surplus, (std::vector{0, 7, 0}));
}

TEST(ChargeProgress, DrainsInSteps) {
  // Only whole periods drain. After 125 seconds, two periods of 60 take 20 from 120, and 100 / 150
  // is 0.667; after 180 seconds, three leave 90, which is 0.6. A timestamp 125 seconds ahead adds
  // two periods instead: 140 / 150. The result stops at 0 but may exceed 1, and a period of 0
  // drains nothing. A target that is 0 or absent gives 0 instead of a division by zero.
  const struct {
    const char* Target;
    int SecondsAgo;
    float Progress;
  } cases[] = {
      {R"("value": 120, "target_value": 150, "depletion": {"period": 60, "amount": 10, )", 125, 0.6666667f},
      {R"("value": 120, "target_value": 150, "depletion": {"period": 60, "amount": 10, )", 180, 0.6f},
      {R"("value": 120, "target_value": 150, "depletion": {"period": 60, "amount": 10, )", -125, 0.93333334f},
      {R"("value": 30, "target_value": 100, "depletion": {"period": 60, "amount": 50, )", 60, 0},
      {R"("value": 120, "target_value": 150, "depletion": {"period": 0, "amount": 10, )", 9000, 0.8f},
      {R"("value": 3000000000, "target_value": 6000000000, "depletion": {"period": 60, "amount": 10, )", 0, 0.5f},
      {R"("value": 9000000000000000000, "target_value": 9000000000000000000,
          "depletion": {"period": 1, "amount": -2000000000, )",
       1'000'000, 1.0002222f},
      {R"("value": 5, "target_value": 0, "depletion": {"period": 60, "amount": 10, )", 60, 0},
      {R"("value": 5, "depletion": {"period": 60, "amount": 10, )", 60, 0},
  };
  for (const auto& each : cases) {
    // The target texts leave the depletion object open, so that the timestamp can be added to it
    // before both objects are closed.
    const auto target = api::Read<api::missions::MissionObjectiveTarget>(
        Format(R"({{{0} "last_applied_ts": {1}}}}})", each.Target, kNow.ToUnixSeconds() - each.SecondsAgo));
    EXPECT_EQ(ChargeProgress(*target, kNow), each.Progress) << each.Target << each.SecondsAgo;
  }
}

}  // namespace
}  // namespace qs::charms

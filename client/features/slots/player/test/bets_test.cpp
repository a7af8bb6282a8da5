/*
 * Checks how a ladder of bets is read from a load response, limited by the player's level and
 * moved while a game runs. The tests set the level or the balance on the stage's account first and
 * build the configuration afterwards, because the window and the starting bet come out of that
 * build. Expected numbers rest on the stage's ladder, whose enabled rungs are 100, 200, 500 and
 * 1000. The last test hands a configuration to a running player and moves it through the
 * restrictions service.
 */
#include <gtest/gtest.h>

#include <limits>

#include "client/features/slots/bet_restrictions_service.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/bet_restriction_provider.h"
#include "client/features/slots/player/test/player_stage.h"
#include "client/features/slots/player/testing/scripted_player.h"

namespace qs::slots {
namespace {

constexpr std::int64_t kNoLimit = std::numeric_limits<std::int64_t>::max();

class BetsTest : public testing::Test {
 protected:
  // Goes through the factory without an HTTP request, so a bad response throws straight from here.
  std::shared_ptr<ISlotBetConfiguration> Build(const std::string& json = LoadResponseJson()) {
    return stage.Get<IBetConfigurationFactory>().Get(*ReadLoadResponse(json));
  }

  PlayerStage stage;
};

// Level 10 gives the limits 150 and 999, which the rungs narrow to 200 and 500. AllBets still
// lists the disabled 300 and the rungs outside the window, in the order of the response.
TEST_F(BetsTest, SearchesTheLadderWithinTheLevelsWindow) {
  stage.Account->Level.Set(10);
  const auto bets = Build();
  ASSERT_EQ(bets->MinBet(), 200);
  ASSERT_EQ(bets->MaxBet(), 500);
  EXPECT_EQ(bets->AllBets(), (std::vector<std::int64_t>{1000, 100, 300, 200, 500}));

  const struct {
    // AtMost and AtLeast ignore the window, while Closest stays inside it: asking for 100 finds
    // 100, 100 and 200. With no rung on the wanted side, both fall back to the lowest, so 5000
    // gives an AtLeast of 100.
    std::int64_t Asked, AtMost, AtLeast, Closest;
    // Index counts in AllBets, so 200 is at 3. EnabledIndex counts in the sorted enabled rungs and
    // belongs to AtLeast: 250 leads to 500, which is at 2.
    int Index, EnabledIndex;
  } cases[] = {
      {-1, 100, 100, 200, 3, 0},     {50, 100, 100, 200, 3, 0},    {100, 100, 100, 200, 3, 0},
      {199, 100, 200, 200, 3, 1},    {200, 200, 200, 200, 3, 1},   {250, 200, 500, 200, 3, 2},
      {300, 200, 500, 200, 3, 2},    {500, 500, 500, 500, 4, 2},   {501, 500, 1000, 500, 4, 3},
      {1000, 1000, 1000, 500, 4, 3}, {5000, 1000, 100, 500, 4, 0}, {kNoLimit, 1000, 100, 500, 4, 0},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Asked);
    EXPECT_EQ(bets->FindClosestBetLessOrEqual(each.Asked), each.AtMost);
    EXPECT_EQ(bets->FindClosestBetGreaterOrEqual(each.Asked), each.AtLeast);
    EXPECT_EQ(bets->FindClosestBet(each.Asked), each.Closest);
    EXPECT_EQ(bets->FindClosestBetIndex(each.Asked), each.Index);
    EXPECT_EQ(bets->FindEnabledClosestBetIndex(each.Asked), each.EnabledIndex);
    EXPECT_EQ(bets->GetLineBet(each.Asked), each.Closest / 10);
  }
  // Counts in the sorted enabled rungs; an index outside them is clamped to the nearer end.
  for (const auto& [index, bet] : {std::pair{-3, 100}, {0, 100}, {1, 200}, {2, 500}, {3, 1000}, {99, 1000}}) {
    EXPECT_EQ(bets->FindBetAtIndex(index), bet) << index;
  }
}

// Level 0 lies below the first entries, so no limit applies. From level 1 the highest bet is
// 2147483647, because that entry has no bet_value. An entry holds until the next one starts, so
// level 900 keeps the limits of level 20.
TEST_F(BetsTest, EachLevelGetsItsWindowAndNoBetLeavesIt) {
  const struct {
    int Level;
    std::int64_t Lowest, Highest, MinBet, MaxBet;
  } cases[] = {
      {0, 0, kNoLimit, 100, 1000}, {1, 100, 2147483647, 100, 1000}, {4, 100, 2147483647, 100, 1000},
      {5, 100, 999, 100, 500},     {9, 100, 999, 100, 500},         {10, 150, 999, 200, 500},
      {20, 150, 1000, 200, 1000},  {900, 150, 1000, 200, 1000},
  };
  const BetRestrictionProvider restrictions(ReadLoadResponse(LoadResponseJson())->BetRestrictions);
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Level);
    EXPECT_EQ(restrictions.GetMinBet(each.Level), each.Lowest);
    EXPECT_EQ(restrictions.GetMaxBet(each.Level), each.Highest);

    stage.Account->Level.Set(each.Level);
    const auto bets = Build();
    EXPECT_EQ(bets->MinBet(), each.MinBet);
    EXPECT_EQ(bets->MaxBet(), each.MaxBet);
    EXPECT_EQ(bets->TotalBet(), each.MinBet);
    for (std::int64_t asked = -50; asked <= 1100; asked += 50) {
      const std::int64_t bet = bets->FindClosestBet(asked);
      EXPECT_TRUE(bet >= each.MinBet && bet <= each.MaxBet && bet != 300) << asked;
      EXPECT_EQ(bets->AllBets().at(bets->FindClosestBetIndex(asked)), bet) << asked;
    }
  }
}

// The limits 250 and 450 enclose just the disabled 300. The minimum goes up to 500 and the maximum
// down to 200, so the two cross, and a search then answers with the maximum.
TEST_F(BetsTest, TheHighestBetWinsIfNoRungLiesBetweenTheLimits) {
  const auto bets = Build();
  bets->SetMinMaxBets(250, 450);
  EXPECT_EQ(bets->MinBet(), 500);
  EXPECT_EQ(bets->MaxBet(), 200);
  EXPECT_EQ(bets->FindClosestBet(0), 200);
  EXPECT_EQ(bets->FindClosestBet(1000), 200);
}

TEST_F(BetsTest, ChoosesTheStartingBet) {
  stage.Account->Level.Set(20);
  const struct {
    const char* AutoBet;
    std::int64_t Balance;
    // A desired bet wins over the auto bet and ignores the balance. An auto bet is cut to the
    // balance: 800 with 300 coins gives 200, as 300 is disabled. Both round down to a rung and
    // never go below the window's 200, even with no coins.
    std::optional<std::int64_t> Desired;
    std::int64_t Start;
  } cases[] = {
      {"null", 9000, {}, 200},  {"0", 9000, {}, 200},  {"-5", 9000, {}, 200},    {"800", 9000, {}, 500},
      {"800", 300, {}, 200},    {"800", 0, {}, 200},   {"7000", 9000, {}, 1000}, {"800", 0, 1000, 1000},
      {"null", 9000, 600, 500}, {"800", 9000, 1, 200},
  };
  for (const auto& each : cases) {
    stage.Account->Coins.Set(each.Balance);
    stage.Get<BetConfigurationFactory>().DesiredBet = each.Desired;
    EXPECT_EQ(Build(LoadResponseJson(std::string(R"("auto_bet_value":)") + each.AutoBet))->TotalBet(), each.Start)
        << "case " << &each - cases;
  }
}

// Both restriction lists must be present but may be empty, which leaves the whole ladder open. A
// level with neither bet_enabled nor bet_multiplier does not make a ladder.
TEST_F(BetsTest, RefusesAnIncompleteResponse) {
  for (const std::string& members : {
           kRestrictionsJson,
           kRestrictionsJson + R"(, "bet_levels": [{"bet_value": 100}])",
           kLadderJson,
           kLadderJson + R"(, "bet_restrictions": {"lowest_bets": []})",
           kLadderJson + R"(, "bet_restrictions": {"highest_bets": []})",
       }) {
    EXPECT_THROW(Build("{" + members + "}"), ArgumentException) << members;
  }
  EXPECT_EQ(Build("{" + kLadderJson + R"(, "bet_restrictions": {"highest_bets": [], "lowest_bets": []}})")->MaxBet(),
            1000);
}

TEST_F(BetsTest, StoresAReportedBetAsItIs) {
  const auto bets = Build();
  std::vector<std::int64_t> announced;
  // Captures a plain reference, since a copy of the shared pointer inside the configuration's own
  // event would keep it alive forever.
  bets->TotalBetChanged += [&announced, &ladder = *bets] { announced.push_back(ladder.TotalBet()); };

  // Moving the limits leaves the current bet of 100 alone, although it is now below the minimum,
  // and announces nothing.
  bets->SetMinMaxBets(200, 500);
  EXPECT_EQ(bets->TotalBet(), 100);
  bets->ReportCurrentTotalBet(7777);
  bets->ReportCurrentTotalBet(0);
  // The switch drops the reported 0 but not 1, which is no rung either.
  bets->DiscardInvalidBets = true;
  bets->ReportCurrentTotalBet(1);
  bets->ReportCurrentTotalBet(0);
  EXPECT_EQ(announced, (std::vector<std::int64_t>{7777, 0, 1}));
  EXPECT_EQ(bets->TotalBet(), 1);
}

TEST_F(BetsTest, ALevelUpMovesTheWindowOfTheOpenGame) {
  auto& service = stage.Get<IBetRestrictionsService>();
  const auto unlocks = [&](int level) {
    return std::pair(service.WillUnlockNewMinBetLevel(level), service.WillUnlockNewMaxBetLevel(level));
  };
  // Without an open game nothing can be unlocked, and UnlockNewLevel passes without an error.
  EXPECT_EQ(unlocks(20), std::pair(false, false));
  service.UnlockNewLevel(20);

  const auto bets = Build();
  stage.Player().SetSpecificPlayer(Make<ScriptedPlayer>(bets));
  EXPECT_EQ(unlocks(9), std::pair(false, false));
  EXPECT_EQ(unlocks(10), std::pair(true, false));
  EXPECT_EQ(unlocks(20), std::pair(true, true));

  // Unlike SetMinMaxBets, this lifts a bet that fell below the window, from 100 to 200. The
  // minimum for level 20 is then already reached, so just the maximum remains to be unlocked.
  service.UnlockNewLevel(10);
  EXPECT_EQ(bets->TotalBet(), 200);
  EXPECT_EQ(unlocks(20), std::pair(false, true));
  stage.Player().SetMaxBet();
  // At the top of the window an increase changes nothing; after level 20 the same call reaches
  // 1000.
  stage.Player().IncreaseBet();
  EXPECT_EQ(bets->TotalBet(), 500);
  service.UnlockNewLevel(20);
  stage.Player().IncreaseBet();
  EXPECT_EQ(bets->TotalBet(), 1000);

  Spawn(stage.Player().Destroy());
  EXPECT_EQ(unlocks(1), std::pair(false, false));
}

}  // namespace
}  // namespace qs::slots

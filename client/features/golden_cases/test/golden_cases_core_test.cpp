/*
 * Tests the board's ranking as a plain calculation, then the model and the commands in a running
 * client against a scripted backend. The board tests write most of their input as JSON and read it
 * with the API reader, so parsing is covered as well. The client tests set the backend's answers
 * first, start to the lobby, and then look at the model, the open views and the requests sent. A
 * changed answer takes effect only when the client asks again.
 */
#include "api/reward_chase/records.h"
#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "base/exception.h"
#include "base/text.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/utils/timing/time.h"
#include "client/features/golden_cases/test/golden_cases_fixture.h"

namespace qs::golden_cases {
namespace {

using views::ViewDefinitions;

// Puts the jackpot first and the prizes in the order given, so that the sorting is left to the
// code under test.
GoldenCasesDto BoardOf(const std::vector<std::int64_t>& prizes, std::int64_t jackpot) {
  JsonArray rewards{JsonObject{{"is_premium", true}, {"reward", JsonObject{{"type", "coins"}, {"value", jackpot}}}}};
  for (const std::int64_t each : prizes) {
    rewards.push_back(JsonObject{{"reward", JsonObject{{"type", "coins"}, {"value", each}}}});
  }
  return GoldenCasesDto::Of(
      *api::Read<api::reward_chase::ChaseReward>(Json(JsonObject{{"rewards", rewards}}).ToString()));
}

// "100 Lowest" and so on, one for each case.
std::string Describe(const GoldenCasesDto& board) {
  // Indexed by the rank's numeric value, so the strings have to stay in the order of the enum.
  static constexpr const char* kRanks[] = {"", " lowest", " 2nd lowest", " highest", " 2nd highest", " jackpot"};
  std::vector<std::string> cases;
  for (const auto& each : board.Cases) {
    cases.push_back(std::to_string(each.RewardAmount) + kRanks[static_cast<int>(each.ItemRank)]);
  }
  return Join(cases, ", ");
}

// Seven prizes and a jackpot make eight cases. Three prizes get five jackpots to reach eight,
// whereas nine prizes and a jackpot stay ten. In that row both prizes of 900 equal the jackpot and
// rank as one, so 200 is the second lowest and no case is the highest.
TEST(GoldenCasesBoardTest, RanksThePrizesAndFillsUpWithTheJackpot) {
  const struct {
    std::vector<std::int64_t> Prizes;
    std::int64_t Jackpot;
    const char* Board;
  } cases[] = {
      {{700, 100, 200, 300, 500, 400, 600},
       5000,
       "100 lowest, 200 2nd lowest, 300, 400, 500, 600 2nd highest, 700 highest, 5000 jackpot"},
      {{100, 200, 300},
       1000,
       "100 lowest, 200 2nd lowest, 300 highest, 1000 jackpot, 1000 jackpot, 1000 jackpot, 1000 jackpot, 1000 jackpot"},
      {{100, 100, 900, 100, 900, 200, 100, 100, 100},
       900,
       "100 lowest, 100 lowest, 100 lowest, 100 lowest, 100 lowest, 100 lowest, 200 2nd lowest, 900 jackpot, "
       "900 jackpot, 900 jackpot"},
      {{}, 900, "900, 900 jackpot, 900 jackpot, 900 jackpot, 900 jackpot, 900 jackpot, 900 jackpot, 900 jackpot"},
  };
  for (const auto& each : cases) {
    const GoldenCasesDto board = BoardOf(each.Prizes, each.Jackpot);
    EXPECT_EQ(Describe(board), each.Board);
    // The last id equals the number of cases, as it does when ids count up from 1.
    EXPECT_EQ(board.Cases.back().Id, std::ssize(board.Cases));
  }
  // A single reward with nothing in it is refused with an exception, not turned into a board.
  EXPECT_THROW(GoldenCasesDto::Of(api::reward_chase::ChaseReward{.Rewards = {{}}}), InvalidOperationException);
}

TEST(GoldenCasesBoardTest, RanksAPrizeThatTheNextStageNoLongerHas) {
  const auto rankOf = [](const GoldenCasesDto& board, std::int64_t amount, const char* source = "reward_chase") {
    const Json prize(JsonObject{{"source", source}, {"item", JsonObject{{"type", "coins"}, {"value", amount}}}});
    return board.RankOf(*api::Read<api::shared::UncollectedReward>(prize.ToString()));
  };
  using enum GoldenCaseItemRank;
  const GoldenCasesDto next = BoardOf({200, 300, 400, 600, 700}, 5000);
  // Only 300 is on the board, so the others take a rank from their neighbours: 250 lies between
  // 200 and 300 and becomes second lowest, 500 between 400 and 600 gets the default, and 650
  // between 600 and 700 becomes second highest. Amounts beyond either end take the rank of that
  // end.
  const std::pair<std::int64_t, GoldenCaseItemRank> cases[] = {
      {100, Lowest}, {250, SecondLowest}, {500, Default}, {650, SecondHighest}, {800, Highest}, {300, SecondLowest}};
  for (const auto& [amount, rank] : cases) EXPECT_EQ(rankOf(next, amount), rank) << amount;
  // The source decides here: 4000 is not the jackpot's 5000, and by its amount alone it would just
  // be above 700.
  EXPECT_EQ(rankOf(next, 4000, "reward_chase_premium"), Jackpot);
  EXPECT_EQ(rankOf({}, 100), Default) << "the chase is gone";
}

class GoldenCasesCoreTest : public GoldenCasesFixture {};

TEST_F(GoldenCasesCoreTest, OpensTheScreenWhileTheChaseRuns) {
  StartWithChase();
  // The backend's end is 12:00, and the grace time of 300 seconds takes five minutes off it.
  EXPECT_EQ(Get<app::IServerTimeProvider>().Time().Now() + Model().FeatureCountdown(),
            DateTime::ParseIso("2100-01-01T11:55:00Z"));
  Open();
  EXPECT_TRUE(IsOpen(*ViewDefinitions::GoldenCasesMainView));
  EXPECT_EQ(Logged("feature_view_clicked").size(), 1u);
}

TEST_F(GoldenCasesCoreTest, SaysThatTheChaseIsOver) {
  // This end lies before the fixture's clock in 2026, so the chase is over at the first fetch.
  OfferUntil("2001-01-01T12:00:00Z");
  StartWithChase();
  EXPECT_TRUE(Model().IsExpired());
  Open();
  EXPECT_TRUE(IsOpen(*ViewDefinitions::GoldenCasesExpiredPopupView));
  EXPECT_EQ(Logged("feature_view_clicked").size(), 0u);
}

TEST_F(GoldenCasesCoreTest, LeadsBackToABoughtStageOfAnEndedChase) {
  OfferUntil("2001-01-01T12:00:00Z");
  // The held item makes the difference to the test before: the ended chase now leads to the board
  // and not to the expired popup.
  Hold(kKey);
  StartWithChase();
  WaitForView(*ViewDefinitions::GoldenCasesResumptionPopupView);
  Tap("GoldenCasesResumptionPopupView/_proceedButton");
  WaitForView(*ViewDefinitions::GoldenCasesMainView);
  EXPECT_TRUE(Model().CaseSelectionPending());
}

TEST_F(GoldenCasesCoreTest, TriesOncePerVisitToResumeWithoutItsBundle) {
  Hold(kKey);
  // Has to come before the start, because it takes back the entry made by the fixture's
  // constructor.
  Bundles->Bundles.clear();
  StartWithChase();
  // Leaves time for further attempts, which would push the number of requests past two.
  Wait(5);
  EXPECT_FALSE(IsOpen(*ViewDefinitions::GoldenCasesResumptionPopupView));
  EXPECT_FALSE(Get<app::IUIStateModel>().GetActiveStatus(app::UIState::ShowingLoadingPanel));
  EXPECT_THAT(Bundles->Requested, testing::Contains("goldencases/goldencases").Times(2))
      << "at the start, and to resume";
}

TEST_F(GoldenCasesCoreTest, PlaysAStageOnceAndKeepsThePrize) {
  Hold(kKey);
  StartWithChase();
  WaitForView(*ViewDefinitions::GoldenCasesResumptionPopupView);

  // The list of items can't be fetched afterwards.
  Backend().Answer("POST /api/game_updates", {.Status = 400});
  // On the backend before the collecting call, so that a fetch of the unclaimed prizes can find
  // it.
  HoldPrizes("[" + std::string(kPrize) + "]");
  // Chase 7 at stage 3, as in the fixture's offer.
  const auto collected = Model().CollectRewardChase(7, 3);
  WaitUntil([&] { return collected.IsDone(); });
  EXPECT_THAT(Backend().Sent(kCollect), testing::SizeIs(1));
  EXPECT_FALSE(Model().CaseSelectionPending()) << "the item is used up";
  WaitUntil([&] { return Model().CaseRevealPending(); });
  EXPECT_EQ(Model().PendingReward()->UncollectedRewardId, 5);

  // Besides emptying the player's items, this replaces the failing answer to the game updates, so
  // the restarted client gets a normal one.
  Hold("[]");
  HoldPrizes("[]");
  // The new account has no item, no prize and no chase, so whatever the model still showed would
  // be left over from the old one.
  InitData["user"] = JsonObject{{"game_account_id", "another"}};
  Backend().Answer(kGet, {.Body = "{}"});
  Restart();
  WaitForLobby();
  Wait(2);
  EXPECT_FALSE(Model().ResumptionPending());
  EXPECT_FALSE(Model().GoldenCasesData()) << "it was the former account's";
}

}  // namespace
}  // namespace qs::golden_cases

/*
 * Tests the jackpot model on its own: how shown values climb between polls, which tiers a bet
 * selects, and how templates, games and wins are stored. Templates are read from JSON and share
 * the model's ticker updater, whose clock drives the climb. UpdateTickers brings in new values,
 * SetLastUpdateTime restarts the clock, and the tests move a staged clock instead of waiting. A
 * last test counts memory allocations while many climbing tiers are read.
 */
#include "client/features/jackpots/impl/jackpots_model.h"

#include <gmock/gmock.h>

#include "base/format.h"
#include "base/text.h"
#include "client/features/jackpots/testing/climbing_jackpots.h"
#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"

namespace qs::jackpots {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Bet = std::optional<std::int64_t>;

// "Grand x5, Mini"
std::string TextOf(const JackpotTierList& tiers) {
  std::vector<std::string> names;
  for (const auto& each : tiers) {
    // A multiplier of 1 is left out, so plain names in the expectations mean unscaled tiers.
    names.push_back(each->Multiplier() == 1 ? each->Name() : Format("{0} x{1}", each->Name(), each->Multiplier()));
  }
  return Join(names, ", ");
}

class JackpotsModelTest : public testing::Test {
 protected:
  JackpotsModelTest() {
    ticker.SetUpdateInterval(TimeSpan::FromSeconds(10));
    model->TickersUpdated += [this] { ++updates; };
  }

  // The updater must be the model's own, since the clock that Poll restarts belongs to it.
  std::shared_ptr<JackpotV1Template> AddV1(const std::string& json) {
    const auto made = std::make_shared<JackpotV1Template>(*api::Read<api::jackpots::JackpotTemplateV1>(json),
                                                          model->TickersUpdater());
    model->AddTemplate(made);
    return made;
  }
  std::shared_ptr<JackpotV2Template> AddV2(const std::string& json) {
    const auto made = std::make_shared<JackpotV2Template>(*api::Read<api::jackpots::JackpotTemplateV2>(json),
                                                          model->TickersUpdater());
    model->AddTemplate(made);
    return made;
  }
  // The only tier of template 1.
  std::shared_ptr<JackpotTier> AddTier(const std::string& type = "wap") {
    // Against the maximum of 1000000, A is reached at 500000 and both B and C at 800000. D is an
    // amount, there to show that it is passed over.
    return AddV1(R"({"id": 1, "jackpot_template_type": "wap", "jackpot_tiers": [
                       {"starting_fund_from": 200000, "max_jackpot_amount": 1000000, "tier_type": ")" +
                 type + R"("}], "notification_thresholds": [
                       {"threshold_name": "A", "threshold_type": "percentage", "threshold_percentage": 50},
                       {"threshold_name": "B", "threshold_type": "percentage", "threshold_percentage": 80},
                       {"threshold_name": "C", "threshold_type": "percentage", "threshold_percentage": 80},
                       {"threshold_name": "D", "threshold_type": "amount", "threshold_amount": 81}]})")
        ->FindTier(0);
  }

  // The nested keys are template 1, bracket 0 and position 0. The default stamp is the same for
  // each push, and equal stamps are accepted, so repeated pushes apply.
  void Push(std::int64_t value, DateTime stamp = {}) { model->UpdateTickers({{1, {{0, {{0, value}}}}}}, stamp); }
  // Unlike Push alone, this also restarts the climb, as a finished poll does.
  void Poll(std::int64_t value) {
    Push(value);
    ticker.SetLastUpdateTime();
  }
  void Pass(double seconds) { stage.Clock().Advance(TimeSpan::FromSeconds(seconds)); }

  Stage stage;
  const std::shared_ptr<JackpotsModel> model = Make<JackpotsModel>();
  // Refers to an object obtained from the model, so it must stay declared after it: members are
  // initialised in this order.
  JackpotTickerUpdater& ticker = *model->TickersUpdater();
  int updates = 0;
};

TEST_F(JackpotsModelTest, ClimbsFromTheStartingFundAndThenFromTheShownValue) {
  const auto tier = AddTier();
  EXPECT_FALSE(tier->IsInitialised());
  Poll(1'000'000);
  EXPECT_TRUE(tier->IsInitialised());
  EXPECT_EQ(tier->TickerValue(), 200'000);
  // With an interval of 10 seconds the climb lasts 15, so this is half way: 200000 plus half of
  // 800000 gives 600000.
  Pass(7.5);
  EXPECT_EQ(ticker.SecondsLeftToUpdate(), TimeSpan::FromSeconds(7.5));
  EXPECT_EQ(tier->TickerValue(), 600'000);
  EXPECT_EQ(ScalableTier(tier, 3).TickerValue(), 1'800'000);

  // The next climb starts from the shown 600000, not from the previous target of 1000000, so the
  // number does not jump.
  Poll(1'400'000);
  EXPECT_EQ(tier->TickerValue(), 600'000);
  EXPECT_EQ(tier->PreviousValue(), 1'000'000);
  Pass(7.5);
  EXPECT_EQ(tier->TickerValue(), 1'000'000);
  // The start moves to the shown 1000000, and half of the remaining 1000000 is added at once.
  Push(2'000'000);  // keeps the running clock, which is half way
  EXPECT_EQ(tier->TickerValue(), 1'500'000);
  Pass(100);
  EXPECT_EQ(tier->TickerValue(), 2'000'000);
  EXPECT_EQ(ticker.SecondsLeftToUpdate(), TimeSpan());

  // A value below the shown one is taken immediately; the display does not climb down.
  Poll(250'000);
  EXPECT_EQ(tier->TickerValue(), 250'000);
}

TEST_F(JackpotsModelTest, ChoosesWhereTheFirstClimbStarts) {
  const struct {
    const char* Type;
    int Percent;
    std::optional<std::int64_t> Fund;
    // The fund in the update replaces the template's 200000. With 90 percent the climb starts at
    // 900000, as that is above the fund, and a fund of 5000000 is cut to the value. The types sap
    // and fixed show the full value at once, but Fixed with a capital is not recognised as such
    // and starts from the template's fund.
    std::int64_t Shown;
  } cases[] = {
      {"wap", 0, 300'000, 300'000}, {"wap", 90, 300'000, 900'000}, {"wap", 0, 5'000'000, 1'000'000},
      {"sap", 90, {}, 1'000'000},   {"fixed", 0, {}, 1'000'000},   {"Fixed", 0, {}, 200'000},
  };
  for (const auto& each : cases) {
    // AddTier uses the same template id each time, and a second template with that id would be
    // ignored.
    model->Clear();
    const auto tier = AddTier(each.Type);
    ticker.SetJackpotsInitialAmountPercent(each.Percent);
    model->UpdateTickers({{1, {{0, {{0, 1'000'000, each.Fund}}}}}}, {});
    ticker.SetLastUpdateTime();
    EXPECT_EQ(tier->TickerValue(), each.Shown) << &each - cases;
  }
}

TEST_F(JackpotsModelTest, ClimbsInSinglePrecisionAndSurvivesExtremes) {
  const auto tier = AddTier();
  Push(200'000 + 16'777'217);  // no poll yet, so the climb is over; the range is one more than a float can hold
  EXPECT_EQ(tier->TickerValue(), 200'000 + 16'777'216);

  Poll(50'000'000);
  // Now the last poll lies in the future. The climb then counts as not begun and shows the value
  // it starts from.
  stage.Clock().Set(DateTime::kMin);
  EXPECT_EQ(tier->TickerValue(), 200'000 + 16'777'216);

  // The sanitizer fails the test if any of these overflows.
  stage.Clock().Set(DateTime::kMax);
  // The step from the lowest to the highest value is wider than 64 bits can hold, and so is the
  // highest value times 7.
  for (const std::int64_t value : {INT64_MIN, INT64_MAX, std::int64_t{1}, INT64_MAX}) {
    Push(value);
    const ScalableTier scaled(tier, 7);
    tier->TickerValue(), scaled.TickerValue(), scaled.CurrentValue(), scaled.PreviousValue();
    EXPECT_EQ(tier->CurrentValue(), value);
  }
}

TEST_F(JackpotsModelTest, FollowsTheHighestPercentageThreshold) {
  const auto tier = AddTier();
  // At 850000 both B and C are reached, and the first of the two equal percentages wins. A fall to
  // 400000 takes the threshold away again.
  for (const auto& [value, name] : {std::pair{499'999, ""}, {500'000, "A"}, {850'000, "B"}, {400'000, ""}}) {
    Push(value);
    EXPECT_EQ(tier->CurrentNotificationThreshold().value_or(NotificationThreshold()).Name, name) << value;
  }
}

TEST_F(JackpotsModelTest, IgnoresOlderValuesAndUnknownTemplates) {
  const auto tier = AddTier();
  const DateTime now = DateTime::UtcNow();
  // Runs after the fixture's own handler, so updates is already counted. During the first event
  // the model is not ready yet; by the second it is.
  model->TickersUpdated += [this] { EXPECT_EQ(model->JackpotsReady(), updates > 1); };
  Push(1, now);
  // The same stamp is not older, so this value applies. The next two are older, the second because
  // it has the default stamp.
  Push(2, now);
  Push(3, now - TimeSpan::FromSeconds(1));
  Push(4);
  // Neither template 9 nor position 7 exists, so no tier changes and no event is raised.
  model->UpdateTickers({{9, {{0, {{0, 5}}}}}, {1, {{0, {{7, 5}}}}}}, now);
  EXPECT_EQ(tier->CurrentValue(), 2);
  EXPECT_EQ(updates, 2);

  model->Clear();
  EXPECT_FALSE(model->JackpotsReady());
  // An update without values is enough to make the model ready.
  model->UpdateTickers({}, now);
  EXPECT_TRUE(model->JackpotsReady());
}

TEST_F(JackpotsModelTest, BuildsTheTiersOfEachKindOfVersion1Template) {
  const std::string members = R"(, "qualifying_bet": 5,
      "jackpot_tiers": [{"tier_position": 2, "tier_name": "First", "tier_type": "sap", "qualifying_bet": 6},
                        {"tier_position": 2, "tier_name": "Second"}],
      "multitiers": [{"tier_position": 1, "tier_name": "Multi", "multitiered_type": "wap", "qualifying_bet": 7}]})";
  // The first three kinds read jackpot_tiers and keep the first tier at position 2. The kind
  // multi_tier reads multitiers, and single makes one tier from the template itself, with its
  // qualifying bet of 5. An unknown kind, here by its capital letter, gets no tiers.
  for (const auto& [kind, expected] : {std::pair{"wap", "First sap 2 6"},
                                       {"sap", "First sap 2 6"},
                                       {"fixed", "First sap 2 6"},
                                       {"multi_tier", "Multi wap 1 7"},
                                       {"single", "single single 0 5"},
                                       {"Wap", ""}}) {
    // These templates share the default id, so the previous one has to go first.
    model->Clear();
    const auto game =
        model->GetJackpotGameByTemplate(AddV1(R"({"jackpot_template_type": ")" + std::string(kind) + '"' + members));
    std::string text;
    for (const auto& each : game->GetTiers()) {
      text += Format("{0} {1} {2} {3}", each->Name(), each->Type(), each->Position(), each->QualifyingBet());
    }
    EXPECT_EQ(text, expected) << kind;
    EXPECT_TRUE(game->HasTiers());
  }
}

TEST_F(JackpotsModelTest, SelectsVersion1TiersByMinimumWager) {
  AddV1(R"({"id": 1, "jackpot_template_type": "wap", "min_wager": 100, "scalable": true, "jackpot_tiers": [
      {"tier_position": 2, "tier_name": "A2", "qualifying_bet": 600}, {"tier_position": 1, "tier_name": "A1"}]})");
  AddV1(R"({"id": 2, "jackpot_template_type": "sap", "min_wager": 1000, "jackpot_tiers": [
      {"tier_position": 0, "tier_name": "B0"}, {"tier_position": 1, "tier_name": "B1"}]})");
  AddV2(R"({"id": 3})");
  const std::map<std::int64_t, std::int64_t> multipliers{{500, 5}, {700, 2}};
  // Id 9 is unknown and 3 is a version 2 template, so both are left out of the version 1 game.
  const auto game = model->GetOrCreateJackpotGame(7, {{1, multipliers}, {9}, {3}, {2, multipliers}});
  EXPECT_THAT(game->TemplateIds(), ElementsAre(1, 2));
  EXPECT_THAT(game->Types(), ElementsAre("wap", "sap"));
  // The template with the highest minimum wager that the bet reaches comes first, and the other
  // fills the positions still free. Bet 100 takes A1 and A2 from template 1 and B0 from template
  // 2, while B1 loses position 1 to A1. A bet of 10 reaches neither minimum and no bet is given in
  // the last case, so both start with template 2. Multipliers need an exact bet and a scalable
  // template, so the B tiers stay plain.
  for (const auto& [bet, tiers] : {std::pair<Bet, const char*>{10, "B0, B1, A2"},
                                   {100, "A1, A2, B0"},
                                   {500, "A1 x5, A2 x5, B0"},
                                   {1000, "B0, B1, A2"},
                                   {std::nullopt, "B0, B1, A2 x5"}}) {
    EXPECT_EQ(TextOf(game->GetTiers(bet)), tiers) << bet.value_or(-1);
  }
  // A2 needs a bet of 600 and drops out.
  EXPECT_EQ(TextOf(game->GetQualifiedTiers(500)), "A1 x5, B0");
  EXPECT_EQ(game->GetTiers(100), game->GetTiers(100));
  // Scaled tiers are made anew on each call, so two results are not equal, unlike the plain ones
  // above.
  EXPECT_NE(game->GetTiers(500), game->GetTiers(500));

  // An id that exists returns its game, whatever templates are passed.
  EXPECT_EQ(model->GetOrCreateJackpotGame(7, {}), game);
  // With no usable version 1 template there is no game, and nothing is stored under the id.
  EXPECT_EQ(model->GetOrCreateJackpotGame(8, {{3}, {9}}), nullptr);
  EXPECT_THROW(model->GetOrCreateJackpotGame(8, {{1}, {1}}), ArgumentException);
  EXPECT_EQ(model->TryGetGame(8), nullptr);

  model->Clear();
  EXPECT_EQ(model->TryGetGame(7), nullptr);
  // A game keeps its templates alive, so a caller that still holds it can go on reading after
  // Clear.
  EXPECT_EQ(TextOf(game->GetTiers(100)), "A1, A2, B0");
}

TEST_F(JackpotsModelTest, SelectsVersion2TiersByBracket) {
  const auto jackpot = AddV2(R"({"id": 1, "brackets": [
      {"wager_from": 10, "wager_to": 100, "jackpot_tiers": [
          {"position": 1, "tier_name": "A1", "qualifying_bet": 51}, {"position": 0, "tier_name": "A0"}]},
      {"wager_from": 100, "wager_to": 1000, "jackpot_tiers": [{"tier_name": "B0"}]}]})");
  const auto multipliers = api::Read<api::jackpots::JackpotGameV2>(R"({"scalable_multipliers": [
      {"bet_level": 500, "tiers_multipliers": [{"tier_position": 0, "multiplier": 4}]},
      {"bet_level": 500, "tiers_multipliers": [{"tier_position": 0, "multiplier": 9}]},
      {"bet_level": 50, "tiers_multipliers": [{"tier_position": 0, "multiplier": 6}]}]})");
  const JackpotV2Game game(7, jackpot, {multipliers->ScalableMultipliers});
  // Bets outside the brackets, and no bet, use the last bracket. At 100, where the two brackets
  // meet, the first wins. Tiers are sorted by position, and of the two entries for bet level 500
  // the first counts, hence x4 and not x9.
  for (const auto& [bet, tiers] : {std::pair<Bet, const char*>{9, "B0"},
                                   {10, "A0, A1"},
                                   {50, "A0 x6, A1"},
                                   {100, "A0, A1"},
                                   {500, "B0 x4"},
                                   {5000, "B0"},
                                   {std::nullopt, "B0 x4"}}) {
    EXPECT_EQ(TextOf(game.GetTiers(bet)), tiers) << bet.value_or(-1);
  }
  // A1 needs 51, one more than the bet.
  EXPECT_EQ(TextOf(game.GetQualifiedTiers(50)), "A0");

  const auto empty = model->GetJackpotGameByTemplate(AddV2(R"({"id": 2})"));
  EXPECT_FALSE(empty->HasTiers());
  EXPECT_THAT(empty->GetTiers(50), IsEmpty());
  EXPECT_THAT(empty->GetQualifiedTiers(50), IsEmpty());
}

TEST_F(JackpotsModelTest, SkipsPositionsThatFitNothing) {
  // The first two tiers both have the default position 0, and the first is kept. Positions 4 and
  // -1 are dropped.
  const auto game = model->GetJackpotGameByTemplate(AddV2(R"({"id": 1, "brackets": [{"jackpot_tiers": [
      {"tier_name": "Kept"}, {"tier_name": "Repeated"}, {"position": 4}, {"position": -1}]}]})"));
  ASSERT_EQ(TextOf(game->GetTiers()), "Kept");

  // Unknown brackets and positions are skipped without stopping the rest. Position 0 comes twice,
  // and its first value, 77, is used.
  model->UpdateTickers({{1, {{-1, {{0, 1}}}, {0, {{-2, 1}, {1, 1}, {4, 1}, {0, 77}, {0, 1}}}, {1, {{0, 1}}}}}}, {});
  EXPECT_EQ(game->GetTiers()[0]->CurrentValue(), 77);
}

TEST_F(JackpotsModelTest, KeepsTheFirstTemplateAndGameOfAnId) {
  const auto first = AddV2(R"({"id": 5})");
  const auto second = AddV2(R"({"id": 5})");
  // The list is refused as a whole, and the template that was there before remains.
  EXPECT_THROW(model->SetTemplates({second, first}), ArgumentException);
  EXPECT_THAT(model->JackpotTemplates(), ElementsAre(first));

  const auto game = model->GetJackpotGameByTemplate(first);
  model->AddJackpotGame(game);
  // A game made from a template takes the template's id, so this one collides with the first and
  // is ignored.
  model->AddJackpotGame(model->GetJackpotGameByTemplate(second));
  EXPECT_EQ(model->TryGetGame(5), game);
}

TEST_F(JackpotsModelTest, HoldsEachWinOnce) {
  const auto win = [](int id) { return std::make_shared<JackpotWin>(JackpotWin{id}); };
  int raised = 0;
  model->UserWinsUpdated += [&] { ++raised; };
  // A reference to the live list, so it shows later changes without being fetched again.
  const JackpotWinList& live = model->UncollectedWins();
  model->AddJackpotWins({win(8)});
  // Win 7 is added once and 8 is already there, so the event is raised once for this call. The
  // next call adds nothing and raises none.
  model->AddJackpotWins({win(7), win(7), win(8)});
  model->AddJackpotWins({win(7)});
  EXPECT_EQ(live.size(), 2u);
  EXPECT_TRUE(model->TryConsumeJackpotWin(8));
  EXPECT_FALSE(model->TryConsumeJackpotWin(8));
  EXPECT_EQ(live.at(0)->Id, 7);
  // Two calls added something; consuming a win does not raise the event.
  EXPECT_EQ(raised, 2);
}

#if __has_feature(address_sanitizer)
// The sanitizer's runtime provides this function; the result is not zero if the hooks were
// installed.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, std::size_t),
                                                         void (*)(const volatile void*));

TEST_F(JackpotsModelTest, ReadsAThousandClimbingTiersWithoutAllocating) {
  // Counts per thread, so that allocations made by other threads do not disturb the result.
  static thread_local int allocations = 0;
  // The static variable installs the hooks once per process, even if the test is repeated. The
  // lambdas capture nothing, which lets them serve as plain function pointers.
  static const int isCounting = __sanitizer_install_malloc_and_free_hooks(
      [](const volatile void*, std::size_t) { ++allocations; }, [](const volatile void*) {});
  const ClimbingJackpots jackpots(1000);
  // Creating the jackpots must have been counted; otherwise the zero below would prove nothing.
  ASSERT_TRUE(isCounting && allocations > 0);
  ASSERT_EQ(jackpots.Tiers.size(), 1000u);

  Pass(60);
  allocations = 0;
  const std::int64_t earlier = jackpots.ReadFrame();
  Pass(60);
  const std::int64_t later = jackpots.ReadFrame();
  // Copied before the checks, so that allocations made by the test macros are not counted.
  const int counted = allocations;
  EXPECT_EQ(counted, 0);
  // The sum has to grow, which shows that the tiers were still climbing while they were read.
  EXPECT_GT(later, earlier);
}
#endif

}  // namespace
}  // namespace qs::jackpots

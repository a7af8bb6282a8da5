/*
 * Opens tooltip items on a test stage, configures them for a few bets, then moves the bet and
 * checks what the player would see. The currency case reads its settings from JSON and follows one
 * bar and its amount. The orb cases share a fixture that builds the settings from a short list and
 * turns marks and icons into strings, so that one table row holds the expected state. UpdateBet
 * runs repeatedly on the same item, so anything left over from the bet before would show.
 */
#include <gmock/gmock.h>

#include "api/runtime/reader.h"
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_currency_tooltip_item.h"
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_orb_tooltip_item.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::zarnel {
namespace {

using api::event_settings_tooltip::EventSettingTooltip;
using testing::ElementsAre;

TEST(SpinToWinTooltip, ShowsHowFarTheBetIsOnTheWayToMoreCurrency) {
  views::ViewStage stage;
  auto& item = stage.Open<SpinToWinCurrencyTooltipItem>();
  item.CurrencyType = api::event_settings_tooltip::RewardTooltipEnum::Zarnel;
  item.ConfigureTooltip(*api::Read<EventSettingTooltip>(R"({"actions": [
      {"action_trigger_argument": {"relational_operator": ">="}, "rewards": [{"type": "zarnel", "values": [
          {"bet_value": 100, "calculated_value": 2.5}, {"bet_value": 200, "calculated_value": 1200},
          {"bet_value": 400, "calculated_value": 900}]}]}]})"),
                        200, {});
  EXPECT_EQ(item.Separator->Progress(), 0.25f);
  // The lowest rewarded bet, 100, sits at the separator, and the three bets divide the remaining
  // 0.75: 200 is at 0.25 + 1/3 * 0.75 = 0.5. Below them, 50 gives 50 / 100 * 0.25 = 0.125. The bet
  // 300 has no entry, so its 0.75 is clamped to 0.25.
  const struct {
    std::int64_t Bet;
    float Position;
    const char* Amount;  // nullptr if the bet wins none
  } cases[] = {
      {200, 0.5f, "1,200"}, {100, 0.25f, "3"}, {400, 0.75f, "900"}, {50, 0.125f, nullptr}, {300, 0.25f, nullptr},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Bet);
    item.UpdateBet(each.Bet);
    EXPECT_FLOAT_EQ(item.BetProgress->Progress(), each.Position);
    EXPECT_EQ(item.Amount->Owner().IsActive(), each.Amount != nullptr);
    if (each.Amount) EXPECT_EQ(item.Amount->GetText(), each.Amount);
    EXPECT_EQ(item.SeparatorUnlocked->IsActive(), each.Amount != nullptr);
    EXPECT_NE(item.SeparatorLocked->IsActive(), each.Amount != nullptr);
    EXPECT_NE(item.LockedHighlight->IsActive(), each.Amount != nullptr);
    EXPECT_FALSE(item.MaxRewardHighlight->IsActive());
  }
}

class SpinToWinOrbTooltip : public testing::Test {
 protected:
  // Each entry is how many orbs one bet wins, and of which kinds. The bets are 100, 200, 300 and so on.
  void Configure(const std::vector<std::pair<int, std::vector<const char*>>>& orbsOfBets) {
    // The kinds are set before ConfigureTooltip runs, and their order here is the order of the
    // pairs in Icons.
    _item->OrbItems[0]->OrbType = "silver";
    _item->OrbItems[1]->OrbType = "gold";
    const auto tooltip = std::make_shared<EventSettingTooltip>();
    std::vector<std::int64_t> bets{50};
    for (const auto& [quantity, packs] : orbsOfBets) {
      using namespace api::event_settings_tooltip;
      // The list starts with 50, so its size is 1 at the first entry, which gives 100.
      const std::int64_t bet = 100 * std::ssize(bets);
      bets.push_back(bet);
      RewardTooltip reward;
      for (const char* each : packs)
        reward.RewardPacks.push_back(std::make_shared<RewardPack>(RewardPack{each, quantity}));
      const std::string text = std::to_string(bet);
      tooltip->Actions.push_back(std::make_shared<EventAction>(
          EventAction{.ActionTriggerArgument = std::make_shared<ActionTriggerArgument>(
                          ActionTriggerArgument{.RelationalOperator = "BETWEEN", .Values = {text, text}}),
                      .Rewards = {std::make_shared<RewardTooltip>(reward)}}));
    }
    // The item starts at 50, a bet in the list that no action covers, so it begins without a
    // reward.
    _item->ConfigureTooltip(*tooltip, 50, bets);
  }

  // The marks on the bar, with the active one in brackets.
  std::vector<std::string> Marks() {
    std::vector<std::string> marks;
    for (auto* each : Bar().IndicatorParent->GetAllInChildren<SpinToWinNextGenProgressIndicatorItem>()) {
      const std::string text = each->MultiplierTexts[0]->GetText();
      marks.push_back(each->ActiveVersion->IsActive() ? "[" + text + "]" : text);
    }
    return marks;
  }
  std::string Icons() {
    std::string icons;
    for (const auto& each : _item->OrbItems) {
      // Two characters for each orb: H or O for its info icon, with H first if both are active,
      // then + if it is enabled. Silver alone reads "O+--".
      icons += each->HighChanceInfoIcon->IsActive() ? 'H' : each->OnlyInfoIcon->IsActive() ? 'O' : '-';
      icons += each->EnabledIcon->IsActive() ? '+' : '-';
      EXPECT_EQ(each->FireVfx->IsActive(), each->HighChanceInfoIcon->IsActive() || each->OnlyInfoIcon->IsActive());
    }
    return icons;
  }
  // Looks the item up at each call, so it follows a MultiplierItem that a test has replaced.
  SpinToWinOrbMultiplierItem& Bar() { return *_item->MultiplierItem; }

  Stage _stage;
  // Members are initialised in order of declaration, so _stage has to stay above this one.
  const Handle<SpinToWinOrbTooltipItem> _item = &_stage.Open<SpinToWinOrbTooltipItem>();
};

TEST_F(SpinToWinOrbTooltip, FollowsTheBetUpToTheMostOrbs) {
  Configure({{1, {"silver"}}, {2, {"gold", "silver"}}, {3, {"gold"}}, {3, {"unknown", "gold"}}});
  std::vector<float> places;
  for (auto* each : Bar().IndicatorParent->GetAllInChildren<SpinToWinNextGenProgressIndicatorItem>()) {
    places.push_back(each->Place->Progress());
    // The place is already added, so a size of 2 means the middle one of the three marks.
    EXPECT_EQ(each->SeparatorLines[0]->IsActive(), places.size() == 2) << "not at the ends";
  }
  EXPECT_THAT(places, ElementsAre(0.01f, 0.5f, 1));

  // The bets 300 and 400 both win 3 orbs, so the bar is full at 300 and stays there for 400 and
  // 5000. The kind "unknown" matches neither orb item and changes no icon.
  const struct {
    std::int64_t Bet;
    float Position;
    std::vector<std::string> Marks;
    const char* Icons;
  } cases[] = {
      {50, 0, {"x1", "x2", "x3"}, "----"},       {100, 0, {"[x1]", "x2", "x3"}, "O+--"},
      {200, 0.5f, {"x1", "[x2]", "x3"}, "-+H+"}, {300, 1, {"x1", "x2", "[x3]"}, "--O+"},
      {400, 1, {"x1", "x2", "[x3]"}, "--O+"},    {5000, 1, {"x1", "x2", "[x3]"}, "--O+"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Bet);
    _item->UpdateBet(each.Bet);
    EXPECT_EQ(Bar().BetProgress->Progress(), each.Position);
    EXPECT_EQ(Bar().MaxGlow->IsActive(), each.Position == 1);
    EXPECT_EQ(Bar().MaxMultiplierText->IsActive(), each.Position == 1);
    EXPECT_NE(Bar().MultiplierText->IsActive(), each.Position == 1);
    EXPECT_EQ(Marks(), each.Marks);
    EXPECT_EQ(Icons(), each.Icons);
    EXPECT_EQ(_item->LockedHeader->IsActive(), each.Bet == 50);
    EXPECT_EQ(_item->LockedBetInfo->IsActive(), each.Bet == 50);
  }
}

TEST_F(SpinToWinOrbTooltip, HasAFullBarForASingleBetAndAnEmptyOneForNone) {
  // The bet 100 wins 0 orbs and is left out, and 300 wins no more than 200. Only 200 remains, and
  // it fills the bar.
  Configure({{0, {"gold"}}, {2, {"gold"}}, {2, {"gold"}}});
  for (const auto& [bet, position] : {std::pair(50, 0), {100, 0}, {200, 1}, {300, 1}}) {
    _item->UpdateBet(bet);
    EXPECT_EQ(Bar().BetProgress->Progress(), position) << bet;
  }
  // ConfigureMultiplierItem adds to what the bar already holds, so the case without rewards needs
  // a new one.
  _item->MultiplierItem = &_stage.Open<SpinToWinOrbMultiplierItem>();
  Configure({});
  EXPECT_EQ(Bar().BetProgress->Progress(), 0);
  EXPECT_THAT(Marks(), testing::IsEmpty());
  EXPECT_TRUE(_item->LockedHeader->IsActive());
}

}  // namespace
}  // namespace qs::zarnel

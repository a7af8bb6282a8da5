/*
 * Plays the jackpot popups in a running client, from the overview of prizes and winners to the
 * payment of the reward. Each stage is built from a letter state and the rewards' JSON, and the
 * tests then read texts, coins and request counts from it. The completion popup sends its claim
 * when it opens, not when the button is clicked, so several tests close it early or delay the
 * answer to check that the coins still arrive exactly once. Elapsed time is driven by the stage's
 * Wait calls.
 */
#include "client/features/collectables/collectables_jackpot_cards_complete_command.h"
#include "client/features/collectables/sets/test/sets_fixture.h"
#include "client/features/collectables/sets/ui/collectables_jackpot_cards_complete_view.h"
#include "client/features/collectables/sets/ui/collectables_jackpot_cards_popup_view.h"

namespace qs::collectables {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// Fixes the jackpot at five places and lets a test choose how many are taken. Extra members are
// spliced into the rewards object as raw JSON, so they must come without braces and without a
// trailing comma.
class JackpotStage final : public SetsStage {
 public:
  // With the rewards' other members: "player_rank": 2
  explicit JackpotStage(std::string letterState, int collected, const std::string& members = R"("player_rank": 0)")
      : SetsStage({.LetterState = std::move(letterState),
                   .JackpotRewards = Json::Parse(R"({"player_limit": 5, "players_collected": )" +
                                                 std::to_string(collected) + ", " + members + "}")
                                         .Members()}) {}

  Handle<CollectablesJackpotCardsPopupView> Open() {
    Client.Get<views::IQuellstarViewManager>().OpenView(ViewDefinitions::CollectablesJackpotCardsPopupView);
    return Shown<CollectablesJackpotCardsPopupView>(ViewDefinitions::CollectablesJackpotCardsPopupView);
  }
};

// The percent sign is a placeholder that RewardsOf fills in. The two consolation rewards are
// separate on purpose: the popup has to show their sum, 70 + 7 = 77.
constexpr const char* kRewards = R"("limited_rewards": {"collected": %, "rewards": [{"type": "coins", "value": 900}]},
    "consolation_rewards": {"rewards": [{"type": "coins", "value": 70}, {"type": "coins", "value": 7}]})";

std::string RewardsOf(bool hasWonJackpot) {
  std::string rewards = kRewards;
  // Replaces one character in a copy. The result has to be a bare true or false, since it lands
  // where JSON expects a boolean.
  return rewards.replace(rewards.find('%'), 1, hasWonJackpot ? "true" : "false");
}

TEST(JackpotCards, TellWhatCanBeWonAndWhatWas) {
  // The number left is the limit of 5 minus those collected, and never below zero: 2 collected
  // leave 3, while 7 leave 0. The consolation prize appears once none are left, and the claimed
  // text once the letters are in the state Shown, where the flag decides which prize it names.
  const struct {
    const char* LetterState;
    int Collected;
    bool HasWonJackpot;
    std::string Left;
    std::string Consolation;  // empty if it is hidden
    std::string Claimed;
  } cases[] = {
      {"Uncollected", 2, false, "Jackpots left: 3", "", ""},
      {"Uncollected", 7, false, "Jackpots left: 0", "Consolation prize: 77", ""},
      {"Shown", 2, true, "Jackpots left: 3", "", "You have won the jackpot"},
      {"Shown", 5, false, "Jackpots left: 0", "Consolation prize: 77", "You have won the consolation prize"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Left + each.Claimed);
    JackpotStage stage(each.LetterState, each.Collected, RewardsOf(each.HasWonJackpot));
    const auto view = stage.Open();
    // Judges by the container, because a label can hold text while the container around it is
    // inactive.
    const auto textIn = [&](const Ref<GameObject>& container, std::string text) {
      return container->IsActive() ? text : "";
    };
    EXPECT_EQ(stage.Client.TextOf(view->RemainingJackpots), each.Left);
    EXPECT_EQ(stage.Client.TextOf(view->JackpotReward->Amount), "900");
    EXPECT_EQ(textIn(view->ConsolationContainer, stage.Client.TextOf(view->ConsolationLabel) + " " +
                                                     stage.Client.TextOf(view->ConsolationReward->Amount)),
              each.Consolation);
    EXPECT_EQ(textIn(view->ClaimedContainer, stage.Client.TextOf(view->ClaimedText)), each.Claimed);
    // The highlight goes with a claimed prize of either kind, not only with the jackpot.
    EXPECT_EQ(view->PlatformHighlight->IsActive(), !each.Claimed.empty());
  }
}

TEST(JackpotCards, ListTenWinners) {
  // One board is shorter than the list and one is longer: with 3 winners the rows 4 to 10 are
  // filled up as free, with 12 the last two are cut off.
  for (const int winners : {3, 12}) {
    JsonArray board;
    for (int rank = 1; rank <= winners; ++rank) {
      board.push_back(JsonObject{{"rank", rank}, {"name", "Player " + std::to_string(rank)}});
    }
    JackpotStage stage("Uncollected", 0, R"("player_rank": 2, "leaderboard": )" + Json(board).ToString());
    const auto view = stage.Open();
    std::vector<std::string> rows;
    for (auto* const each : view->Leaderboard->ItemParent->GetAllInChildren<CollectablesJackpotLeaderboardItemView>()) {
      rows.push_back(stage.Client.TextOf(each->NameText));
      // Compares the material by identity, so the row has to use the very material that the view
      // offers for highlighting. As the player's rank is 2, only the second row may have it.
      const bool isHighlighted = each->NameText->SharedMaterial() == each->HighlightedMaterial.Get();
      EXPECT_EQ(isHighlighted, rows.size() == 2);
    }
    ASSERT_EQ(rows.size(), 10u);
    EXPECT_EQ(rows[2], "3. Player 3");
    EXPECT_EQ(rows[9], winners == 3 ? "10. Still free" : "10. Player 10");
  }
}

TEST(JackpotCards, HighlightEachStateOnce) {
  // Both letters are already in the state Shown, so the highlight on the first opening does not
  // depend on a fresh letter.
  JackpotStage stage("Shown", 0);
  const auto highlights = [](const CollectablesJackpotCardsPopupView& view) {
    std::vector<bool> shown;
    for (const auto& each : view.Cards) {
      shown.push_back(each->Animator->GetBool(CollectablesJackpotCardView::IsFirstTime));
    }
    return shown;
  };
  auto view = stage.Open();
  EXPECT_THAT(highlights(*view), ElementsAre(true, true));
  view->BackButton->Click();
  // The handle turns false when the view is gone. Opening again before that might find the old
  // popup with its flags still set.
  stage.Client.WaitUntil([&] { return !view; });
  view = stage.Open();
  EXPECT_THAT(highlights(*view), ElementsAre(false, false));
  // Only the highlight is used up; the card itself stays revealed.
  EXPECT_TRUE(view->Cards[0]->Animator->GetBool(CollectablesJackpotCardView::CardShown));
}

// The lobby opens the popup as soon as the player has every letter.
TEST(JackpotCards, PayTheJackpotOnce) {
  // The limit of 5 makes these neighbours: with 4 collected one jackpot remains and pays 900, with
  // 5 none remains and the consolation of 77 is paid.
  const struct {
    int Collected;
    std::string Description;
    std::string Amount;
  } cases[] = {{4, "You win the jackpot", "900"}, {5, "All jackpots are gone, so you win the consolation prize", "77"}};
  for (const auto& [collected, description, amount] : cases) {
    JackpotStage stage("Collected", collected, RewardsOf(false));
    const auto view =
        stage.Shown<CollectablesJackpotCardsCompleteView>(ViewDefinitions::CollectablesJackpotCardsCompleteView);
    EXPECT_EQ(stage.Client.TextOf(view->Description), description);
    EXPECT_EQ(stage.Client.TextOf(view->Reward->Amount), amount);
    // The button appears later than the popup. The coins must still stand at 1000 then, as they
    // are added to the display only after the click.
    stage.Client.WaitUntil([&] { return view->ClaimButton->Owner().IsActive(); });
    EXPECT_EQ(stage.Coins(), 1000);
    view->ClaimButton->Click();
    // A second click must not add the coins again: the balance ends at 1500, not 2000.
    view->ClaimButton->Click();
    stage.Client.WaitUntil([&] { return !view; });
    EXPECT_EQ(stage.Coins(), 1500);
    // Leaves the lobby time to open the popup once more, which would show up as a second request.
    stage.Client.Wait(3);
    EXPECT_EQ(stage.Sent(SetsStage::kUpdateItems), 1u) << "the letters were shown";
  }
}

// The end of the season closes the popup, whose claim may still be running.
TEST(JackpotCards, AreNotClaimedAfterTheSeason) {
  SampleSeason season{.LetterState = "Collected"};
  SetsStage stage(season);
  // The long delay keeps the claim under way while the season is refreshed and the popup closed.
  stage.Client.Backend().Answer(SetsStage::kUpdateItems, {.Body = SetsStage::Won("null"), .Seconds = 8});
  const auto view =
      stage.Shown<CollectablesJackpotCardsCompleteView>(ViewDefinitions::CollectablesJackpotCardsCompleteView);
  // Moves the end into the past and scripts the season again, since the answer given earlier still
  // holds the old date.
  season.End = "2020-01-01T00:00:00Z";
  stage.Client.Backend().Answer(CollectablesStage::kCards, season.Answer());
  const auto refresh = stage.Client.Model().Refresh();
  stage.Client.WaitUntil([&] { return refresh.IsDone(); });
  stage.Close(*view);
  // Gives the client a chance to reopen the popup or repeat the claim, neither of which may happen
  // once the season is over.
  stage.Client.Wait(5);
  EXPECT_FALSE(stage.Client.IsOpen(*ViewDefinitions::CollectablesJackpotCardsCompleteView));
  EXPECT_EQ(stage.Sent(SetsStage::kUpdateItems), 1u);
  // The claim that was sent in time still pays when its answer comes in.
  stage.Client.WaitUntil([&] { return stage.Coins() == 1500; });
}

TEST(JackpotCards, CountTheCoinsIfThePopupClosesEarly) {
  // The popup closes after one second, so the answer comes before that in the first round and
  // after it in the second.
  for (const double seconds : {0.0, 3.0}) {
    JackpotStage stage("Uncollected", 0);
    stage.Client.Backend().Answer(SetsStage::kUpdateItems, {.Body = R"({"album_id": 1})", .Seconds = seconds});
    // Opens the view directly, because the command would turn down this set, whose letters are
    // uncollected.
    stage.Client.Get<views::IQuellstarViewManager>().OpenView(
        ViewDefinitions::CollectablesJackpotCardsCompleteView,
        {.Payload = views::Payload(stage.FindSet(SampleSeason::kJackpotSet))});
    const auto view =
        stage.Shown<CollectablesJackpotCardsCompleteView>(ViewDefinitions::CollectablesJackpotCardsCompleteView);
    stage.Client.Wait(1);
    stage.Close(*view);
    stage.Client.WaitUntil([&] { return stage.Coins() == 1500; });
    EXPECT_THAT(stage.Errors->Reports, IsEmpty());
  }
}

TEST(JackpotCards, CloseThePopupIfTheClaimFails) {
  JackpotStage stage("Uncollected", 0);
  stage.Client.Get<ICollectablesJackpotCardsCompleteCommand>().Execute(stage.FindSet(SampleSeason::kJackpotSet));
  EXPECT_FALSE(stage.Client.IsOpen(*ViewDefinitions::CollectablesJackpotCardsCompleteView)) << "letters are missing";

  stage.Client.Backend().Answer(SetsStage::kUpdateItems, {.Status = 400});
  stage.Client.Get<views::IQuellstarViewManager>().OpenView(
      ViewDefinitions::CollectablesJackpotCardsCompleteView,
      {.Payload = views::Payload(stage.FindSet(SampleSeason::kJackpotSet))});
  const auto view =
      stage.Shown<CollectablesJackpotCardsCompleteView>(ViewDefinitions::CollectablesJackpotCardsCompleteView);
  stage.Client.WaitUntil([&] { return !view; });
  // One report only, although the popup closes by itself as well; its callback restarts the
  // client.
  ASSERT_EQ(stage.Errors->Reports.size(), 1u);
  stage.Errors->Reports[0].Callback();
  EXPECT_EQ(stage.Client.Restarts(), 1);
}

}  // namespace
}  // namespace qs::collectables

/*
 * Runs the game's controller against a view that only takes notes and a server that the test
 * answers by hand. A test opens an event, raises view events as the player would, and compares the
 * popups shown and the requests sent, both as short texts in order. Nothing moves on by itself: a
 * popup closes when its event is raised, and a request stays open until Answer or Fail is called,
 * so a test can put a late answer, a failure or the end of the event between any two steps.
 */
#include <gmock/gmock.h>

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/features/liveops/runtime/testing/test_event.h"
#include "client/features/minigames/whack_a_mole/event_home_view.h"
#include "client/features/minigames/whack_a_mole/impl/stage_state.h"
#include "client/features/minigames/whack_a_mole/test/mole_event.h"
#include "engine/testing/device/fake_platform.h"

namespace qs::whack_a_mole {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Notes what the player would see. A popup closes when the test raises its event.
class NotedHomeView final : public IEventHomeView {
 public:
  std::vector<std::string> Shown;  // popups and modes
  std::string Hammers;
  // Empty when no celebration is open. It holds just the latest one, while Shown keeps the order.
  std::optional<CelebratePopupData> Celebrated;
  std::vector<PresentedReward> Presented;
  HomeState Home;
  std::vector<std::int64_t> Countdowns;  // how many seconds each began with
  int FilledMilestones = 0;
  // Only noted, never enforced: the view raises events even while this is false, so a test has to
  // check the lock itself.
  bool IsInteractable = true;
  bool AreMolesInteractable = true;
  bool HasEnded = false;

  std::vector<std::string> TakeShown() { return std::exchange(Shown, {}); }
  // Needs an open celebration. It is emptied before the event is raised, so a handler that shows
  // the next celebration at once does not have it wiped out.
  void CloseCelebration() { CelebratePopupClosed(*std::exchange(Celebrated, std::nullopt)); }

  void SetState(const HomeState& state) override { Home = state; }
  void ShowMap() override { Shown.push_back("map"); }
  // Notes the stage index alone; a test that cares about the moles reads them from the data sent
  // to the server.
  void ShowMoleGame(const std::vector<MoleConfig>& moles, int stage) override { Show("stage", stage); }
  void HitMole(int index) override { Show("hit", index); }
  void SetAllMoleInteraction(bool isInteractable) override { AreMolesInteractable = isInteractable; }
  void SetViewInteractable(bool isInteractable) override { IsInteractable = isInteractable; }
  void SetSecondsLeft(std::int64_t secondsLeft) override { Countdowns.push_back(secondsLeft); }
  bool HasEventEnded() const override { return HasEnded; }
  void SetHammersCount(int count, int maxCount, bool) override {
    Hammers = std::to_string(count) + "/" + std::to_string(maxCount);
  }
  void SetMissionGoal(const MissionGoal& goal) override { Home.Goal = goal; }
  void AddProgressToMilestoneProgressBar() override { ++FilledMilestones; }
  void StartWelcomeSetup(int freeHammers, int newHammers) override { Show("welcome", freeHammers, newHammers); }
  void ShowCelebratePopup(const CelebratePopupData& data) override {
    Shown.push_back("celebration");
    Celebrated = data;
  }
  void ShowRewardsPresentationPopup(const std::string& title, const std::vector<PresentedReward>& rewards) override {
    Shown.push_back("rewards of " + title);
    Presented = rewards;
  }
  void ShowSpinToWinPopup() override { Shown.push_back("spin to win"); }
  void ShowFortuneWheelPopup(const minigames::FortuneWheel& prizes) override {
    Show("wheel", std::ssize(prizes.Sectors), prizes.AwardedIndex);
  }
  void ShowWheelRewardPopup(std::int64_t coins) override { Show("prize", coins); }
  void ShowStageBackPopup(const std::string& price) override { Shown.push_back("stage back for " + price); }
  void ShowMoleStopSuccessPopup() override { Shown.push_back("stage bought"); }
  void ShowShopPopup(const std::vector<ShopProduct>& packs) override { Show("shop", std::ssize(packs)); }
  void ShowPurchaseSuccessPopup() override { Shown.push_back("hammers bought"); }
  void ShowWarningPopup() override { Shown.push_back("no hammers"); }
  void ShowReplayPopup() override { Shown.push_back("replay"); }
  void ShowEndEventPopup() override { Shown.push_back("end"); }
  void ShowErrorPopup() override { Shown.push_back("error"); }

 private:
  // Appends each number after a space, in the order given: four sectors and the awarded index 2
  // become "wheel 4 2".
  template <class... Numbers>
  void Show(std::string text, Numbers... numbers) {
    ((text += " " + std::to_string(numbers)), ...);
    Shown.push_back(std::move(text));
  }
};

class WhackAMoleGameTest : public testing::Test {
 protected:
  // "pack" is a pack of hammers and "stop" keeps a lost stage; its amount of 2 is the price in
  // "stage back for 2".
  static constexpr const char* kCatalog = R"({"products": [{"product_id": "pack", "price": {"amount": 4.99}},
      {"product_id": "stop", "price": {"amount": 2}}]})";

  void Open(const MoleEvent& event, const char* catalog = kCatalog) {
    // The old game goes first, because it was started with references to the event and the view
    // that are replaced below.
    _game.reset();
    _event = std::make_unique<liveops::TestEvent>(event.ToString(), catalog);
    _view = std::make_unique<NotedHomeView>();
    _game = StartGame(*_event->Game, *_view);
  }
  // Opens the event in its first stage, which has these moles.
  void OpenStage(std::vector<MoleConfig> moles, const char* catalog = kCatalog) {
    // The saved data says that the stage has started, so the click on the map enters it directly,
    // without the presentation of rewards. What opening has shown is then dropped.
    Open({.Saved = {{0, ToSavedData({.IsStarted = true, .Moles = std::move(moles)})}}}, catalog);
    _view->MapPointClicked();
    _view->TakeShown();
  }
  // Plays a whole hit. The click must lock the view until the server has answered, and since this
  // view plays no animation, the end of the hit is raised here.
  void Hit(int mole) {
    _view->MoleClicked(mole);
    EXPECT_FALSE(_view->IsInteractable);
    _view->MoleHitCompleted(mole);
  }
  void Answer(const Json& body) { _event->Server->Answer(body); }
  std::vector<std::string> TakeAsked() { return std::exchange(_event->Server->Asked, {}); }

  const FakePlatform _platform;
  std::unique_ptr<NotedHomeView> _view;
  std::unique_ptr<liveops::TestEvent> _event;
  // Declared last so that it is destroyed first, while the view and the event it refers to still
  // exist.
  std::shared_ptr<liveops::IEventHomeController> _game;
};

const Json kCollected = Json::Parse(R"({"rewards": [{"type": "coins", "value": 50}]})");

TEST_F(WhackAMoleGameTest, WelcomesANewPlayer) {
  Open({.Hammers = 10, .IsFirstOpen = true});
  // The 10 hammers are split into the 5 of the starting inventory and 5 new ones. The counter
  // stays at 0 until the welcome and the celebration of all 10 are closed.
  EXPECT_THAT(_view->TakeShown(), ElementsAre("welcome 5 5", "map"));
  EXPECT_EQ(_view->Hammers, "0/100");
  _view->WelcomePopupClosed();
  EXPECT_EQ(_view->Celebrated->Quantity, 10);
  _view->CloseCelebration();
  EXPECT_EQ(_view->Hammers, "10/100");
}

TEST_F(WhackAMoleGameTest, CelebratesNewHammers) {
  Open({.Hammers = 8, .NewHammers = 3});
  // The counter starts at 8 - 3 = 5 and reaches 8 when the celebration closes. The hammers are
  // already the player's, so no request follows.
  EXPECT_EQ(_view->Hammers, "5/100");
  EXPECT_EQ(*_view->Celebrated,
            (CelebratePopupData{
                .Type = RewardType::Collectibles, .Quantity = 3, .AutoClose = true, .IsUpdatedHammers = true}));
  _view->CloseCelebration();
  EXPECT_EQ(_view->Hammers, "8/100");
  EXPECT_THAT(TakeAsked(), IsEmpty());
  EXPECT_THAT(_view->Countdowns, ElementsAre(90)) << "it begins again only with a new answer";

  // A single hammer has a reward type of its own, apart from that for several.
  Open({.NewHammers = 1});
  EXPECT_EQ(_view->Celebrated->Type, RewardType::Collectible);
}

TEST_F(WhackAMoleGameTest, PresentsTheRewardsOfANewStage) {
  // With one stage completed the second is active. It appears as "2" in the title, as index 1 in
  // the view and as id 102 in requests.
  Open({.CompletedStages = 1});
  _view->TakeShown();
  EXPECT_EQ(_view->Home.NextLevelItem, RewardType::NextLevel2);
  _view->MapPointClicked();
  EXPECT_THAT(_view->TakeShown(), ElementsAre("rewards of 2"));
  using Item = PresentedReward;
  // The three keys are merged into one entry with the count 3. Rewards that no mole of the stage
  // carries, such as the 9000 coins, are presented too.
  EXPECT_THAT(_view->Presented,
              ElementsAre(Item{RewardType::Zarnel, 70}, Item{RewardType::Collectibles, 1},
                          Item{RewardType::NextLevel2, 3}, Item{RewardType::MinusStage, 1},
                          Item{RewardType::CoinStackSmall, 50}, Item{RewardType::CoinStackLarge, 9000}));

  _view->RewardsPresentationClosing();
  EXPECT_THAT(_view->TakeShown(), ElementsAre("stage 1"));
  EXPECT_THAT(TakeAsked(), ElementsAre("save 7 102"));
  EXPECT_EQ(_event->Server->SigningKey, "mole key");
  EXPECT_EQ(FromSavedData(_event->Server->Data).Moles.size(), 6u);
  _event->Server->Fail();  // the first hit saves the stage too
  // The failed save does not undo the start: the map leads straight into the stage, without a
  // second presentation, and no error is reported.
  _view->MapPointClicked();
  EXPECT_THAT(_view->TakeShown(), ElementsAre("stage 1"));
  EXPECT_THAT(_event->Errors, IsEmpty());
}

TEST_F(WhackAMoleGameTest, CollectsWhatAMoleHides) {
  // The values are whether the mole is up, whether it has a helmet, whether that is crashed, and
  // the reward. The first mole thus takes two hits, the second one.
  OpenStage({{true, true, false, "Coins_1"}, {true, false, false, "Next_lvl_1"}});
  Hit(0);
  // A hit on the helmet is a play without a reward name, but it still costs a hammer: after two
  // hits 8 have become 6.
  EXPECT_THAT(TakeAsked(), ElementsAre("play 7 101 "));
  EXPECT_TRUE(FromSavedData(_event->Server->Data).Moles[0].IsHelmetCrashed);
  Answer(JsonArray());
  EXPECT_THAT(_view->TakeShown(), ElementsAre("hit 0"));
  EXPECT_TRUE(_view->IsInteractable);

  Hit(0);
  EXPECT_THAT(TakeAsked(), ElementsAre("play 7 101 Coins_1"));
  EXPECT_EQ(_view->Hammers, "6/100");
  // The id of the uncollected reward is what the game sends back on closing; the amount of 50
  // comes from the event, as the item here is empty.
  Answer(Json::Parse(R"([{"rewards": [{"item": {}, "status": "uncollected", "uncollected_reward_id": 55}]}])"));
  EXPECT_EQ(*_view->Celebrated,
            (CelebratePopupData{
                .Type = RewardType::CoinStackSmall, .Quantity = 50, .GoalItemsLeft = 3, .CollectOnClose = true}));
  _view->CloseCelebration();
  EXPECT_FALSE(_view->IsInteractable);
  EXPECT_THAT(TakeAsked(), ElementsAre("collect 55"));
  Answer(kCollected);
  // Collecting is followed by a request for the event's new state. The reward has been handed over
  // before that answer arrives.
  EXPECT_THAT(TakeAsked(), ElementsAre("instance"));
  EXPECT_EQ(_event->Rewards.size(), 1u);
  // The coins are the player's, whatever becomes of the refresh.
  _event->Server->Fail();
  EXPECT_TRUE(_view->IsInteractable);
  EXPECT_THAT(_event->Errors, ElementsAre("offline"));
}

TEST_F(WhackAMoleGameTest, ALateSaveDoesNotBringAMoleBack) {
  for (const bool isSaved : {true, false}) {
    Open({});
    _view->RewardsPresentationClosing();
    Hit(0);
    // The hit happens while the save is still open, so its play is held back. Sent at once, it
    // could be overtaken by the save, which still has the mole.
    EXPECT_THAT(TakeAsked(), ElementsAre("save 7 101"));
    isSaved ? Answer(JsonObject()) : _event->Server->Fail();
    // The play goes out whether the save succeeded or failed. Only its beginning is compared,
    // since the test does not fix what the mole in hole 0 hides.
    EXPECT_THAT(TakeAsked(), ElementsAre(testing::StartsWith("play 7 101")));
    EXPECT_THAT(_event->Errors, IsEmpty());
  }
}

TEST_F(WhackAMoleGameTest, NeedsAHammerForEachHit) {
  Open({.Hammers = 1});
  _view->RewardsPresentationClosing();
  // Answers the save of the new stage, so that the play of the next hit is sent at once.
  Answer(JsonObject());
  Hit(0);
  Answer(JsonArray());
  TakeAsked();
  _view->TakeShown();
  // Raised directly, because Hit would go on to complete a hit that must not begin: the one hammer
  // is spent.
  _view->MoleClicked(1);
  EXPECT_THAT(_view->TakeShown(), ElementsAre("no hammers"));
  EXPECT_THAT(TakeAsked(), IsEmpty());
}

TEST_F(WhackAMoleGameTest, TheThirdKeyLeadsToTheWheelAndTheNextStage) {
  // The first mole is already down, so its key counts as found. The second key leaves 3 - 2 = 1 to
  // find, and the third completes the stage.
  OpenStage(
      {{false, false, false, "Next_lvl_1"}, {true, false, false, "Next_lvl_2"}, {true, false, false, "Next_lvl_3"}});
  EXPECT_EQ(_view->Home.FoundNextLevelItems, 1);
  Hit(1);
  EXPECT_THAT(TakeAsked(), ElementsAre("play 7 101 Next_lvl_2"));
  Answer(JsonArray());
  EXPECT_EQ(_view->Celebrated->GoalItemsLeft, 1);
  EXPECT_TRUE(_view->Celebrated->AutoClose);
  _view->CloseCelebration();
  EXPECT_EQ(_view->FilledMilestones, 1);
  Answer(JsonObject());
  // The refresh brings no event, and the game goes on with the state it has: the next mole can
  // still be hit.
  Answer(Json());  // no event
  TakeAsked();

  Hit(2);
  // The last key is sent as the completion of the stage and not under its own name.
  EXPECT_THAT(TakeAsked(), ElementsAre("play 7 101 Complete_stage"));
  Answer(JsonArray());
  EXPECT_FALSE(_view->AreMolesInteractable);
  EXPECT_EQ(*_view->Celebrated,
            (CelebratePopupData{.Type = RewardType::NextLevel1, .IsFinalGoalItem = true, .CollectOnClose = true}));
  _view->TakeShown();
  _view->CloseCelebration();
  EXPECT_THAT(TakeAsked(), ElementsAre("instance"));
  // The wheel's sectors and its result come with the refreshed event. Index 2 of 100, 400, 300,
  // 200 gives the prize of 300.
  Answer(MoleEvent{.CompletedStages = 1, .RewardStage = 0, .Reward = "Complete_stage"});
  _view->SpinToWinPopupClosed();
  _view->FortuneWheelPopupClosed();
  EXPECT_THAT(_view->TakeShown(), ElementsAre("spin to win", "wheel 4 2", "prize 300"));

  _view->WheelRewardPopupClosed();
  EXPECT_FALSE(_view->IsInteractable);
  // Closing the prize first clears the saved data of the finished stage, then collects, then
  // refreshes, each after the answer to the one before.
  EXPECT_EQ(_event->Server->Data, "null");
  Answer(JsonObject());
  Answer(kCollected);
  Answer(MoleEvent{.CompletedStages = 1});
  EXPECT_THAT(TakeAsked(), ElementsAre("save 7 101", "collect 55", "instance"));
  EXPECT_THAT(_view->TakeShown(), ElementsAre("map"));
  EXPECT_EQ(_view->Home.MapStates[1], MapPointState::Active);
}

TEST_F(WhackAMoleGameTest, AWheelWithoutAPrizeStillEnds) {
  Open({.RewardStage = 0, .Reward = "Complete_stage"});
  EXPECT_THAT(_view->TakeShown(), ElementsAre("spin to win", "map"));
  // The prize belongs to the opened event, so it is shown even though the wheel popup itself never
  // was.
  _view->FortuneWheelPopupClosed();
  EXPECT_THAT(_view->TakeShown(), ElementsAre("prize 300"));

  Open({});
  _view->TakeShown();
  _view->FortuneWheelPopupClosed();
  // Without an awarded reward there is no prize to show. The game still collects, with the id 0,
  // and refreshes, so the player gets back to the map.
  EXPECT_THAT(TakeAsked(), ElementsAre("collect 0"));
  Answer(JsonObject());
  Answer(MoleEvent());
  EXPECT_THAT(_view->TakeShown(), ElementsAre("map"));
}

TEST_F(WhackAMoleGameTest, TradesForTheFinalRewardOnce) {
  // Makes three copies of one mole that is down and hid a key: a last stage in which all three
  // keys have been found.
  const StageState done{.IsStarted = true, .Moles = {3, {.Reward = "Next_lvl_1"}}};
  const std::map<int, std::string> saved{{4, ToSavedData(done)}};
  Open({.CompletedStages = 5, .Saved = saved, .NewHammers = 2});
  // All five stages are completed but the event is not, so opening it trades for the prize: event
  // 7, collectible 13, one piece.
  EXPECT_THAT(TakeAsked(), ElementsAre("trade 7 13 1"));
  EXPECT_FALSE(_view->IsInteractable);
  // Keeps the way to answer the trade, so the test can close the celebration while the trade is
  // open. That must not start a second one.
  const auto traded = _event->Server->Latest();
  _view->CloseCelebration();
  EXPECT_THAT(TakeAsked(), IsEmpty());
  _view->TakeShown();

  // Five stages stay completed.
  traded(MoleEvent{.CompletedStages = 5, .Saved = saved, .IsCompleted = true, .RewardStage = 0, .Reward = "Coins_5"});
  EXPECT_EQ(_view->Celebrated->Quantity, 9000);
  _view->CloseCelebration();
  Answer(kCollected);
  Answer(MoleEvent{.CompletedStages = 5, .Saved = saved, .IsCompleted = true});
  EXPECT_THAT(TakeAsked(), ElementsAre("collect 55", "instance"));
  EXPECT_THAT(_view->TakeShown(), ElementsAre("celebration", "replay"));
  EXPECT_EQ(_view->Home.MapStates[0], MapPointState::Passed);
  // The replay is asked for when its popup closes. Its answer is a fresh event, in which the first
  // stage is active again.
  _view->ReplayPopupClosed();
  EXPECT_FALSE(_view->IsInteractable);
  Answer(MoleEvent());
  EXPECT_THAT(TakeAsked(), ElementsAre("replay"));
  EXPECT_THAT(_view->TakeShown(), ElementsAre("map"));
  EXPECT_EQ(_view->Home.MapStates[0], MapPointState::Active);
  EXPECT_TRUE(_view->IsInteractable);

  // The answer is lost while a popup is open.
  Open({.CompletedStages = 5, .NewHammers = 2});
  _event->Server->Fail();
  _view->CloseCelebration();
  // One trade in all: neither its failure nor the closing of the celebration has added another.
  EXPECT_THAT(TakeAsked(), ElementsAre("trade 7 13 1"));
}

TEST_F(WhackAMoleGameTest, IsOverWithoutReplays) {
  Open({.CompletedStages = 5, .IsCompleted = true, .HasReplays = false});
  // A completed event without replays shows its end and asks for nothing, neither a trade nor a
  // replay.
  EXPECT_THAT(_view->TakeShown(), ElementsAre("end", "map"));
  EXPECT_THAT(TakeAsked(), IsEmpty());
}

TEST_F(WhackAMoleGameTest, TheLastWheelComesBeforeTheFinalReward) {
  Open({.CompletedStages = 5, .RewardStage = 4, .Reward = "Complete_stage"});
  EXPECT_THAT(_view->TakeShown(), ElementsAre("spin to win", "map"));
  // The stages are all completed here too, but the wheel's prize is still uncollected, so the
  // trade waits.
  EXPECT_THAT(TakeAsked(), IsEmpty());
}

TEST_F(WhackAMoleGameTest, OffersToKeepALostStage) {
  for (const bool buys : {true, false}) {
    OpenStage({{true, false, false, "Minus_stage"}});
    Hit(0);
    Answer(JsonArray());
    EXPECT_THAT(_view->TakeShown(), ElementsAre("hit 0", "stage back for 2"));
    TakeAsked();
    _view->StageBackPopupClosed(buys);
    if (buys) {
      // Buying starts the purchase and asks the server for nothing yet. Giving up asks for the
      // event again, as the stage is lost.
      EXPECT_THAT(_event->Purchased, ElementsAre("stop"));
      EXPECT_THAT(TakeAsked(), IsEmpty());
    } else {
      EXPECT_THAT(TakeAsked(), ElementsAre("instance"));
      // The stage after the active one starts anew.
      Answer(MoleEvent{.Saved = {{1, ToSavedData({})}}});
      EXPECT_THAT(TakeAsked(), ElementsAre("save 7 102"));
      EXPECT_EQ(_event->Server->Data, "null");
      EXPECT_THAT(_view->TakeShown(), ElementsAre("map"));
    }
  }

  // An event without products has no such offer.
  OpenStage({{true, false, false, "Minus_stage"}}, "{}");
  Hit(0);
  Answer(JsonArray());
  // With no product to offer, the game refreshes right after the play, as if the player had given
  // up.
  Answer(MoleEvent());
  EXPECT_THAT(_view->TakeShown(), ElementsAre("hit 0", "map"));
}

TEST_F(WhackAMoleGameTest, ShowsOnlyTheEndOnceTimeIsUp) {
  OpenStage({{true, false, false, "Coins_1"}});
  _view->HasEnded = true;
  // These events would otherwise open a popup, start a purchase or ask the server. Each must check
  // the time first and show the end instead.
  const std::vector<std::function<void()>> cases{
      [&] { _view->ShopButtonClicked(); },       [&] { _view->BuyButtonPressed("pack"); },
      [&] { _view->MapPointClicked(); },         [&] { _view->MoleClicked(0); },
      [&] { _view->WelcomePopupClosed(); },      [&] { _view->CelebratePopupClosed({}); },
      [&] { _view->StageBackPopupClosed(true); }};
  for (const auto& each : cases) {
    each();
    EXPECT_THAT(_view->TakeShown(), ElementsAre("end"));
  }
  EXPECT_THAT(_event->Purchased, IsEmpty());
  EXPECT_THAT(TakeAsked(), IsEmpty());

  // What the player has won can still be collected.
  _view->WheelRewardPopupClosed();
  Answer(kCollected);
  // Only the collecting is sent: the end is shown after its answer, without the refresh that
  // follows in a running event.
  EXPECT_THAT(TakeAsked(), ElementsAre("collect 0"));
  EXPECT_THAT(_view->TakeShown(), ElementsAre("end"));
  EXPECT_EQ(_event->Rewards.size(), 1u);

  Open({.RewardStage = 0, .Reward = "Coins_1"});
  _view->TakeShown();
  _view->HasEnded = true;
  // This celebration belongs to an uncollected reward, so closing it still collects 55. The same
  // event with default data, among the cases above, asks for nothing.
  _view->CloseCelebration();
  Answer(kCollected);
  EXPECT_THAT(TakeAsked(), ElementsAre("collect 55"));
  EXPECT_THAT(_view->TakeShown(), ElementsAre("end"));
  EXPECT_EQ(_event->Rewards.size(), 1u);
}

TEST_F(WhackAMoleGameTest, ShowsAFailedPlayUnlessTheEventHasClosed) {
  OpenStage({{true, false, false, "Coins_1"}, {true, false, false, "Coins_1"}});
  Hit(0);
  _event->Server->Fail();
  EXPECT_THAT(_view->TakeShown(), ElementsAre("hit 0", "error"));
  EXPECT_TRUE(_view->IsInteractable);
  EXPECT_THAT(_event->Errors, ElementsAre("offline"));

  Hit(1);
  // A cancelled request is no failure to tell the player about: there is no error popup, unlike
  // after the offline answer above.
  _event->Server->Fail(std::make_exception_ptr(OperationCancelledException()));
  EXPECT_THAT(_view->TakeShown(), ElementsAre("hit 1"));
}

TEST_F(WhackAMoleGameTest, TellsWhatThePlayerHasBought) {
  // Hammers and the kept stage have a popup each, chosen by the internal name of the collectible.
  // An empty list or an award of coins shows none.
  const struct {
    const char* Awards;
    std::vector<std::string> Shown;
  } cases[] = {{"[]", {}},
               {R"([{"type": "coins", "award_data": {"amount": 5}}])", {}},
               {R"([{"type": "liveops_collectible", "award_data": {"collectible_internal_name": "hammers"}}])",
                {"hammers bought"}},
               {R"([{"type": "liveops_collectible", "award_data": {"collectible_internal_name": "mole_stop"}}])",
                {"stage bought"}}};
  Open({});
  _view->TakeShown();
  for (const auto& each : cases) {
    _game->SetEventPurchasePayload(*api::Read<std::vector<std::shared_ptr<api::shared::IAward>>>(each.Awards));
    EXPECT_EQ(_view->TakeShown(), each.Shown);
  }
}

}  // namespace
}  // namespace qs::whack_a_mole

/*
 * Runs the game's controller against a scripted server and a view that only takes notes. A test
 * opens an event from a SnowyEvent, raises the view's events as a player would, and feeds in the
 * server's answers one by one. In between it compares the requests, the log entries and the popups
 * with what it expects. The Take helpers empty their list as they read it, so each check covers
 * what happened since the last one.
 */
#include <gmock/gmock.h>

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "client/features/liveops/runtime/testing/test_event.h"
#include "client/features/minigames/snowy_adventure/event_home_view.h"
#include "client/features/minigames/snowy_adventure/test/snowy_event.h"

namespace qs::snowy_adventure {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Notes what the player would see. A popup closes when the test raises its event.
class NotedHomeView final : public IEventHomeView {
 public:
  std::vector<std::string> Shown;
  HomeState State;
  std::int64_t Balance = 0;
  std::optional<std::int64_t> DailyTime;
  bool AreButtonsEnabled = true;
  bool HasEnded = false;

  // Leaves the list empty, so that a later check doesn't see the same popups again.
  std::vector<std::string> TakeShown() { return std::exchange(Shown, {}); }

  void SetState(const HomeState& state) override {
    // The balance and the daily time are kept apart from State, because the game can also change
    // them on their own through the two setters below.
    State = state;
    Balance = state.CandyQuantity;
    DailyTime = state.DailyRewardTimeRemaining;
  }
  void SetCandyBalance(std::int64_t quantity) override { Balance = quantity; }
  void SetDailyRewardTimerData(std::optional<std::int64_t> timeRemaining) override { DailyTime = timeRemaining; }
  void EnableAllButtons() override { AreButtonsEnabled = true; }
  void DisableAllButtons() override { AreButtonsEnabled = false; }
  void ShowCelebratePopup(std::int64_t candies, bool isDailyBonus) override {
    Shown.push_back((isDailyBonus ? "bonus " : "candies ") + std::to_string(candies));
  }
  void ShowWheelPopup(const StageConfig& stage) override {
    Shown.push_back((stage.Wheel.IsLocked ? "locked wheel " : "wheel ") + std::to_string(stage.RewardValue));
  }
  void ShowResetPopup() override { Shown.push_back("replay"); }
  void ShowEndedPopup() override { Shown.push_back("end"); }
  void ResetMilestone() override { Shown.push_back("empty milestones"); }
  void ShowFirstStage() override { Shown.push_back("first stage"); }
  bool HasEventEnded() const override { return HasEnded; }
};

class SnowyAdventureGameTest : public testing::Test {
 protected:
  void Open(const SnowyEvent& event) {
    // The old game works with the old event and view, so it has to go before they are replaced.
    _game.reset();
    _event = std::make_unique<liveops::TestEvent>(event.ToString());
    _view = std::make_unique<NotedHomeView>();
    _game = StartGame(*_event->Game, *_view);
  }
  void Answer(const Json& body) { _event->Server->Answer(body); }
  std::vector<std::string> TakeAsked() { return std::exchange(_event->Server->Asked, {}); }
  std::vector<std::string> TakeLogged() { return std::exchange(_event->Server->Logged, {}); }
  // The answer to a play request, which names the reward that was earned.
  static Json Earned(int id) {
    return JsonArray{JsonObject{{"rewards", JsonArray{JsonObject{{"uncollected_reward_id", id}}}}}};
  }

  // Members are destroyed in reverse order, so the game goes before the event and the view that it
  // uses.
  std::unique_ptr<NotedHomeView> _view;
  std::unique_ptr<liveops::TestEvent> _event;
  std::shared_ptr<liveops::IEventHomeController> _game;
};

const Json kCollected = Json::Parse(R"({"rewards": [{"type": "coins", "value": 50}]})");

TEST_F(SnowyAdventureGameTest, FeedsAMilestoneAndCollectsItsReward) {
  Open({.Fed = 4});
  EXPECT_TRUE(_view->AreButtonsEnabled);
  // The event ends at 1000 and the server's clock says 900.
  EXPECT_EQ(_view->State.TimeRemaining, 100);
  _view->TradeCandy(6);
  // The entry has the change and the balance after it: 12 - 6 = 6.
  EXPECT_THAT(TakeLogged(), ElementsAre("liveops_balance_increase event_internal_name dive liveops_balance -6 6"));
  EXPECT_THAT(TakeAsked(), ElementsAre("trade 7 22 6"));

  Answer(SnowyEvent{.Candies = 6, .Fed = 10});
  EXPECT_EQ(_view->Balance, 6);
  EXPECT_FALSE(_view->AreButtonsEnabled);
  EXPECT_THAT(TakeLogged(), ElementsAre("milestone_reached milestone 11"));
  // 4 + 6 candies reach the cost of 10, so the game plays the milestone by itself and keeps the
  // buttons disabled meanwhile.
  EXPECT_THAT(TakeAsked(), ElementsAre("play 7 201 Milestone_1"));
  EXPECT_EQ(_event->Server->Data, "{}");
  EXPECT_EQ(_event->Server->SigningKey, "snowy key");

  // On a slow connection, the popup with the reward closes before the server has answered.
  _view->CollectReward();
  EXPECT_THAT(TakeAsked(), IsEmpty());
  Answer(Earned(11));
  Answer(SnowyEvent{.Rewards = {"uncollected"}, .Candies = 6});
  // The collection that the player asked for is remembered until the refreshed state is in. Both
  // the answer to the play and that state carry id 11, and the request names it twice.
  EXPECT_THAT(TakeAsked(), ElementsAre("instance", "collect 11 11"));
  Answer(kCollected);
  EXPECT_EQ(_event->Rewards.size(), 1u);
  Answer(SnowyEvent{.Rewards = {"collected"}, .Candies = 6});
  EXPECT_TRUE(_view->AreButtonsEnabled);
  EXPECT_EQ(_view->State.Stage.OpenMilestone()->Index, 1);
  EXPECT_THAT(_view->TakeShown(), IsEmpty());

  _view->CollectReward();
  // The instance request is the refresh after the first collection. With no reward left, the new
  // request has no ids.
  EXPECT_THAT(TakeAsked(), ElementsAre("instance", "collect"));
  EXPECT_THAT(_event->Errors, IsEmpty());
}

TEST_F(SnowyAdventureGameTest, ThePlayerFeedsOnWhileTheServerIsWorking) {
  Open({.Rewards = {"collected"}});
  _view->TradeCandy(3);
  _view->CelebratePopupClosed();
  // Closing the popup makes the game write its own balance to the view: 12 - 3.
  EXPECT_EQ(_view->Balance, 9);
  _view->TradeCandy(2);
  _view->TradeCandy(1);
  // One trade is under way at a time. The 2 and the 1 wait, and go out together as 3 after the
  // answer.
  EXPECT_THAT(TakeAsked(), ElementsAre("trade 7 22 3"));

  // The answer doesn't include the later candies, but the screen does.
  Answer(SnowyEvent{.Rewards = {"collected"}, .Candies = 9, .Fed = 3});
  // The server says 9 candies and 3 fed. The 3 that wait are laid on top, which gives 6 and 6.
  EXPECT_EQ(_view->Balance, 6);
  EXPECT_EQ(_view->State.Stage.OpenMilestone()->CurrentValue, 6);
  EXPECT_THAT(TakeAsked(), ElementsAre("trade 7 22 3"));
  Answer(SnowyEvent{.Rewards = {"collected"}, .Candies = 6, .Fed = 6});
  EXPECT_EQ(_view->Balance, 6);
  EXPECT_EQ(_view->State.Stage.OpenMilestone()->CurrentValue, 6);
  EXPECT_THAT(TakeAsked(), IsEmpty());

  // The server may have got a trade whose answer is lost.
  _view->TradeCandy(3);
  _view->TradeCandy(1);
  _event->Server->Fail();
  // The lost trade of 3 is not sent again, since that could spend the candies twice. Only the 1
  // that waited follows.
  EXPECT_THAT(TakeAsked(), ElementsAre("trade 7 22 3", "trade 7 22 1"));
}

TEST_F(SnowyAdventureGameTest, TheLastMilestoneOpensTheWheel) {
  Open({.Rewards = {"collected", "collected"}, .Fed = 30});
  // Both milestones are collected and 30 candies meet the cost of the wheel, so it is played
  // without a tap.
  EXPECT_THAT(TakeAsked(), ElementsAre("play 7 201 Wheel"));
  Answer(Earned(13));
  const SnowyEvent won{.Rewards = {"collected", "collected", "uncollected"}, .AwardedSector = 2};
  Answer(won);
  // Sector 2, counted from 0, pays 300.
  EXPECT_THAT(_view->TakeShown(), ElementsAre("wheel 300"));

  // It opens again if the player has left the event before he spun it.
  Open(won);
  EXPECT_THAT(_view->TakeShown(), ElementsAre("wheel 300"));
  EXPECT_THAT(TakeAsked(), IsEmpty());
  _view->CollectReward();
  Answer(kCollected);
  Answer(SnowyEvent{.Stage = 2});
  EXPECT_THAT(TakeAsked(), ElementsAre("collect 13", "instance"));
  // The scene index counts from 0, so stage 2 is scene 1.
  EXPECT_EQ(_view->State.ActiveSceneIndex, 1);
}

TEST_F(SnowyAdventureGameTest, AWheelWithoutAnAnswerStillLetsThePlayerGoOn) {
  const SnowyEvent full{.Rewards = {"collected", "collected"}, .Fed = 30};
  Open(full);
  // An empty list names no reward. The game asks for the state all the same and finds the award
  // there.
  Answer(JsonArray());
  Answer(SnowyEvent{.Rewards = {"collected", "collected", "uncollected"}, .AwardedSector = 2});
  EXPECT_THAT(_view->TakeShown(), ElementsAre("wheel 300"));

  Open(full);
  Answer(JsonArray());
  EXPECT_FALSE(_view->AreButtonsEnabled);
  // This state has no award either. No wheel opens, and the buttons must come back or the player
  // would be stuck.
  Answer(full);
  EXPECT_THAT(_view->TakeShown(), IsEmpty());
  EXPECT_TRUE(_view->AreButtonsEnabled);
}

TEST_F(SnowyAdventureGameTest, ACompletedEventStartsAgainOnce) {
  Open({.Stage = 2, .Rewards = {"collected", "collected", "uncollected"}});
  // Drops what opening the event has shown, so that the next check sees just the popup after the
  // collection.
  _view->TakeShown();
  _view->CollectReward();
  Answer(kCollected);
  // Stage 3 of 2 means that all stages are completed.
  Answer(SnowyEvent{.Stage = 3});
  EXPECT_THAT(_view->TakeShown(), ElementsAre("replay"));

  Open({.Stage = 3});
  EXPECT_THAT(_view->TakeShown(), ElementsAre("replay"));
  _view->ResetButtonPressed();
  _view->ResetButtonPressed();
  // The replayed event has a gift timer that was never started, which is why a
  // collect_item_generator request follows. The third press comes when the event is running again
  // and asks nothing.
  Answer(SnowyEvent{.GiftTime = {}});
  _view->ResetButtonPressed();
  EXPECT_THAT(TakeAsked(), ElementsAre("replay", "collect_item_generator"));
  EXPECT_THAT(_view->TakeShown(), ElementsAre("first stage"));
  EXPECT_TRUE(_view->AreButtonsEnabled);

  Open({.Stage = 3, .HasReplays = false});
  EXPECT_THAT(_view->TakeShown(), ElementsAre("end"));
}

TEST_F(SnowyAdventureGameTest, AFailedStageGivesBackItsCandies) {
  // The player has filled the milestone too late.
  Open({.Status = "failed_resettable", .Candies = 2, .Fed = 10});
  EXPECT_TRUE(_view->State.Stage.IsResettable);
  // The milestone is full, 10 of 10, but a failed stage must not be played.
  EXPECT_THAT(TakeAsked(), IsEmpty());
  _view->ResetScene();
  _view->ResetScene();
  Answer(JsonObject());
  Answer(SnowyEvent{.Candies = 12});
  // The sale comes first and the reset waits for its answer. The second press adds nothing. The 10
  // sold candies and the 2 left make 12.
  EXPECT_THAT(TakeAsked(), ElementsAre("sell 22:10", "reset 201"));
  EXPECT_EQ(_view->Balance, 12);

  // The reward of a full milestone has used up its candies.
  Open({.Status = "failed_resettable", .Rewards = {"uncollected"}});
  _view->ResetScene();
  EXPECT_THAT(TakeAsked(), ElementsAre("reset 201"));
}

TEST_F(SnowyAdventureGameTest, CollectsTheDailyReward) {
  // Only the collectible with an updated_count is a gift. The other one must not be celebrated.
  const Json gift = Json::Parse(R"({"item_generator": {"timer": {"time_remaining": 80}},
      "collectibles": [{"internal_name": "fake"}, {"internal_name": "bonus", "updated_count": 5}]})");
  Open({.GiftTime = 0});
  _view->CollectDailyReward();
  _view->CollectDailyReward();
  Answer(gift);
  EXPECT_THAT(TakeAsked(), ElementsAre("collect_item_generator"));
  // The log has the new total at once, 12 + 5 = 17, while the view gets it when the popup closes.
  EXPECT_THAT(TakeLogged(), ElementsAre("liveops_balance_increase event_internal_name dive liveops_balance 5 17"));
  EXPECT_THAT(_view->TakeShown(), ElementsAre("bonus 5"));
  EXPECT_EQ(_view->DailyTime, 80);
  _view->CelebratePopupClosed();
  EXPECT_EQ(_view->Balance, 17);

  // The game itself starts the timer, except in the last stage.
  Open({.GiftTime = {}});
  _view->CollectDailyReward();
  Answer(gift);
  EXPECT_THAT(TakeAsked(), ElementsAre("collect_item_generator"));
  // This answer belongs to the game's own request, so it sets the timer without a popup, and the
  // player's press in the meantime sends no second request.
  EXPECT_THAT(_view->TakeShown(), IsEmpty());
  EXPECT_EQ(_view->DailyTime, 80);
  Open({.Stage = 2, .GiftTime = {}});
  EXPECT_THAT(TakeAsked(), IsEmpty());
  _view->CollectDailyReward();
  EXPECT_THAT(TakeAsked(), ElementsAre("collect_item_generator"));
}

TEST_F(SnowyAdventureGameTest, CelebratesNewCandies) {
  Open({});
  _view->BuyButtonPressed("pack");
  EXPECT_THAT(_event->Purchased, ElementsAre("pack"));

  Open({.NewCandies = 3, .IsFirstOpen = true});
  // On the first open, the starting inventory of 5 counts as new along with the 3, so 8 are held
  // back until they are celebrated.
  EXPECT_EQ(_view->Balance, 12 - 8);
  _view->CelebrateNewCandy();
  EXPECT_THAT(_view->TakeShown(), ElementsAre("candies 8"));
  Open({.NewCandies = 3});
  EXPECT_EQ(_view->Balance, 12 - 3);
  _view->CelebrateNewCandy();
  EXPECT_THAT(_view->TakeShown(), ElementsAre("candies 3"));
  _view->CelebratePopupClosed();
  EXPECT_EQ(_view->Balance, 12);

  const struct {
    const char* Awards;
    std::vector<std::string> Shown;
    std::int64_t Balance;
  } cases[] = {{"[]", {}, 12},
               {R"([{"type": "coins", "award_data": {"amount": 5}}])", {}, 12},
               {R"([{"type": "liveops_collectible", "award_data": {"quantity": 10}}])", {"candies 10"}, 2},
               {R"([{"type": "liveops_collectible", "award_data": {"quantity": 20}}])", {"candies 20"}, 0}};
  for (const auto& each : cases) {
    Open({});
    _game->SetEventPurchasePayload(*api::Read<std::vector<std::shared_ptr<api::shared::IAward>>>(each.Awards));
    EXPECT_EQ(_view->TakeShown(), each.Shown);
    EXPECT_EQ(_view->Balance, each.Balance);
    _view->CelebratePopupClosed();
    EXPECT_EQ(_view->Balance, 12);
  }
}

TEST_F(SnowyAdventureGameTest, RewardsCanBeCollectedAfterTheEnd) {
  Open({.Rewards = {"uncollected"}});
  _view->HasEnded = true;
  _view->CollectReward();
  Answer(kCollected);
  EXPECT_THAT(TakeAsked(), ElementsAre("collect 11"));
  EXPECT_EQ(_event->Rewards.size(), 1u);
  EXPECT_EQ(_view->State.TimeRemaining, 0);
  // After the end there is no refresh to wait for: the time is set to 0 and the ended popup comes
  // last.
  EXPECT_EQ(_view->TakeShown().back(), "end");
  EXPECT_THAT(_event->Errors, IsEmpty());
}

TEST_F(SnowyAdventureGameTest, AFailureLeadsOutOfTheEvent) {
  int closed = 0;
  Open({.Rewards = {"uncollected"}});
  _view->CloseEventRequested += [&] { ++closed; };
  _view->CollectReward();
  Answer(kCollected);
  // The reward is already paid out when the refresh after it fails, so the failure doesn't take it
  // back.
  EXPECT_EQ(_event->Rewards.size(), 1u);
  _event->Server->Fail();
  EXPECT_THAT(_event->Errors, ElementsAre("offline"));
  _event->ErrorClosed();
  EXPECT_EQ(closed, 1);

  // The server is still working on a reward. The milestone is not played again.
  Open({.Rewards = {"pending"}, .Fed = 10});
  EXPECT_THAT(_event->Errors, ElementsAre("Reward is pending"));
  EXPECT_EQ(_view->Balance, 12);
  EXPECT_THAT(TakeAsked(), IsEmpty());
}

TEST_F(SnowyAdventureGameTest, AsksNothingOnceTheEventHasClosed) {
  Open({});
  _view->TradeCandy(1);
  _view->TradeCandy(2);
  TakeAsked();
  TakeLogged();
  _event->Session->Close();
  _event->Server->Fail(std::make_exception_ptr(OperationCancelledException()));
  // The trade of 2 was waiting behind the first. A cancelled request must neither send it nor show
  // an error, unlike a failure while the event is open.
  EXPECT_THAT(TakeAsked(), IsEmpty());
  EXPECT_THAT(TakeLogged(), IsEmpty());
  EXPECT_THAT(_event->Errors, IsEmpty());
}

}  // namespace
}  // namespace qs::snowy_adventure

/*
 * Drives the tower's home screen through whole runs on a test stage: picks, auto-select, the trade
 * of keys for an orb, the end of the event and closing. A test sets up the run, opens the view,
 * then answers or fails the requests itself through _api and _trade, so it decides what happens
 * between a request and its answer. Popups are recorded in _popups and orb reveals are held in
 * _orbs, where the tests look for them. Waits on the stage let the view finish its movements
 * before the outcome is checked.
 */
#include "client/features/jackpot_tower/home/ui/jackpot_tower_home_view.h"

#include "api/reward_tower/records.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/network/api_exception.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_tutorials.h"
#include "client/features/jackpot_tower/testing/tower_fixture.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"
#include "client/features/rewards/uncollected/testing/idle_collection_helper.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"
#include "engine/scene/game_object.h"

namespace qs::jackpot_tower {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// Collects the orb, and reveals it until the test closes the reveal.
struct OrbNeighbours final : Object,
                             analytics::IInteractionAnalyticsModel,
                             rewards::IShowRewardPackRevealCommand,
                             rewards::IdleCollectionHelper {
  using Interfaces =
      TypeList<IInteractionAnalyticsModel, IShowRewardPackRevealCommand, IUncollectedRewardsCollectionHelper>;
  using Result = rewards::UncollectedRewardsCollectionResult;
  using IdleCollectionHelper::Collect;

  void StartRecording(const std::string&, std::source_location) override { IsRecording = true; }
  void StopRecording() override { IsRecording = false; }

  // The result tells the caller whether a reveal has begun. On false the callback is not kept, so
  // the caller has to go on without it.
  bool Execute(std::shared_ptr<const rewards::RewardPacksPayload>, rewards::RewardPackRevealOptions options) override {
    EXPECT_TRUE(options.OpenOnPopupsUpper && options.ShouldHideCollectablesButton);
    if (HasSomethingToReveal) OnRevealed = std::move(options.OnRewardPackRevealCompleted);
    return HasSomethingToReveal;
  }
  // The promise is fulfilled before it is returned, so the caller gets the collected packs without
  // the test having to answer.
  Outcome Collect(rewards::UncollectedRewardSeq rewards, Positions, bool, bool skipsPacks) override {
    EXPECT_FALSE(skipsPacks);
    const auto outcome = Make<Promise<Result>>();
    outcome->Dispatch({std::make_shared<rewards::RewardPacksPayload>(rewards)});
    return outcome;
  }

  bool IsRecording = false;
  bool HasSomethingToReveal = true;
  // Stays null until a reveal begins, so tests wait for it and then call it to end the reveal.
  Action OnRevealed;
};

// Closes the screen, but only records the popups.
struct RecordedPopups final : views::RecordingViewManager {
  void CloseView(views::IManagedView& view) override { view.CloseView(); }
  bool HasViewOnLayer(const std::string&) const override { return true; }
};

// Holds the fakes and the opened view. _home turns empty when the view is gone, so a test must not
// use it after HasClosed has returned true.
class JackpotTowerHomeTest : public TowerFixture {
 protected:
  // The answer to the trade of four keys.
  static constexpr const char* kOrb =
      R"({"rewards": [{"uncollected_reward_id": 1, "item": )"
      R"({"type": "reward_pack", "value": {"asset_id": "reward_pack_jackpot_tower"}}}]})";

  JackpotTowerHomeTest() {
    Container& container = _stage.Container();
    // One object stands behind all three interfaces, so a test can follow recording, collection
    // and reveal in one place.
    container.Instance(_orbs).AsAllInterfaces();
    container.Instance(_popups).As<views::IQuellstarViewManager>().Override();
    container.Bind<rewards::FakeUncollectedRewardsModel>().As<rewards::IUncollectedRewardsModel>();
    for (const char* each : {"PersistentStoreModel", "JackpotTowerHomeInstaller"}) app::BindSlot(container, each);
  }

  // The run, the trades and the keys are in place before the view opens, so it finds them as if
  // the player had come back to them.
  void Open(const Json& run, int keys = 0) {
    Start(TowerWith(run));
    LoadTrades(OrbTrade(1));
    if (keys > 0) GiveKeys(keys);
    OpenHome();
  }
  void OpenHome() {
    _stage.Layers().OpenView(ViewDefinitions::JackpotTowerHomeView);
    _stage.Wait(1);
    // A null view, or one of another type, leaves _home null, which HasClosed takes for a closed
    // screen.
    _home = dynamic_cast<JackpotTowerHomeView*>(_stage.Layers().GetView(*ViewDefinitions::JackpotTowerHomeView));
  }
  // Goes through the door's button, so the pick takes the player's path:
  // JackpotTowerDoorItem::Select, then the floor's OnDoorClicked.
  void Pick(int door) { _stage.Tap(CurrentFloor().Doors[door]->DoorButton); }
  JackpotTowerFloorItem& CurrentFloor() {
    // A floor that was left can still be under the anchor next to the new one, so the last one is
    // taken. There has to be at least one floor.
    return *_home->Game->FloorParentAnchor->Owner().GetAllInChildren<JackpotTowerFloorItem>().back();
  }
  // Builds the answer to a pick: the run as it stands afterwards, what was behind the picked door,
  // and the keys found on top of that.
  static Json Pick(Json run, JsonArray found, JsonArray keys = {}) {
    return JsonObject{{"user_info", std::move(run)},
                      {"selected_door_burnable", std::move(found)},
                      {"selected_door_additional", std::move(keys)}};
  }
  // The floor is the one reached, not the one picked on: Won(2) answers a pick on floor 1.
  Json Won(int floor) { return Pick(Run(floor, 1, "ready", {Coins(100)}), {Coins(100)}); }
  // The answer only tells of the key. The tests set the number of keys held themselves, with
  // GiveKeys.
  Json WonWithKey(int floor) {
    const JsonObject key{{"type", "currency"}, {"value", JsonObject{{"type", kKeys}, {"value", 1}}}};
    return Pick(Run(floor, 1, "ready", {Coins(100)}), {Coins(100)}, {key});
  }
  // The view has to tell this error from other failures: it leads to closing or to the expired
  // rewards, without a report or a restart.
  static std::exception_ptr TowerIsGone() { return std::make_exception_ptr(network::ApiException(17000, "gone")); }

  bool IsBlocked() { return _home->InputBlocker->IsActive(); }
  // The view blocks input while it handles a pick or a trade, so the end of the block marks the
  // end of the whole sequence.
  void WaitUntilFree() {
    _stage.WaitUntil([this] { return !IsBlocked(); });
  }
  bool HasOpened(const views::CataloguedView& view) { return _popups->HasOpened(view); }
  bool HasClosed() {
    _stage.Wait(1);
    return !_home;
  }

  const std::shared_ptr<RecordedPopups> _popups = Make<RecordedPopups>();
  const std::shared_ptr<OrbNeighbours> _orbs = Make<OrbNeighbours>();
  Handle<JackpotTowerHomeView> _home;
};

TEST_F(JackpotTowerHomeTest, ClimbsAfterEachRightDoor) {
  Open(Run(1));
  EXPECT_TRUE(_orbs->IsRecording && _stage.States().GetActiveStatus(app::UIState::JackpotTower));
  // The first press asks whether to leave without the rewards and the second takes the question
  // back. With the odds open, a press closes just those and must not bring up the question.
  _stage.PressBack();
  EXPECT_TRUE(_home->ExitWithoutReward->Owner().IsActive());
  _stage.PressBack();
  EXPECT_FALSE(_home->ExitWithoutReward->Owner().IsActive());
  _home->Game->Keys->OddsInfoButtonClicked();
  _stage.PressBack();
  EXPECT_FALSE(_home->OrbOddsInfo->Owner().IsActive() || _home->ExitWithoutReward->Owner().IsActive());

  Pick(0);
  EXPECT_TRUE(IsBlocked());
  _api->Answer(Won(2));
  WaitUntilFree();
  EXPECT_EQ(CurrentFloor().Name(), "Floor 2");
  EXPECT_EQ(_home->Rewards->GetOrderedRewards().size(), 1u);

  // From here on the view picks by itself. The long click sends the pick on floor 2, and each
  // answer below leads to the next pick.
  _home->AutoSelectButton->ClickDetector->OnLongClick();
  for (const int floor : {3, 4}) {
    _api->Answer(Won(floor));
    // Counted after the answer, so the wait ends at the pick that the view makes on the next
    // floor.
    const auto asked = _api->Asked.size();
    _stage.WaitUntil([&] { return _api->Asked.size() > asked; });
  }
  EXPECT_EQ(_home->Game->FloorParentAnchor->Owner().ChildCount(), 2);  // older floors are gone
  _api->Answer(Pick(Run(4, 1, "completed", {Coins(100)}), {Coins(100)}));
  WaitUntilFree();
  EXPECT_TRUE(HasOpened(ViewDefinitions::JackpotTowerClaimRewardsPopup));
  // One pick by tap on floor 1, then three by auto-select on floors 2, 3 and 4. The completed run
  // must not lead to a fifth.
  EXPECT_THAT(_api->Asked, ElementsAre("get", "select_door", "select_door", "select_door", "select_door"));
  EXPECT_THAT(Reported(), IsEmpty());
}

TEST_F(JackpotTowerHomeTest, StopsAtAWrongDoor) {
  Open(Run(1));
  _home->AutoSelectButton->ClickDetector->OnLongClick();
  // An empty list of finds together with the state "fail" makes it a wrong door. Auto-select has
  // to end here, or it would go on picking behind the popup.
  _api->Answer(Pick(Run(1, 1, "fail"), {}));
  WaitUntilFree();
  EXPECT_TRUE(HasOpened(ViewDefinitions::JackpotTowerWrongDoorPopup));
  EXPECT_FALSE(_home->AutoSelectButton->AutoSelectActive());
}

TEST_F(JackpotTowerHomeTest, ResumesARunWhereItWasLeft) {
  Open(Run(2, 1, "fail"));
  EXPECT_TRUE(HasOpened(ViewDefinitions::JackpotTowerWrongDoorPopup));
  // Nobody tapped in this session. The wrong door's icon counts as a reward item too, so this
  // shows that the door was marked again.
  EXPECT_TRUE(CurrentFloor().Doors[0]->RewardItem());
}

TEST_F(JackpotTowerHomeTest, OffersTheRewardsOfACompletedRun) {
  Open(Run(5, 1, "completed", {Coins(100)}));
  EXPECT_TRUE(HasOpened(ViewDefinitions::JackpotTowerClaimRewardsPopup));
}

TEST_F(JackpotTowerHomeTest, ClosesWithoutARun) {
  // Floor 0 stands for no run.
  Open(Run(0));
  EXPECT_TRUE(HasClosed());
  EXPECT_FALSE(_orbs->IsRecording);
}

TEST_F(JackpotTowerHomeTest, TradesTheFourthKeyForAnOrb) {
  for (const bool hasSomethingToReveal : {true, false}) {
    _orbs->HasSomethingToReveal = hasSomethingToReveal;
    Open(Run(1), 3);
    Pick(0);
    // The fourth key is there before the answer, so the view finds enough keys for the trade when
    // it handles the pick.
    GiveKeys(4);
    _api->Answer(WonWithKey(2));
    // The second pass still has the first one's trade in the list, so the wait looks for growth
    // and not for a first entry.
    const auto trades = _trade->Trades.size();
    _stage.WaitUntil([&] { return _trade->Trades.size() > trades; });
    // The trade costs four keys, so none are left when its answer arrives.
    GiveKeys(0);
    _trade->AnswerTrade(kOrb);
    if (hasSomethingToReveal) {
      _stage.WaitUntil([&] { return _orbs->OnRevealed != nullptr; });
      // However long the reveal stays open, the view must stay blocked until the callback is
      // called.
      _stage.Wait(5);
      EXPECT_TRUE(IsBlocked());
      _orbs->OnRevealed();
    }
    WaitUntilFree();
    EXPECT_EQ(CurrentFloor().Name(), "Floor 2");
    _home->CloseView();
    EXPECT_TRUE(HasClosed());
    // Clears the model, so that the second pass starts its own run.
    Tower().Reset();
  }
  EXPECT_THAT(Reported(), IsEmpty());
}

TEST_F(JackpotTowerHomeTest, KeepsTheKeysThatTheOrbDidNotCost) {
  Open(Run(1), 5);
  // Five keys are enough from the start, so the trade begins without a pick.
  _stage.WaitUntil([&] { return !_trade->Trades.empty(); });
  GiveKeys(1);
  _trade->AnswerTrade(kOrb);
  _stage.WaitUntil([&] { return _orbs->OnRevealed != nullptr; });
  _orbs->OnRevealed();
  WaitUntilFree();
  // Of five keys the orb took four, so one slot stays filled.
  EXPECT_EQ(std::ranges::count_if(_home->Game->Keys->Slots, [](const auto& each) { return !each->IsEmpty(); }), 1);
}

TEST_F(JackpotTowerHomeTest, RestartsAfterAFailedPick) {
  Open(Run(1));
  Pick(0);
  // Fails without the error of a vanished tower, so the view has to report it and ask for a
  // restart.
  _api->Fail();
  _stage.Step();
  EXPECT_THAT(Reported(), ElementsAre("JACKPOT_TOWER_ERROR:SELECT_DOOR_API_ERROR"));
  EXPECT_EQ(_stage.Restarts().RestartAttempts(), 1);
  EXPECT_FALSE(IsBlocked());
}

TEST_F(JackpotTowerHomeTest, ReportsNothingOnceItIsClosed) {
  Open(Run(1));
  Pick(0);
  // Closes between the pick and its answer, so the answer arrives when there is no view left to
  // show it.
  _home->CloseView();
  EXPECT_TRUE(HasClosed());
  _api->Answer(Won(2));
  EXPECT_EQ(Tower().CurrentFloorIndex(), 2);  // the model still learns what was won
  EXPECT_THAT(Reported(), IsEmpty());
}

TEST_F(JackpotTowerHomeTest, OffersTheGatheredRewardsAtTheEndOfTheEvent) {
  Open(Run(3, 1, "ready", {Coins(100)}));
  Pick(0);
  Tower().Expire();  // the pick goes on
  _stage.Wait(1);
  _api->Answer(Won(4));
  // The last request before this was the pick, so a "get" at the end is a new one: the view asks
  // again before it offers anything.
  _stage.WaitUntil([&] { return _api->Asked.back() == "get"; });
  EXPECT_FALSE(HasOpened(ViewDefinitions::JackpotTowerExpiredRewardsPopup));
  _api->Fail(TowerIsGone());
  WaitUntilFree();
  EXPECT_TRUE(HasOpened(ViewDefinitions::JackpotTowerExpiredRewardsPopup));
  // The answer led to floor 4, but the view does not climb once the event has ended.
  EXPECT_EQ(CurrentFloor().Name(), "Floor 3");
  EXPECT_THAT(Reported(), IsEmpty());
}

TEST_F(JackpotTowerHomeTest, OffersNothingAtTheEndOfTheEventThatThePlayerIsClaiming) {
  Open(Run(3, 1, "ready", {Coins(100)}));
  // The claim is still waiting for its answer when the event ends. Offering the same rewards again
  // would be wrong, even after a long wait.
  Tower().CollectRewards().Ignore();
  Tower().Expire();
  _stage.Wait(5);
  _api->Answer(JsonObject{{"user_info", Run(0)}});
  EXPECT_TRUE(HasClosed());
  EXPECT_FALSE(HasOpened(ViewDefinitions::JackpotTowerExpiredRewardsPopup));
}

TEST_F(JackpotTowerHomeTest, OffersTheRewardsIfTheEventEndedWhileTheScreenWasLoading) {
  Start(TowerWith(Run(3, 1, "ready", {Coins(100)})));
  LoadTrades(OrbTrade(1));
  Tower().Expire();
  OpenHome();
  // Start has already sent the first request, so the second one comes from opening the view after
  // the end.
  _stage.WaitUntil([&] { return _api->Asked.size() == 2; });
  _api->Fail(TowerIsGone());
  WaitUntilFree();
  EXPECT_TRUE(HasOpened(ViewDefinitions::JackpotTowerExpiredRewardsPopup));
}

// Both the pick and the trade of the fourth key can fail because of the event's end.
TEST_F(JackpotTowerHomeTest, ReportsNoFailureAfterTheEndOfTheEvent) {
  for (const bool hasFailed : {true, false}) {
    Open(Run(3, 1, "ready", {Coins(100)}), 3);
    Pick(0);
    Tower().Expire();
    LoadTrades("");
    GiveKeys(4);
    // Before the end of the event the same failure leads to a report and a restart. In the other
    // pass the pick succeeds and the fourth key calls for a trade.
    hasFailed ? _api->Fail() : _api->Answer(WonWithKey(4));
    const auto asked = _api->Asked.size();
    _stage.WaitUntil([&] { return _api->Asked.size() > asked; });
    _api->Fail(TowerIsGone());
    WaitUntilFree();
    EXPECT_TRUE(HasOpened(ViewDefinitions::JackpotTowerExpiredRewardsPopup));
    EXPECT_THAT(Reported(), IsEmpty());
    EXPECT_EQ(_stage.Restarts().RestartAttempts(), 0);
    _home->CloseView();
    EXPECT_TRUE(HasClosed());
    Tower().Reset();
  }
}

TEST_F(JackpotTowerHomeTest, ExplainsTheKeysOnlyWhileItIsOpen) {
  _journeys->Add("jackpot_tower", {{}});
  Get<JackpotTowerInfoJourneysTutorialManager>().Startup();
  _stage.States().Updated += [this] { _stage.States().Properties.Set(nullptr); };  // notifies its listeners
  Open(Run(1));
  _stage.States().UpdateState(app::UIState::PopupLayer, true);
  EXPECT_TRUE(HasOpened(ViewDefinitions::JackpotTowerTutorialInfoPopup));
  // Forgets the popup seen above, so that one opened after closing would show.
  _popups->Opened = nullptr;
  _home->CloseView();
  EXPECT_TRUE(HasClosed());
  EXPECT_EQ(_popups->Opened, nullptr);
}

TEST_F(JackpotTowerHomeTest, ClosesIfTheTowerIsGoneWithoutRewards) {
  Open(Run(1));
  Pick(0);
  // Nothing was gathered on floor 1, so there is no offer to make and the screen just closes.
  _api->Fail(TowerIsGone());
  EXPECT_TRUE(HasClosed());
  EXPECT_THAT(Reported(), IsEmpty());
}

}  // namespace
}  // namespace qs::jackpot_tower

/*
 * Drives the home view as a player and a server would, and checks what it shows and which requests
 * it raises. A SnowyEvent is turned into JSON, read back through ReadEvent and given to a freshly
 * grown view, whose events are written down as short strings. Tests then click, feed, let time
 * pass on the stage and compare the strings raised since the last look. A later SetState plays the
 * part of the server's answer, so what happens before it shows how the view behaves while it
 * waits.
 */
#include "client/features/minigames/snowy_adventure/ui/event_home_view.h"

#include <gmock/gmock.h>

#include <string>
#include <tuple>
#include <utility>
#include <vector>

#include "api/event_server/records.h"
#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "client/features/minigames/snowy_adventure/impl/event_state.h"
#include "client/features/minigames/snowy_adventure/test/snowy_event.h"
#include "engine/input/virtual_screen.h"
#include "engine/scene/rect_transform.h"
#include "engine/testing/stage.h"

namespace qs::snowy_adventure {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Holds one stage and at most one view at a time. Open has to come first, since Shown, Feed and
// TakeRaised work on the view that it made.
class EventHomeViewTest : public testing::Test {
 protected:
  // Goes through the same reader as real events, so the tests also depend on ReadEvent. The
  // catalog is added by hand because ReadEvent leaves it out.
  static HomeState StateOf(const SnowyEvent& event) {
    HomeState state = ReadEvent(*api::Read<api::event_server::Event>(event.ToString())).Home;
    state.Catalog = api::Read<api::payments::Catalog>(R"({"products": [
        {"product_id": "few", "game_amount": 20, "price": {"amount": 4.99}},
        {"product_id": "many", "game_amount": 60, "price": {"amount": 10}}]})");
    return state;
  }

  // Everything is fast, except what a test is about.
  EventHomeView& Open(const HomeState& state, float candiesPerSecond = 1000) {
    // A test can open several views in a row. The former one goes at once, so that it cannot raise
    // anything into the next case.
    if (_view) DestroyNow(_view->Owner());
    const auto original = GrowTemplate<EventHomeView>();
    auto& parts = *original->Get<EventHomeView>();
    // These parts are switched off on the template, before it is copied, so the view starts with
    // no popup in front.
    for (GameObject* each : {&*parts.Underlay, &parts.ResetPopup->Owner(), &parts.EndedPopup->Owner()}) {
      each->SetActive(false);
    }
    // The manager gets one milestone view with its own bar and a wheel to open. Tests that look at
    // Views[0] rely on it.
    auto& wheelMilestone = parts.Overlay->Manager->Views.Add();
    wheelMilestone.MilestoneProgressBar = &original->AddChild("Bar").Add<Slider>();
    wheelMilestone.ViewObject->Wheels.Add().Set(GrowTemplate<minigames::MilestoneWheelView>());
    parts.Overlay->Manager->CandiesPerSecond = candiesPerSecond;
    _view = Instantiate(*original, &_stage.Canvas()).Get<EventHomeView>();
    // Subscribes before the first state is set, so that whatever this state raises is recorded
    // too.
    Note();
    _view->SetState(state);
    _stage.Step();
    return *_view;
  }

  template <class Popup>
  Popup* Shown() {
    // The tests take null to mean that no such popup is shown.
    return _view->Owner().GetInChildren<Popup>();
  }
  // Empties the list as well, so each check sees only what was raised since the one before.
  std::vector<std::string> TakeRaised() { return std::exchange(_raised, {}); }
  void Feed(int candies) {
    for (int i = 0; i < candies; ++i) _view->Overlay->FeedButton->Click();
  }

  Stage _stage;
  Handle<EventHomeView> _view;

 private:
  void Note() {
    // The inner lambda keeps its own copy of the name, as it is called long after Note has
    // returned.
    const auto note = [this](std::string name) { return [this, name] { _raised.push_back(name); }; };
    _view->CloseEventRequested += note("close");
    _view->CollectReward += note("collect");
    _view->CollectDailyReward += note("gift");
    _view->CelebrateNewCandy += note("new candy");
    _view->CelebratePopupClosed += note("celebrated");
    _view->ResetScene += note("reset");
    _view->ResetButtonPressed += note("replay");
    _view->BuyButtonPressed += [this](const std::string& product) { _raised.push_back("buy " + product); };
    _view->TradeCandy += [this](int candies) { _raised.push_back("trade " + std::to_string(candies)); };
  }

  std::vector<std::string> _raised;
};

// The second wait starts anew with the third tap: 0.9 seconds are too short, 1.1 are enough, and
// all three candies go in one trade. The balance of 9 is 12 less the 3 fed. Until the server
// answers, a further tap changes nothing. With no candy left, a tap brings the warning, which
// leads to the shop.
TEST_F(EventHomeViewTest, FeedsOneCandyWithEachTapAndTradesThemTogether) {
  auto& overlay = *Open(StateOf({.Fed = 4})).Overlay;
  Feed(2);
  _stage.Wait(0.9f);
  Feed(1);
  EXPECT_EQ(overlay.CandyBalanceText->GetText(), "9");
  EXPECT_FALSE(overlay.CloseButton->Interactable);
  _stage.Wait(0.9f);
  EXPECT_THAT(TakeRaised(), IsEmpty());
  _stage.Wait(0.2f);
  EXPECT_THAT(TakeRaised(), ElementsAre("trade 3"));
  Feed(1);  // waits for the server
  EXPECT_EQ(overlay.CandyBalanceText->GetText(), "9");

  overlay.EnableAllButtons();
  overlay.SetCandyBalance(0);
  Feed(1);
  ASSERT_TRUE(Shown<WarningView>());
  Shown<WarningView>()->ShopButton->Click();
  _stage.Wait(1);
  EXPECT_FALSE(Shown<WarningView>());
  EXPECT_TRUE(Shown<CandyShopView>());
}

// The milestone takes 10 and has 4, so only 6 of the 8 taps count, although there are 12 candies.
// The reward comes up some time after the trade, closes by itself and only then asks to be
// collected.
TEST_F(EventHomeViewTest, ShowsTheRewardOfAMilestoneThatTheLastCandyFills) {
  auto& view = Open(StateOf({.Fed = 4}));
  _stage.Wait(1);
  Feed(8);  // two more than it takes
  _stage.Wait(1.1f);
  EXPECT_THAT(TakeRaised(), ElementsAre("trade 6"));
  EXPECT_EQ(view.Overlay->Manager->Views[0].MilestoneProgressBar->Value(), 10);
  _stage.Wait(1.1f);
  ASSERT_TRUE(Shown<RewardPopupView>());
  EXPECT_EQ(Shown<RewardPopupView>()->RewardText->GetText(), "1,000");
  _stage.Wait(1);
  EXPECT_FALSE(Shown<RewardPopupView>());
  EXPECT_THAT(TakeRaised(), ElementsAre("collect"));
}

// Each pair is the index of a milestone and whether a reward waits there. A milestone that is only
// partly filled, such as the second one in the first case with 3 candies, is not reported, while
// the last one is reported in all three cases.
TEST_F(EventHomeViewTest, FillsTheBarsOneByOneWhenItOpens) {
  struct {
    SnowyEvent Event;
    std::vector<std::pair<int, bool>> Entered;
  } const cases[] = {
      {{.Rewards = {"collected"}, .Fed = 3}, {{0, false}, {2, false}}},
      {{.Rewards = {"collected", "uncollected"}}, {{0, false}, {1, true}, {2, false}}},
      {{.Rewards = {"collected", "collected"}, .Fed = 30}, {{0, false}, {1, false}, {2, true}}},
  };
  for (const auto& each : cases) {
    auto& manager = _stage.Open<MilestoneManager>();
    manager.Views.Add().MilestoneProgressBar = &manager.Owner().AddChild("Bar").Add<Slider>();
    // Slow enough to catch the first bar halfway: after 0.5 seconds it stands near 5 of 10, and
    // nothing has been entered. The longest case fills 10 + 20 + 30 candies, which is 6 seconds'
    // worth and fits into the wait of 10.
    manager.CandiesPerSecond = 10.0f;
    std::vector<std::pair<int, bool>> entered;
    manager.MilestoneEntered += [&](int index, bool hasReward) { entered.emplace_back(index, hasReward); };
    StageConfig stage = StateOf(each.Event).Stage;
    manager.SetStage(stage);
    _stage.Wait(0.5f);
    EXPECT_THAT(entered, IsEmpty());
    EXPECT_NEAR(manager.Views[0].MilestoneProgressBar->Value(), 5, 0.5f);
    _stage.Wait(10);
    EXPECT_EQ(entered, each.Entered);

    // Later states are shown at once.
    stage.Milestones[0].CurrentValue = 7;
    manager.SetStage(stage);
    EXPECT_EQ(manager.Views[0].MilestoneProgressBar->Value(), 7);
    DestroyNow(manager.Owner());
  }
}

// The first purchase settles it: the click on the other product and the one on the close button
// raise nothing more. Prices keep their cents only where there are some, as $4.99 and $10 show.
TEST_F(EventHomeViewTest, SellsAProductOnce) {
  Open(StateOf({}));
  _view->Overlay->ShopButton->Click();
  auto& shop = *Shown<CandyShopView>();
  EXPECT_EQ(shop.BuyButtons[0].BuyCandyCount->GetText(), "X20");
  EXPECT_EQ(shop.BuyButtons[0].Price->GetText(), "$4.99 USD");
  EXPECT_EQ(shop.BuyButtons[1].Price->GetText(), "$10 USD");
  shop.BuyButtons[1].BuyButton->Click();
  shop.BuyButtons[0].BuyButton->Click();
  shop.CloseButton->Click();
  _stage.Wait(1);
  EXPECT_THAT(TakeRaised(), ElementsAre("buy many"));
  EXPECT_FALSE(Shown<CandyShopView>());
  EXPECT_FALSE(_view->Underlay->IsActive());
}

// The second click of each round must be ignored, yet the next round must work again. The popup is
// a lasting part of the view, so whatever blocks the second click has to be undone when it is
// shown anew.
TEST_F(EventHomeViewTest, AsksOnceForEachReplay) {
  Open(StateOf({}));
  for (int i = 0; i < 3; ++i) {
    _view->ShowResetPopup();
    _view->ResetPopup->ResetButton->Click();
    _view->ResetPopup->ResetButton->Click();
    _stage.Wait(1);
    EXPECT_THAT(TakeRaised(), ElementsAre("replay"));
    EXPECT_FALSE(_view->Underlay->IsActive());
  }
}

// The info popup holds the reset popup back until it is closed. After the reset the bar goes from
// 4 to 0 at once, without a new state from the server.
TEST_F(EventHomeViewTest, StartsAFailedStageAgainOnceTheOtherPopupsAreClosed) {
  HomeState state = StateOf({.Fed = 4});
  Open(state);
  _view->Overlay->InfoButton->Click();
  state.Stage.IsResettable = true;
  _view->SetState(state);
  EXPECT_FALSE(Shown<ResetScenePopupView>());
  Shown<InfoView>()->CloseButton->Click();
  _stage.Wait(1);
  ASSERT_TRUE(Shown<ResetScenePopupView>());
  Shown<ResetScenePopupView>()->ResetButton->Click();
  _stage.Wait(1);
  EXPECT_THAT(TakeRaised(), ElementsAre("reset"));
  EXPECT_FALSE(Shown<ResetScenePopupView>());
  EXPECT_EQ(_view->Overlay->Manager->Views[0].MilestoneProgressBar->Value(), 0);
}

// The stage fails while the celebration is still open, and the reset popup has to follow it. After
// the reset the player can leave but not feed until a new state arrives.
TEST_F(EventHomeViewTest, LeadsOutOfAStageWhoseTimeRunsOutDuringACelebration) {
  HomeState state = StateOf({.Fed = 4});
  auto& view = Open(state);
  view.ShowCelebratePopup(5, true);
  state.Stage.IsResettable = true;
  view.SetState(state);
  _stage.Wait(1);
  ASSERT_TRUE(Shown<ResetScenePopupView>());
  Shown<ResetScenePopupView>()->ResetButton->Click();
  _stage.Wait(1);
  // Drops what the celebration and the reset have raised, so that the last check covers only what
  // comes after.
  TakeRaised();

  // The server has not answered yet.
  Feed(1);
  EXPECT_TRUE(view.Overlay->CloseButton->Interactable);
  view.Overlay->InfoButton->Click();
  Shown<InfoView>()->CloseButton->Click();
  _stage.Wait(1);
  view.SetState(StateOf({}));
  _stage.Step();
  EXPECT_FALSE(Shown<ResetScenePopupView>());
  EXPECT_FALSE(view.Underlay->IsActive());
  Feed(1);
  _stage.Wait(2);
  // Two taps were made, but the one before the new state is lost, so only one candy is traded.
  EXPECT_THAT(TakeRaised(), ElementsAre("trade 1"));
}

// The celebration is gone after a second, but the info popup is still open, so the underlay must
// stay until that one is closed as well.
TEST_F(EventHomeViewTest, KeepsThePlayerFromTheScreenUntilAllPopupsAreClosed) {
  auto& view = Open(StateOf({}));
  view.Overlay->InfoButton->Click();
  view.ShowCelebratePopup(5, true);  // the server has answered late
  _stage.Wait(1);
  EXPECT_FALSE(Shown<CelebrateCandyPopupView>());
  EXPECT_TRUE(view.Underlay->IsActive());
  Shown<InfoView>()->CloseButton->Click();
  _stage.Wait(1);
  EXPECT_FALSE(view.Underlay->IsActive());
}

// The first size is set before the view opens and the second while it is open. The new scale must
// hold at once, as no frame passes before the check.
TEST_F(EventHomeViewTest, FollowsTheShapeOfTheScreen) {
  _stage.Screen().Resize(1200, 900);
  auto& view = Open(StateOf({}));
  EXPECT_FLOAT_EQ(view.Rect().LocalScale().X, 4.0f / 3);
  _stage.Screen().Resize(2000, 900);
  EXPECT_EQ(view.Rect().LocalScale().X, 1);
}

// Covers the ways in which a full or filling milestone may lead to a reward: it is collected once,
// or not at all if the stage has failed or the server is still working on it.
TEST_F(EventHomeViewTest, ShowsEachRewardOnce) {
  const struct {
    const char* Name;
    SnowyEvent Event;
    bool IsResettable;
    int Candies;  // that the player feeds while the bars still fill
    std::vector<std::string> Raised;
  } cases[] = {
      {"uncollected", {.Rewards = {"uncollected"}}, false, 0, {"collect"}},
      {"earned while it opens", {.Fed = 4}, false, 6, {"trade 6", "collect"}},
      {"not earned in time", {.Fed = 10}, true, 0, {}},
      {"pending", {.Rewards = {"pending"}, .Fed = 10}, false, 0, {}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Name);
    HomeState state = StateOf(each.Event);
    state.Stage.IsResettable = each.IsResettable;
    // At 2 candies per second a bar of 10 takes 5 seconds, so the taps fall into the filling, and
    // the wait of 20 seconds is long enough for everything to finish.
    auto& view = Open(state, 2);
    Feed(each.Candies);
    _stage.Wait(20);
    EXPECT_EQ(TakeRaised(), each.Raised);
    // Only the failed stage keeps the underlay, since its popup waits for the player.
    EXPECT_EQ(view.Underlay->IsActive(), each.IsResettable);
  }
}

// Closing the wheel's reward does not move the counter ahead by itself. It stays at stage 1 even
// after 5 seconds and changes only with the server's state.
TEST_F(EventHomeViewTest, ShowsTheStageThatTheServerTellsLate) {
  auto& view = Open(StateOf({.Rewards = {"collected", "collected", "uncollected"}, .AwardedSector = 2}));
  view.ShowWheelPopup(StateOf({.Rewards = {"collected", "collected", "uncollected"}, .AwardedSector = 2}).Stage);
  auto& wheel = *Shown<minigames::MilestoneWheelView>();
  wheel.SectorsQty = 0;  // it then stops at once
  wheel.SpinButton->Click();
  Shown<WheelRewardPopupView>()->CloseButton->Click();
  _stage.Wait(5);
  EXPECT_EQ(view.Overlay->StageCounterText->GetText(), "STAGE 1/2");
  view.SetState(StateOf({.Stage = 2}));
  EXPECT_EQ(view.Overlay->StageCounterText->GetText(), "STAGE 2/2");
}

// A showing time of 0 lets the bubble run out in the very next frame, the one in which the wheel
// has just taken its place. The end of the bubble must not close the wheel.
TEST_F(EventHomeViewTest, TheWheelStaysOpenThoughTheBubbleThatItReplacesRunsOutInTheSameFrame) {
  auto& overlay = *Open(StateOf({})).Overlay;
  const auto bubble = GrowTemplate<MilestoneView>();
  bubble->Get<MilestoneView>()->MaxShowingTime = 0;
  overlay.Manager->Views[0].ViewObject->Bubble.Set(bubble);
  overlay.Manager->ShowReward(0);
  overlay.Milestones->WheelButton->Click();
  _stage.Step();
  EXPECT_TRUE(overlay.Manager->IsWheelOpen());
}

// Runs once with a stage to follow and once without. The reward is collected both times, but the
// character grows only if there is a next stage.
TEST_F(EventHomeViewTest, TheCharacterGrowsWithTheWheelsReward) {
  const SnowyEvent won{.Rewards = {"collected", "collected", "uncollected"}, .AwardedSector = 2};
  for (const bool isLast : {false, true}) {
    HomeState state = StateOf(won);
    // Stage 1 of 1 is the last one, so the same won wheel serves both runs.
    if (isLast) state.Stage.StageCount = 1;
    auto& view = Open(state);
    int grown = 0;
    view.Character->Upgraded += [&] { ++grown; };
    view.ShowWheelPopup(state.Stage);
    auto& wheel = *Shown<minigames::MilestoneWheelView>();
    wheel.SectorsQty = 0;  // it then stops at once
    wheel.SpinButton->Click();
    ASSERT_TRUE(Shown<WheelRewardPopupView>());
    EXPECT_EQ(Shown<WheelRewardPopupView>()->RewardText->GetText(), "300");
    Shown<WheelRewardPopupView>()->CloseButton->Click();
    _stage.Wait(2);
    EXPECT_THAT(TakeRaised(), ElementsAre("collect"));
    EXPECT_EQ(grown, isLast ? 0 : 1);
    EXPECT_EQ(view.Character->Stage(), isLast ? 0 : 1);
    if (isLast) continue;

    // The server has not answered yet, so the screen still has the same wheel.
    view.Overlay->Milestones->WheelButton->Click();
    // The wheel can be opened again, but not spun for the same prize a second time.
    EXPECT_FALSE(Shown<minigames::MilestoneWheelView>()->SpinButton->Interactable);
  }
}

// The quick second click on the first page must not skip a page. The new candies are announced
// only after the welcome is closed, and a celebration that follows closes by itself and gives the
// buttons back.
TEST_F(EventHomeViewTest, ExplainsItselfAtTheFirstVisit) {
  Open(StateOf({.NewCandies = 5, .IsFirstOpen = true}));
  auto& welcome = *Shown<WelcomeView>();
  welcome.NextButtons[0]->Click();
  welcome.NextButtons[0]->Click();
  _stage.Wait(1);
  EXPECT_FALSE(welcome.Pages[0]->IsActive());
  EXPECT_TRUE(welcome.Pages[1]->IsActive());
  EXPECT_THAT(TakeRaised(), IsEmpty());
  welcome.GotItButton->Click();
  _stage.Wait(1);
  EXPECT_THAT(TakeRaised(), ElementsAre("new candy"));

  _view->ShowCelebratePopup(5, false);
  EXPECT_EQ(Shown<CelebrateCandyPopupView>()->QuantityText->GetText(), "x5");
  _stage.Wait(1);
  EXPECT_THAT(TakeRaised(), ElementsAre("celebrated"));
  EXPECT_TRUE(_view->Overlay->CloseButton->Interactable);
}

// Five seconds are still left, yet the view already treats the event as over. Each button then
// leads to the same popup, and closing that asks to leave the event.
TEST_F(EventHomeViewTest, OnlyLeadsOutWhenTheEventHasEnded) {
  HomeState state = StateOf({.GiftTime = 0});
  state.TimeRemaining = 5;
  const struct {
    const char* Name;
    // A function rather than a button, because each case opens a new view and the buttons of the
    // former one are gone.
    Button& (*Find)(EventHomeView&);
  } cases[] = {
      {"feed", [](EventHomeView& view) -> Button& { return *view.Overlay->FeedButton; }},
      {"shop", [](EventHomeView& view) -> Button& { return *view.Overlay->ShopButton; }},
      {"gift",
       [](EventHomeView& view) -> Button& { return *view.Overlay->DailyRewardTimer->CollectDailyRewardButton; }},
  };
  for (const auto& each : cases) {
    each.Find(Open(state)).Click();
    ASSERT_TRUE(Shown<DefaultView>()) << each.Name;
    Shown<DefaultView>()->CloseButton->Click();
    _stage.Wait(1);
    EXPECT_THAT(TakeRaised(), ElementsAre("close")) << each.Name;
  }
}

// Percentages are cut off, not rounded: 2 of 3 gives 66%. A goal of 0 gives 0% instead of a
// division by zero.
TEST_F(EventHomeViewTest, ShowsTheWayToMoreCandy) {
  HomeState state = StateOf({});
  const struct {
    std::int64_t Current, Max;
    const char* Text;
  } cases[] = {{1, 3, "33%"}, {2, 3, "66%"}, {3, 3, "100%"}, {0, 0, "0%"}};
  for (const auto& each : cases) {
    state.CurrentProgressBarValue = each.Current;
    state.MaxProgressBarValue = each.Max;
    EXPECT_EQ(Open(state).Overlay->ProgressBarText->GetText(), each.Text);
  }
  // The player has 12 candies, so a limit of 12 is just reached. Feeding one leaves 11, and the
  // text goes away without waiting for the trade.
  state.MaxLimitCandy = 12;
  EXPECT_TRUE(Open(state).Overlay->MissionGoal->LimitTextObject->IsActive());
  Feed(1);
  EXPECT_FALSE(_view->Overlay->MissionGoal->LimitTextObject->IsActive());
}

// A screen of 1440 by 1080 has three quarters of the width of 1920 by 1080, so the view grows by
// 4/3. Wider screens stay at 1, and an upright one gets no more than 4/3.
TEST_F(EventHomeViewTest, KeepsTheMiddleInViewOnEachScreen) {
  Open(StateOf({}));
  for (const auto& [width, height, scale] : {std::tuple(1920, 1080, 1.0f), std::tuple(1440, 1080, 4.0f / 3),
                                             std::tuple(1080, 1920, 4.0f / 3), std::tuple(2340, 1080, 1.0f)}) {
    _stage.Screen().Resize(width, height);
    _stage.Step();
    EXPECT_FLOAT_EQ(_view->Rect().LocalScale().X, scale) << width << " by " << height;
  }
}

}  // namespace
}  // namespace qs::snowy_adventure

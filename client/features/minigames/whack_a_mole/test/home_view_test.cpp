/*
 * Runs the home view on a test stage and checks what it shows, what can be tapped and which events
 * it raises. The fixture opens one view per test and writes the popup and button events it
 * subscribes to into a single list, which a test takes and empties with Raised. A test calls a
 * Show or Set method, looks up the popup under the canvas, taps it and lets time pass before it
 * looks again. Popups close and labels change over several steps, so the waits are part of what is
 * checked.
 */
#include <gmock/gmock.h>

#include "client/features/minigames/whack_a_mole/ui/event_home_view.h"
#include "engine/scene/game_object.h"
#include "engine/testing/stage.h"

namespace qs::whack_a_mole {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class MoleHomeViewTest : public testing::Test {
 protected:
  MoleHomeViewTest() {
    // Makes one handler per event that adds a fixed word to the list. It keeps the pointer and not
    // a copy of the text, so the name must outlive the view, as a string literal does.
    const auto note = [this](const char* name) { return [this, name] { _raised.push_back(name); }; };
    _home.CloseEventRequested += note("leave");
    _home.ShopButtonClicked += note("shop");
    _home.SpinToWinPopupClosed += note("to the wheel");
    _home.FortuneWheelPopupClosed += note("wheel");
    _home.WelcomePopupClosed += note("welcome");
    _home.RewardsPresentationClosing += note("start");
    // The quantity goes into the text, so a test can tell that the event carries the data of the
    // popup that closed and not of another one.
    _home.CelebratePopupClosed +=
        [this](const CelebratePopupData& data) { _raised.push_back("celebrated " + std::to_string(data.Quantity)); };
    _home.StageBackPopupClosed += [this](bool buys) { _raised.push_back(buys ? "buys the stage" : "gives up"); };
    _home.BuyButtonPressed += [this](const std::string& id) { _raised.push_back("buys " + id); };
    // The tests tap buttons right after setup, so the view must accept input and show the map
    // first; the step lets both take effect.
    _home.SetViewInteractable(true);
    _home.ShowMap();
    _stage.Step();
  }

  // Null if none is open.
  template <class Popup>
  Popup* Opened() {
    // The search starts at the popup canvas, so only popups are found. Tests that dereference the
    // result rely on the popup being there as soon as the Show method returns.
    return _home.PopupCanvas->Owner().GetInChildren<Popup>();
  }
  // Emptying the list makes each expectation cover just what was raised since the previous one, so
  // an unexpected repeat shows up in the next check.
  std::vector<std::string> Raised() { return std::exchange(_raised, {}); }

  Stage _stage;
  // Must stay below the stage: members are initialized in the order of their declaration, and this
  // reference comes from it.
  EventHomeView& _home = _stage.Open<EventHomeView>();

 private:
  std::vector<std::string> _raised;
};

TEST_F(MoleHomeViewTest, HasOnePopupAtATime) {
  // The shop is already open when the celebration is asked for, so the celebration does not appear
  // and the buttons behind the shop are blocked.
  _home.ShowShopPopup({});
  _home.ShowCelebratePopup({.Quantity = 3});
  EXPECT_FALSE(Opened<CelebrateView>());
  EXPECT_FALSE(_stage.CanTap(_home.QuitButton));
  _stage.Tap(Opened<HammerShopView>()->CloseButton);
  // A tapped popup needs a few steps to go away. Without them the next check would still find it,
  // and the next popup would meet an open one.
  _stage.Step(3);
  EXPECT_FALSE(Opened<HammerShopView>());
  EXPECT_THAT(Raised(), IsEmpty());

  _home.ShowSpinToWinPopup();
  _stage.Tap(Opened<SimplePopupView>()->CloseButton);
  _stage.Step(3);
  EXPECT_THAT(Raised(), ElementsAre("to the wheel"));
  _stage.Tap(_home.ShopButton);
  EXPECT_THAT(Raised(), ElementsAre("shop"));

  _home.ShowSpinToWinPopup();
  // The end of the event does not wait for the open popup but takes its place: the close button
  // then raises "leave" and not "to the wheel".
  _home.ShowEndEventPopup();
  _stage.Step();
  _stage.Tap(Opened<SimplePopupView>()->CloseButton);
  EXPECT_THAT(Raised(), ElementsAre("leave"));
  EXPECT_FALSE(_stage.CanTap(_home.ShopButton)) << "the popup stays until the event has closed";
}

TEST_F(MoleHomeViewTest, QuitsAStageBeforeTheEvent) {
  _home.ShowMoleGame({{}, {}}, 7);
  EXPECT_TRUE(_home.MilestoneBar->Owner().IsActive());
  // The quit button works in two stages. In the mole game it goes back without raising an event,
  // hiding the game and the milestone bar together; the next tap asks to close the event.
  _stage.Tap(_home.QuitButton);
  EXPECT_THAT(Raised(), IsEmpty());
  EXPECT_FALSE(_home.Game->Owner().IsActive());
  EXPECT_FALSE(_home.MilestoneBar->Owner().IsActive());
  _stage.Tap(_home.QuitButton);
  EXPECT_THAT(Raised(), ElementsAre("leave"));
}

TEST_F(MoleHomeViewTest, SellsEachPackOnce) {
  _home.ShowShopPopup({{50, "4.99", "hammers_50"}});
  // The reference points into the popup, so it must not be used after the steps below have closed
  // it. One product fills slot 0, and slot 1 hides its buy button.
  const auto& packs = Opened<HammerShopView>()->Packs;
  EXPECT_EQ(packs[0].Quantity->GetText(), "X50");
  EXPECT_EQ(packs[0].Price->GetText(), "$4.99 USD");
  EXPECT_FALSE(packs[1].BuyButton->Owner().IsActive());
  // Two clicks with no step between them stand for a fast double tap. Just the first may raise an
  // event, or the player would be charged for two packs; it also closes the shop.
  packs[0].BuyButton->Click();
  packs[0].BuyButton->Click();
  _stage.Step(3);
  EXPECT_THAT(Raised(), ElementsAre("buys hammers_50"));
  EXPECT_FALSE(Opened<HammerShopView>());
}

TEST_F(MoleHomeViewTest, OffersTheStageBack) {
  for (const bool buys : {true, false}) {
    _home.ShowStageBackPopup("2.99");
    auto& popup = *Opened<StageBackPopupView>();
    // Either button closes the popup and raises the same event, with true for buying and false for
    // giving up.
    _stage.Tap(buys ? popup.StopMoleButton : popup.GiveUpButton);
    _stage.Step(3);
    EXPECT_THAT(Raised(), ElementsAre(buys ? "buys the stage" : "gives up"));
  }
  _home.ShowStageBackPopup("");
  EXPECT_FALSE(_stage.CanTap(Opened<StageBackPopupView>()->StopMoleButton)) << "the catalog lacks the product";
}

TEST_F(MoleHomeViewTest, ClosesAWheelThatCannotSpin) {
  _home.ShowFortuneWheelPopup({.Sectors = {{}, {}, {}}, .AwardedIndex = 1});  // there is no wheel with three sectors
  _stage.Step(3);
  // Nothing was tapped: the popup closes by itself and still raises its event, so a game that
  // waits for the wheel can go on.
  EXPECT_THAT(Raised(), ElementsAre("wheel"));

  _home.ShowFortuneWheelPopup({});  // the sectors of a generated wheel
  auto* wheel = Opened<minigames::FortuneWheelView>();
  ASSERT_TRUE(wheel);
  wheel->SpinButton->Click();
  _stage.Step(3);
  EXPECT_THAT(Raised(), ElementsAre("wheel"));
}

TEST_F(MoleHomeViewTest, WelcomesWithTheHammersToStartWith) {
  // Each pair holds the new hammers and whether the shop state is left out. Leaving it out saves
  // one tap: two taps in all instead of three.
  for (const auto& [newHammers, skipsShop] : {std::pair{0, false}, {4, true}}) {
    _home.StartWelcomeSetup(5, newHammers);
    _stage.WaitUntil([&] { return Opened<MoleWelcomeView>(); });
    auto& popup = *Opened<MoleWelcomeView>();
    popup.SkipShopState = skipsShop;
    // The label holds a pattern until the last state, where {0} becomes the 5 free hammers given
    // above. The pattern must therefore be set before the taps.
    popup.FreeHammersAmount->SetText("{0} free");
    for (int i = 0; i < (skipsShop ? 1 : 2); ++i) {
      _stage.WaitUntil([&] { return _stage.CanTap(popup.NextButton); });
      EXPECT_FALSE(popup.Inventory->IsActive());
      _stage.Tap(popup.NextButton);
    }
    EXPECT_EQ(popup.FreeHammersAmount->GetText(), "5 free");
    // Exactly one of the two is visible: the new hammers when there are some, the caption when
    // there are none.
    EXPECT_EQ(popup.NewHammers->IsActive(), newHammers > 0);
    EXPECT_EQ(popup.FreeHammersCaption->IsActive(), newHammers == 0);
    _stage.WaitUntil([&] { return _stage.CanTap(popup.NextButton); });
    _stage.Tap(popup.NextButton);
    _stage.Step(3);
    EXPECT_THAT(Raised(), ElementsAre("welcome"));
  }
}

TEST_F(MoleHomeViewTest, WelcomesAfterAPopupThatThePlayerOpensFirst) {
  _home.StartWelcomeSetup(5, 0);
  // The welcome opens with a delay, which leaves time for this tap. It then holds back while the
  // info popup is open and comes once that is closed, so it is not lost.
  _stage.Tap(_home.InfoButton);
  _stage.Wait(1);
  EXPECT_FALSE(Opened<MoleWelcomeView>());
  _stage.Tap(Opened<SimplePopupView>()->CloseButton);
  _stage.WaitUntil([&] { return Opened<MoleWelcomeView>(); });
}

TEST_F(MoleHomeViewTest, CelebratesEachKindOfRewardInItsOwnWords) {
  using enum RewardType;
  const auto assets = [](RewardType type, const char* text) {
    auto made = std::static_pointer_cast<RewardAssetData>(DataType::Of<RewardAssetData>().Make());
    made->Type = type;
    made->CelebrationText = std::string(text);
    return made;
  };
  // Popups take their texts from the original, so the entries must be added before the first
  // celebration is shown. The cast is needed because the original is handed out as const.
  auto& original = const_cast<CelebrateView&>(_home.CelebratePopup.Original());
  original.Assets->Rewards.Add() = assets(CoinStackSmall, "Coins!");
  original.Assets->Rewards.Add() = assets(NextLevel2, "A key! {0}");
  // Coins show a grouped amount, 12345 as "12,345", and hammers a count, "x3". Level items leave
  // the amount empty and put the rest into {0}: how many are left, here 2, or the move to the next
  // stage.
  const struct {
    CelebratePopupData Data;
    const char* Amount;
    const char* Description;
  } cases[] = {
      {{.Type = CoinStackSmall, .Quantity = 12345}, "12,345", "Coins!"},
      {{.Type = NextLevel2, .Quantity = 1, .GoalItemsLeft = 2},
       "",
       "A key! Only <color=yellow>2</color> more to find!"},
      {{.Type = NextLevel2, .Quantity = 1, .IsFinalGoalItem = true}, "", "A key! \nLet's move to the next stage!"},
      {{.Type = Collectibles, .Quantity = 3, .IsUpdatedHammers = true}, "x3", "You got more hammers!"},
  };
  for (const auto& each : cases) {
    _home.ShowCelebratePopup(each.Data);
    auto& popup = *Opened<CelebrateView>();
    EXPECT_EQ(popup.Amount->GetText(), each.Amount);
    EXPECT_EQ(popup.Description->GetText(), each.Description);
    const bool isItem = IsNextLevelItem(each.Data.Type);
    EXPECT_FALSE(_stage.CanTap(isItem ? popup.CollectButton : popup.ContinueButton));
    _stage.Tap(isItem ? popup.ContinueButton : popup.CollectButton);
    _stage.Step(3);
    EXPECT_THAT(Raised(), ElementsAre("celebrated " + std::to_string(each.Data.Quantity)));
  }

  // With automatic closing there is no button to tap. The event comes between 2.4 and 2.7 of
  // waiting, and the two waits enclose that moment.
  _home.ShowCelebratePopup({.Type = Gems, .Quantity = 1, .AutoClose = true});
  EXPECT_FALSE(_stage.CanTap(Opened<CelebrateView>()->CollectButton));
  _stage.Wait(2.4f);
  EXPECT_THAT(Raised(), IsEmpty());
  _stage.Wait(0.3f);
  EXPECT_THAT(Raised(), ElementsAre("celebrated 1"));
}

TEST_F(MoleHomeViewTest, ShowsHowTheEventStands) {
  _home.SetHammersCount(10, 50, true);
  // The label counts from 10 to 12 instead of jumping: it reads 11 after 0.25 and has arrived by
  // 0.55.
  _home.SetHammersCount(12, 50, false);
  _stage.Wait(0.25f);
  EXPECT_EQ(_home.HammerCount->Label->GetText(), "11/50");
  _stage.Wait(0.3f);
  EXPECT_EQ(_home.HammerCount->Label->GetText(), "12/50");

  // Without a countdown the view counts the event as ended, so this check must come before
  // SetSecondsLeft.
  EXPECT_TRUE(_home.HasEventEnded());
  // The progress is shown as a whole percentage: 57 of 400 is 14.25, which gives "14".
  _home.SetState({.SpinProgress = 57, .MaxSpinProgress = 400, .Goal = {.Description = "Spin!", .MinBet = 5000}});
  _home.SetSecondsLeft(60);
  EXPECT_FALSE(_home.HasEventEnded());
  EXPECT_EQ(_home.Timer->Label->GetText(), "01m 00s");
  EXPECT_EQ(_home.HammerGoal->Progress->Label->GetText(), "14");
  EXPECT_EQ(_home.HammerGoal->Message->GetText(), "Spin!");
  EXPECT_EQ(_home.HammerGoal->MinBet->GetText(), "5K");
  _home.SetMissionGoal({.Description = "Spin!", .ReachedHammersLimit = true});
  EXPECT_EQ(_home.HammerGoal->Message->GetText(), "You have reached the max limit. Spend hammers to progress");
  EXPECT_FALSE(_home.HammerGoal->MinBetPanel->IsActive());
}

TEST_F(MoleHomeViewTest, OnlyTheReachedStageCanBeTapped) {
  using enum MapPointState;
  int tapped = 0;
  _home.MapPointClicked += [&] { ++tapped; };
  const auto canTap = [&](std::size_t stage) { return _stage.CanTap(_home.Map->Stages[stage].Point->TapArea); };
  _home.SetState({.MapAmounts = {1000000, 5}, .MapStates = {Passed, Active}});
  EXPECT_EQ(_home.Map->Stages[0].Label->Amount->GetText(), "1,000,000");
  EXPECT_FALSE(canTap(0));
  _stage.Tap(_home.Map->Stages[1].Point->TapArea);
  EXPECT_EQ(tapped, 1);
  // A list that is too short changes nothing, not even the stage it covers: stage 0 stays passed
  // and stage 1 stays active from the state before.
  _home.SetState({.MapStates = {Active}});
  EXPECT_TRUE(!canTap(0) && canTap(1)) << "one state is missing";
}

TEST_F(MoleHomeViewTest, FillsTheMilestoneBarItemByItem) {
  int clicked = 0;
  _home.MilestoneRewardClicked += [&] { ++clicked; };
  _home.SetState({});
  _home.ShowMoleGame({{}, {}}, 0);
  auto& bar = *_home.MilestoneBar;
  _home.AddProgressToMilestoneProgressBar();
  _home.AddProgressToMilestoneProgressBar();  // too early
  _stage.Wait(0.2f);
  EXPECT_FALSE(_stage.CanTap(bar.RewardButton));
  // The first call counts, the second falls into its animation and is dropped, and this one counts
  // again after the wait. Two counted items make the reward tappable.
  _home.AddProgressToMilestoneProgressBar();
  _stage.Wait(0.2f);
  _stage.Tap(bar.RewardButton);
  EXPECT_EQ(clicked, 1);
}

TEST_F(MoleHomeViewTest, HitsMoles) {
  std::vector<std::string> moles;
  _home.MoleClicked += [&](int hole) { moles.push_back("tapped " + std::to_string(hole)); };
  _home.MoleHitCompleted += [&](int hole) { moles.push_back("hit " + std::to_string(hole)); };
  // Looks the hole up anew on each call, so it can still be used after ShowMoleGame has been
  // called again.
  const auto hole = [&](std::size_t index) -> MoleView& {
    return *_home.Game->Owner().GetInChildren<MolesFieldView>()->Moles[index];
  };
  _home.ShowMoleGame({{}, {.MoleActive = true, .HasHelmet = true}}, 0);
  _stage.Wait(1);
  _home.SetAllMoleInteraction(true);  // another mole has been hit
  EXPECT_FALSE(_stage.CanTap(hole(1).TapArea)) << "the mole is still coming up";
  _stage.Wait(1.2f);
  _home.SetAllMoleInteraction(true);
  EXPECT_FALSE(_stage.CanTap(hole(0).TapArea)) << "the hole is empty";
  // A tap only reports the hole; HitMole plays the hit and reports its end. The first hit costs
  // the helmet and leaves the mole tappable, the second removes the mole.
  for (const bool hasHelmet : {true, false}) {
    _stage.Tap(hole(1).TapArea);
    EXPECT_THAT(std::exchange(moles, {}), ElementsAre("tapped 1"));
    _home.HitMole(1);
    _stage.Step(3);
    EXPECT_THAT(std::exchange(moles, {}), ElementsAre("hit 1"));
    EXPECT_EQ(_stage.CanTap(hole(1).TapArea), hasHelmet);
  }

  // A helmet that is already crashed no longer protects, so one hit is enough.
  _home.ShowMoleGame({{}, {.MoleActive = true, .HasHelmet = true, .IsHelmetCrashed = true}}, 0);
  _stage.Wait(2.2f);
  _home.HitMole(1);
  _stage.Step(3);
  EXPECT_FALSE(hole(1).Mole->IsActive());
}

}  // namespace
}  // namespace qs::whack_a_mole

/*
 * Plays the out-of-coins wheel from the tap on its button to the popup with the win, and tests the
 * movement of the wheel on its own. Open prepares a bonus that pays on a chosen spin, Give answers
 * the collection with a prize, and the helpers below them step the stage until the wheel rests or
 * the win shows. Several tests interrupt this path, with a failed request, a prize that the wheel
 * cannot show or another popup, and check that the player still gets the coins or a way out.
 */
#include "base/format.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/features/offers/out_of_coins/test/out_of_coins_stage.h"
#include "client/features/offers/out_of_coins/ui/out_of_coins_wheel_view.h"
#include "client/features/offers/out_of_coins/ui/out_of_coins_win_view.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "engine/scene/game_object.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_random.h"

namespace qs::offers {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

class WheelTest : public testing::Test, protected OutOfCoinsStage {
 protected:
  // The amount is the same as that of the coins on the wheel in Open and of the server balance in
  // Give, and the three have to change together.
  static constexpr const char* kCoins = R"({"type": "coins", "value": 25000})";
  static constexpr const char* kFreeSpin =
      R"({"type": "allocated_item", "value": {"item_type": "free_spins", "game_id": 4}})";

  WheelTest() {
    // Twelve games are more than the ten segments of the wheel, and game 4 of the free spin is
    // among them.
    for (int id = 1; id <= 12; ++id) Games->Add(id);
  }

  // The prize comes with this spin.
  OutOfCoinsWheelView& Open(int spins) {
    Receive(R"([{"type": "out_of_coins_bonus", "ready_to_collect": true, "configuration": {"attempts":
                [{"attempt_count": 9, "chance": 30}, {"chance": 60, "attempt_count": )" +
            std::to_string(spins) +
            R"(}], "rewards": [{"type": "gems", "value": 1}, {"type": "coins", "value": 25000}]}}])");
    // Decides between the two attempts. The first has a chance of 30, and a roll of 30 falls just
    // beyond it, so the second one applies and the prize comes after the given number of spins and
    // not after nine. The roll is set before the view opens, so that the draw cannot come too
    // early.
    Stage.Platform().Random->Reals = {30};
    _wheel = &Stage.OpenView<OutOfCoinsWheelView>(ViewDefinitions::OutOfCoinsPopupWheel);
    return *_wheel;
  }
  void Give(const std::string& prize) {
    // The server knows of the coins before the wheel shows them. The displayed balance stays
    // behind until the win is handed over, and the tests look at that difference.
    Wallets->SetServerBalance(wallet::CurrencyType::Coins, 25000);
    Backend->Answer(R"({"bonuses": [{"type": "out_of_coins_bonus", "collected_prizes": [)" + prize + "]}]}");
  }
  // The segment on which the wheel rests; -1 while it turns.
  int Landed() {
    // Steps one frame and compares the angles. Ten segments share the circle, so each takes 36
    // degrees, and a wheel at rest at 324 degrees gives segment 9.
    const float before = Angle();
    Stage.Step();
    return Angle() == before ? static_cast<int>(std::lround(before / 36)) : -1;
  }
  float Angle() { return _wheel->Movement->WheelRoot->Euler().Z; }
  int WaitForLanding() {
    int segment = -1;
    // Stays at -1 if the wheel does not come to rest in time, which then fails the caller's
    // comparison.
    Stage.WaitUntil([&] { return (segment = Landed()) != -1; }, 30);
    return segment;
  }
  bool ShowsWin() { return Stage.Views().IsViewOpen(*ViewDefinitions::OutOfCoinsPopupWin); }
  OutOfCoinsWinView& WaitForWin() {
    Stage.WaitUntil([&] { return ShowsWin(); }, 30);
    Stage.Step();
    // The cast is to a reference, so any other popup on this layer throws instead of passing for
    // the win.
    return dynamic_cast<OutOfCoinsWinView&>(*Stage.Layers().GetLayer(views::ViewLayerNames::Popups).CurrentView());
  }

  // Filled in by Open, which therefore has to come before any helper that reads the angle.
  Handle<OutOfCoinsWheelView> _wheel;
};

TEST_F(WheelTest, SpinsAgainUntilThePrizeComesAndThenPaysTheCoins) {
  auto& wheel = Open(2);
  Stage.Tap(wheel.SpinButton);
  // Odd segments are the ones without a prize. The button stays off at first and works again after
  // the wait, which the second tap relies on.
  EXPECT_EQ(WaitForLanding() % 2, 1);
  EXPECT_FALSE(Stage.CanTap(wheel.SpinButton));
  Stage.Wait(1.1f);
  // A spin that brings nothing is not reported to the backend; the one collection is requested
  // with the spin that wins.
  EXPECT_THAT(Backend->Routes, testing::IsEmpty());

  Stage.Tap(wheel.SpinButton);
  Stage.Wait(10);
  // Without an answer the wheel has no place to stop, so after ten seconds it is still turning.
  EXPECT_EQ(Landed(), -1);
  Give(kCoins);
  EXPECT_EQ(WaitForLanding(), 0);
  EXPECT_EQ(Wallets->DisplayBalance(wallet::CurrencyType::Coins), 0);
  auto& win = WaitForWin();
  EXPECT_EQ(Wallets->DisplayBalance(wallet::CurrencyType::Coins), 0) << "they fly once the player claims them";
  EXPECT_EQ(Stage.TextOf(win.JackpotAmount), "25,000");
  EXPECT_FALSE(win.CloseButton->Owner().IsActive());
  EXPECT_THAT(Backend->Routes, ElementsAre("/bonuses/collect"));

  Stage.Tap(win.CollectJackpotButton);
  Stage.Wait(1);
  EXPECT_FALSE(ShowsWin());
}

TEST_F(WheelTest, FindsTheGameOfAWonFreeSpin) {
  auto& wheel = Open(1);
  Stage.Tap(wheel.SpinButton);
  Give(kFreeSpin);
  const int segment = WaitForLanding();
  // The wheel lands twice. It first rests on a segment for free spins, which is even but not 0,
  // the one for coins. Then its segments take the names of games, and it turns again to the game
  // that was won.
  EXPECT_TRUE(segment != 0 && segment % 2 == 0) << segment;
  Stage.Wait(3);
  EXPECT_EQ(Stage.TextOf(wheel.Segments[9]->GameName), "Game 4");
  EXPECT_EQ(WaitForLanding(), 9);
  auto& win = WaitForWin();
  EXPECT_EQ(Near->ItemFetches.size(), 1u);
  EXPECT_EQ(Stage.TextOf(win.GameName), "Game 4");
  Stage.Tap(win.GoToSlotButton);
  EXPECT_THAT(TakeDone(), ElementsAre("game 4"));
}

TEST_F(WheelTest, GivesTheFreeSpinAlsoWithTooFewGames) {
  // Five games cannot fill ten segments, yet the win still shows and the free spin is still
  // fetched.
  Games->List.resize(5);
  Stage.Tap(Open(1).SpinButton);
  Give(kFreeSpin);
  WaitForWin();
  EXPECT_EQ(Near->ItemFetches.size(), 1u);
}

TEST_F(WheelTest, PaysOnTheFirstSpinIfNoneIsToComeBefore) {
  // A count of 0 is treated like 1, so the first spin already requests the prize.
  Stage.Tap(Open(0).SpinButton);
  Give(kCoins);
  WaitForWin();
}

TEST_F(WheelTest, LeavesThePlaceToAPopupThatReplacesIt) {
  // Comes before Open, because the wheel has to be made from the template with the slow exit.
  HoldExitOf<OutOfCoinsWheelView>(ViewDefinitions::OutOfCoinsPopupWheel);
  Stage.Tap(Open(1).SpinButton);
  Give(kCoins);
  WaitForLanding();
  Stage.Views().OpenView(ViewDefinitions::OutOfCoinsPopup);
  // Long enough for the win to have shown, had the wheel not been replaced. It must not cover the
  // new popup.
  Stage.Wait(4);
  // Takes the callback out before calling it, so that the static field does not keep it for a
  // later test.
  std::exchange(views::SlowExit::Finish, nullptr)();
  Stage.Wait(1);
  EXPECT_TRUE(Stage.Views().IsViewOpen(*ViewDefinitions::OutOfCoinsPopup));
  EXPECT_EQ(Wallets->DisplayBalance(wallet::CurrencyType::Coins), 25000);
}

TEST_F(WheelTest, EndsInARestartIfThePrizeCannotBeCollected) {
  Stage.Tap(Open(1).SpinButton);
  // Fails the collection while the wheel turns. The wheel reports one error, and its callback is
  // the restart.
  Backend->Fail();
  Stage.Wait(1);
  ASSERT_EQ(Stage.Errors().Reports.size(), 1u);
  EXPECT_TRUE(Stage.Errors().Reports[0].Reported.IsEqual(errors::Error::InvalidBonus()));
  EXPECT_EQ(Stage.Errors().Reports[0].Callback, Stage.Restarts().RestartAction());
}

TEST_F(WheelTest, LetsThePlayerLeaveWithAPrizeThatItCannotShow) {
  // Gems have no win popup to go to, and the second type is unknown to the client. Both have to
  // end in a wheel that rests and can be closed.
  for (const char* const prize : {R"({"type": "gems", "value": 3})", R"({"type": "new to the client"})"}) {
    SCOPED_TRACE(prize);
    auto& wheel = Open(1);
    Stage.Tap(wheel.SpinButton);
    Give(prize);
    WaitForLanding();
    Stage.Wait(2);
    EXPECT_FALSE(Stage.CanTap(wheel.SpinButton)) << "there is nothing more to win";
    Stage.Tap(wheel.CloseButton);
    Stage.Wait(1);
    EXPECT_FALSE(Stage.Views().IsViewOpen(*ViewDefinitions::OutOfCoinsPopupWheel));
  }
}

// Another popup can take the wheel's place at any moment.
TEST_F(WheelTest, HandsThePrizeOverIfItIsClosedWhileItTurns) {
  for (const bool isClosedFirst : {true, false}) {
    // The first round leaves 25000 on display, which would satisfy the check of the second round
    // before anything is paid.
    Wallets->SetServerBalance(wallet::CurrencyType::Coins, 0);
    Wallets->SynchroniseDisplayBalance(wallet::CurrencyType::Coins);
    Stage.Tap(Open(1).SpinButton);
    const auto close = [&] {
      Stage.Views().CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
      Stage.Wait(1);
    };
    // In the first round the wheel is gone before the answer arrives, in the second it goes after
    // the answer but before the landing. Both times the coins are paid without a win popup.
    if (isClosedFirst) close();
    Give(kCoins);
    if (!isClosedFirst) close();
    EXPECT_EQ(Wallets->DisplayBalance(wallet::CurrencyType::Coins), 25000);
    EXPECT_FALSE(ShowsWin());
  }
}

// At 75 degrees a second, a frame of a third of a second steps over a whole segment's landing zone.
TEST(OutOfCoinsWheelMovement, LandsOnEverySegmentAtAnyFrameRate) {
  for (const float frameSeconds : {1 / 60.0f, 1 / 20.0f, 1 / 7.0f, 1 / 3.0f}) {
    for (int segment = 0; segment < 10; ++segment) {
      SCOPED_TRACE(Format("{0} s, segment {1}", frameSeconds, segment));
      qs::Stage stage;
      auto& wheel = stage.Open<OutOfCoinsWheelMovementView>();
      const float target = static_cast<float>(segment) * 36;
      int stops = 0;
      // The wheel turns before it knows its target, as it does in the game while the backend has
      // not answered. The callback counts, so stopping twice would fail the test as well.
      wheel.StartRoutine(wheel.ReduceWheelSpeed(-75, [&] { ++stops; }));
      wheel.SetTargetAngle(target);
      float turned = 0;
      // A full turn has 360 degrees, so a wheel that has not stopped by 400 has missed its
      // segment, and the loop ends with no stop counted.
      while (stops == 0 && turned < 400) {
        const float before = wheel.WheelRoot->Euler().Z;
        stage.Engine().Step(frameSeconds);
        // The remainder gives the short way round. A step of 25 degrees from 1 to 336 is a raw
        // difference of 335 but counts as 25.
        turned += std::abs(std::remainder(wheel.WheelRoot->Euler().Z - before, 360.0f));
      }
      EXPECT_EQ(stops, 1);
      // Taken round the circle too, so that an angle just below 360 is close to the target 0.
      EXPECT_NEAR(std::remainder(wheel.WheelRoot->Euler().Z - target, 360.0f), 0, 0.01f);
    }
  }
}

}  // namespace
}  // namespace qs::offers

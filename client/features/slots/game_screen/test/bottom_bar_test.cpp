/*
 * Drives the spin button and the whole bar with simulated pointer input, then the bar's values
 * without any view. The button test presses and waits on a Stage. The tests of the whole bar start
 * a scripted game and compare what the bar shows with the state of the game's player, in both
 * directions.
 */
#include <gmock/gmock.h>

#include "client/features/slots/game_screen/slot_bottom_bar.h"
#include "client/features/slots/game_screen/testing/game_stage.h"
#include "client/features/slots/game_screen/ui/slot_bottom_bar_view.h"
#include "engine/input/input_system.h"
#include "engine/input/virtual_screen.h"

namespace qs::slots {
namespace {

// Presses the object, calls `meanwhile`, and releases it.
void Hold(Stage& stage, const Component& part, const std::function<void()>& meanwhile) {
  const Vector2 point = part.Rect().Position().Flat();
  // The step after each change lets the engine process the input before the test goes on.
  stage.Engine().Get<InputSystem>().PressPointer(0, point);
  stage.Step();
  meanwhile();
  stage.Engine().Get<InputSystem>().ReleasePointer(0, point);
  stage.Step();
}

TEST(SpinButtonView, TellsTapsFromHolds) {
  Stage stage;
  auto& view = stage.Open<SpinButtonView>();
  std::string events;
  view.SpinClicked += [&] { events += "spin "; };
  view.AutoSpinToggled += [&] { events += "auto "; };
  // Returns the events in the order they came, with the release among them, and empties the log
  // for the next press. The wait at the end catches an event that comes late.
  const auto press = [&](float seconds, std::optional<BottomBarSpinState> thenShow = std::nullopt) {
    view.SetState(BottomBarSpinState::StandardSpin);
    Hold(stage, *view.ButtonByState[0].Button, [&] {
      stage.Wait(seconds);
      if (thenShow) view.SetState(*thenShow);
      events += "release ";
    });
    stage.Wait(2);
    return std::exchange(events, "");
  };

  // The limit lies between 0.5 and 1.5 seconds: a shorter press spins on release, a longer one
  // toggles auto spin while still held.
  EXPECT_EQ(press(0.5f), "release spin ");
  EXPECT_EQ(press(1.5f), "auto release ");
  EXPECT_EQ(press(1.5f, BottomBarSpinState::Stop), "auto release ");
  // Setting the face that is already shown does not end the press.
  EXPECT_EQ(press(0.5f, BottomBarSpinState::StandardSpin), "release spin ");
  EXPECT_EQ(press(0.5f, BottomBarSpinState::Stop), "release ") << "a new face ends the press";
  view.SetState(BottomBarSpinState::StandardSpin);
  Hold(stage, *view.ButtonByState[0].Button, [&] { view.Rest(); });
  EXPECT_EQ(events, "") << "pressed before the rest";
  stage.Wait(2);
  view.SetSpinButtonInteractable(false);
  EXPECT_EQ(press(0.5f), "release ");
  EXPECT_EQ(press(1.5f), "release ");
}

TEST(SlotBottomBarView, SpansTheGame) {
  GameStage stage;
  stage.Screen().Resize(960, 540);  // two canvas units for a pixel
  stage.Provider->PlayerCreated +=
      [](ScriptedPlayer& player, const GameLoadData&) { player.Area = {80, 40, 800, 450}; };
  RectTransform& original = stage.AddToScreen<SlotBottomBarView>().Rect();
  original.SetAnchors({0.5f, 0}, {0.5f, 0});
  original.SetPivot({0.5f, 0});
  original.SetSizeDelta({2000, 200});
  stage.StartToGame();

  // The game's bottom edge is 540 - 40 - 450 = 50 pixels up. The bar is 1,000 by 100 pixels and
  // shrinks by 0.8 to the game's width of 800, so its top is at 50 + 80 = 130.
  const auto corners = stage.Shown<SlotBottomBarView>().Rect().WorldCorners();
  EXPECT_LT((corners[0].Flat() - Vector2(80, 50)).Length(), 0.01f);
  EXPECT_LT((corners[2].Flat() - Vector2(880, 130)).Length(), 0.01f);
}

TEST(SlotBottomBarPresenter, ConnectsTheBarToTheGameUnlessItDrawsItsOwn) {
  GameStage stage;
  stage.AddToScreen<SlotBottomBarView>();
  stage.StartToGame();
  auto& bar = stage.Shown<SlotBottomBarView>();
  const auto& faces = bar.SpinButton->ButtonByState;

  stage.Tap(bar.Bet->IncreaseBet);
  EXPECT_EQ(stage.TextOf(bar.Bet->BetValue), "1,000");
  stage.Tap(bar.Bet->MaxBet);
  EXPECT_FALSE(stage.CanTap(bar.Bet->IncreaseBet));
  stage.Tap(bar.Bet->DecreaseBet);
  EXPECT_EQ(stage.TextOf(bar.Bet->BetValue), "4,999");
  for (const bool areShown : {true, false}) {
    stage.Tap(bar.OpenGameRules);
    EXPECT_EQ(stage.Player().AreRulesShown, areShown);
  }

  // Held past the limit, the button starts auto play and changes to its stop face.
  Hold(stage, *faces[0].Button, [&] { stage.Wait(1.5f); });
  EXPECT_TRUE(stage.Player().IsAutoPlaying());
  EXPECT_EQ(faces[2].PrimaryText->GetText(), "STOP");
  stage.Tap(faces[2].Button);
  stage.Player().FinishSpin(12'000);
  EXPECT_FALSE(stage.Player().IsPlaying());
  EXPECT_EQ(stage.TextOf(bar.WinMeter), "12,000");
  stage.Player().Bar->HasBalanceForCurrentBet.Set(false);
  EXPECT_EQ(*bar.Bet->BetValue->Tint, Color(1, 0, 0, 1));

  stage.LeaveGame();
  stage.RequiresAppBottomBar = false;
  stage.OpenGame();
  // The bar still exists for a game that draws its own, but is inactive.
  EXPECT_FALSE(stage.Shown<SlotBottomBarView>().Owner().IsActive());
}

TEST(SlotBottomBar, NotifiesNobodyAfterDispose) {
  SlotBottomBar bar;
  std::vector<std::int64_t> wins;
  bar.WinMeterText.Bind(Callback<std::int64_t>([&](std::int64_t win) { wins.push_back(win); }));
  bar.SetWinMeterText(5);
  bar.Dispose();
  bar.SetWinMeterText(6);
  // Bind itself delivers the current value, 0; the 6 comes after Dispose.
  EXPECT_THAT(wins, testing::ElementsAre(0, 5));
}

}  // namespace
}  // namespace qs::slots

/*
 * Checks where the wheels stop, how often they report it, what their labels say and which buttons
 * work. Open builds a wheel with plain labels and a short spin. The tests then hand over the
 * prizes, and those about spinning tap the button and let time pass with Wait before they compare
 * angles, scales and event counts. Where a test loops over cases, it destroys the wheel at the end
 * of each, so the next one starts afresh.
 */
#include <gmock/gmock.h>

#include "client/features/minigames/wheel/fortune_wheel_view.h"
#include "client/features/minigames/wheel/milestone_wheel_view.h"
#include "engine/scene/game_object.h"
#include "engine/testing/stage.h"
#include "engine/ui/text.h"

namespace qs::minigames {
namespace {

using testing::ElementsAre;
using enum FortuneWheelRewardType;

class WheelTest : public testing::Test {
 protected:
  // A spin takes two seconds.
  template <class Wheel>
  Wheel& Open(int sectors) {
    auto& wheel = _stage.Open<Wheel>();
    wheel.SectorsQty = sectors;
    wheel.SpinDuration = 2.0f;
    // The question mark plays the template's text and shows which labels were left alone.
    for (int i = 0; i < sectors; ++i) wheel.RewardsContainer->AddChild("Label").template Add<Text>().SetText("?");
    return wheel;
  }
  static float Angle(const TurningWheel& wheel) { return wheel.WheelContainer->LocalEuler().Z; }

  Stage _stage;
};

// The expected angle is the index times the width of a sector: of 8 sectors each has 45 degrees,
// so the last gives 315; of 16 each has 22.5, so index 5 gives 112.5.
TEST_F(WheelTest, StopsOnceAtTheAwardedSector) {
  // A sector lies clockwise of the pointer, so the disc ends turned back by its angle.
  for (const auto& [sectors, awarded, angle] :
       {std::tuple{8, 0, 0.0f}, {8, 1, 45.0f}, {8, 7, 315.0f}, {16, 5, 112.5f}}) {
    auto& wheel = Open<FortuneWheelView>(sectors);
    int completed = 0;
    wheel.SpinCompleted += [&] { ++completed; };
    wheel.Unlock({.AwardedIndex = awarded});
    _stage.Tap(wheel.SpinButton);
    _stage.Wait(1);
    // Halfway through the spin, nothing is reported yet, but the button is already off.
    EXPECT_EQ(completed, 0);
    EXPECT_FALSE(_stage.CanTap(wheel.SpinButton));
    _stage.Wait(1.5f);
    EXPECT_EQ(completed, 1);
    // The remainder takes out full turns and lies between -180 and 180, so an angle of 359.95
    // passes for 0.
    EXPECT_NEAR(std::remainder(Angle(wheel) - angle, 360), 0, 0.1f) << awarded << " of " << sectors;
    DestroyNow(wheel.Owner());
  }
}

TEST_F(WheelTest, GoesOnWithoutATurnIfNoSectorIsAwarded) {
  // -1 means no award, and 8 is one past the last sector. Both complete within the tap, so there
  // is no Wait.
  for (const int awarded : {-1, 8}) {
    auto& wheel = Open<FortuneWheelView>(8);
    int completed = 0;
    wheel.SpinCompleted += [&] { ++completed; };
    wheel.Unlock({.AwardedIndex = awarded});
    _stage.Tap(wheel.SpinButton);
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(Angle(wheel), 0);
    DestroyNow(wheel.Owner());
  }
}

TEST_F(WheelTest, GrowsBeforeItTurnsAndCanGoBackToItsStart) {
  auto& wheel = Open<FortuneWheelView>(8);
  wheel.IsFocusScale = true;
  wheel.IsAutoRevive = true;
  wheel.Unlock({.AwardedIndex = 3});
  _stage.Tap(wheel.SpinButton);
  // By now the wheel has its full scale, while the disc has yet to move.
  _stage.Wait(1.6f);
  EXPECT_EQ(Angle(wheel), 0);
  EXPECT_FLOAT_EQ(wheel.ScaleFXContainer->LocalScale().X, 1.05f);
  _stage.Wait(2.4f);
  // Four seconds after the tap the turn is over, at 3 * 45 degrees, and the way back has not
  // begun.
  EXPECT_NEAR(Angle(wheel), 135, 0.1f);
  _stage.Wait(3);
  EXPECT_NEAR(std::remainder(Angle(wheel), 360), 0, 0.1f);
  EXPECT_FLOAT_EQ(wheel.ScaleFXContainer->LocalScale().X, 1);
}

TEST_F(WheelTest, NamesThePrizes) {
  auto& wheel = Open<FortuneWheelView>(5);
  // Four prizes for five labels: the last keeps its text for want of a prize, and the one for Gems
  // because SetPrizes leaves that type to the template. No award is needed, as nothing spins.
  wheel.Unlock({.Sectors = {{Coins, 12345}, {NoReward}, {Collectible}, {Gems, 3}}});
  std::vector<std::string> labels;
  for (const auto& each : wheel.RewardsContainer->Children()) {
    if (const auto* label = each->Get<Text>()) labels.push_back(label->GetText());
  }
  EXPECT_THAT(labels, ElementsAre("12.3K", "", "NEXT", "?", "?"));
}

TEST_F(WheelTest, OfAMilestoneCanOnlyBeClosedWhileItIsLocked) {
  for (const bool isLocked : {true, false}) {
    auto& wheel = Open<MilestoneWheelView>(8);
    int closed = 0, completed = 0;
    wheel.Closed += [&] { ++closed; };
    wheel.SpinCompleted += [&] { ++completed; };
    // One prize is enough to stop at sector 2, because Spin compares the target with SectorsQty,
    // not with the list.
    wheel.Show({.Sectors = {{Coins, 5}}, .AwardedIndex = 2}, isLocked);
    EXPECT_EQ(_stage.CanTap(wheel.SpinButton), !isLocked);
    EXPECT_EQ(_stage.CanTap(wheel.CloseButton), isLocked);
    _stage.Tap(isLocked ? wheel.CloseButton : wheel.SpinButton);
    EXPECT_EQ(closed + completed, 0) << "the animation comes first";
    // Long enough for either way, the short close animation or the spin of two seconds.
    _stage.Wait(3);
    // The flag counts as 0 or 1, so a locked wheel must report one closing and no spin, an
    // unlocked one the reverse.
    EXPECT_EQ(closed, isLocked);
    EXPECT_EQ(completed, !isLocked);
    DestroyNow(wheel.Owner());
  }
}

}  // namespace
}  // namespace qs::minigames

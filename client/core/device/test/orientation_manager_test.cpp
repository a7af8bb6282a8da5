#include "client/core/device/orientation_manager.h"

#include "client/core/wiring/testing/composition_slot.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/stage.h"

namespace qs::device {
namespace {

using enum ScreenOrientation;

class OrientationManagerTest : public testing::Test {
 protected:
  // Returns how many seconds the change took.
  float SecondsOf(const Task<>& change) {
    const double start = _stage.Engine().Time().SinceStart;
    _stage.WaitUntil([&] { return change.IsDone(); });
    return static_cast<float>(_stage.Engine().Time().SinceStart - start);
  }

  Stage _stage;
  VirtualScreen& _screen = _stage.Screen();
  IOrientationManager& _manager = Bound(_stage.Container());

 private:
  static IOrientationManager& Bound(Container& container) {
    app::BindSlot(container, "DeviceOrientationManager");
    return container.Get<IOrientationManager>();
  }
};

TEST_F(OrientationManagerTest, LetsThePlayerTurnTheDeviceWithinWhatWasAskedFor) {
  EXPECT_FALSE(_manager.IsCurrentlyPortrait());
  _screen.SettleByHand(true);
  const auto change = _manager.ChangeOrientation(Portrait);
  EXPECT_TRUE(_manager.IsCurrentlyPortrait());
  _stage.Wait(1);
  EXPECT_FALSE(change.IsDone()) << "the device has not turned yet";
  _screen.Settle();
  EXPECT_NEAR(SecondsOf(change), 0.5f, 0.1f);

  _screen.TurnDevice(LandscapeLeft);
  EXPECT_EQ(_screen.Orientation(), Portrait);
  _screen.TurnDevice(PortraitUpsideDown);
  EXPECT_EQ(_screen.Orientation(), PortraitUpsideDown);
  EXPECT_TRUE(_manager.ChangeOrientation(Portrait).IsDone());
}

TEST_F(OrientationManagerTest, MakesOneChangeAfterTheOther) {
  std::vector<int> widths;
  _screen.Changed += [&] { widths.push_back(_screen.Width()); };
  const auto first = _manager.ChangeOrientation(Portrait);
  const auto second = _manager.ChangeOrientation(LandscapeLeft);
  EXPECT_EQ(widths, std::vector<int>{1080});
  EXPECT_NEAR(SecondsOf(first), 0.5f, 0.1f);
  EXPECT_NEAR(SecondsOf(second), 0.5f, 0.1f);
  EXPECT_EQ(widths, (std::vector<int>{1080, 1920}));
}

TEST_F(OrientationManagerTest, ReturnsToTheOrientationFromBeforeThePlayersOwn) {
  EXPECT_TRUE(_manager.RestoreLockedOrientation().IsDone());
  SecondsOf(_manager.ChangeOrientation(Portrait));
  EXPECT_TRUE(_manager.EnableAutoRotate().IsDone());
  EXPECT_FALSE(_manager.IsCurrentlyPortrait());
  _screen.TurnDevice(LandscapeRight);
  EXPECT_EQ(_screen.Orientation(), LandscapeRight);
  _screen.TurnDevice(Portrait);
  EXPECT_NEAR(SecondsOf(_manager.RestoreLockedOrientation()), 0.5f, 0.1f) << "it is held that way already";
  EXPECT_TRUE(_manager.IsCurrentlyPortrait());
}

TEST_F(OrientationManagerTest, GoesOnAfterAChangeThatWasCutOffOrNeverHappened) {
  SecondsOf(_manager.ChangeOrientation(LandscapeLeft));
  CancellationSource cancellation;
  const auto cancelled = _manager.ChangeOrientation(Portrait, cancellation.Token());
  cancellation.Cancel();
  _stage.Step();
  EXPECT_TRUE(cancelled.IsCancelled());
  EXPECT_NEAR(SecondsOf(_manager.ChangeOrientation(LandscapeLeft)), 0.5f, 0.1f);

  _screen.SettleByHand(true);
  EXPECT_GT(SecondsOf(_manager.ChangeOrientation(Portrait)), 2) << "a window on a desk stays as it is";
}

}  // namespace
}  // namespace qs::device

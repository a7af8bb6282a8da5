/*
 * Reports values to a debug window and compares the whole text that it shows. The views are
 * switched and the window is moved through its buttons and a drag, as a developer would do it,
 * while the values are also read back directly.
 */
#include "client/features/script_rendering/media/on_screen_debug.h"

#include <gmock/gmock.h>

#include "base/json.h"
#include "engine/scene/scene.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {
namespace {

class OnScreenDebugTest : public testing::Test {
 protected:
  // Active is static, so a change would carry over into the next test.
  ~OnScreenDebugTest() override { OnScreenDebug::Active = true; }

  std::string Window() {
    _stage.Step();
    return _stage.TextOf("Info");
  }

  Stage _stage;
  OnScreenDebug& _debug = _stage.Engine().GetScene().Create("Debug").Add<OnScreenDebug>();
};

TEST_F(OnScreenDebugTest, ShowsEachValueAsItsFirstReportAsks) {
  const DisplayParams exact{.DisplayAverage = true, .AlwaysDisplay = true, .TrueAverage = true};
  const DisplayParams moving{.DisplayAverage = true, .AlwaysDisplay = true, .ReportInSeconds = true};
  // The true average is (5 + 7) / 2 = 6. The moving one gives the new value a weight of a
  // hundredth: 0.99 * 5 + 0.01 * 7 = 5.02.
  for (const float each : {5.0f, 7.0f}) {
    _debug.ReportDebugValue("exact", each, exact);
    _debug.ReportDebugValue("moving", 1000 * each, moving);
  }
  _debug.ReportDebugValue("size", 3, {.Persist = true, .AlwaysDisplay = true, .Unit = "mb"});
  _debug.ReportDebugValue("part", 1003.25f, {.AlwaysDisplay = true, .Unit = "mb"});
  _debug.ReportDebugValue("state", "ready");
  // A value can begin with an increment. Without AlwaysDisplay it is missing from the first view,
  // but can still be read.
  _debug.IncrementDebugValue("drops", 1);
  _debug.IncrementDebugValue("drops", 1);
  EXPECT_EQ(_debug.GetDebugValue("drops"), 2);
  EXPECT_EQ(_debug.GetDebugValue("fps"), 0);
  EXPECT_EQ(Window(),
            "Info\nexact - 7.00 avg 6.00 max 7.00\nmoving - 7.00s avg 5.02s max 7.00s\nsize - 3mb\npart - 1,003.25mb\n"
            "state - ready");
  // Entries keep the order of their first report, so 2 is size, after exact and moving.
  const Json entry = _debug.OutputAsJson()[2];
  EXPECT_EQ(entry["name"].Or(""), "size");
  EXPECT_EQ(entry["value"].Or(0.0), 3);
  EXPECT_TRUE(entry["ts"].IsText());
  _debug.Clear();
  EXPECT_EQ(Window(), "Info\nsize - 3mb");
}

TEST_F(OnScreenDebugTest, SumsGroupsAndCanBeHidden) {
  for (const char* each : {"a", "b", "c"}) _debug.ReportDebugValue(each, 1500, {.Group = "load"});
  _debug.ReportDebugValue("d", 1, {});
  _debug.ReportDebugValue("e", 500, {.Group = "draw"});
  EXPECT_EQ(Window(), "Info");
  _stage.Tap("View");
  // A group stands where its first member was reported, and its sum is shown in seconds: 3 * 1500
  // ms = 4.50s.
  EXPECT_EQ(Window(), "Info\n[load: 3]: 4.50s\nd - 1\n[draw: 1]: 0.50s");
  _stage.Tap("View");
  EXPECT_EQ(Window(), "Info\na - 1500\nb - 1500\nc - 1500\nd - 1\ne - 500");
  const Vector3 before = _stage.Find("Info").Rect().Position();
  _stage.Drag("Info", {50, -30});
  const Vector3 moved = _stage.Find("Info").Rect().Position() - before;
  EXPECT_NEAR(moved.X, 50, 10);  // the first pixels only start the drag
  EXPECT_NEAR(moved.Y, -30, 10);
  _stage.Tap("Hide");
  _stage.Step();
  EXPECT_FALSE(_stage.CanTap("View"));
  // Hiding the window does not stop the counting.
  _debug.IncrementDebugValue("d", 1);
  EXPECT_EQ(_debug.GetDebugValue("d"), 2);
}

}  // namespace
}  // namespace qs::script_rendering

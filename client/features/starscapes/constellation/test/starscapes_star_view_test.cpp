/*
 * Checks that a star's view shows just the one display that fits its status, and that its button
 * works for completed and finalized stars but not for incomplete ones.
 */
#include <gmock/gmock.h>

#include "client/features/starscapes/constellation/starscapes_star_view.h"
#include "engine/testing/stage.h"

namespace qs::starscapes {
namespace {

TEST(StarscapesStarView, CanBePressedOnceItIsCompleted) {
  Stage stage;
  auto& view = stage.Open<StarscapesStarView>();
  int clicks = 0;
  view.StarClicked += [&](int) { ++clicks; };
  const struct {
    StarStatus Status;
    const char* Shown;
  } cases[] = {{StarStatus::Incomplete, "lockedDisplay"},
               {StarStatus::Completed, "completedDisplay"},
               {StarStatus::Finalized, "finalizedDisplay"}};
  for (const auto& [status, shown] : cases) {
    SCOPED_TRACE(shown);
    view.UpdateStar(status);
    // Goes through all four displays, so that one left on from the previous status fails the test.
    // No case here expects "unlockedDisplay".
    for (const char* each : {"lockedDisplay", "unlockedDisplay", "completedDisplay", "finalizedDisplay"}) {
      EXPECT_EQ(stage.Find({view, each}).IsActive(), std::string_view(each) == shown) << each;
    }
    EXPECT_EQ(stage.CanTap({view, "button"}), status != StarStatus::Incomplete);
  }
  // The view is still finalized from the last case, so the tap must arrive, and only once.
  stage.Tap({view, "button"});
  EXPECT_EQ(clicks, 1);
}

}  // namespace
}  // namespace qs::starscapes

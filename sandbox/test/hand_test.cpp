/*
 * Checks that a Hand's tap waits until its part can be tapped, and that it gives up with a helpful
 * message if that does not happen in time.
 */
#include "sandbox/walk/hand.h"

#include <gmock/gmock.h>

#include "engine/testing/stage.h"
#include "engine/ui/button.h"

namespace qs::sandbox {
namespace {

using testing::HasSubstr;

struct HandTest : testing::Test {
  // The reason why a tap is given up.
  std::string WhyNot(const char* part) {
    const Task<> tap = Make<Hand>(_stage.Engine())->Tap(part);
    // Waits a second longer than the hand's patience, so the tap has ended before Result()
    // rethrows its failure. A tap that succeeds gives an empty reason.
    _stage.Wait(Hand::kPatience + 1);
    try {
      tap.Result();
      return "";
    } catch (const StageException& failure) {
      return failure.Message();
    }
  }

  Stage _stage;
};

TEST_F(HandTest, WaitsForAPartAndTellsWhyItCannotBeTapped) {
  constexpr const char* kButton =
      R"({"name": "Ok", "rect": {"size": [100, 50]}, "components": [{"type": "Image"}, {"type": "Button"}]})";
  auto& button = *_stage.Open(kButton).Get<Button>();
  int clicks = 0;
  button.Clicked += [&] { ++clicks; };
  // The tap starts while the button is inactive, so it has to stay pending and click once the
  // button is back.
  button.Owner().SetActive(false);
  const Task<> tap = Make<Hand>(_stage.Engine())->Tap("Ok");
  _stage.Wait(1);
  EXPECT_EQ(clicks, 0);
  button.Owner().SetActive(true);
  _stage.Wait(1);
  EXPECT_EQ(clicks, 1);

  button.Interactable = false;
  EXPECT_THAT(WhyNot("Ok"), HasSubstr("/Stage/Ok is out of reach: it is not interactable"));
  // The message must begin with the place in this file where Tap was called.
  EXPECT_THAT(WhyNot("Cancel"),
              testing::MatchesRegex("[^:]*hand_test.cpp:[0-9]+: There is no Cancel on the stage[^:]*:\n.*"));
}

}  // namespace
}  // namespace qs::sandbox

/*
 * Checks how command lines become Options: values and their defaults, what one option implies for
 * another, and which lines are refused. The last test runs the play script itself and compares its
 * help with the text compiled into the program.
 */
#include "sandbox/options.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <fstream>
#include <sstream>

#include "base/exception.h"
#include "base/text.h"
#include "engine/testing/device/temporary_folder.h"

namespace qs::sandbox {
namespace {

// Splits at each blank, so a value in these tests cannot contain one.
Options Read(const char* line) { return Options::Read(Split(line, ' ')); }

TEST(SandboxOptions, TakeTheirValues) {
  const Options options = Read("--frames 600 --headless --fault 503 --push a.json --push b.json --size 1280x720");
  EXPECT_EQ(options.Frames, 600);
  EXPECT_TRUE(options.IsHeadless);
  EXPECT_EQ(options.Fault, Fault::Unavailable);
  EXPECT_THAT(options.Pushes, testing::ElementsAre("a.json", "b.json"));
  EXPECT_EQ(options.Width, 1280);
  EXPECT_EQ(options.Height, 720);
  // A bare word is taken as the value of deep_link_value, while a link that already has a key
  // stays as it is.
  EXPECT_EQ(Read("--link game_6").Link, "deep_link_value=game_6");
  EXPECT_EQ(Read("--link feature=appcharge&flow=desktop").Link, "feature=appcharge&flow=desktop");
}

TEST(SandboxOptions, KeepTheDailyWheelFromCoveringWhatIsToBeTapped) {
  EXPECT_TRUE(Read("--walk").IsDailySpinDue());
  EXPECT_FALSE(Read("--tap ShopButton").IsDailySpinDue());
  EXPECT_FALSE(Read("--game 6").IsDailySpinDue());
  EXPECT_FALSE(Read("--new-player first-time").IsDailySpinDue());
  EXPECT_FALSE(Read("--link shop").IsDailySpinDue());
  // The wheel itself is the target here, and below it is asked for explicitly; both outweigh the
  // rule that a scripted start goes without it.
  EXPECT_TRUE(Read("--link daily_wheel").IsDailySpinDue());
  EXPECT_TRUE(Read("--tap SpinButton --daily-spin").IsDailySpinDue());
}

TEST(SandboxOptions, OfferSomethingOnlyToAPerson) {
  EXPECT_TRUE(Read("--fresh").GetsOffers());
  for (const char* each : {"--walk", "--rounds 2", "--tap ShopButton", "--game 6", "--link shop"}) {
    EXPECT_FALSE(Read(each).GetsOffers()) << each;
  }
}

TEST(SandboxOptions, RefuseWhatWouldSilentlyDoSomethingElse) {
  // Covers missing, misspelt, half-written and out-of-range values, and options that --client-only
  // rules out. Each must throw ArgumentException and not fall back to a default.
  for (const char* each :
       {"--frames many", "--frames -1", "--frames", "--fault typo", "--headles", "--size 1280", "--size 1280x",
        "--size 0x720", "--size 1280x99999", "--client-only --fault slow", "--client-only --walk", "--new-player twice",
        "--client-only --new-player older", "--client-only --backend-only"}) {
    EXPECT_THROW(Read(each), ArgumentException) << each;
  }
}

// The copy has no tools to install or build anything.
TEST(SandboxOptions, AreListedByPlayAlsoOnANewMachine) {
  const TemporaryFolder copy;
  // The paths are relative, so the test has to run in the folder that holds play. --parents keeps
  // the folders of the two sources, where the script looks for them in the copy.
  const std::string command = "cp --parents play sandbox/options.cpp sandbox/backend/fault.cpp " + copy.Path() +
                              " && cd " + copy.Path() + " && ./play --help > help";
  ASSERT_EQ(std::system(command.c_str()), 0);
  std::ostringstream help;
  help << std::ifstream(copy.Path() + "/help").rdbuf();
  EXPECT_EQ(help.str(), Options::Usage());
}

}  // namespace
}  // namespace qs::sandbox

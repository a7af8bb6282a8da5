#include "sandbox/options.h"

#include <gmock/gmock.h>

#include "base/exception.h"
#include "base/text.h"

namespace qs::sandbox {
namespace {

Options Read(const char* line) { return Options::Read(Split(line, ' ')); }

TEST(SandboxOptions, TakeTheirValues) {
  const Options options = Read("--frames 600 --headless --fault 503 --push a.json --push b.json");
  EXPECT_EQ(options.Frames, 600);
  EXPECT_TRUE(options.IsHeadless);
  EXPECT_EQ(options.Fault, Fault::Unavailable);
  EXPECT_THAT(options.Pushes, testing::ElementsAre("a.json", "b.json"));
}

TEST(SandboxOptions, RefuseWhatWouldSilentlyDoSomethingElse) {
  for (const char* each : {"--frames many", "--frames -1", "--frames", "--fault typo", "--headles",
                           "--client-only --fault slow", "--client-only --backend-only"}) {
    EXPECT_THROW(Read(each), ArgumentException) << each;
  }
}

}  // namespace
}  // namespace qs::sandbox

#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class InboxJourney : public Journey {};

TEST_F(InboxJourney, CollectsAGiftOnce) {
  StartToLobby();
  const std::int64_t before = GetPlayer().Balance("coins");
  Tap("InboxButton");
  WaitForWords("Coins for you");
  Tap("Collect");
  _stage.WaitUntil([&] { return !_stage.Shows("Coins for you"); }, 60);
  EXPECT_EQ(GetPlayer().Balance("coins"), before + 40000);
  WaitForWords("2,540,000");
  EXPECT_TRUE(_stage.Shows("A rare orb"));
}

}  // namespace
}  // namespace qs::sandbox

#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class InboxJourney : public Journey {};

TEST_F(InboxJourney, GivesWhatThePlayerCollectsAndChooses) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  const std::int64_t gems = GetPlayer().Balance("gems");
  Tap("InboxButton");
  WaitForWords("Coins for you");
  Tap("Collect");
  _stage.WaitUntil([&] { return !_stage.Shows("Coins for you"); }, 60);
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 40000);
  WaitForWords("2,540,000");

  _stage.Tap(*_stage.Find("List").Children().at(1));
  _stage.Wait(2);
  _stage.Tap(*_stage.Find("Options").Children().at(1));
  _stage.WaitUntil([&] { return !_stage.Shows("Choose your gift"); }, 60);
  EXPECT_EQ(GetPlayer().Balance("gems"), gems + 20);
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 40000);
}

}  // namespace
}  // namespace qs::sandbox

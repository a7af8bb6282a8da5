#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class WalletJourney : public Journey {};

TEST_F(WalletJourney, CountsAGiftOnceEvenIfItWasAnnouncedBeforeTheStart) {
  AnnounceFile("pushes/coin_gift.json");
  StartToLobby();
  EXPECT_EQ(ClientCoins(), 3'000'000);
  EXPECT_EQ(GetPlayer().Balance("coins"), 3'000'000);

  SoftRestart();
  EXPECT_TRUE(_stage.Shows("3,000,000"));
}

TEST_F(WalletJourney, FollowsTheBackendsBalanceWithTheNextGameUpdate) {
  StartToLobby();
  ASSERT_TRUE(GetPlayer().Spend("coins", 400'000));
  _stage.WaitUntil([&] { return ClientCoins() == 2'100'000; }, 90);
}

}  // namespace
}  // namespace qs::sandbox

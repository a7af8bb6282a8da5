#include "engine/testing/net/scripted_backend.h"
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

TEST_F(WalletJourney, FollowsTheBackendsBalanceAfterAReturnFromTheBackground) {
  StartToLobby();
  ASSERT_TRUE(GetPlayer().Spend("coins", 400'000));
  StayInBackground(60);
  WaitForWords("2,100,000");
  EXPECT_EQ(CountRequests("/init"), 1u);
  const Request update(_stage.Backend().Sent("POST /api/game_updates").at(0));
  EXPECT_EQ(update.Text("user_info"), "true");
}

}  // namespace
}  // namespace qs::sandbox

#include "client/core/account/current_user_info_model.h"
#include "client/features/account/social_sign_in_model.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

// The guest's phone is signed in to a Google account that belongs to another game account.
class SocialAccountsJourney : public Journey {
 protected:
  static constexpr std::int64_t kOthersCoins = 8'400'000;

  ~SocialAccountsJourney() override {
    for (const LogMessage& each : _stage.Platform().Log->Messages()) {
      EXPECT_THAT(each.Text, testing::Not(testing::HasSubstr(SocialSignIn::Sign("google-ada"))));
      EXPECT_THAT(each.Text, testing::Not(testing::HasSubstr("facebook-token-of-ada")));
    }
  }

  std::string GameAccount() { return _stage.Get<account::ICurrentUserInfoModel>().GameAccountId(); }

  void ConnectGoogle(SocialSignIn::Outcome outcome) {
    GetSignIn().Preset = outcome;
    Tap("ProfileButton");
    Tap("_googleConnectButton");
    _stage.Wait(1);
  }
  void Keep(const char* account) {
    const int restarts = _stage.Restarts();
    Tap({account, "_confirmButton"});
    _stage.WaitUntil([&] { return _stage.Restarts() > restarts; });
    ReachLobby();
    _stage.Wait(1);
    ExpectBackendsBalance();
  }
};

TEST_F(SocialAccountsJourney, KeepsTheGuestsAccountAtTheSecondAttempt) {
  StartToLobby();
  const std::string guest = GameAccount();
  ConnectGoogle(SocialSignIn::Outcome::Cancel);
  ConnectGoogle(SocialSignIn::Outcome::SignIn);
  Keep("_currentAccountDetails");
  EXPECT_EQ(GameAccount(), guest);
  EXPECT_NE(ClientCoins(), kOthersCoins);
  EXPECT_TRUE(_stage.Get<account::ISocialSignInModel>().IsAccountEnabled(account::AccountType::Google));
}

TEST_F(SocialAccountsJourney, ChangesToTheOtherAccount) {
  StartToLobby();
  const std::string guest = GameAccount();
  ConnectGoogle(SocialSignIn::Outcome::SignIn);
  Keep("_otherAccountDetails");
  EXPECT_NE(GameAccount(), guest);
  EXPECT_EQ(ClientCoins(), kOthersCoins);
}

TEST_F(SocialAccountsJourney, PaysTheBonusForFacebookOnce) {
  StartToLobby();
  const std::int64_t before = ClientCoins();
  const int restarts = _stage.Restarts();
  GetSignIn().Preset = SocialSignIn::Outcome::SignIn;
  Tap("ProfileButton");
  Tap("_facebookConnectButton");
  _stage.WaitUntil([&] { return _stage.Restarts() > restarts; });
  Tap("ClaimButton");
  _stage.WaitUntil([&] { return ClientCoins() > before; });
  ReachLobby();
  ExpectBackendsBalance();
  _stage.Wait(5);
  EXPECT_FALSE(CanTap("ClaimButton"));
  EXPECT_EQ(CountRequests("POST /bonuses/collect"), 1u);
}

}  // namespace
}  // namespace qs::sandbox

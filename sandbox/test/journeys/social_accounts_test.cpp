#include "client/core/account/current_user_info_model.h"
#include "client/features/account/social_sign_in_model.h"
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

}  // namespace
}  // namespace qs::sandbox

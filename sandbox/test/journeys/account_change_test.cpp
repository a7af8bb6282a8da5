#include "client/core/account/current_user_info_model.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class AccountChangeJourney : public Journey {};

// For example after an error popup. The backend has changed the account by then, so the client must load it too.
TEST_F(AccountChangeJourney, LoadsTheChosenAccountAlthoughARestartInterruptsTheChange) {
  StartToLobby();
  const auto gameAccount = [&] { return _stage.Get<account::ICurrentUserInfoModel>().GameAccountId(); };
  const std::string guest = gameAccount();
  GetSignIn().Preset = SocialSignIn::Outcome::SignIn;
  Tap("ProfileButton");
  Tap("_googleConnectButton");
  _stage.Wait(1);
  Tap({"_otherAccountDetails", "_confirmButton"});
  const int restarts = _stage.Restarts();
  _stage.Restart();
  _stage.WaitUntil([&] { return _stage.Restarts() == restarts + 2; });
  ReachLobby();
  _stage.Wait(1);
  EXPECT_NE(gameAccount(), guest);
  ExpectBackendsBalance();
}

}  // namespace
}  // namespace qs::sandbox

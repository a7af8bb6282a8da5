#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class AdsJourney : public Journey {
 protected:
  // Returns how many rewards the backend has granted for it.
  std::size_t WatchAd(AdNetwork::Outcome outcome) {
    Tap("OrbsButton");
    Tap("Actions/Watch");
    _stage.WaitUntil([&] { return GetAds().IsAsked(); });
    GetAds().Decide(outcome);
    return GetFeature<Rewards>().Take("ads").size();
  }
};

// The mediation starts once, and is told of the player then.
TEST_F(AdsJourney, RewardTheGameAccountThatIsPlayed) {
  GetSignIn().Preset = SocialSignIn::Outcome::SignIn;
  StartToLobby();
  EXPECT_EQ(WatchAd(AdNetwork::Outcome::Fail), 0u);
  WaitForWords("There is no video at the moment");
  FindBackToTheLobby();

  Tap("ProfileButton");
  Tap("_googleConnectButton");
  WaitForWords("Which game do you keep?");
  const int restarts = _stage.Restarts();
  Tap({"_otherAccountDetails", "_confirmButton"});
  _stage.WaitUntil([&] { return _stage.Restarts() > restarts; }, 60);
  Tap("ClaimButton");  // of the bonus for connecting
  ReachLobby();
  EXPECT_EQ(WatchAd(AdNetwork::Outcome::Watch), 1u);
}

}  // namespace
}  // namespace qs::sandbox

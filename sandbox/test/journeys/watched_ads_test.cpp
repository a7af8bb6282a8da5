/*
 * Watches ads offered in pushes, behind the orbs button and in the strikes, and checks what the
 * client does with their rewards. The tests tap an offer and let EndAd decide how the ad ends.
 * Rewards from a push are compared with the balances before the ad, while the other tests look at
 * a slow answer and at an ad that fails before one succeeds.
 */
#include "client/gui/views/view_definitions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class WatchedAdJourney : public Journey {
 protected:
  // Waits until the client has asked for an ad, so that the outcome meets a pending request.
  void EndAd(AdNetwork::Outcome outcome) {
    _stage.WaitUntil([&] { return GetAds().IsAsked(); });
    GetAds().Decide(outcome);
  }
};

// Push is the file's name without folder and ending. It also names the test, so it may hold just
// letters, digits and underscores.
struct AdOffer {
  const char* Push;
  const char* Button;
};

class OfferedAdJourney : public WatchedAdJourney, public testing::WithParamInterface<AdOffer> {};

TEST_P(OfferedAdJourney, PaysItsRewardsOnce) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  const std::int64_t gems = GetPlayer().Balance("gems");
  AnnounceFile(std::string("pushes/") + GetParam().Push + ".json");
  Tap(GetParam().Button);
  EndAd(AdNetwork::Outcome::Watch);
  _stage.WaitForView(*ViewDefinitions::UncollectedAdsRewards);
  WaitForWords("20,000");
  Tap("UncollectedAdsRewards/Panel/Claim");
  _stage.WaitUntil([&] { return IsInLobby(); });
  _stage.Wait(10);
  EXPECT_TRUE(IsInLobby());
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 20'000);
  EXPECT_EQ(GetPlayer().Balance("gems"), gems + 3);
  EXPECT_EQ(WrongBalances(), "");
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 1u);
}

constexpr AdOffer kAdOffers[] = {{"crm_ad", "Popup_MultiTargetCrm/_imageButton"},
                                 {"crm_tile_ad", "CrmTileView/Images"},
                                 {"inbox_ad", "CRMPopupView/Options/InboxOption"}};
INSTANTIATE_TEST_SUITE_P(All, OfferedAdJourney, testing::ValuesIn(kAdOffers),
                         [](const auto& each) { return std::string(each.param.Push); });

TEST_F(WatchedAdJourney, LeavesTheShopOpenForAPlayerWhoHasGoneOn) {
  StartToLobby();
  Tap("OrbsButton");
  Tap("Actions/Watch");
  // Has to stand before the end of the ad, which leads to this request. The delay of 6 lets the
  // player reach the shop first, and the wait of 8 there covers the arrival of the rewards.
  DelayAnswers("POST /rewards/uncollected", 6);
  EndAd(AdNetwork::Outcome::Watch);
  _stage.WaitForView(*ViewDefinitions::WaitForAdsRewardsPopup);
  TapAnExit();
  _stage.Wait(0.5f);
  FindBackToTheLobby();
  Tap("BuyButtonSale");
  _stage.WaitForView(*ViewDefinitions::ShopView);
  _stage.Wait(8);
  EXPECT_TRUE(_stage.IsOpen(*ViewDefinitions::ShopView));
  Tap("ShopView/Close");
  WaitForWords("Thank you for watching");
}

TEST_F(WatchedAdJourney, CompletesAnObjectiveOfTheStrikes) {
  StartToLobby();
  Tap("ZarnelStrikesButton");
  Tap("StrikesObjective/WatchAd");
  EndAd(AdNetwork::Outcome::Fail);
  WaitForWords("There is no video at the moment");
  Tap("Popup_Error/Panel/Ok");
  Tap("StrikesObjective/WatchAd");
  EndAd(AdNetwork::Outcome::Watch);
  const std::int64_t coins = ClientCoins();
  Tap("StrikesObjective/Claim/Button");
  _stage.Wait(4);
  EXPECT_EQ(ClientCoins(), coins + 30'000);
  Tap("ZarnelStrikesView/Close");
  // Looks once a second, as a message that comes and goes would escape a single check at the end.
  for (int second = 0; second < 8; ++second) {
    _stage.Wait(1);
    EXPECT_FALSE(_stage.Shows("Strike! You won a reward")) << "it is claimed";
  }
  EXPECT_TRUE(IsInLobby());
  ExpectBackendsBalance();
}

}  // namespace
}  // namespace qs::sandbox

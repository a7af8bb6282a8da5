/*
 * Buys packs in the dial-a-deal view and follows their coins and orbs until the player is back in
 * the lobby. The view is opened either by an announced offer or directly by the client's command.
 * The tests compare balances and the number of uncollected orbs before and after, so those values
 * must be read before the purchase.
 */
#include <algorithm>

#include "api/shared/records.h"
#include "client/features/offers/open_dial_a_deal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class DialADealJourney : public Journey {
 protected:
  // Purchases succeed at once in all these tests, without a question to answer.
  DialADealJourney() { GetStore().Preset = PlayStore::Outcome::Buy; }

  void OpenDial() {
    AnnounceFile("pushes/crm_dial_a_deal.json");
    Tap("Popup_MultiTargetCrm/_imageButton");
    _stage.WaitForView(*ViewDefinitions::DialADealMainView);
  }
  // Those that the player can open in the lobby.
  std::size_t CountBoughtOrbs() {
    // Compares the source of each reward, so orbs from elsewhere do not count.
    return std::ranges::count(_stage.Get<rewards::IUncollectedRewardsModel>().UncollectedRewards(),
                              rewards::RewardSourceType::PaymentsTransaction,
                              [](const auto& each) { return each->Source; });
  }
};

TEST_F(DialADealJourney, SellsThePackThatThePlayerChooses) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  OpenDial();
  Tap("DealBoosterMainView/_infoButton");
  _stage.WaitForView(*ViewDefinitions::DialADealOrbOddsInformationView);
  Tap("OrbOddsInformationView/_closeButton");
  EXPECT_EQ(_stage.TextOf("DealBoosterMainView/_purchaseButton"), "$19.99");
  Tap("DealBoosterMainView/_minusButton");
  Tap("DealBoosterMainView/_minusButton");
  // The dial starts at $19.99, and two steps down lead to $5.99. The 800,000 coins checked below
  // belong to this pack.
  EXPECT_EQ(_stage.TextOf("DealBoosterMainView/_purchaseButton"), "$5.99");
  Tap("DealBoosterMainView/_purchaseButton");
  Tap("DealBoosterMainView/_claimButton");
  _stage.WaitUntil([this] { return IsInLobby(); }, 20);
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 800'000);
  _stage.Wait(3);
  EXPECT_EQ(WrongBalances(), "");
  EXPECT_EQ(CountRequests("POST /payments"), 1u);
}

TEST_F(DialADealJourney, RevealsTheOrbOfAPack) {
  StartToLobby();
  OpenDial();
  Tap("DealBoosterMainView/_purchaseButton");
  Tap("DealBoosterMainView/_claimButton");
  Tap("Choice/Open");
  Tap("Collecting/Collect");
  _stage.WaitUntil([this] { return IsInLobby(); }, 20);
  _stage.Wait(3);
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(DialADealJourney, KeepsAnOrbThatWasNotCollectedForLater) {
  StartToLobby();
  // Both passes share a session, so the orb of the first is still there in the second. The count
  // is taken anew each time, and each pass must add exactly one.
  for (const bool isClaimed : {false, true}) {
    SCOPED_TRACE(isClaimed);
    const std::size_t before = CountBoughtOrbs();
    Spawn(_stage.Container().Resolve<offers::IOpenDialADealCommand>()->Execute("Lobby"));
    Tap("DealBoosterMainView/_purchaseButton");
    _stage.WaitUntil([this] { return CanTap("DealBoosterMainView/_claimButton"); });
    if (isClaimed) {
      // The failure is set up only after the purchase has gone through, so that it hits the claim.
      // The error has to be announced before the tap that causes it.
      FailOnce("POST /rewards/uncollected");
      _stage.ExpectError("HTTP error 400");
    }
    Tap(isClaimed ? "DealBoosterMainView/_claimButton" : "DealBoosterMainView/_closeButton");
    _stage.WaitUntil([this] { return IsInLobby(); }, 20);
    _stage.Wait(3);
    EXPECT_EQ(WrongBalances(), "");
    EXPECT_EQ(CountBoughtOrbs(), before + 1);
  }
}

}  // namespace
}  // namespace qs::sandbox

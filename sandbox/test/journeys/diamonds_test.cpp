/*
 * Buys an orb with diamonds, from the lobby button to the confirmation, once with the backend's
 * answer and once with that answer lost. Both tests share a walk that stops right after the
 * confirming tap, so what follows is theirs to decide. They check the trade from two sides, by the
 * words on the screen and by what the backend has booked or been asked.
 */
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class DiamondsJourney : public Journey {
 protected:
  void BuyAnOrb() {
    // With no other rewards left, the bought orb is the single one that a later count of
    // uncollected rewards finds.
    GetFeature<Rewards>().RemoveAll();
    StartToLobby();
    Tap("OrbsButton");
    WaitForWords("1,200");
    Tap("PurpleTile");
    WaitForWords("Epic Orb");
    Tap("Trade/Buttons/Buy");
    _stage.WaitForView(*ViewDefinitions::DiamondTradeConfirmationPopup);
    WaitForWords("Your diamonds: 1,200");
    // Nothing may be sent before the confirmation, so the one request counted afterwards comes
    // from the tap below.
    EXPECT_EQ(CountRequests("POST /trade/actions/perform"), 0u);
    Tap("DiamondsConfirmationPopup/_confirmButton");
  }
};

TEST_F(DiamondsJourney, BuysAnOrbAfterAConfirmation) {
  BuyAnOrb();
  Tap("Choice/Collect");
  _stage.WaitForView(*ViewDefinitions::RewardPacksReveal);
  EXPECT_EQ(CountRequests("POST /trade/actions/perform"), 1u);
  // The orb costs 200 diamonds: 1,200 before the trade, 1,000 after it.
  EXPECT_EQ(GetPlayer().Balance("diamonds"), 1000);
  Tap("Choice/Open");
  WaitForWords("250,000");
  Tap("Collecting/Collect");
  _stage.WaitForView(*ViewDefinitions::UncollectedOrbsView);
  _stage.Wait(5);
  EXPECT_EQ(_stage.TextOf("Currencies/Coins/Amount"), "2,750,000");
  EXPECT_EQ(_stage.TextOf("Currencies/Diamonds/Amount"), "1,000");
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'750'000);
}

// The backend has sold the orb. The request is never repeated.
TEST_F(DiamondsJourney, ShowsWhatIsLeftAfterATradeWhoseResponseIsLost) {
  // This has to come before BuyAnOrb, whose last tap already sends the request.
  LoseAnswers("/trade/actions/perform");
  BuyAnOrb();
  Tap("ErrorView/_button");
  _stage.Wait(10);
  EXPECT_EQ(_stage.Get<rewards::IUncollectedRewardsModel>().UncollectedRewards().size(), 1u);
  Tap("OrbsButton");
  WaitForWords("1,000");
  EXPECT_FALSE(_stage.Shows("1,200"));
  EXPECT_EQ(CountRequests("POST /trade/actions/perform"), 1u);
}

}  // namespace
}  // namespace qs::sandbox

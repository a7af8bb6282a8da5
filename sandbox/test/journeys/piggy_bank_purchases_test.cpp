/*
 * Buys piggy banks in the lobby, breaks them and follows the stamps that the purchases put on a
 * card. Buy leads from the shop's item to the popup of the completed purchase, and SmashAndClaim
 * from there through the flying rewards to settled counters. Other tests lose the backend's answer
 * to a purchase, or announce a full bank around one.
 */
#include <string>

#include "client/core/app/catch_up.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

constexpr const char* kCard = "PiggyBankPurchaseCompletePopup/Stamps/Card";

class PiggyBankPurchasesJourney : public Journey {
 protected:
  void Buy(const std::string& item) {
    // Set before the tap, so the store answers the purchase without a further step of the test.
    GetStore().Preset = PlayStore::Outcome::Buy;
    Tap(item + "/Buy");
    _stage.WaitForView(*ViewDefinitions::PiggyBankPurchaseCompletePopup);
  }
  void SmashAndClaim() {
    for (int i = 0; i < 3; ++i) Tap("SmashButton");
    Tap("PiggyBankPurchaseCompletePopup/ClaimButton");
    const auto& flights = _stage.Get<effects::ICollectionAnimationModel>();
    // Waits for the flights to begin before waiting for their end, which would otherwise be met at
    // once.
    _stage.WaitUntil([&] { return flights.HasActiveCollectionAnimation(); });
    _stage.WaitUntil([&] { return !flights.HasActiveCollectionAnimation(); });
    _stage.Wait(2);  // while the counters count
  }
};

TEST_F(PiggyBankPurchasesJourney, BreakTheBankAndFillTheCard) {
  StartToLobby();
  Tap("PiggyBanksButton");
  Buy("CoinsPiggyBankItem");
  SmashAndClaim();
  EXPECT_TRUE(IsInLobby());
  EXPECT_EQ(WrongBalances(), "");
  ExpectBackendsBalance();

  Tap("PiggyBanksButton");
  Buy("GemsPiggyBankItem");
  // The card can be tapped while it has room. The third purchase fills it, and then it cannot.
  EXPECT_TRUE(CanTap(kCard));
  SmashAndClaim();
  Tap("PiggyBanksButton");
  Buy("AllPiggyBanksItem");
  WaitForWords("From your piggy banks:");
  EXPECT_FALSE(CanTap(kCard)) << "the banks' popup shows the full card";
  SmashAndClaim();
  WaitForWords("The card is full!");  // the banks' popup has come back for it
  EXPECT_EQ(WrongBalances(), "");
}

// The client catches up once the connection is back. The backend has counted the stamp by then, but its answer to the
// purchase is still to come.
TEST_F(PiggyBankPurchasesJourney, CountsItsStampOnceAfterALostConnection) {
  StartToLobby();
  Tap("PiggyBanksButton");
  LoseAnswers("POST /payments", 2);
  GetStore().Preset = PlayStore::Outcome::Buy;
  Tap("CoinsPiggyBankItem/Buy");
  _stage.WaitUntil([this] { return CountRequests("POST /payments") == 1; });
  // Fetches the state while the purchase is unanswered, so the stamp reaches the client by this
  // way first. The late answer must not add it again.
  _stage.Get<app::ICatchUp>().FetchEverything();
  _stage.WaitForView(*ViewDefinitions::PiggyBankPurchaseCompletePopup);
  const auto& card = _stage.Get<piggybank::IPiggyBankStampsModel>().PiggyBankStampsData();
  EXPECT_EQ(card.CurrentCollectedStamps(), 1);
  SmashAndClaim();
  // Still 1 after the claim, which is the other moment at which the stamp could be counted twice.
  EXPECT_EQ(card.CurrentCollectedStamps(), 1);
}

TEST_F(PiggyBankPurchasesJourney, TellsThatABankIsFull) {
  StartToLobby();
  AnnounceFile("pushes/piggy_bank_full.json");
  WaitForWords("This piggy bank is full");
  WaitForWords("400,000");
}

TEST_F(PiggyBankPurchasesJourney, DoesNotTellThatABankIsFullOnceItIsEmptied) {
  StartToLobby();
  Tap("PiggyBanksButton");
  // The news arrives while the shop is open, before the bank is bought and emptied.
  AnnounceFile("pushes/piggy_bank_full.json");
  Buy("CoinsPiggyBankItem");
  // Does not use SmashAndClaim, whose waits would let the first seconds after the claim go by
  // unwatched.
  for (int i = 0; i < 3; ++i) Tap("SmashButton");
  Tap("PiggyBankPurchaseCompletePopup/ClaimButton");
  // Looks once a second, as a notice that came and went would be missed by a single look at the
  // end.
  for (int second = 0; second < 12; ++second) {
    _stage.Wait(1);
    EXPECT_FALSE(_stage.Shows("This piggy bank is full"));
  }
}

}  // namespace
}  // namespace qs::sandbox

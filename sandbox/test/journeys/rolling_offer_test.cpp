#include <algorithm>

#include "client/gui/views/view_definitions.h"
#include "engine/testing/test_clock.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class RollingOfferJourney : public Journey {
 protected:
  void OpenOffer() {
    AnnounceFile("pushes/crm_rolling_offer.json");
    Tap("Popup_MultiTargetCrm/_imageButton");
    _stage.WaitForView(*ViewDefinitions::RollingOfferHomeView);
  }
};

TEST_F(RollingOfferJourney, GivesItsFreeCardsAndSellsTheOthers) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  const std::int64_t gems = GetPlayer().Balance("gems");
  const std::int64_t diamonds = GetPlayer().Balance("diamonds");
  OpenOffer();
  Tap("Card1/Purchase");  // free coins
  _stage.Wait(2);
  Tap("Card1/Purchase");  // coins and gems
  _stage.Wait(2);
  Tap("Card1/Purchase");  // free gems
  Tap("Card2/Purchase");  // an orb, while the gems still fly
  _stage.WaitUntil([&] { return CanTap("Choice/Open"); });
  EXPECT_EQ(std::ranges::count(_stage.Texts(), "Claimed"), 1) << "the orb's card is claimed once the orb is open";
  Tap("Choice/Open");
  WaitForWords("40,000");
  Tap("Collecting/Collect");
  _stage.Wait(8);
  Tap("Card3/Purchase");  // free diamonds
  WaitForWords("And once again!");
  _stage.WaitUntil([&] { return CanTap("Card1/Purchase"); });
  EXPECT_EQ(GetPlayer().Balance("coins") - coins, 1'940'000);
  EXPECT_EQ(GetPlayer().Balance("gems") - gems, 25);
  EXPECT_EQ(GetPlayer().Balance("diamonds") - diamonds, 25);

  Tap("Content/Close");
  _stage.WaitUntil([&] { return IsInLobby(); });
  _stage.Wait(5);
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(RollingOfferJourney, EndsWhileItIsOpen) {
  _stage.Clock().Advance(TimeSpan::FromHours(23) - TimeSpan::FromMinutes(1));
  StartToLobby();
  OpenOffer();
  WaitForWords("These offers have ended.");
  Tap("Expired/Panel/Ok");
  _stage.WaitUntil([&] { return !_stage.IsOpen(*ViewDefinitions::RollingOfferHomeView); });
}

}  // namespace
}  // namespace qs::sandbox

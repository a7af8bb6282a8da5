/*
 * Uses offers through their popups: purchases in the app and in the web store, gifts, and popups
 * in portrait games. It also checks the order in which popups, rewards and other screens give way
 * to each other. A test presets the store where it needs one, announces an offer from a file and
 * taps through it; ExpectUsed then waits for the lobby and compares balances and reports. Reports
 * add up over a test, so the number of times an offer is announced matters to the lists that are
 * expected.
 */
#include "client/features/account/profile_view_tab_type.h"
#include "client/features/lobby/lobby_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "sandbox/backend/crm.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/backend/web_store.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

class CrmPopupsJourney : public Journey {
 protected:
  // Suits an offer that has been announced once in the test, because the whole list of its reports
  // is compared. A second showing would add another entry.
  void ExpectUsed(const char* offerId) {
    // Collects an orb if one turns up, since not every offer contains one, and goes on as soon as
    // the lobby is back. The limit lets a stuck popup end in a failed expectation instead of an
    // endless loop.
    for (int seconds = 0; !IsInLobby() && seconds < 60; ++seconds) {
      for (const char* each : {"Choice/Open", "Collecting/Collect"}) {  // an orb that the player has bought
        if (CanTap(each)) _stage.Tap(each);
      }
      _stage.Wait(1);
    }
    EXPECT_TRUE(IsInLobby());
    _stage.Wait(5);
    EXPECT_EQ(WrongBalances(), "");
    EXPECT_THAT(GetFeature<Crms>().ReportsOn(offerId), ElementsAre("shown", "clicked"));
  }
};

TEST_F(CrmPopupsJourney, SellProducts) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  AnnounceFile("pushes/crm_catalog.json");
  Tap("Popup_CatalogCrm/CrmOption[0]");
  WaitForWords("Thank you for your purchase!");
  Tap("Panel/Claim");
  ExpectUsed("catalog");

  GetStore().Preset = PlayStore::Outcome::Cancel;
  AnnounceFile("pushes/crm_catalog.json");
  Tap("Popup_CatalogCrm/CrmOption[0]");
  _stage.Wait(5);
  EXPECT_TRUE(IsInLobby()) << "a cancelled purchase does not lead back to the used offer";

  GetStore().Preset = PlayStore::Outcome::Buy;
  AnnounceFile("pushes/crm_product.json");
  Tap("Popup_MultiTargetCrm/_imageButton");
  WaitForWords("Thank you for your purchase!");
  Tap("Panel/Claim");
  ExpectUsed("product");
  EXPECT_TRUE(_stage.Get<lobby::ILobbyModel>().IsInMaximisedState().Value()) << "the offer leads to a game's tile";
  // One for the catalog and one for the product. The cancelled purchase between them has sent no
  // payment.
  EXPECT_EQ(CountRequests("POST /payments"), 2u);

  AnnounceFile("pushes/crm_welcome.json");
  _stage.Wait(3);
  EXPECT_TRUE(IsInLobby()) << "no offer covers a game's tile";
  // Going back closes the tile, and the offer that has been waiting opens without a new
  // announcement.
  _stage.PressBack();
  _stage.WaitForView(*ViewDefinitions::MultiTargetCrm);
}

TEST_F(CrmPopupsJourney, ComeAgainAfterAPurchaseThatARestartHasInterrupted) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  AnnounceFile("pushes/crm_product.json");
  Tap("Popup_MultiTargetCrm/_imageButton");
  WaitForWords("Thank you for your purchase!");
  // Restarts between the payment and the claim, so the reward is paid for but not yet collected.
  SoftRestart();
  AnnounceFile("pushes/crm_catalog.json");
  Tap("UncollectedPersistenceRewards/Panel/Claim");  // what was bought comes first
  // Tapped without a condition, because this product is known to contain an orb.
  for (const char* each : {"Choice/Open", "Collecting/Collect"}) Tap(each);
  _stage.WaitForView(*ViewDefinitions::CatalogCrm);
}

TEST_F(CrmPopupsJourney, ComeAgainAfterARestartIfThePlayerCannotCloseThem) {
  StartToLobby();
  Announce(Merged(GetBackend().File("pushes/crm_welcome.json"),
                  JsonObject{{"delivery_method", JsonObject{{"show_close_button", false}}}})
               .Members());
  _stage.WaitForView(*ViewDefinitions::MultiTargetCrm);
  _stage.Restart();
  // Lets the restart begin, so that the next tap meets the popup that came back and not the old
  // one.
  _stage.Wait(1);
  Tap("Popup_MultiTargetCrm/_imageButton");
  WaitForWords("2,750,000");
}

TEST_F(CrmPopupsJourney, SellInTheWebStore) {
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  AnnounceFile("pushes/crm_web_store.json");
  Tap("Popup_MultiTargetCrm/_imageButton");
  _stage.Wait(3);
  EXPECT_FALSE(IsInLobby()) << "a loading panel waits for the player's return";
  EXPECT_THAT(_stage.Platform().Device->OpenedUrls, ElementsAre(testing::HasSubstr("/webstore/checkout?")));
  const std::string& page = _stage.Platform().Device->OpenedUrls[0];
  // The purchase's ID is what follows the last equals sign: an address ending in "=42" gives "42".
  GetFeature<WebStore>().Sell(page.substr(page.rfind('=') + 1));  // what a visit to that page does
  // Arrives before the player returns, yet the receipt and the orb come first. Its popup is closed
  // below, since ExpectUsed needs a free lobby.
  AnnounceFile("pushes/crm_welcome.json");
  StayInBackground(60);
  Tap("PaymentReceiptPopup/Panel/Summary/Claim");
  for (const char* each : {"Choice/Open", "Collecting/Collect"}) Tap(each);
  WaitForWords("3,415,000");  // with the 900,000 coins and the orb that were offered
  Tap("Popup_MultiTargetCrm/_closeButton");
  ExpectUsed("web_store");
}

TEST_F(CrmPopupsJourney, OpenBetweenTheRoundsOfAPortraitGame) {
  constexpr int kPortraitGame = 4;
  StartToLobby();
  OpenGameByTaps(kPortraitGame);
  _stage.WaitForView(*ViewDefinitions::Game);
  Tap("SpinButton");
  AnnounceFile("pushes/crm_choice.json");
  // Checked right after the announcement, while the round is running. The tap that follows waits
  // for the popup.
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::MultiTargetCrm)) << "the reels still spin";
  Tap("Popup_MultiTargetCrm/CrmOption[0]");
  _stage.WaitUntil([&] { return CanTap("SpinButton"); });
  _stage.Wait(3);  // until the counter has settled
  ExpectBackendsBalance();

  AnnounceFile("pushes/crm_catalog.json");
  _stage.WaitForView(*ViewDefinitions::CatalogCrm);
  for (const char* each : {"_closeButton", "CrmOption[1]", "_bundleOddsInfoButton", "_orbPurchaseDisclaimer"}) {
    // Corner 0 gives the left edge and corner 2 the right one, so each element must fit into the
    // width of the upright screen.
    const auto corners = _stage.Find(std::string("Popup_CatalogCrm/") + each).Rect().WorldCorners();
    EXPECT_GE(corners[0].X, 0) << each;
    EXPECT_LE(corners[2].X, _stage.Screen().Width()) << each;
  }
  Tap("Popup_CatalogCrm/_closeButton");
  TapHomeInGame();
  ReachLobby();
}

// Such an offer has a second picture for them.
class UprightCrmPopup : public CrmPopupsJourney, public testing::WithParamInterface<std::string> {};

// The banner arrives in the lobby and is opened from inside the game. The parameter picks both the
// offer's file and the view that is expected.
TEST_P(UprightCrmPopup, OpensFromTheSidePanelOfAPortraitGame) {
  const Json offer = GetBackend().File("pushes/crm_banner_" + GetParam() + ".json");
  // Merged into the delivery method, whose other fields stay as the file has them.
  const JsonObject picture{{"portrait_url", GetBackend().Host() + "/files/crm/harbour.png"}};
  StartToLobby();
  Announce(Merged(offer, JsonObject{{"delivery_method", picture}}).Members());
  OpenGameByTaps(4);
  _stage.WaitForView(*ViewDefinitions::Game);
  _stage.Wait(3);
  Tap("DealButtonInSlot");
  _stage.WaitForView(GetParam() == "product" ? *ViewDefinitions::MultiTargetCrmPortrait
                                             : *ViewDefinitions::CatalogCrmPortrait);
  FindBackToTheLobby();
}

// The generator puts the parameter into the test's name, so the names end in "/product" and
// "/catalog". GoogleTest needs such names to be unique and free of special characters.
INSTANTIATE_TEST_SUITE_P(, UprightCrmPopup, testing::Values("product", "catalog"),
                         [](const auto& each) { return each.param; });

// Another feature closes all popups, or replaces this one.
TEST_F(CrmPopupsJourney, MakeWayForTheNextWhateverClosesThem) {
  StartToLobby();
  auto& views = _stage.Get<views::IQuellstarViewManager>();
  AnnounceFile("pushes/crm_welcome.json");
  _stage.WaitForView(*ViewDefinitions::MultiTargetCrm);
  // Opening the profile takes the offer's place without ending it. The offer returns after the
  // profile and is not reported as shown a second time.
  views.OpenView(ViewDefinitions::ProfileView, {.Payload = views::Payload(account::ProfileViewTabType::Profile)});
  _stage.WaitForView(*ViewDefinitions::ProfileView);
  _stage.PressBack();
  _stage.WaitForView(*ViewDefinitions::MultiTargetCrm);
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("welcome"), ElementsAre("shown"));

  // Closing the layer does end the offer: it is reported as closed, and the next one can open.
  views.CloseViewOnLayerWithoutOrientationChange(ViewDefinitions::MultiTargetCrm->LayerId);
  AnnounceFile("pushes/crm_catalog.json");
  _stage.WaitForView(*ViewDefinitions::CatalogCrm);
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("welcome"), ElementsAre("shown", "closed"));
}

TEST_F(CrmPopupsJourney, GiveWhatThePlayerChooses) {
  StartToLobby();
  // Read in the lobby before the offer arrives, so the difference at the end is the chosen gift
  // alone.
  const std::int64_t coins = GetPlayer().Balance("coins");
  AnnounceFile("pushes/crm_choice.json");
  Tap("Popup_MultiTargetCrm/CrmOption[0]");
  ExpectUsed("choice");
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 100'000);
}

}  // namespace
}  // namespace qs::sandbox

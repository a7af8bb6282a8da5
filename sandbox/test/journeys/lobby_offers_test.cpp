/*
 * Follows offers from the push that announces them to the screen or purchase they lead to. The
 * journeys rely on one rule of the lobby: a single offer has a button of its own, while none or
 * several are behind the deals menu, so some tests announce a second offer just to get the menu.
 * The announcements reuse the backend's push files, sometimes with a changed id and target. One
 * journey puts fakes in place of the other features, and those must be in the container before the
 * client starts.
 */
#include "client/features/lobby/offers/testing/fake_offer_features.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/crm.h"
#include "sandbox/backend/missions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

class LobbyOffersJourney : public Journey {};

TEST_F(LobbyOffersJourney, NothingShowsWhileTheFeaturesAreOff) {
  GetBackend().AddTo("/init", [](const Request&) {
    return JsonObject{{"settings", JsonObject{{"intercomio", JsonObject{{"user_id", ""}}}}}};
  });
  StartToLobby();
  _stage.Wait(31);
  for (const char* words : {"Deal", "Support", "support"}) EXPECT_FALSE(_stage.Shows(words)) << words;
  Tap("DealsMenuButton/Button");
  WaitForWords("No offers right now");
}

// The other features are fakes. This checks the lobby's template and the wiring.
TEST_F(LobbyOffersJourney, TheButtonsAppearWithTheirFeatures) {
  const lobby::FakeOfferFeatures features(_stage.Container());
  features.Chat->IsOn = true;
  features.Chat->Unread = 2;
  // Shows as 01:35:00, since 95 minutes are 1 hour and 35. The price set below is beyond what the
  // player has, which brings up the tap on TooFew further down.
  features.Bonus->Wait = TimeSpan::FromMinutes(95);
  features.Bonus->IsTradeOn = true;
  features.Bonus->Price = 1'000'000;
  StartToLobby();
  AnnounceFile("pushes/crm_banner_catalog.json");
  WaitForWords("01:35:00");
  WaitForWords("00:29:");
  Tap("DealButton");
  Tap("Popup_CatalogCrm/_closeButton");
  _stage.WaitUntil([&] { return IsInLobby(); });
  Tap("SupportChatButton");
  EXPECT_EQ(features.Chat->TimesPresented, 1);

  features.GoldenCases->IsOn = true;
  // Withdraws the catalog, so that the next offer is the only one and gets its own button instead
  // of a place in the menu.
  Announce({{"event", "show_crm"},
            {"delivery_method", JsonObject{{"type", "remove_banner_action"}, {"banner_action_id", "banner_catalog"}}}});
  const JsonObject cases{{"type", "game_ui"}, {"ui_element", "reward_chase"}};
  Announce(Merged(GetBackend().File("pushes/crm_banner_dial_a_deal.json"),
                  JsonObject{{"offer_id", "cases"}, {"delivery_method", JsonObject{{"target", cases}}}})
               .Members());
  Tap("TooFew");
  Tap("GetMore");
  Tap("GoldenCasesOfferButton");
  _stage.WaitForView(*views::ViewDefinitions::GoldenCasesMainView);
  _stage.Wait(1);  // the backend withdraws the offer
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("cases"),
              ElementsAre("banner_shown", "banner_clicked", "clicked", "closed"));
  FindBackToTheLobby();

  // The price is a plain field, so the lobby learns of the new one through the update that
  // follows. The player can afford 1, which turns TooFew into Skip.
  features.Bonus->Price = 1;
  features.Bonus->DiamondSkipCostUpdate();
  Tap("Skip");
  // Calls holds everything since the start: two entries from the taps on TooFew and GetMore, then
  // the question at the price of 1.
  EXPECT_THAT(features.Bonus->Calls, ElementsAre("get more hold_and_spin", "diamond shop", "ask 1"));
  features.Bonus->Stack.Set(3);
  WaitForWords("Play");
  EXPECT_FALSE(_stage.Shows("Skip"));
}

TEST_F(LobbyOffersJourney, TheMenuSellsOffersUntilOneIsLeft) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  for (const char* each : {"catalog", "product", "variable"}) {
    AnnounceFile(std::string("pushes/crm_banner_") + each + ".json");
  }
  WaitForWords("Special offer");  // the menu opens once by itself
  _stage.WaitUntil([&] { return !_stage.Shows("Special offer"); });

  const std::pair<const char*, const char*> offers[] = {{"banner_catalog", "Popup_CatalogCrm/CrmOption[0]"},
                                                        {"banner_product", "Popup_MultiTargetCrm/_imageButton"}};
  // Three offers are announced and two are sold. Each sold one leaves the menu, so index 0 is the
  // next to sell, and only the last one gets the DealButton.
  for (const auto& [offerId, button] : offers) {
    EXPECT_FALSE(CanTap("DealButton"));
    Tap("DealsMenuButton/Button");
    WaitForWords("Special offer");
    Tap("Window/Offers/DealsMenuItem[0]");  // the one that expires first
    Tap(button);
    WaitForWords("Thank you for your purchase!");
    Tap("Panel/Claim");
    // What follows a purchase varies, so this looks once a second for up to 60 seconds and taps
    // only what can be tapped.
    for (int seconds = 0; !IsInLobby() && seconds < 60; ++seconds) {
      for (const char* each : {"Choice/Open", "Collecting/Collect"}) {  // an orb that the player has bought
        if (CanTap(each)) _stage.Tap(each);
      }
      _stage.Wait(1);
    }
    EXPECT_THAT(GetFeature<Crms>().ReportsOn(offerId),
                ElementsAre("banner_shown", "banner_clicked", "shown", "clicked", "closed"));
  }
  _stage.Wait(5);
  EXPECT_EQ(WrongBalances(), "");
  Tap("DealButton");
  _stage.WaitForView(*ViewDefinitions::VariableCatalogCrm);
}

// The menu opens by itself, at which moment the player may tap beside it.
TEST_F(LobbyOffersJourney, TheMenuOpensAgainHoweverEarlyItWasClosed) {
  StartToLobby();
  for (const char* each : {"catalog", "product"}) AnnounceFile(std::string("pushes/crm_banner_") + each + ".json");
  // 200 taps with two frames after each spread over the menu's opening, so that some fall on its
  // early frames. The menu must end up closed and still open from its button.
  for (int i = 0; i < 200; ++i) {
    TapWithinAFrame({5, 400});
    _stage.Step(2);
  }
  EXPECT_FALSE(_stage.Shows("Special offer"));
  Tap("DealsMenuButton/Button");
  WaitForWords("Special offer");
}

// Nothing else leads to such an offer until the backend announces it again, so it must outlast a failed request.
TEST_F(LobbyOffersJourney, TheMenuKeepsAnOfferUntilItsFeatureIsOpen) {
  const struct {
    const char* Feature;
    const char* MenuItem;
    const char* Needs;
    const views::CataloguedView& Screen;
  } cases[] = {
      {"rolling_offer", "RollingOfferMenuItem", "POST /missions", ViewDefinitions::RollingOfferHomeView},
      {"non_incremental_dial_a_deal", "DialADealMenuItem", "POST /payments/catalogs",
       ViewDefinitions::DialADealMainView},
      {"special_wheel", "SpecialWheelMenuItem", "POST /game_updates", ViewDefinitions::ZarnelWheelShop},
      {"reward_chase", "GoldenCasesMenuItem", "POST /payments/catalogs", ViewDefinitions::GoldenCasesMainView},
  };
  StartToLobby();
  // Stays announced through all cases, since the menu button needs a second offer. Opening a
  // feature uses up its own offer, so each pass ends with the catalog alone and the next
  // announcement brings the menu back.
  AnnounceFile("pushes/crm_banner_catalog.json");
  const Json banner = GetBackend().File("pushes/crm_banner_rolling_offer.json");
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Feature);
    const JsonObject target{{"type", "game_ui"}, {"ui_element", each.Feature}, {"element_id", "general"}};
    Announce(Merged(banner, JsonObject{{"offer_id", each.Feature}, {"delivery_method", JsonObject{{"target", target}}}})
                 .Members());
    Tap("DealsMenuButton/Button");
    // Only the first try fails. The menu item must still be there for the second, without another
    // announcement.
    FailOnce(each.Needs);
    Tap(each.MenuItem);
    WaitForWords("Something went wrong");
    FindBackToTheLobby();

    Tap("DealsMenuButton/Button");
    Tap(each.MenuItem);
    _stage.WaitForView(*each.Screen);
    FindBackToTheLobby();
    EXPECT_FALSE(CanTap("DealsMenuButton/Button")) << "only one offer is left";
  }
}

// The rolling offer is one of the missions, and the offers outlast a soft restart.
TEST_F(LobbyOffersJourney, ARollingOfferIsBackAfterARestartOnceTheMissionsAre) {
  StartToLobby();
  AnnounceFile("pushes/crm_banner_rolling_offer.json");
  DelayAnswers("POST /missions", 4);
  SoftRestart();
  Tap("RollingOfferOfferButton");
  _stage.WaitForView(*ViewDefinitions::RollingOfferHomeView);
}

TEST_F(LobbyOffersJourney, AnOfferIsBackWhenThePlayerReturnsToItsAccount) {
  StartToLobby();
  AnnounceFile("pushes/crm_banner_catalog.json");
  GetBackend().PlayAs("2002");
  SoftRestart();
  EXPECT_FALSE(CanTap("DealButton"));
  GetBackend().PlayAs("2001");
  SoftRestart();
  // No second announcement is made, so the offer must have been kept for its account while the
  // other one played.
  Tap("DealButton");
  _stage.WaitForView(*ViewDefinitions::CatalogCrm);
}

TEST_F(LobbyOffersJourney, TheMenuDropsARollingOfferThatIsGone) {
  StartToLobby();
  AnnounceFile("pushes/crm_banner_rolling_offer.json");
  AnnounceFile("pushes/crm_banner_catalog.json");
  // Removed on the backend without a push, so the client still lists the offer and learns of its
  // end only at the tap.
  GetFeature<Missions>().Remove("rolling");
  Tap("DealsMenuButton/Button");
  Tap("RollingOfferMenuItem");
  Tap("Popup_Error/_button");  // restarts the client
  ReachLobby();
  Tap("DealButton");  // the other offer is the only one
  _stage.WaitForView(*ViewDefinitions::CatalogCrm);
}

}  // namespace
}  // namespace qs::sandbox

/*
 * Opens the client, or reaches it while it runs, by links and by taps on notifications, and checks
 * where the player arrives, which offer he gets and what has to be finished first. Links enter
 * through the engine and notifications through the phone. The number of restarts is part of the
 * result: a link that arrives during loading is followed in the same run, while most links that
 * reach an open lobby or game restart the client. The last two tests run for each entry of
 * kDestinations.
 */
#include "base/text.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/store/store.h"
#include "client/features/seasons/testing/fake_season_model.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/store_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/test_clock.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/daily_wheel.h"
#include "sandbox/backend/notices.h"
#include "sandbox/phone/phone_notifications.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::marketing {
// Named just as the target of OnlyInto, for which a declaration is enough.
class DeepLinkRedirectModel;
}

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class LinksJourney : public Journey {
 protected:
  // Leads to the shop at first.
  void OpenLink(const std::string& parameters = "deep_link_value=shop&campaign=winter") {
    _stage.Engine().OpenLink("quellstar://open?" + parameters);
  }
  bool IsInShop() { return _stage.IsOpen(*ViewDefinitions::ShopView); }
  void WaitForShop() { _stage.WaitForView(*ViewDefinitions::ShopView); }
  void TapNotification(const std::string& offerId = "promotion") {
    GetPhone().Notifications->TapPush({{"offer_id", offerId}});
  }
  // Collects the offer that is open or about to open. The balance is read before the tap, and the
  // lobby must be free again before it is compared, so the difference is the offer's 60,000 alone.
  // The last check makes sure that the client shows the same balances as the backend.
  void TakeOffer() {
    const std::int64_t before = GetPlayer().Balance("coins");
    Tap("Popup_MultiTargetCrm/_imageButton");
    _stage.WaitUntil([&] { return IsInLobby(); });
    EXPECT_EQ(GetPlayer().Balance("coins") - before, 60'000);
    EXPECT_EQ(WrongBalances(), "");
  }
};

TEST_F(LinksJourney, BringsTheOfferOfALinkThatRestartsTheClient) {
  StartToLobby();
  OpenLink("deep_link_value=shop&offer_id=promotion");  // the backend answers with that offer
  WaitForShop();
  EXPECT_EQ(_stage.Restarts(), 1);
  // The shop has precedence over the offer, which appears after it is closed.
  Tap("ShopView/Close");
  TakeOffer();
}

// The client sends the parameters of the first link along with those of the second.
TEST_F(LinksJourney, BringsAnOfferAgainOnlyUntilItIsCollected) {
  StartToLobby();
  OpenLink("offer_id=promotion");
  // Closed without collecting, so the offer has to come back with the next link, although that one
  // names no offer.
  Tap("Popup_MultiTargetCrm/_closeButton");
  _stage.Wait(2);
  OpenLink("campaign=winter");
  TakeOffer();
  // The offer's id goes along once more, but the offer has been collected, so nothing may cover
  // the lobby.
  OpenLink("campaign=spring");
  _stage.Wait(10);
  EXPECT_TRUE(IsInLobby());
}

TEST_F(LinksJourney, BringsTheOfferOfANotification) {
  Start();
  TapNotification();  // has started the program
  _stage.WaitForLobby();
  TakeOffer();
  // The next report to the backend is lost, so the offer appears only if the client reports the
  // notification again.
  FailOnce("POST /mobile_payload", {.Fault = Mishap::Drop});
  TapNotification("second");
  TakeOffer();
  TapNotification("third");
  // Comes right after the tap, so the notification has to survive the restart.
  _stage.Restart();  // as after a long pause
  _stage.WaitForLobby();
  TakeOffer();
}

// The answer to a notice restarts the client before the lobby opens.
TEST_F(LinksJourney, BringsAllThatOpenedTheClientAlsoAfterANotice) {
  GetFeature<Notices>().Add(GetBackend().File("notices/terms.json"));
  Start();
  // Both arrive while the client loads, before the notice is answered, and neither may get lost in
  // the restart that follows the answer.
  TapNotification();
  OpenLink("feature=appcharge&public_key=1&flow=desktop");
  _stage.WaitForView(*ViewDefinitions::PlayerNoticeDefault);
  _stage.Wait(3);  // the player reads
  Tap("Buttons/First");
  _stage.WaitForView(*ViewDefinitions::AppChargeOTPViewPopup);
  // The one restart is due to the notice; the link adds none.
  EXPECT_EQ(_stage.Restarts(), 1);
  // Closes the popup that the link has opened, which makes room for the notification's offer.
  _stage.PressBack();
  TakeOffer();
}

TEST_F(LinksJourney, FollowsANotificationThatOpensTheClient) {
  // The tap precedes Start, as when the notification itself launches the program.
  GetPhone().Notifications->TapPush(PhoneNotifications::ReadAction("redirect=shop"));
  Start();
  WaitForShop();
}

TEST_F(LinksJourney, FollowsALinkThatArrivesDuringTheLoadingAfterIt) {
  Start();
  OpenLink();
  WaitForShop();
  EXPECT_EQ(_stage.Restarts(), 0);
  // One and the same request must hold both: the campaign from OpenLink's default parameters in
  // its body, and the token in its address.
  EXPECT_THAT(_stage.Backend().Sent("POST */mobile_payload"),
              testing::Contains(testing::AllOf(testing::Field(&SentRequest::Body, testing::HasSubstr("winter")),
                                               testing::Field(&SentRequest::Url, testing::HasSubstr("api_token=")))));
}

TEST_F(LinksJourney, WaitsUntilThePlayerHasLeftTheDailyWheel) {
  GetFeature<Bonuses>().Offer("daily_bonus", {{"visits", 3}});  // no orbs for this visit
  // Makes the wheel due at once, so that it competes with the link for the first place after
  // loading.
  GetFeature<DailyWheel>().EndWait();
  Start();
  OpenLink();
  _stage.WaitForView(*ViewDefinitions::DailySupremeSpinPopup);
  EXPECT_FALSE(IsInShop());
  Tap("DailySupremeSpinWheelSubview/_spinButton");
  Tap("DailySupremeSpinWheelPurchaseSubView/_continueButton");
  Tap("DailySpin_RewardsPopup/_collectButton");
  Tap("DailySpin_View/Close");
  WaitForShop();
  EXPECT_EQ(_stage.Restarts(), 0);
}

TEST_F(LinksJourney, OpensTheLobbyAndReportsTheReasonIfItsTargetIsMissing) {
  const auto errors = Make<errors::RecordingErrorReporter>();
  // Only the redirect model gets the recording reporter. The rest of the client keeps its own, so
  // other errors still fail the test. The binding must precede Start.
  _stage.Container().Instance(errors).As<errors::IErrorReporter>().OnlyInto<marketing::DeepLinkRedirectModel>();
  Start();
  OpenLink("deep_link_value=game_999");
  ReachLobby();
  ASSERT_EQ(errors->Reports.size(), 1u);
  EXPECT_EQ(errors->Reports[0].Reported.Description,
            "Orvane.QS.DeepLink.Redirect.Handlers.DeepLinkGameRedirectHandler deeplink unavailable with reason: "
            "Redirection unavailability not specified");
}

TEST_F(LinksJourney, LeadsFromAGameToTheDailyWheelOnceItIsDue) {
  // Neither bonus is due at the start, so the lobby opens without the wheel. The 40 seconds in the
  // game exceed these 30, and the wheel is due when the link arrives.
  for (const char* each : {"spin_wheel_bonus", "daily_bonus"}) GetFeature<Bonuses>().StartWait(each, 30);
  StartToLobby();
  _stage.Get<slots::ISlotGameLoader>().OpenGame(6);
  _stage.WaitForView(*ViewDefinitions::Game);
  _stage.Wait(40);
  OpenLink("deep_link_value=daily_wheel");
  _stage.WaitForView(*ViewDefinitions::DailySupremeSpinPopup);
  EXPECT_EQ(_stage.Restarts(), 1);
}

TEST_F(LinksJourney, WaitsUntilAPurchaseIsFinished) {
  StartToLobby();
  GetStore().Preset = PlayStore::Outcome::Buy;
  // The store sells, but the backend refuses the payment once with status 400, which the client
  // does not retry by itself. The purchase therefore stays unfinished until the player continues
  // it.
  FailOnce("POST /payments");
  const auto product = _stage.Get<payments::IPaymentsService>().StoreReader().GetProduct("coins_100k");
  const auto processor = _stage.Get<store::IStoreModel>().GetPurchaseProcessor(product);
  _stage.Container().Resolve<store::IProcessPaymentCommand>()->Execute(processor, true);
  Tap("Popup_Error/_button");
  WaitForWords("You have an unfinished purchase.");
  // Arrives while the purchase is open. The shop must wait until the reward is claimed, not just
  // until the payment succeeds.
  OpenLink();
  Tap("PaymentResumptionRequired/Panel/Continue");
  WaitForWords("Thank you for your purchase!");
  EXPECT_FALSE(IsInShop());
  Tap("ClaimButton");
  WaitForShop();
  EXPECT_EQ(_stage.Restarts(), 0);
}

TEST_F(LinksJourney, WaitsUntilThePlayerHasSeenTheNewSeason) {
  struct Seasons final : Object, seasons::FakeSeasonModel {};
  const auto seasons = Make<Seasons>();
  const auto season = std::make_shared<seasons::SeasonInfo>();
  seasons->Current.Set(season);
  // The fake season is seen by the redirect model alone; the other parts of the client go on with
  // the backend's season.
  _stage.Container().Instance(seasons).As<seasons::ISeasonModel>().OnlyInto<marketing::DeepLinkRedirectModel>();
  StartToLobby();
  OpenLink();
  _stage.Wait(3);
  EXPECT_FALSE(IsInShop());
  // The model shares this object, so setting the flag here is enough to release the link.
  season->IsPopUpSeen = true;
  WaitForShop();
  EXPECT_EQ(_stage.Restarts(), 0);
}

struct Destination {
  const char* Link;
  // A reference to the catalogue's own entry, because the tests tell some cases apart by comparing
  // addresses.
  const views::CataloguedView& Opens;
};

const Destination kDestinations[] = {
    {"deep_link_value=collectables", ViewDefinitions::CollectablesCardsRevealView},  // the player has new cards
    {"deep_link_value=crm_hub", ViewDefinitions::CrmInboxMenuView},
    {"deep_link_value=game_6", ViewDefinitions::Game},
    {"deep_link_value=golden_case", ViewDefinitions::GoldenCasesMainView},
    {"deep_link_value=zarnel_wheel", ViewDefinitions::ZarnelWheelShop},
    {"deep_link_value=mission_pack", ViewDefinitions::MissionProgressPackMainView},
    {"deep_link_value=missions", ViewDefinitions::SeasonView},
    {"deep_link_value=piggy_bank", ViewDefinitions::PiggyBankShopPopup},
    {"deep_link_value=rolling_offer", ViewDefinitions::RollingOfferHomeView},
    {"deep_link_value=shop", ViewDefinitions::ShopView},
    {"feature=appcharge&public_key=1&flow=desktop", ViewDefinitions::AppChargeOTPViewPopup},
};

class DestinationsJourney : public LinksJourney, public testing::WithParamInterface<Destination> {
 protected:
  // An offer comes with the link, and must not take the place of what the link opens.
  void FollowLink() { OpenLink(std::string(GetParam().Link) + "&offer_id=promotion"); }
  // Waits for the restarts first, since a view from before the restart could otherwise pass for
  // the destination. After five more seconds the view must still be open, so neither the offer nor
  // a late restart has taken its place.
  void ExpectToArrive(int restarts) {
    _stage.WaitUntil([&] { return _stage.Restarts() == restarts; });
    _stage.WaitForView(*GetParam().Opens);
    _stage.Wait(5);
    EXPECT_TRUE(_stage.IsOpen(*GetParam().Opens)) << Join(_stage.Texts(), "\n");
    EXPECT_EQ(_stage.Restarts(), restarts);
  }
};

TEST_P(DestinationsJourney, CanBeReachedFromAClosedClientAndFromTheLobbyAndFromAGame) {
  // Counts as 1 or 0 in the sums below. Each SoftRestart adds one restart and a link to a running
  // client adds this value, so the expected totals are 0, 2 and 4, or 0, 1 and 2 for the popup
  // that needs no restart.
  const bool restarts = &GetParam().Opens != &ViewDefinitions::AppChargeOTPViewPopup;
  FollowLink();
  Start();
  ExpectToArrive(0);

  SoftRestart();
  FollowLink();
  ExpectToArrive(1 + restarts);

  SoftRestart();
  // Another game than the link's game_6. The view is the same for both, so the id at the end
  // proves that the game has changed.
  _stage.Get<slots::ISlotGameLoader>().OpenGame(5);
  _stage.WaitForView(*ViewDefinitions::Game);
  _stage.Wait(2);
  FollowLink();
  ExpectToArrive(2 + 2 * restarts);
  if (&GetParam().Opens == &ViewDefinitions::Game) EXPECT_EQ(_stage.Get<slots::ICurrentGameSession>().GameId(), 6);
}

// The client restarts after an hour in the background.
TEST_P(DestinationsJourney, CanBeReachedAfterALongAbsence) {
  StartToLobby();
  _stage.Engine().Pause(true);
  _stage.Clock().Advance(TimeSpan::FromHours(1));
  // The link arrives while the client is still paused, so it is waiting when the client comes back
  // and restarts.
  FollowLink();
  _stage.Engine().Pause(false);
  _stage.Wait(1);
  // The number of restarts is taken as it is after the first second; what is checked is the
  // destination, and that no further restart follows.
  ExpectToArrive(_stage.Restarts());
}

INSTANTIATE_TEST_SUITE_P(OfLinks, DestinationsJourney, testing::ValuesIn(kDestinations));

}  // namespace
}  // namespace qs::sandbox

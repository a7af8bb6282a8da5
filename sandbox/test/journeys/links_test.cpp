#include "client/core/network/data_router.h"
#include "client/features/marketing/deep_link_info.h"
#include "client/features/marketing/deep_link_redirect_handler.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/store/store.h"
#include "client/features/seasons/testing/fake_season_model.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/store_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/daily_wheel.h"
#include "sandbox/phone/phone_notifications.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::marketing {
class DeepLinkRedirectModel;
}

namespace qs::sandbox {
namespace {

using marketing::DeepLinkInfo;
using views::ViewDefinitions;

// Counts how often links lead to it.
class LinkTarget final : public Object, public marketing::IDeepLinkRedirectHandler {
 public:
  std::string RedirectionUnavailabilityReason() const override { return ""; }
  void SetRedirectionSubtype(std::string) override {}
  bool IsCorrectHandler(const std::string& value) override { return value == "picnic"; }
  bool CanRedirect() override { return true; }
  void Redirect() override { ++Visits; }

  int Visits = 0;
};

class LinksJourney : public Journey {
 protected:
  LinksJourney() { _stage.Container().Instance(_target).As<marketing::IDeepLinkRedirectHandler>(); }

  // The backend answers a link that names an offer with that offer.
  void OpenLink(const std::string& offerId = {}) {
    _stage.Get<network::IDataRouterService>().Publish<DeepLinkInfo>(std::make_shared<DeepLinkInfo>(
        DeepLinkInfo{{{"deep_link_value", "picnic"}, {"campaign", "winter"}, {"offer_id", offerId}}}));
  }
  void TapNotification() { GetPhone().Notifications->TapPush({{"offer_id", "promotion"}}); }
  void TakeOffer() {
    const std::int64_t before = GetPlayer().Balance("coins");
    Tap("Popup_MultiTargetCrm/_imageButton");
    _stage.WaitUntil([&] { return IsInLobby(); });
    EXPECT_EQ(GetPlayer().Balance("coins") - before, 60'000);
    EXPECT_EQ(WrongBalances(), "");
  }

  const std::shared_ptr<LinkTarget> _target = Make<LinkTarget>();
};

TEST_F(LinksJourney, RestartsToFollowALinkThatArrivesInTheLobby) {
  StartToLobby();
  OpenLink();
  EXPECT_EQ(_target->Visits, 0);
  ReachLobby();
  EXPECT_EQ(_target->Visits, 1);
  EXPECT_EQ(_stage.Restarts(), 1);
  EXPECT_THAT(_stage.Backend().Sent("POST */mobile_payload"),
              testing::Contains(testing::Field(&SentRequest::Body, testing::HasSubstr("winter"))));
}

TEST_F(LinksJourney, BringsTheOfferOfALinkThatRestartsTheClient) {
  StartToLobby();
  OpenLink("promotion");
  _stage.WaitUntil([&] { return _target->Visits == 1; });
  TakeOffer();
}

TEST_F(LinksJourney, BringsTheOfferOfANotification) {
  Start();
  TapNotification();  // has started the program
  _stage.WaitForLobby();
  TakeOffer();
  FailOnce("POST /mobile_payload", {.Fault = Mishap::Drop});
  TapNotification();
  TakeOffer();
  TapNotification();
  _stage.Restart();  // as after a long pause
  _stage.WaitForLobby();
  TakeOffer();
}

TEST_F(LinksJourney, FollowsANotificationThatOpensTheClient) {
  GetPhone().Notifications->TapPush(PhoneNotifications::ReadAction("redirect=picnic"));
  StartToLobby();
  EXPECT_EQ(_target->Visits, 1);
}

TEST_F(LinksJourney, FollowsALinkThatArrivesDuringTheLoadingAfterIt) {
  Start();
  OpenLink();
  _stage.Wait(1);
  EXPECT_EQ(_target->Visits, 0);
  ReachLobby();
  EXPECT_EQ(_target->Visits, 1);
  EXPECT_EQ(_stage.Restarts(), 0);
  EXPECT_THAT(_stage.Backend().Sent("POST */mobile_payload"),
              testing::Contains(testing::AllOf(testing::Field(&SentRequest::Body, testing::HasSubstr("winter")),
                                               testing::Field(&SentRequest::Url, testing::HasSubstr("api_token=")))));
}

TEST_F(LinksJourney, WaitsUntilThePlayerHasLeftTheDailyWheel) {
  GetFeature<Bonuses>().Offer("daily_bonus", {{"visits", 3}});  // no orbs for this visit
  GetFeature<DailyWheel>().EndWait();
  Start();
  OpenLink();
  _stage.WaitForView(*ViewDefinitions::DailySupremeSpinPopup);
  EXPECT_EQ(_target->Visits, 0);
  Tap("DailySupremeSpinWheelSubview/_spinButton");
  Tap("DailySupremeSpinWheelPurchaseSubView/_continueButton");
  Tap("DailySpin_RewardsPopup/_collectButton");
  Tap("DailySpin_View/Close");
  _stage.WaitUntil([&] { return _target->Visits == 1; });
  EXPECT_EQ(_stage.Restarts(), 0);
}

TEST_F(LinksJourney, WaitsUntilAPurchaseIsFinished) {
  StartToLobby();
  GetStore().Preset = PlayStore::Outcome::Buy;
  FailOnce("POST /payments");
  const auto product = _stage.Get<payments::IPaymentsService>().StoreReader().GetProduct("coins_100k");
  const auto processor = _stage.Get<store::IStoreModel>().GetPurchaseProcessor(product);
  _stage.Container().Resolve<store::IProcessPaymentCommand>()->Execute(processor, true);
  Tap("Popup_Error/_button");
  WaitForWords("You have an unfinished purchase.");
  OpenLink();
  Tap("PaymentResumptionRequired/Panel/Continue");
  WaitForWords("Thank you for your purchase!");
  EXPECT_EQ(_target->Visits, 0);
  Tap("ClaimButton");
  _stage.WaitUntil([&] { return _target->Visits == 1; });
  EXPECT_EQ(_stage.Restarts(), 0);
}

TEST_F(LinksJourney, WaitsUntilThePlayerHasSeenTheNewSeason) {
  struct Seasons final : Object, seasons::FakeSeasonModel {};
  const auto seasons = Make<Seasons>();
  const auto season = std::make_shared<seasons::SeasonInfo>();
  seasons->Current.Set(season);
  _stage.Container().Instance(seasons).As<seasons::ISeasonModel>().OnlyInto<marketing::DeepLinkRedirectModel>();
  StartToLobby();
  OpenLink();
  Tap("ProfileButton");
  Tap("_exitButton");
  _stage.Wait(3);
  EXPECT_EQ(_target->Visits, 0);
  season->IsPopUpSeen = true;
  Tap("ProfileButton");
  Tap("_exitButton");
  _stage.WaitUntil([&] { return _target->Visits == 1; });
  EXPECT_EQ(_stage.Restarts(), 0);
}

}  // namespace
}  // namespace qs::sandbox

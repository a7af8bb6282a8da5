/*
 * Checks when offers from the backend reach the tile, the deals menu and the popups, and what is
 * left of them after the client was killed, restarted or sent to the background. The plain tests
 * keep one World and build several OfferRun objects on it in turn: KillIn ends a run, and the next
 * one starts from the same world at a later time. The fixture tests at the end use a single run
 * and cover delayed, held back and failing deliveries.
 */
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_tile_model.h"
#include "client/features/offers/banner_crms_collector_model.h"
#include "client/features/offers/deals_menu_notification_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/test_clock.h"
#include "sandbox/backend/json_tools.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

constexpr const char* kTile = "CrmTileView/Images";
constexpr int kHour = 3600;

// One run of the client. The player has two hours from the moment when he first sees an offer.
class OfferRun final : public Journey {
 public:
  // The clock moves before the client starts, so the time counts as passed while the client was
  // not running.
  OfferRun(const World& world, int secondsLater) : Journey(world) {
    _stage.Clock().Advance(TimeSpan::FromSeconds(secondsLater));
    StartToLobby();
    FindBackToTheLobby();  // the tournament may have ended meanwhile
  }

  // Overrides the file's expiry with 7,200 seconds and gives the client three seconds to take the
  // offer in before the caller looks.
  void Offer(const std::string& file) {
    Announce(Merged(GetBackend().File(file), JsonObject{{"expiry_in_per_user", 2 * kHour}}).Members());
    _stage.Wait(3);
  }
  // The offers on the tile, each with the full minutes that are left.
  std::map<std::string, int> Offers() {
    // Sorted by offer ID, which gives the matchers a fixed order. The cast drops the started
    // minute: three seconds after its arrival an offer has 7,197 seconds left, which gives 119.
    std::map<std::string, int> offers;
    for (const auto& [tile, crms] : _stage.Get<crm::ICrmTileModel>().StoredCrms()) {
      for (const auto& each : crms) {
        offers[each->OfferId()] = static_cast<int>(each->CrmItem()->TimeLeft().TotalMinutes());
      }
    }
    return offers;
  }

  using Journey::_stage;
  using Journey::CanTap;
  using Journey::FindBackToTheLobby;
  using Journey::IsInLobby;
  using Journey::KillIn;
  using Journey::ReachLobby;
  using Journey::SoftRestart;
  using Journey::StayInBackground;
  using Journey::Tap;

 private:
  // The fixture's base class leaves this pure virtual. The empty body allows runs to be created as
  // plain objects inside a test.
  void TestBody() override {}
};

TEST(OfferOnATile, KeepsItsTimeWhenTheClientIsKilled) {
  World world;
  {
    OfferRun run(world, 0);
    run.Offer("pushes/crm_tile_gift.json");
    run.Tap(kTile);
    // Both conditions are needed: the gift has left the tile and its reward screens are gone, so
    // the next offer is the only one stored.
    run._stage.WaitUntil([&] { return !run.CanTap(kTile) && run.IsInLobby(); });
    run.Offer("pushes/crm_tile.json");
    EXPECT_THAT(run.Offers(), testing::ElementsAre(testing::Pair("tile_offer", 119)));
    run.KillIn(world);
  }
  OfferRun run(world, kHour);
  EXPECT_TRUE(run.CanTap(kTile));
  const auto offers = run.Offers();
  ASSERT_THAT(offers, testing::ElementsAre(testing::Key("tile_offer"))) << "the used gift stays away";
  // One of the two hours has passed between the runs. The tolerance covers the time spent on
  // playing and starting.
  EXPECT_NEAR(offers.at("tile_offer"), 60, 2);

  // That is 62 minutes, just more than the hour or so that is left, so the offer runs out in the
  // background.
  run.StayInBackground(kHour + 120);
  run.ReachLobby();
  run.FindBackToTheLobby();
  EXPECT_FALSE(run.CanTap(kTile));
  run.Offer("pushes/crm_tile.json");
  EXPECT_FALSE(run.CanTap(kTile)) << "the same offer gets no new period";
}

TEST(OffersInTheMenu, ComeBackWithWhatThePlayerHasSeenWhenTheClientIsKilled) {
  World world;
  {
    OfferRun run(world, 0);
    run.Offer("pushes/crm_banner_catalog.json");
    EXPECT_TRUE(run.CanTap("DealButton"));
    run.KillIn(world);
  }
  {
    OfferRun run(world, 60);
    EXPECT_TRUE(run.CanTap("DealButton"));
    run.Offer("pushes/crm_banner_product.json");
    run.Tap("DealsMenuButton/Button");
    // Only the catalog is opened here. The product stays untouched, so the next run can tell the
    // two states apart.
    run.Tap("Window/Offers/DealsMenuItem[0]");
    run.Tap("Popup_CatalogCrm/_closeButton");
    run._stage.WaitUntil([&] { return run.IsInLobby(); });
    run.KillIn(world);
  }
  OfferRun run(world, 60);
  // Reads the state of each banner afresh, because it runs both after the kill and after the soft
  // restart.
  const auto check = [&] {
    using enum offers::DealsMenuNotificationState;
    std::map<std::string, offers::DealsMenuNotificationState> offers;
    for (const auto& [offerId, banner] : run._stage.Get<offers::IBannerCrmsCollectorModel>().CrmBanners()) {
      offers[offerId] = run._stage.Get<offers::IDealsMenuNotificationModel>().GetDealsMenuNotificationState(offerId);
    }
    EXPECT_THAT(offers,
                testing::ElementsAre(testing::Pair("banner_catalog", Opened), testing::Pair("banner_product", UnSeen)));
  };
  check();
  run.SoftRestart();
  // The backend sends the same offers again, which must not turn the opened one back into an
  // unseen one.
  for (const char* each : {"catalog", "product"}) run.Offer(std::string("pushes/crm_banner_") + each + ".json");
  check();
  run.Tap("DealsMenuButton/Button");
  run.Tap("Window/Offers/DealsMenuItem[1]");
  run.Tap("Popup_MultiTargetCrm/_closeButton");
}

// With the first init data, the client does not know the rolling offer yet.
TEST(OffersInTheMenu, ComeBackOnceTheirFeatureHasLoaded) {
  World world;
  const auto isOffered = [](OfferRun& run) {
    return run._stage.Get<offers::IBannerCrmsCollectorModel>().CrmBanners().contains("banner_rolling_offer");
  };
  {
    OfferRun run(world, 0);
    run.Offer("pushes/crm_banner_rolling_offer.json");
    ASSERT_TRUE(isOffered(run));
    run.KillIn(world);
  }
  OfferRun run(world, 60);
  // Waits instead of checking at once, since the offer may return only some time after the lobby
  // has opened.
  run._stage.WaitUntil([&] { return isOffered(run); });
}

class CrmDeliveryJourney : public Journey {};

TEST_F(CrmDeliveryJourney, ShowsADelayedOfferInTimeAlthoughThePlayerWasAway) {
  StartToLobby();
  for (const char* each : {"pushes/crm_tile_gift.json", "pushes/crm_welcome.json"}) {
    // The delay runs on while the player is away: 350 seconds in the background and 40 in the
    // lobby make 390, too early for the tile. Another 20 make 410, and both offers are due.
    Announce(Merged(GetBackend().File(each), JsonObject{{"delivery_delay", 400}}).Members());
  }
  StayInBackground(350);
  _stage.Wait(40);
  EXPECT_FALSE(CanTap(kTile));
  _stage.Wait(20);
  // The popup lies over the lobby, so it has to go before the tile can be tapped.
  Tap("Popup_MultiTargetCrm/_closeButton");
  Tap(kTile);
}

TEST_F(CrmDeliveryJourney, OffersTheTowerAsSoonAsThePlayerIsBackInTheLobby) {
  StartToLobby();
  OpenGameByTaps(4);
  _stage.WaitForView(*views::ViewDefinitions::Game);
  const JsonObject target{{"type", "game_ui"}, {"ui_element", "jackpot_tower"}};
  Announce(Merged(GetBackend().File("pushes/crm_tile_gift.json"),
                  JsonObject{{"delivery_method", JsonObject{{"target", target}}}})
               .Members());
  _stage.Wait(5);
  // Asks the model, which can answer during a game as well, when the lobby's tile is not on the
  // screen.
  const auto isOnTile = [&] { return _stage.Get<crm::ICrmTileModel>().ContainsAnyCrmForTile("offers"); };
  EXPECT_FALSE(isOnTile());
  TapHomeInGame();
  ReachLobby();
  _stage.WaitUntil(isOnTile);
}

TEST_F(CrmDeliveryJourney, GivesUpAnOfferWhosePictureIsMissing) {
  StartToLobby();
  _stage.Backend().Answer("GET https://cdn.test/*", {.Status = 404});
  // Its own ID makes this a different offer from the one in the same file that follows it.
  const JsonObject missing{{"offer_id", "missing"}, {"delivery_method", JsonObject{{"url", "https://cdn.test/a.png"}}}};
  Announce(Merged(GetBackend().File("pushes/crm_welcome.json"), missing).Members());
  // Sent without waiting for the failure of the first, so its popup shows that the failed download
  // does not hold up the queue.
  AnnounceFile("pushes/crm_welcome.json");
  Tap("Popup_MultiTargetCrm/_closeButton");
  _stage.WaitUntil([&] { return IsInLobby(); });
}

}  // namespace
}  // namespace qs::sandbox

/*
 * Plays through the shop as a customer does: its tabs and purchases, the two-hour sale, the drip
 * package that pays coins daily, and a perk that raises the purchased amounts. A test first
 * arranges the sandbox's backend, clock and store, then starts the client, taps its way through
 * the views and compares the coins in the backend or on the top bar. The order matters: what the
 * client fetches while it starts has to be in place before StartToLobby, and the store's Preset
 * before the tap on a price.
 */
#include "base/text.h"
#include "client/core/app/catch_up.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/test_clock.h"
#include "sandbox/backend/allocated_items.h"
#include "sandbox/backend/drip_packages.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using Outcome = PlayStore::Outcome;

class ShopScreenJourney : public Journey {
 protected:
  void StartDripPackage() {
    const JsonObject coins{{"type", "coins"}, {"amount", 100'000}, {"recurring", true}};
    // Pays 100,000 coins a day for seven days, the amounts that the tests below count with.
    GetFeature<DripPackages>().Start(
        JsonObject{{"recurring_reward_id", 1}, {"expiration_period", 7}, {"recurring_rewards", JsonArray{coins}}});
  }
  // The top bar's button looks different during a sale.
  void OpenShop() {
    Tap("BuyButtonSale");
    WaitForShop();
  }
  void WaitForShop() {
    _stage.WaitForView(*views::ViewDefinitions::ShopView);
    // The view can be open before it takes taps, so this also waits for its Close button.
    _stage.WaitUntil([&] { return _stage.CanTap("ShopView/Close"); });
  }
  void WaitForFlyingCoins() {
    const auto& flights = _stage.Get<effects::ICollectionAnimationModel>();
    // Waits for the start before the end. With the second wait alone, the method would return at
    // once if the coins had not taken off yet.
    _stage.WaitUntil([&] { return flights.HasActiveCollectionAnimation(); });
    _stage.WaitUntil([&] { return !flights.HasActiveCollectionAnimation(); });
  }
  void ExpectOnTopBar(const char* coins) {
    _stage.Wait(2);  // while it counts
    EXPECT_EQ(_stage.TextOf("TopBar/MoneyBalanceText"), coins);
  }
};

TEST_F(ShopScreenJourney, SellsWhatItsTabsShow) {
  StartToLobby();
  OpenShop();
  // The last text is the beginning of a countdown. It fits 01:59:50 to 01:59:59, so the shop has
  // to be open within ten seconds or so of the start of the sale.
  for (const char* each : {"$19.99", "3,000,000", "Best value", "01:59:5"}) EXPECT_TRUE(_stage.Shows(each)) << each;
  WaitForWords("players");  // a message slides in
  const struct {
    const char* Tab;
    const char* Price;
  } kTabs[] = {{"Diamonds", "$9.99"}, {"Orbs", "$6.99"}, {"Shards", "$3.99"}, {"Gems", "$2.99"}};
  for (const auto& each : kTabs) {
    Tap(std::string("Currencies/") + each.Tab + "/Face");
    EXPECT_TRUE(_stage.Shows(each.Price)) << each.Tab;
  }

  // A cancelled purchase has to lead back to the shop, with the price still there, before the same
  // shop sells something.
  GetStore().Preset = Outcome::Cancel;
  Tap("Gems/ShopListStellarItem/Buy");
  WaitForWords("Your purchase is being processed…");
  WaitForShop();
  EXPECT_TRUE(_stage.Shows("$2.99"));

  GetStore().Preset = Outcome::Buy;
  Tap("Currencies/Coins/Face");
  Tap("Coins/ShopListItem[0]/Buy");
  WaitForWords("Thank you for your purchase!");
  Tap("Panel/Claim");
  WaitForFlyingCoins();
  ExpectOnTopBar("2,600,000");
}

// The page of a network's portal, which holds no messages.
TEST_F(ShopScreenJourney, DownloadsTheDamagedMessagesAgain) {
  _stage.Backend().AnswerOnce("GET /files/*/shop_notifications.txt", {.Body = "<html>Dear guest, please sign in"});
  StartToLobby();
  OpenShop();
  // Gives a message the time to slide in, since its absence would prove nothing right after the
  // opening.
  _stage.Wait(5);
  EXPECT_FALSE(_stage.Shows("players"));
  SoftRestart();
  OpenShop();
  WaitForWords("players");
}

TEST_F(ShopScreenJourney, KeepsItsPricesDuringAReloadInTheBackground) {
  StartToLobby();
  OpenShop();
  _stage.Get<app::ICatchUp>().FetchEverything();
  // The count covers the whole test, including the requests from before the reload. The extra
  // second lets the answer arrive, and the old prices must not vanish meanwhile.
  _stage.WaitUntil([&] { return CountRequests("POST /payments/catalogs") == 3; });
  _stage.Wait(1);
  EXPECT_TRUE(_stage.Shows("$19.99"));
}

TEST_F(ShopScreenJourney, TellsOfTheSaleAndThenOfTheDripPackageOnTheTopBar) {
  StartDripPackage();
  // Leaves 30 seconds of the sale. The timer therefore starts with 00:00:, and the button changes
  // to the gold one within the limit of 60 below.
  _stage.Clock().Advance(TimeSpan::FromMinutes(119.5));  // the sale lasts two hours
  StartToLobby();
  EXPECT_TRUE(CanTap("BuyButtonSale"));
  EXPECT_THAT(_stage.TextOf("SaleTimer"), testing::StartsWith("00:00:"));
  _stage.WaitUntil([&] { return CanTap("BuyButtonGold"); }, 60);
  EXPECT_TRUE(_stage.Find("BuyButtonGold/Marker").IsActive());
  EXPECT_FALSE(_stage.Find("SaleTimer").IsActive());
}

TEST_F(ShopScreenJourney, SellsTheUsualAmountsAfterTheSale) {
  StartToLobby();
  OpenShop();
  EXPECT_TRUE(_stage.Shows("275% more"));
  _stage.Clock().Advance(TimeSpan::FromHours(2));
  WaitForWords("140% more");
  EXPECT_FALSE(_stage.Shows("3,000,000"));
  // Read after the sale has ended and just before the purchase, so that the difference is the
  // purchase alone. The third item now pays 2,400,000, where it offered 3,000,000 during the sale.
  const auto before = GetPlayer().Balance("coins");
  GetStore().Preset = Outcome::Buy;
  Tap("Coins/ShopListItem[2]/Buy");
  _stage.WaitUntil([&] { return GetPlayer().Balance("coins") == before + 2'400'000; });
}

TEST_F(ShopScreenJourney, PaysWhatItHasShown) {
  StartToLobby();
  OpenShop();
  Tap("Coins/ShopListItem[2]/Info");
  WaitForWords("3,000,000");
  // The sale ends while the information view is open. The view has to keep its offer and the
  // backend has to honour it: 3,000,000 coins, not the 2,400,000 that the same item pays after the
  // sale.
  _stage.Clock().Advance(TimeSpan::FromHours(2));
  _stage.Wait(10);
  const auto before = GetPlayer().Balance("coins");
  GetStore().Preset = Outcome::Buy;
  ASSERT_TRUE(_stage.Shows("3,000,000"));
  Tap("CatalogProductInformationView/Buy[2]");
  _stage.WaitUntil([&] { return GetPlayer().Balance("coins") == before + 3'000'000; });
}

TEST_F(ShopScreenJourney, TellsOfADripPackageThatCouldNotBeFetchedAtFirst) {
  StartDripPackage();
  _stage.Clock().Advance(TimeSpan::FromHours(3));  // the sale is over
  // Spoils one request only, so the gold button has to come from a later attempt that the client
  // makes by itself.
  FailOnce("POST /recurring_rewards_updates");
  StartToLobby();
  _stage.WaitUntil([&] { return CanTap("BuyButtonGold"); }, 20);
}

TEST_F(ShopScreenJourney, PaysTheNextDailyCoinsWhileItIsOpen) {
  StartDripPackage();
  // Two minutes before the end of the first day. The coins of day one wait already, and those of
  // day two fall due while the shop is open, which is why the tap below may take up to 150
  // seconds.
  _stage.Clock().Advance(TimeSpan::FromDays(1) - TimeSpan::FromMinutes(2));
  StartToLobby();
  FindBackToTheLobby();
  const auto before = GetPlayer().Balance("coins");
  Tap("BuyButtonGold");
  for (const int days : {1, 2}) {
    Tap("Owned/Collect", 150);
    _stage.WaitUntil([&] { return GetPlayer().Balance("coins") == before + days * 100'000; });
  }
}

TEST_F(ShopScreenJourney, PaysTheDailyCoinsOfMissedDaysAlsoAfterTheLast) {
  StartDripPackage();
  // One day past the end of the seven-day package. Seven payments are waiting by then, and each
  // tap collects one, from 100,000 up to 700,000 in total.
  _stage.Clock().Advance(TimeSpan::FromDays(8));
  StartToLobby();
  FindBackToTheLobby();
  const auto before = GetPlayer().Balance("coins");
  Tap("BuyButtonGold");
  for (int days = 1; days <= 7; ++days) {
    Tap("Owned/Collect");
    _stage.WaitUntil([&] { return GetPlayer().Balance("coins") == before + days * 100'000; });
  }
  // The button could come back a moment after the last payment, so its absence is checked only
  // after a pause.
  _stage.Wait(3);
  EXPECT_FALSE(CanTap("Owned/Collect"));
}

TEST_F(ShopScreenJourney, PaysOutADripPackage) {
  GetStore().Preset = Outcome::Buy;
  StartToLobby();
  OpenShop();
  Tap("DripPackageButton");
  WaitForWords("For 7 days");
  Tap("Offer/Buy");
  WaitForWords("6 more days");
  WaitForWords("2,800,000");
  Tap("ShopView/Close");
  OpenShop();  // on the tab with the waiting coins
  // Collecting adds the 100,000 of one day to the 2,800,000 shown after the purchase.
  Tap("Owned/Collect");
  WaitForFlyingCoins();
  WaitForWords("2,900,000");
  Tap("ShopView/Close");
  ExpectOnTopBar("2,900,000");
}

TEST_F(ShopScreenJourney, PresentsAPerkOnceAndThanksForAPurchaseWithIt) {
  GetFeature<AllocatedItems>().Add(JsonObject{{"allocated_item_id", "9"},
                                              {"item_type", "coins_purchase_multiplier"},
                                              {"catalog_types", JsonArray{"general"}},
                                              {"value", 1.25},
                                              {"use_count", 3},
                                              {"remaining_use_count", 3},
                                              {"seen", false}});
  // Has to be installed before the start, because the client asks for init while it loads. Each
  // answer is first served as usual and then edited as text.
  GetBackend().Intercept([](const SentRequest& request, const auto& serve) {
    ScriptedAnswer answer = serve();
    if (request.Path.ends_with("/init")) {
      // Puts the perks' flag in the place of another one, so it takes over that flag's value.
      answer.Body = ReplaceAll(answer.Body, "sales_migration_enabled", "tier_perks_enabled");
    } else if (request.Path.ends_with("/payments")) {
      // Matches the serialized text exactly, so it depends on JSON written without spaces. The
      // coins get 80,000 as their former amount, and 25 percent more makes the 100,000 expected
      // below.
      answer.Body = ReplaceAll(answer.Body, R"("type":"coins")", R"("type":"coins","amount_increase":{
          "non_increased_amount":80000,"increases":[{"source":"tier_perk","percentage":25}]})");
    }
    return answer;
  });
  GetStore().Preset = Outcome::Buy;
  StartToLobby();
  Tap("BuyButtonSale");
  const auto isPresented = [&] {
    return _stage.Get<views::IQuellstarViewManager>().IsViewOpen(*views::ViewDefinitions::ShopPerkTransitionView);
  };
  _stage.WaitUntil(isPresented);  // it closes by itself
  WaitForShop();
  Tap("Coins/ShopListItem[0]/Buy");
  _stage.WaitForView(*views::ViewDefinitions::PromotionBundlePaymentCompletePopup);
  EXPECT_TRUE(_stage.Shows("100,000"));
  Tap("Panel/Collect");
  WaitForFlyingCoins();
  ExpectOnTopBar("2,600,000");
  OpenShop();
  // The perk was unseen at the first opening only, so a second opening must go straight to the
  // shop.
  EXPECT_FALSE(isPresented());
}

}  // namespace
}  // namespace qs::sandbox

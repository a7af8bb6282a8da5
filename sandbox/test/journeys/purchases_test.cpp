/*
 * Buys products and breaks the purchase at different points: in the store, on the way to the
 * backend, on the way back, by a restart or by a kill. PurchasesJourney has the common steps: Buy
 * starts a purchase, FailToBuy brings it to the offer to finish it, LeavePopups clears the screen,
 * and ExpectTheLobby checks that nothing is left over. The derived fixtures add taps in the shop,
 * lost answers and a silent store. The player starts with 2,500,000 coins in most sums, so
 * 2,600,000 means that the product of 100,000 was credited exactly once.
 */
#include "base/format.h"
#include "base/json.h"
#include "base/promise_bridge.h"
#include "base/text.h"
#include "client/core/account/current_user_info_model.h"
#include "client/core/app/catch_up.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/store/store.h"
#include "client/features/shop/items/base_shop_list_item_properties.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/store_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/scene/scene.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/ui/button.h"
#include "sandbox/backend/payments.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using Outcome = PlayStore::Outcome;

constexpr const char* kUnfinished = "You have an unfinished purchase. Let's complete it.";
constexpr const char* kContinue = "PaymentResumptionRequired/Panel/Continue";
// Also the step by which the loops below count their waiting time.
constexpr float kLook = 0.5f;  // seconds between two looks at the screen

class PurchasesJourney : public Journey {
 protected:
  using Journey::Journey;

  // Starts the purchase by command, not by taps, so it works from any screen. The catalogs have to
  // be loaded. The caller chooses the store's outcome beforehand; without one, the store asks
  // until Decide.
  void Buy(const char* productId) {
    const auto product = _stage.Get<payments::IPaymentsService>().StoreReader().GetProduct(productId);
    const auto processor = _stage.Get<store::IStoreModel>().GetPurchaseProcessor(product);
    _stage.Container().Resolve<store::IProcessPaymentCommand>()->Execute(processor, true);
  }

  // Looks at one layer only. Screens on other layers, such as the shop, do not count as popups.
  bool HasPopup() { return _stage.Get<views::IQuellstarViewManager>().HasViewOnLayer(views::ViewLayerNames::Popups); }

  // The player dismisses the error and is asked to finish the purchase.
  void FailToBuy(const char* productId) {
    // The store takes the money; the fault has to lie in the backend. So the caller sets up the
    // failing route first. The method ends with the offer to finish the purchase still open.
    GetStore().Preset = Outcome::Buy;
    Buy(productId);
    WaitForWords("Your purchase could not be completed yet.");
    Tap("Popup_Error/_button");
    WaitForWords(kUnfinished);
  }

  // Taps whatever leads on, until the player is back in the lobby.
  void LeavePopups() {
    static constexpr const char* kExits[] = {"ClaimButton", "CloseButton", "Choice/Open", "Collecting/Collect"};
    // Gives up after 60 seconds without a failure of its own, so callers check the result with
    // ExpectTheLobby or a balance.
    for (float waited = 0; HasPopup() && waited < 60; waited += kLook) {
      for (const char* each : kExits) {
        if (CanTap(each)) _stage.Tap(each);
      }
      _stage.Wait(kLook);
    }
  }

  // No popup, no block on the catalogs, and the counter shows what the backend knows.
  void ExpectTheLobby() {
    EXPECT_FALSE(HasPopup());
    // A purchase that still blocks the catalogs would keep this reload from ending.
    Await(ToTask(_stage.Get<store::IStoreModel>().ReloadAllCatalogs()));
    const std::string coins = Format("{0:N0}", GetPlayer().Balance("coins"));
    const auto counter = [&] { return _stage.TextOf("MoneyBalanceText"); };
    // The counter may lag behind the balance, so it gets up to ten seconds to reach it.
    for (float waited = 0; counter() != coins && waited < 10; waited += kLook) _stage.Wait(kLook);
    EXPECT_EQ(counter(), coins);
  }
  // An hour in the background must lead to exactly one new start. A purchase that is still held to
  // be running would prevent it.
  void ExpectARestartAfterALongPause() {
    const std::size_t before = CountRequests("POST /init");
    StayInBackground(3600);
    ReachLobby();
    EXPECT_EQ(CountRequests("POST /init"), before + 1);
  }
};

class ShopJourney : public PurchasesJourney {
 protected:
  void TapPrice(const std::string& price) {
    // Compares the price as it is shown, so the text has to match to the letter, with its currency
    // sign. The first item with this price wins.
    const auto find = [&]() -> Button* {
      for (auto* each : _stage.Engine().GetScene().FindAll<shop::BaseShopListItemProperties>()) {
        if (_stage.TextOf(each->CurrencyAmountText) == price) return each->PurchaseButtons[0].Get();
      }
      return nullptr;
    };
    _stage.WaitUntil([&] { return find() != nullptr; });
    // Searches again instead of keeping a pointer from the wait, as the list may have been rebuilt
    // meanwhile.
    Tap(*find());
  }
};

TEST_F(ShopJourney, SellsEveryKindOfProduct) {
  GetStore().Preset = Outcome::Buy;
  StartToLobby();
  const struct {
    const char* Tab;
    const char* Price;
    // What the purchase adds to the coins. It is 0 for products that bring something else; those
    // are checked by the words in Shown.
    std::int64_t Coins;
    const char* Shown;
  } kCases[] = {
      {"CoinsButton", "$1.99", 100'000, "100,000"},     {"CoinsButton", "$7.99", 800'000, "800,000"},
      {"CoinsButton", "$9.99", 1'200'000, "1,200,000"}, {"GemsButton", "$2.99", 0, "50"},
      {"DiamondButton", "$1.99", 0, "1,200"},           {"OrbsButton", "$2.99", 50'000, "50,000"},
      {"ShardsButton", "$1.99", 0, "Shards"},
  };
  for (const auto& each : kCases) {
    SCOPED_TRACE(std::string(each.Tab) + each.Price);
    // Taken anew in each round, because the purchases before have changed the balance.
    const std::int64_t before = GetPlayer().Balance("coins");
    Tap("BuyButtonSale");
    Tap(std::string("CurrencyListView/") + each.Tab + "/CurrencyButton");
    TapPrice(each.Price);
    WaitForWords("Thank you for your purchase!");
    EXPECT_TRUE(_stage.Shows(each.Shown));
    EXPECT_EQ(GetPlayer().Balance("coins") - before, each.Coins);
    LeavePopups();
    ExpectTheLobby();
  }

  // The package that pays out day by day has a tab and a text of its own, so it does not fit into
  // the table.
  Tap("BuyButtonSale");
  Tap("DripPackageButtons[0]");
  Tap("DripPackageShopTab/PurchaseButton");
  WaitForWords("6 more days");
  LeavePopups();
  ExpectTheLobby();
  ExpectARestartAfterALongPause();
}

// The backend has credited the purchase although its response is lost. So it counts at once, but the player still has
// to finish it.
class LostPurchaseJourney : public ShopJourney {
 protected:
  LostPurchaseJourney() {
    GetStore().Preset = Outcome::Buy;
    GetBackend().Intercept([this](const SentRequest& request, const auto& serve) {
      // Served first and dropped afterwards: the backend credits the purchase, but the client
      // hears nothing. Both the payment and its resumption are affected while the network is bad.
      ScriptedAnswer answer = serve();
      const bool settles = request.Path.ends_with("/payments") || request.Path.ends_with("/process_unconsumed");
      return _isNetworkBad && settles ? ScriptedAnswer{.Fault = Mishap::Drop} : answer;
    });
    StartToLobby();
  }
  // The player meets the error, leaves the screen by the given exit and tries to finish the
  // purchase while the network is still bad. The coins must be there already. Once the network
  // works, he finishes it for good, and the balance must stay at 2,600,000; crediting it again
  // would make it 2,700,000.
  void ExpectItToCountOnce(const char* exit) {
    Tap("Popup_Error/_button");
    Tap(exit);
    WaitForWords(kUnfinished);
    Tap(kContinue);
    Tap("Popup_Error/_button");
    _stage.Wait(8);
    EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), "2,600,000");
    _isNetworkBad = false;
    StayInBackground(60);
    Tap(kContinue);
    LeavePopups();
    ExpectTheLobby();
    EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), "2,600,000");
  }

 private:
  bool _isNetworkBad = true;
};

TEST_F(LostPurchaseJourney, CountsTheFirstOfTwo) {
  Buy("coins_100k");
  Tap("Popup_Error/_button");
  WaitForWords(kUnfinished);
  GetStore().BuyElsewhere("com.quellstar.coins.500k");
  GetStore().ReportAgain();
  GetBackend().Intercept([](const SentRequest& request, const auto& serve) {
    // Refuses only the resumption whose body names the second product, so the first one can be
    // completed while the other stays open.
    const bool isSecond =
        request.Path.ends_with("/process_unconsumed") && request.Body.find("500k") != std::string::npos;
    return isSecond ? ScriptedAnswer{.Status = 400} : serve();
  });
  Tap(kContinue);
  WaitForWords("Your purchase is complete. Everything in it is yours.");
  Tap("CloseButton");
  WaitForWords(kUnfinished);  // the other one
  _stage.Wait(3);
  // The second purchase is not credited. With its 500,000 coins the counter would show 3,100,000.
  EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), "2,600,000");
}

TEST_F(LostPurchaseJourney, CountsAGiftThatComesMeanwhile) {
  // Taken before the purchase, so that the wait below notices the fetch that fails.
  const std::size_t fetches = CountRequests("POST /game_updates");
  FailOnce("POST /game_updates");  // with which the client makes up for the lost response
  Buy("coins_100k");
  Tap("Popup_Error/_button");
  WaitForWords(kUnfinished);
  _stage.WaitUntil([&] { return CountRequests("POST /game_updates") > fetches; });
  _stage.Wait(0.3f);
  // The gift arrives after the failed fetch, when the client has not yet made up for the lost
  // response. Neither of the two sums may swallow the other.
  AnnounceFile("pushes/coin_gift.json");
  _stage.Wait(5);
  Tap(kContinue);
  Tap("Popup_Error/_button");
  _stage.Wait(10);
  EXPECT_TRUE(IsInLobby());
  // 2,500,000 + 100,000 for the purchase + 500,000 for the gift.
  EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), "3,100,000");
}

TEST_F(LostPurchaseJourney, CountsWhatWasBoughtInTheShop) {
  Tap("BuyButtonSale");
  TapPrice("$1.99");
  ExpectItToCountOnce("CloseButton");
}

TEST_F(LostPurchaseJourney, CountsWhatWasBoughtFromAnotherScreen) {
  Tap("MissionsButton");
  // Started above the missions screen, so this screen has to be closed before the player is asked
  // to finish the purchase.
  Buy("coins_100k");
  ExpectItToCountOnce("SeasonView_MissionHub/Close");
}

TEST_F(PurchasesJourney, ReturnsToTheLobbyWithoutAPurchase) {
  StartToLobby();
  for (const Outcome each : {Outcome::Cancel, Outcome::Fail, Outcome::Pending}) {
    GetStore().Preset = each;
    Buy("coins_100k");
    WaitForWords("Your purchase is being processed…");
    _stage.WaitUntil([&] { return !HasPopup(); });
    ExpectTheLobby();
  }
  // The last of the three attempts was left pending. Its money arrives now, and it is the only one
  // to be credited.
  GetStore().ReceivePendingPayments();
  WaitForWords(kUnfinished);
  LeavePopups();
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'600'000);
  ExpectTheLobby();
  ExpectARestartAfterALongPause();
}

TEST_F(PurchasesJourney, CompletesAPurchaseThatTheBackendRefusedAtFirst) {
  StartToLobby();
  // Refused only once, so the next attempt with the same receipt goes through.
  FailOnce("POST /payments", Refusal(2002, "refused"));
  FailToBuy("coins_100k");
  LeavePopups();
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'600'000);
  ExpectTheLobby();
  ExpectARestartAfterALongPause();
}

TEST_F(PurchasesJourney, HandsOverTheOrbsOfAPurchaseWhoseResponseWasLost) {
  // The lambda keeps its own flag. Requests to other routes return before the exchange, so only
  // the first payment sets it, and later payments get their true answers.
  GetBackend().Intercept([isLost = false](const SentRequest& request, const auto& serve) mutable {
    ScriptedAnswer answer = serve();
    if (!request.Path.ends_with("/payments") || std::exchange(isLost, true)) return answer;
    return ScriptedAnswer{.Status = 400};
  });
  StartToLobby();
  FailToBuy("orb_mix");
  Tap(kContinue);
  WaitForWords("Your purchase is complete. Everything in it is yours.");
  // The orbs have a popup of their own as soon as the client has fetched them.
  const std::int64_t coins = 2'650'000 + 2 * 40'000 + 3 * 5'000;
  // The expected sum is 2,650,000 + 80,000 + 15,000 = 2,745,000, which includes the coins from the
  // orbs. They come out only as their popups are opened, so the loop clears popups until the sum
  // is reached or 30 seconds have passed.
  for (int seconds = 0; seconds < 30 && GetPlayer().Balance("coins") != coins; ++seconds) {
    if (HasPopup()) LeavePopups();
    _stage.Wait(1);
  }
  EXPECT_EQ(GetPlayer().Balance("coins"), coins);
  ExpectTheLobby();
}

TEST_F(PurchasesJourney, CompletesAPurchaseThatCouldNotBeResumedOnceThePlayerComesBack) {
  StartToLobby();
  FailOnce("POST /payments");
  FailToBuy("coins_100k");
  // The first resumption fails too. The player then gets to play, and is asked again when he
  // returns from the background.
  FailOnce("POST /payments/process_unconsumed");
  Tap(kContinue);
  Tap("Popup_Error/_button");
  _stage.Wait(5);
  EXPECT_FALSE(HasPopup()) << "the player is not kept from playing";

  StayInBackground(60);
  Tap(kContinue);
  LeavePopups();
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'600'000);
  ExpectTheLobby();
}

TEST_F(PurchasesJourney, CountsAResumedPurchaseThatIsCreditedAfterARestart) {
  StartToLobby();
  FailOnce("POST /payments");
  FailToBuy("coins_100k");
  FailOnce("POST /payments/process_unconsumed", {.Fault = Mishap::Stall});
  Tap(kContinue);
  // The restart must come when the request is already on its way, or else the stalled resumption
  // would not be tested.
  _stage.WaitUntil([&] { return CountRequests("POST /payments/process_unconsumed") == 1; });
  SoftRestart();
  // Nobody taps here. The client has to arrive at the right balance by itself, within two minutes.
  _stage.WaitUntil([&] { return ClientCoins() == 2'600'000; }, 120);
  ExpectTheLobby();
}

// The client fetches everything again while the player buys.
TEST_F(PurchasesJourney, AreNotDisturbedByAReloadInTheBackground) {
  StartToLobby();
  DelayAnswers("/payments/catalogs", 2);
  // The catalogs take 2 seconds. So the first purchase begins before they arrive, after 0.5
  // seconds, and the second one when they have come, after 3.
  for (const float wait : {0.5f, 3.0f}) {
    GetStore().Preset = std::nullopt;
    _stage.Get<app::ICatchUp>().FetchEverything();
    _stage.Wait(wait);
    Buy("coins_100k");
    _stage.WaitUntil([&] { return !GetStore().Asking().empty(); });
    // The store's question stays open long enough for the delayed catalogs to arrive during the
    // payment.
    _stage.Wait(5);
    GetStore().Decide(Outcome::Buy);
    WaitForWords("Thank you for your purchase!");
    LeavePopups();
  }
  ExpectTheLobby();

  // An unfinished purchase is offered once, whatever the client fetches.
  FailOnce("POST /payments");
  FailOnce("POST /payments/process_unconsumed");
  FailToBuy("coins_100k");
  Tap(kContinue);
  Tap("Popup_Error/_button");
  _stage.WaitUntil([&] { return !HasPopup(); });
  FailOnce("POST /payments/catalogs");
  FailOnce("GET /payments/unseen_payments");
  // The player has already turned the offer down by way of the error. This fetch, with two of its
  // requests failing, must bring back neither the offer nor an error.
  _stage.Get<app::ICatchUp>().FetchEverything();
  _stage.Wait(15);
  EXPECT_FALSE(HasPopup());
  EXPECT_FALSE(CanTap("Popup_Error/_button"));
}

TEST_F(PurchasesJourney, LeavesAnUnfinishedPurchaseToTheAccountThatPaid) {
  StartToLobby();
  // Kept in order to return to this account later.
  const std::string guest = _stage.Get<account::ICurrentUserInfoModel>().GameAccountId();
  FailOnce("POST /payments");
  FailToBuy("coins_100k");
  GetBackend().PlayAs("2002");
  SoftRestart();
  _stage.Wait(10);
  // The receipt is still in the store, but the account that plays now did not pay for it.
  EXPECT_FALSE(HasPopup());
  GetStore().Preset = Outcome::Buy;
  Buy("gems_50");
  WaitForWords("Thank you for your purchase!");
  LeavePopups();
  // Even a purchase by the second account must not send the receipt of the first one along.
  EXPECT_EQ(CountRequests("POST /payments/process_unconsumed"), 0u);

  GetBackend().PlayAs(guest);
  SoftRestart();
  WaitForWords(kUnfinished);
  LeavePopups();
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'600'000);
  ExpectTheLobby();
}

// The former player has chosen to pay in cash, and may never do so.
TEST_F(PurchasesJourney, SellsDespiteThePendingPaymentOfAnotherAccount) {
  StartToLobby();
  GetStore().Preset = Outcome::Pending;
  Buy("coins_100k");
  _stage.Wait(3);
  GetBackend().PlayAs("2002");
  // The pending payment stays in the store over the restart, and must not stop the purchase of
  // another product.
  SoftRestart();
  GetStore().Preset = Outcome::Buy;
  Buy("gems_50");
  WaitForWords("Thank you for your purchase!");
  LeavePopups();
  ExpectTheLobby();
}

// The phone has ended the store's process, for example.
TEST_F(PurchasesJourney, AreNotStuckIfTheAnswerOfTheStoreIsLost) {
  StartToLobby();
  // The second Buy shows that a cancelled purchase with a lost answer leaves nothing behind that
  // blocks the next one.
  for (const Outcome each : {Outcome::Buy, Outcome::Cancel, Outcome::Buy}) {
    const std::int64_t before = GetPlayer().Balance("coins");
    Buy("coins_100k");
    _stage.WaitUntil([&] { return !GetStore().Asking().empty(); });
    // The store decides while it is cut off, so the client is not told. It has to find out by
    // itself when it returns from the background.
    GetStore().IsCutOff = true;
    GetStore().Decide(each);
    GetStore().IsCutOff = false;
    StayInBackground(60);
    if (each == Outcome::Buy) {
      WaitForWords("Thank you for your purchase!");
      LeavePopups();
    } else {
      _stage.WaitUntil([&] { return !HasPopup(); }, 20);
    }
    EXPECT_EQ(GetPlayer().Balance("coins") - before, each == Outcome::Buy ? 100'000 : 0);
    ExpectTheLobby();
  }
  ExpectARestartAfterALongPause();
}

// The phone updates its store, for example, while the client starts it or asks it for prices.
class SilentStoreJourney : public ShopJourney, public testing::WithParamInterface<bool> {};

TEST_P(SilentStoreJourney, SellsAgainAndFinishesAnEarlierPurchase) {
  const bool isSilentFromTheStart = GetParam();
  GetStore().IsCutOff = isSilentFromTheStart;
  // Does not wait for the lobby, since the store has to fall silent while the client is still
  // starting.
  Start();
  _stage.WaitUntil([&] { return CountRequests("POST /payments/catalogs") > 0; }, 60);
  // With false as the parameter, the store has answered up to here and falls silent when the
  // catalogs are asked for. With true, it has been silent all along. Both get it back after five
  // seconds.
  GetStore().IsCutOff = true;
  _stage.Wait(5);
  GetStore().IsCutOff = false;
  ReachLobby();
  GetStore().BuyElsewhere("com.quellstar.coins.100k");
  StayInBackground(60);
  Tap(kContinue);
  WaitForWords("Thank you for your purchase!");
  LeavePopups();
  GetStore().Preset = Outcome::Buy;
  Tap("BuyButtonSale");
  TapPrice("$7.99");
  WaitForWords("Thank you for your purchase!");
  LeavePopups();
  // 3,400,000: the purchase made elsewhere and the one made in the shop both count, once each.
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'500'000 + 100'000 + 800'000);
  ExpectTheLobby();
}

// Names the two tests by when the store falls silent, instead of by the numbers 0 and 1.
INSTANTIATE_TEST_SUITE_P(, SilentStoreJourney, testing::Bool(),
                         [](const auto& each) { return each.param ? "FromItsStart" : "WhenAskedForPrices"; });

// The connection breaks while he pays: the store says that the payment failed, but has charged him.
TEST_F(PurchasesJourney, GiveThePlayerTheOfferThatHeHasPaidForAlsoAnHourLater) {
  StartToLobby();
  AnnounceFile("pushes/crm_banner_product.json");
  Tap("DealButton");
  Tap("Popup_MultiTargetCrm/_imageButton");
  _stage.WaitUntil([&] { return !GetStore().Asking().empty(); });
  // Read while the store is still asking. It is needed below to charge the player for the same
  // product after the store has reported a failure.
  const std::string product = GetStore().Asking();
  GetStore().Decide(Outcome::Fail);
  _stage.Wait(5);
  FindBackToTheLobby();
  _stage.Wait(5);
  GetStore().BuyElsewhere(product);
  // 65 minutes, so the client resumes after more than an hour and has to remember by itself which
  // offer the payment belongs to.
  StayInBackground(65 * 60);
  _stage.Wait(10);
  Tap(kContinue);
  WaitForWords("Thank you for your purchase!");
  for (const SentRequest& each : _stage.Backend().Sent("POST */payments/process_unconsumed")) {
    // The backend can tie the payment to the offer only if the request names it.
    EXPECT_EQ(Json::Parse(each.Body)["offer_id"].Or(""), "banner_product");
  }
  FindBackToTheLobby();
  _stage.Wait(10);
  EXPECT_FALSE(CanTap("DealButton")) << "the offer is still for sale";
}

TEST_F(PurchasesJourney, LeaveTheShopOpenIfTheBackendRefusesAReceiptForGood) {
  GetBackend().Intercept([](const SentRequest& request, const auto& serve) {
    // Both routes refuse for good, so no resumption can succeed.
    const bool isPayment = request.Path.ends_with("/payments") || request.Path.ends_with("/process_unconsumed");
    return isPayment ? Refusal(2002, "The receipt is not genuine") : serve();
  });
  StartToLobby();
  FailToBuy("coins_100k");
  // Twice, because the refused receipt is offered anew after the restart and must not close the
  // shop then either.
  for (int starts = 0; starts < 2; ++starts) {
    Tap(kContinue);
    Tap("Popup_Error/_button");
    _stage.WaitUntil([&] { return IsInLobby(); });
    StayInBackground(60);
    Tap("BuyButtonSale");
    _stage.WaitForView(*views::ViewDefinitions::ShopView);
    SoftRestart();
  }
  WaitForWords(kUnfinished);
}

TEST_F(PurchasesJourney, ThanksForAProductOfAnUnknownType) {
  GetBackend().Intercept([](const SentRequest& request, const auto& serve) {
    ScriptedAnswer answer = serve();
    if (request.Path.ends_with("/payments/catalogs")) {
      // Only the answer to the client changes. The backend still knows the product as coins and
      // credits 100,000 of them.
      answer.Body = ReplaceAll(answer.Body, R"("product_type":"coins")", R"("product_type":"token")");
    }
    return answer;
  });
  GetStore().Preset = Outcome::Buy;
  StartToLobby();
  Buy("coins_100k");
  _stage.WaitForView(*views::ViewDefinitions::PaymentCompletePopup);
  Tap("PaymentCompletePopup/Panel/Ok");
  _stage.Wait(1);
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'600'000);
  ExpectTheLobby();
}

// One run of a client that is killed during a purchase.
class PurchaseRun final : public PurchasesJourney {
 public:
  explicit PurchaseRun(const World& world, const char* failingRoute = nullptr) : PurchasesJourney(world) {
    // Set up before the client starts, because the route has to fail during the start.
    if (failingRoute) FailOnce(failingRoute);
    StartToLobby();
  }

  // The backend may already have credited the purchase.
  void DieAfterPaying(World& world, bool isCredited) {
    Buy("coins_100k");
    _stage.WaitUntil([&] { return !GetStore().Asking().empty(); });
    // If credited, the backend gets the payment, but its answer is put off far beyond the life of
    // this run. If not, the payment stalls. Both are set up only now, so the purchase reaches the
    // store undisturbed.
    if (isCredited) {
      GetBackend().DelayAnswers([] { return 1e9; });
    } else {
      FailOnce("POST /payments", {.Fault = Mishap::Stall});
    }
    GetStore().Decide(Outcome::Buy);
    // Time for the payment to be sent before the client is killed.
    _stage.Wait(2);
    KillIn(world);
  }
  // The words differ with what the backend already knew, but the balance is the same in both
  // cases: the 100,000 coins count once.
  void Complete(const char* words) {
    Tap(kContinue);
    WaitForWords(words);
    LeavePopups();
    EXPECT_EQ(GetPlayer().Balance("coins"), 2'600'000);
    ExpectTheLobby();
    ExpectARestartAfterALongPause();
  }

 private:
  void TestBody() override {}
};

TEST(KilledPurchaseJourney, IsCompletedAtTheNextStart) {
  const struct {
    bool IsCredited;
    const char* Words;
    const char* FailingRoute;  // at the next start
  } kCases[] = {{false, "Thank you for your purchase!"},
                {false, "Thank you for your purchase!", "POST /payments/catalogs"},
                {true, "Your purchase is complete. Everything in it is yours."}};
  for (const auto& each : kCases) {
    // A new World for each case, so that no receipt from an earlier one is left in the store.
    World world;
    // The temporary run is gone at the end of the statement, before the next one starts in the
    // same World.
    PurchaseRun(world).DieAfterPaying(world, each.IsCredited);
    PurchaseRun(world, each.FailingRoute).Complete(each.Words);
  }
}

// The player has already been asked in this visit to the lobby.
TEST_F(PurchasesJourney, OffersASecondOneThatTheStoreReportsWhileAPopupIsOpen) {
  StartToLobby();
  for (const char* product : {"com.quellstar.gems.50", "com.quellstar.coins.100k"}) {
    Tap("ProfileButton");
    // The store reports the purchase while the profile covers the lobby. The offer may come only
    // after the player has gone back. The second product goes the same way without a restart in
    // between.
    GetStore().Redeem(product);
    GetStore().ReportAgain();
    _stage.Wait(2);
    _stage.PressBack();
    Tap("PaymentResumptionRequired/Panel/Continue");
    Tap("Popup_BundlePaymentComplete/Panel/Claim");
    ReachLobby();
  }
  EXPECT_EQ(WrongBalances(), "");
}

// The store cannot tell the purchases of redeemed codes apart.
TEST_F(PurchasesJourney, CreditBothOfTwoCodesIfTheFirstOneFailsOnce) {
  StartToLobby();
  for (const char* product : {"com.quellstar.gems.50", "com.quellstar.coins.100k"}) GetStore().Redeem(product);
  FailOnce("POST /payments/process_unconsumed");
  GetStore().ReportAgain();
  // One resumption fails and the return from the background brings a new offer, so both codes have
  // to be settled within these two rounds.
  for (int resumes = 0; resumes < 2; ++resumes) {
    Tap(kContinue);
    Tap("Popup_BundlePaymentComplete/Panel/Claim");
    StayInBackground(60);
  }
  _stage.Wait(1);
  EXPECT_TRUE(GetStore().Unconsumed().empty());
  // Two credits, one for each code. Taking both for the same purchase would leave only one.
  EXPECT_EQ(GetFeature<Payments>().Credited().size(), 2u);
  EXPECT_EQ(WrongBalances(), "");
}

}  // namespace
}  // namespace qs::sandbox

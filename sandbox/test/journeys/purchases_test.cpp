#include "base/format.h"
#include "base/promise_bridge.h"
#include "base/text.h"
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
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using Outcome = PlayStore::Outcome;

constexpr float kLook = 0.5f;  // seconds between two looks at the screen

class PurchasesJourney : public Journey {
 protected:
  using Journey::Journey;

  void Buy(const char* productId) {
    const auto product = _stage.Get<payments::IPaymentsService>().StoreReader().GetProduct(productId);
    const auto processor = _stage.Get<store::IStoreModel>().GetPurchaseProcessor(product);
    _stage.Container().Resolve<store::IProcessPaymentCommand>()->Execute(processor, true);
  }

  bool HasPopup() { return _stage.Get<views::IQuellstarViewManager>().HasViewOnLayer(views::ViewLayerNames::Popups); }

  // Taps whatever leads on, until the player is back in the lobby.
  void LeavePopups() {
    static constexpr const char* kExits[] = {"ClaimButton", "CloseButton", "Choice/Open", "Collecting/Collect"};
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
    Await(ToTask(_stage.Get<store::IStoreModel>().ReloadAllCatalogs()));
    const std::string coins = Format("{0:N0}", GetPlayer().Balance("coins"));
    const auto counter = [&] { return _stage.TextOf("MoneyBalanceText"); };
    for (float waited = 0; counter() != coins && waited < 10; waited += kLook) _stage.Wait(kLook);
    EXPECT_EQ(counter(), coins);
  }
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
    const auto find = [&]() -> Button* {
      for (auto* each : _stage.Engine().GetScene().FindAll<shop::BaseShopListItemProperties>()) {
        if (_stage.TextOf(each->CurrencyAmountText) == price) return each->PurchaseButtons[0].Get();
      }
      return nullptr;
    };
    _stage.WaitUntil([&] { return find() != nullptr; });
    Tap(*find());
  }
};

TEST_F(ShopJourney, SellsEveryKindOfProduct) {
  GetStore().Preset = Outcome::Buy;
  StartToLobby();
  const struct {
    const char* Tab;
    const char* Price;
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

  Tap("BuyButtonSale");
  Tap("DripPackageButtons[0]");
  Tap("DripPackageShopTab/PurchaseButton");
  WaitForWords("6 days left");
  LeavePopups();
  ExpectTheLobby();
  ExpectARestartAfterALongPause();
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
  GetStore().ReceivePendingPayments();
  WaitForWords("You have an unfinished purchase. Let's complete it.");
  LeavePopups();
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'600'000);
  ExpectTheLobby();
  ExpectARestartAfterALongPause();
}

TEST_F(PurchasesJourney, CompletesAPurchaseThatTheBackendRefusedAtFirst) {
  GetStore().Preset = Outcome::Buy;
  StartToLobby();
  FailOnce("POST /payments", Refusal(2002, "refused"));
  Buy("coins_100k");
  WaitForWords("Your purchase could not be completed yet.");
  Tap("Popup_Error/_button");
  WaitForWords("You have an unfinished purchase. Let's complete it.");
  LeavePopups();
  EXPECT_EQ(GetPlayer().Balance("coins"), 2'600'000);
  ExpectTheLobby();
  ExpectARestartAfterALongPause();
}

TEST_F(PurchasesJourney, ThanksForAProductOfAnUnknownType) {
  GetBackend().Intercept([](const SentRequest& request, const auto& serve) {
    ScriptedAnswer answer = serve();
    if (request.Path.ends_with("/payments/catalogs")) {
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
  explicit PurchaseRun(const World& world) : PurchasesJourney(world) { StartToLobby(); }

  // The backend may already have credited the purchase.
  void DieAfterPaying(World& world, bool isCredited) {
    Buy("coins_100k");
    _stage.WaitUntil([&] { return !GetStore().Asking().empty(); });
    if (isCredited) {
      GetBackend().DelayAnswers([] { return 1e9; });
    } else {
      FailOnce("POST /payments", {.Fault = Mishap::Stall});
    }
    GetStore().Decide(Outcome::Buy);
    _stage.Wait(2);
    KillIn(world);
  }
  void Complete(const char* words) {
    Tap("PaymentResumptionRequired/Panel/Continue");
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
  } kCases[] = {{false, "Thank you for your purchase!"}, {true, "You already have everything from this purchase."}};
  for (const auto& each : kCases) {
    World world;
    PurchaseRun(world).DieAfterPaying(world, each.IsCredited);
    PurchaseRun(world).Complete(each.Words);
  }
}

}  // namespace
}  // namespace qs::sandbox

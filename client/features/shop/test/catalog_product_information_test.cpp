/*
 * Opens the product information view with its real presenter on a test stage and checks what it
 * shows and how it buys. The store, piggy banks and payment commands are scripted objects in the
 * container, which tests change between openings. Opening sends a request for the odds of the
 * orbs, and the helper Open() answers it before a test reads the items. The same view serves the
 * shop, CRM offers and the inbox, and the last test goes through the way each of them pays.
 */
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/crm/crm_payload.h"
#include "client/features/inbox/crm_inbox_payload.h"
#include "client/features/rewards/odds/test/odds_test.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/shop/test/shop_neighbours.h"
#include "client/features/shop/test/shop_products.h"
#include "client/features/shop/ui/catalog_product_information_presenter.h"
#include "client/features/shop/webstore/app_charge_web_checkout_command.h"
#include "client/gui/views/view_definitions.h"

namespace qs::shop {
namespace {

using api::piggy_banks::ContributionType;
using api::shared::RewardType;
using testing::ElementsAre;
using Source = CatalogInformationRedirectionSource;

// Records how each purchase was started.
struct Checkouts final : Object,
                         store::IProcessPaymentCommand,
                         IAppChargeWebCheckoutCommand,
                         crm::ICrmPayload,
                         inbox::ICrmInboxPayload {
  void Execute(std::shared_ptr<store::IStoreTransactionProcessor> purchase, bool clearsOnSuccess,
               bool clearsOnFailure) override {
    // The words encode the two flags: "pay b and leave" clears on success only, "pay offer 2 and
    // leave always" in both cases. The cast throws if the presenter passes a purchase that the
    // scripted store didn't make.
    Calls.push_back("pay " + dynamic_cast<ScriptedPurchase&>(*purchase).What + (clearsOnSuccess ? " and leave" : "") +
                    (clearsOnFailure ? " always" : ""));
  }
  void Execute(const crm::CrmStoreProduct& product) override {
    Calls.push_back("check out " + product.Product->ProductId);
  }
  std::shared_ptr<crm::ICrmItem> CrmItem() const override { return nullptr; }
  std::shared_ptr<qs::Texture> Texture() const override { return nullptr; }
  std::shared_ptr<IPromise<>> ClickCrm(crm::CrmClickData data, bool ignoresEndLocation) override {
    // Plain "click" means no data and no request to ignore the end location. Other arguments get a
    // different text, so a comparison fails on them.
    Calls.push_back(!data.empty() || ignoresEndLocation ? "another click" : "click");
    return FulfilledPromise();
  }
  void CloseCrm() override {}
  void ClickCrm(const std::string& productId, int index) override {
    Calls.push_back("click " + productId + " at " + std::to_string(index));
  }
  std::vector<std::string> Calls;
};

Json OrbOf(int id, const std::string& assetId) {
  return Award("reward_pack", {{"reward_pack_id", id}, {"asset_id", assetId}, {"amount", 1}});
}

class CatalogInformationTest : public rewards::OddsTest {
 protected:
  using Item = CatalogProductRewardInfoView;

  // The container has to know the scripted objects before a view is opened, because the presenter
  // gets its dependencies from it.
  CatalogInformationTest() {
    utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({});
    Container& container = _stage.Container();
    container.Instance(_store).AsAllInterfaces();
    container.Instance(_banks).AsAllInterfaces();
    container.Instance(_bankSales).AsAllInterfaces();
    container.Instance(_client).AsAllInterfaces();
    // Bound as the two payment commands only. As a CRM or inbox payload the object reaches the
    // presenter through the data of the view.
    container.Instance(_checkouts).As<store::IProcessPaymentCommand, IAppChargeWebCheckoutCommand>();
    for (const char* each : {"TimeManager", "AlarmScheduler"}) app::BindSlot(container, each);
    _stage.Presenters().Bind<CatalogProductInformationView, CatalogProductInformationPresenter>();
  }

  // The type parameter lets a test build the CRM and inbox variants, which add fields of their
  // own, with the same products.
  template <class Data = CatalogProductInformationData>
  static std::shared_ptr<Data> DataOf(Source source, const std::vector<std::shared_ptr<payments::StoreProduct>>& list) {
    auto data = std::make_shared<Data>();
    data->RedirectionSource = source;
    data->RewardType = RewardType::Coins;
    for (const auto& each : list) {
      // The pointer to the server's data stays valid because the product that owns it is stored
      // beside it. Only the shop passes the store's product as well, and its prices then read like
      // "£coin bank", while CRM items show the server's amount, as in "$4.99".
      data->CatalogProducts.push_back({{each, &each->Server()}, source == Source::Shop ? each : nullptr});
    }
    return data;
  }
  CatalogProductInformationView& Open(std::shared_ptr<CatalogProductInformationData> data, const std::string& odds) {
    auto& view = _stage.OpenView<CatalogProductInformationView>(views::ViewDefinitions::CatalogProductInformationView,
                                                                {.Payload = views::Payload(std::move(data))});
    // The items depend on the odds, so the view is handed out only after the answer has come in.
    Answer(odds);
    return view;
  }

  static std::vector<Item*> ItemsOf(CatalogProductInformationView& view) {
    return view.Owner().GetAllInChildren<Item>();
  }
  // The amounts that are visible, the price, and the orbs.
  static std::string Describe(Item& item) {
    // Skips hidden amounts, so a currency that is wrongly visible changes the text. A result looks
    // like "500 coins for £coin bank, gold orb".
    std::string shown;
    for (const auto& [name, amount] :
         {std::pair("coins", &item.Coins), std::pair("gems", &item.Gems), std::pair("diamonds", &item.Diamonds),
          std::pair("wildcards", &item.Wildcards)}) {
      if ((*amount)->Panel->IsActive()) shown += (*amount)->Label->GetText() + " " + name + " ";
    }
    shown += "for " + item.PriceText->GetText();
    for (const auto* each : item.Owner().GetAllInChildren<rewards::RewardPackDropRatesItemInfoView>()) {
      shown += ", " + each->PackName->GetText();
    }
    return shown;
  }

  const std::shared_ptr<ScriptedStore> _store = Make<ScriptedStore>();
  const std::shared_ptr<ScriptedPiggyBanks> _banks = Make<ScriptedPiggyBanks>();
  const std::shared_ptr<ScriptedPiggyBankSales> _bankSales = Make<ScriptedPiggyBankSales>();
  const std::shared_ptr<RestOfTheClient> _client = Make<RestOfTheClient>();
  const std::shared_ptr<Checkouts> _checkouts = Make<Checkouts>();
};

TEST_F(CatalogInformationTest, ComparesAmountsPricesAndOrbs) {
  const auto price = [](double amount) { return JsonObject{{"price", JsonObject{{"amount", amount}}}}; };
  // The products cover one case each: orbs, two awards of one currency that add up to 30 + 40 =
  // 70, mixed currencies, wildcards, and awards without usable data. The last one has no amount at
  // all and falls back to "0 coins", coins being the reward type that DataOf() sets.
  const auto data = DataOf(
      Source::Crm,
      {Product("a", {Coins(1'234'567), OrbOf(1, "reward_pack_gold"), OrbOf(2, "reward_pack_bronze"), OrbOf(3, "lost")},
               price(4.99)),
       Product("b", {Gems(30), Gems(40)}, price(5)), Product("c", {Currency("diamonds", 7), Coins(5)}, price(0.5)),
       Product("d", {Award("collectables_box", {{"wildcard", true}, {"wildcard_shard_amount", 1500}})}, price(12)),
       Product("e",
               {Award("badge", {}), JsonObject{{"type", "reward_pack"}, {"award_data", nullptr}},
                OrbOf(1, "reward_pack_gold")},
               price(1))});
  data->SelectedProductId = "b";
  // Orb 3 is called "lost" in the product but "found" in the answer, and the first item is
  // expected to leave it out.
  auto& view = Open(
      data, Pack(1, "reward_pack_gold", "") + "," + Pack(2, "reward_pack_bronze", "") + "," + Pack(3, "found", ""));
  // One request carries the ids, and orb 1 is in it once although the products "a" and "e" both
  // contain it.
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(1, 2, 3)));

  std::vector<std::string> shown;
  std::string highlights;
  for (Item* each : ItemsOf(view)) {
    shown.push_back(Describe(*each));
    highlights += each->Highlight->IsActive() ? '+' : '-';
  }
  EXPECT_THAT(shown, ElementsAre("1,234,567 coins for $4.99, reward_pack_gold orb, reward_pack_bronze orb",
                                 "70 gems for $5", "7 diamonds for $0.50", "1,500 PTS wildcards for $12",
                                 "0 coins for $1, reward_pack_gold orb"));
  EXPECT_EQ(highlights, "-+---");
}

TEST_F(CatalogInformationTest, ShowsAPiggyBankUntilItResets) {
  _banks->Available = true;
  _banks->Add(ContributionType::Coins, {.Balance = 500}, true);
  _banks->Add(ContributionType::Gems, {.Balance = 60}, true);
  _bankSales->Reward = {rewards::samples::Pack("gold")};
  // The waits below leave 150 - 20 = 130 and then 115 seconds. The gem bank must stop selling
  // between the two, while the coin bank goes on.
  _client->SeasonEnd.Set(_client->Clock.Now() + TimeSpan::FromSeconds(150));
  // The amounts come from the banks and not from the products: the gem bank's own award is 1 gem,
  // but 60 is shown.
  const auto data = DataOf(Source::Shop, {Product("coin bank", {}, {{"product_type", "piggy_bank"}}),
                                          Product("gem bank", {Gems(1)}, {{"product_type", "piggy_bank_gems"}})});
  auto& view = Open(data, Pack(0, "gold", ""));
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(0)));
  const auto items = ItemsOf(view);
  EXPECT_EQ(Describe(*items[0]), "500 coins for £coin bank");
  EXPECT_EQ(Describe(*items[1]), "60 gems for £gem bank");

  _stage.Wait(20);
  EXPECT_TRUE(items[1]->BuyButton->IsInteractable());
  _stage.Wait(15);
  EXPECT_FALSE(items[1]->BuyButton->IsInteractable());
  EXPECT_TRUE(items[0]->BuyButton->IsInteractable());

  // A complete stamp card brings its reward into the item. Its odds were already requested at the
  // first opening, when the orb wasn't shown yet.
  _bankSales->Stamps = ScriptedPiggyBankSales::Places;
  EXPECT_EQ(Describe(*ItemsOf(Open(data, Pack(0, "gold", "")))[0]), "500 coins for £coin bank, gold orb");
}

TEST_F(CatalogInformationTest, BuysAsItsOriginAsks) {
  const auto orb = OrbOf(1, "gold");
  // Two different products share the id "b", so an id alone doesn't tell which item was bought.
  const std::vector<std::shared_ptr<payments::StoreProduct>> products{
      Product("a", {orb}), Product("b", {orb}), Product("b", {orb}),
      Product("bank", {}, {{"product_type", "piggy_bank"}})};
  const auto buy = [&](std::shared_ptr<CatalogProductInformationData> data, int index) {
    auto& view = Open(std::move(data), Pack(1, "gold", ""));
    const Handle opened = &view;
    ItemsOf(view)[index]->BuyButton->Click();
    // The click has to close the view in each case, even where no purchase is expected. Taking the
    // calls out afterwards leaves an empty list for the next purchase.
    _stage.WaitUntil([&] { return !opened; });
    return std::exchange(_checkouts->Calls, {});
  };

  const auto shop = DataOf(Source::Shop, products);
  EXPECT_THAT(buy(shop, 1), ElementsAre("pay b and leave"));
  EXPECT_THAT(buy(shop, 3), ElementsAre("pay piggy_bank and leave"));
  // One place is left on the card, so this purchase fills it. The player then stays instead of
  // leaving, just as with the redirect flag set below.
  _bankSales->Stamps = ScriptedPiggyBankSales::Places - 1;
  EXPECT_THAT(buy(shop, 3), ElementsAre("pay piggy_bank"));
  shop->ShouldRedirectToOriginLocationAfterPurchaseSuccess = true;
  EXPECT_THAT(buy(shop, 0), ElementsAre("pay a"));

  const auto fromCrm = DataOf<CrmCatalogProductInformationData>(Source::Crm, products);
  fromCrm->CrmPayload = _checkouts;
  fromCrm->CloseViewCallback = [this] { _checkouts->Calls.push_back("close"); };
  for (const char* each : {"offer 0", "offer 1", "offer 2", "offer 3"}) {
    // The size before the push is the index, so "offer 0" to "offer 3" belong to the products in
    // their order. Only the first goes through the web checkout.
    crm::CrmStoreProduct product{.Product = fromCrm->CatalogProducts[fromCrm->CrmStoreProducts.size()].Product,
                                 .OfferId = each};
    product.IsAppChargeCheckoutProduct = product.OfferId == "offer 0";
    fromCrm->CrmStoreProducts.push_back(std::make_shared<crm::CrmStoreProduct>(product));
  }
  // Both "offer 1" and "offer 2" sell the id "b", and the one at the clicked index wins.
  EXPECT_THAT(buy(fromCrm, 2), ElementsAre("pay offer 2 and leave always", "click"));
  EXPECT_THAT(buy(fromCrm, 0), ElementsAre("check out a", "close", "click"));
  // After the swap, index 2 holds the offer for "a", whose id doesn't match the clicked "b". The
  // search then takes the first offer for "b", which is now "offer 2" at index 0.
  std::swap(fromCrm->CrmStoreProducts[0], fromCrm->CrmStoreProducts[2]);
  EXPECT_THAT(buy(fromCrm, 2), ElementsAre("pay offer 2 and leave always", "click")) << "the first with that id";
  // Plain data carries no offers and no payload, so nothing is paid or clicked, yet the view still
  // closes.
  EXPECT_THAT(buy(DataOf(Source::Crm, products), 0), ElementsAre());

  const auto fromInbox = DataOf<CrmInboxCatalogProductInformationData>(Source::CrmInbox, products);
  fromInbox->CrmPayload = _checkouts;
  // These ids are appended to those from the products. Orb 1 is asked for once although three
  // products have it, but the 5 that is listed twice here is sent twice, which gives 1, 4, 5, 5.
  fromInbox->ProductsRewardPacksId = {{4, 5}, {}, {5}};
  _api->Sent.clear();
  EXPECT_THAT(buy(fromInbox, 2), ElementsAre("click b at 2"));
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(1, 4, 5, 5)));
}

}  // namespace
}  // namespace qs::shop

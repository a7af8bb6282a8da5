/*
 * Checks the variable CRM model from ShowCrm up to the open popup, with real views and scripted
 * loads. A test hands over an offer, steps the stage and then compares three traces: how often
 * onShow ran, which calls the neighbouring features recorded, and whether the popup is open. Both
 * lists of calls and counters live on through a test, so expected counts add up from one Show to
 * the next unless a test takes them back to zero.
 */
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/crm/variable/test/variable_crm_test.h"
#include "client/features/payments/store/store_product.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"

namespace qs::crm {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

class VariableCrmModelTest : public VariableCrmTest {
 protected:
  bool IsPopupOpen() { return _stage.Views().IsViewOpen(*ViewDefinitions::VariableCatalogCrm); }
  // Waits until the view is really gone, because the next check of IsPopupOpen would otherwise
  // still see the old popup.
  void ClosePopup() {
    _stage.Views().CloseCurrentViewOnLayer(ViewDefinitions::VariableCatalogCrm->LayerId);
    _stage.WaitUntil([&] { return !IsPopupOpen(); });
  }
  // The callback counts for first, repeated and given up offers alike, so _timesShown tells how
  // many callers have been released, not how many popups have opened.
  void Show(std::shared_ptr<ICrmPayload> payload) {
    Model().ShowCrm(std::move(payload), {&_stage.Container(), [this] { ++_timesShown; }});
  }
  int CountSheetLoads() { return static_cast<int>(std::ranges::count(_stage.Bundles().Loaded, "VariableCrm")); }

  int _timesShown = 0;
};

TEST_F(VariableCrmModelTest, GivesUpWhatItCannotShow) {
  const std::string target = ProductTarget(Catalog("crm", {"a"}));
  const auto withoutTexture = Offer(target);
  withoutTexture->Picture = nullptr;
  // Lacks both the template and the picture. The one expected message names the template, which
  // fixes the order of the two checks.
  const auto withoutBoth = Offer(target, "offer", "lost");
  withoutBoth->Picture = nullptr;
  const struct {
    std::shared_ptr<ICrmPayload> Payload;
    std::string Message;
  } cases[] = {
      {Offer(target, "offer", "lost"), "There is no template for internal name: 'lost'"},
      {withoutBoth, "There is no template for internal name: 'lost'"},
      {withoutTexture, "No texture"},
      {Offer(R"({"type": "coins"})"), "Wrong crm target: 'CrmCoinsTarget'"},
      {Offer(R"({"type": "multiple", "targets": [{"type": "coins"}]})"), "Wrong crm target: 'CrmMultipleTarget'"},
      {Offer(ProductTarget(Catalog("upsale", {"a"}))), "Wrong crm target: 'CrmProductTarget'"},
      {Offer("null"), "Wrong crm target: ''"},
      {Offer(target), ""},  // the sprite sheet is broken; the asset service reports that
  };
  // The sheet is broken for all cases, so the messages of the first seven show that the checks of
  // template, texture and target do not depend on it.
  _stage.Bundles().Break(VariableCrmModel::SpriteSheetPath);
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Message);
    Show(each.Payload);
    _stage.Step(3);
    EXPECT_THAT(TakeCalls(), ElementsAre("give up offer"));
    // The exchange also takes the counter back to zero, so that the next case again expects
    // exactly one call.
    EXPECT_EQ(std::exchange(_timesShown, 0), 1) << "or a loading panel stays";
    EXPECT_FALSE(IsPopupOpen());
    const auto reports = std::exchange(_stage.Errors().Reports, {});
    ASSERT_EQ(reports.size(), each.Message.empty() ? 0u : 1u);
    if (reports.empty()) continue;
    EXPECT_EQ(MessageOf(reports[0].Reported.Exception()), each.Message);
    // A wrong offer is the fault of its data, so the player is not to be bothered with an error.
    EXPECT_EQ(reports[0].Severity, errors::ErrorSeverity::Silent);
  }
}

TEST_F(VariableCrmModelTest, SellsTheProductsOfAllTargets) {
  const std::string checkout = R"(, "additional_information": [{"name": "checkout", "value": "appcharge"}])";
  const std::string catalog = R"({"type": "crm", "products": [{"product_id": "c"}],
                                  "upsale_catalog": {"type": "upsale", "catalog_id": "more"}})";
  // The upsale catalog beside the crm catalog must not add its product x to the list. The one
  // nested inside the second target's catalog comes out as UpsaleCatalog of product c.
  const auto offer = Offer(R"({"type": "multiple", "targets": [)" +
                           ProductTarget(Catalog("crm", {"a", "b"}) + "," + Catalog("upsale", {"x"}), 7) + "," +
                           ProductTarget(catalog, 8, checkout) + "]}");
  const auto products = Model().TryGetCrmStoreProducts(*offer->CrmItem()->Crm());
  ASSERT_TRUE(products);
  std::vector<std::string> sold;
  for (const auto& each : *products) {
    EXPECT_EQ(each->OfferId, "offer");
    // Packs target index, product id, reward pack id and upsale catalog id into one string:
    // 1c8more is product c of target 1 with pack 8 and catalog "more".
    sold.push_back(std::to_string(each->TargetIndex) + each->Product->ProductId +
                   std::to_string(each->RewardPacks.at(0)->RewardPackId) +
                   (each->UpsaleCatalog ? each->UpsaleCatalog->CatalogId : "") +
                   (each->IsAppChargeCheckoutProduct ? " in the web store" : ""));
  }
  EXPECT_THAT(sold, ElementsAre("0a7", "0b7", "1c8more in the web store"));
}

TEST_F(VariableCrmModelTest, LoadsTheSpriteSheetOnceUntilARestart) {
  const std::string target = ProductTarget(Catalog("crm", {"a"}));
  // The expected total of sheet loads after each round: the first offer loads it, the second
  // reuses it, and the Reset before the third makes the model load it again.
  for (const int loads : {1, 1, 2}) {
    if (loads == 2) Model().Reset();
    // Each round makes a new item with the same id, so an id has to be free again once its popup
    // has opened.
    Show(Offer(target));
    _stage.WaitUntil([&] { return IsPopupOpen(); });
    EXPECT_EQ(CountSheetLoads(), loads);
    ClosePopup();
  }
  _stage.WaitUntil([&] { return _timesShown == 3; });
  // An empty list means that none of the three offers was given up.
  EXPECT_THAT(TakeCalls(), IsEmpty());
}

TEST_F(VariableCrmModelTest, OpensAnOfferOnceAndOnlyWhilePopupsCanBeShown) {
  const auto allowPopups = [this](bool isAllowed) {
    const app::StateProperties state{.CanPopupsBeShown = isAllowed};
    _stage.States().Properties.Set(std::make_shared<app::StateProperties>(state));
  };
  const std::string target = ProductTarget(Catalog("crm", {"a"}));
  allowPopups(true);
  // Keeps the first call inside its load, so that the second call meets an offer that is still
  // opening.
  _stage.Bundles().HoldLoads();
  const auto offer = Offer(target);
  Show(offer);
  Show(offer);
  // This one call belongs to the second caller. The first is released only with the popup, which
  // makes two further down.
  EXPECT_EQ(_timesShown, 1) << "the second caller need not wait";
  allowPopups(false);
  _stage.Bundles().FinishLoads();
  // Leaves time for a popup that would open in spite of the ban, as the load itself is finished.
  _stage.Wait(5);
  EXPECT_FALSE(IsPopupOpen()) << "a round has begun";
  allowPopups(true);
  _stage.WaitUntil([&] { return IsPopupOpen(); });
  _stage.WaitUntil([&] { return _timesShown == 2; });
  ClosePopup();

  // Here the ban is in force before ShowCrm is called, and the popup opens all the same. Above, it
  // came while the offer was loading, and the popup had to wait.
  allowPopups(false);
  Show(Offer(target));
  _stage.WaitUntil([&] { return _timesShown == 3; });
  EXPECT_TRUE(IsPopupOpen()) << "the player has tapped its tile";
}

TEST_F(VariableCrmModelTest, ShowsLocalPrices) {
  const std::string target =
      ProductTarget(Catalog("crm", {"a", "b"}) + "," + Catalog("general", {"c"}) + "," + Catalog("crm", {"d"}));
  _flags->Enabled.insert(VariableCrmModel::LocalPricingFeatureFlag);
  EXPECT_FALSE(Model().IsLocalPricingEnabled()) << "without the experiment";
  _experiments->Join(VariableCrmModel::LocalPricingFeatureFlag, "disabled");
  EXPECT_FALSE(Model().IsLocalPricingEnabled());
  _experiments->Join(VariableCrmModel::LocalPricingFeatureFlag);

  const auto offer = Offer(target);
  Show(offer);
  // The model has now asked for prices and waits for the answer, which the test holds back.
  _stage.WaitUntil([&] { return _prices->Answer.has_value(); });
  Show(offer);
  EXPECT_EQ(_timesShown, 1) << "the popup opens only once, and the second caller need not wait";
  EXPECT_THAT(TakeCalls(), IsEmpty());
  // A new item with the id of the one that is opening. It is given up at once, and its caller is
  // released.
  Show(Offer(target));
  EXPECT_EQ(_timesShown, 2);
  EXPECT_THAT(TakeCalls(), ElementsAre("give up offer")) << "the queue would wait for the second copy for ever";
  EXPECT_FALSE(IsPopupOpen());
  // The target has the catalogs crm (a, b), general (c) and crm (d). The request joins those of
  // one type, so crm comes first with a, b and d, which makes three products.
  ASSERT_EQ(_prices->Requested->Catalogs.size(), 2u) << "one of each type";
  EXPECT_EQ(_prices->Requested->Catalogs[0]->Products->size(), 3u);

  _prices->Succeed();
  _stage.WaitUntil([&] { return _timesShown == 3; });
  EXPECT_TRUE(_stage.Shows("£a"));
  EXPECT_FALSE(_stage.Shows("$4.50"));
  ClosePopup();

  Show(Offer(target, "next"));
  // A failed load does not stop the offer: it opens with the catalog's price.
  _prices->Answer->TrySetException(std::make_exception_ptr(Exception("The store does not answer")));
  _stage.WaitUntil([&] { return _timesShown == 4; });
  EXPECT_TRUE(_stage.Shows("$4.50"));
  ClosePopup();

  // Nothing ends this load, so the model has to stop waiting by itself. That takes longer than
  // other steps, hence the larger limit of the wait.
  Show(Offer(target, "late"));
  _stage.WaitUntil([&] { return _timesShown == 5; }, 20);
  EXPECT_TRUE(_stage.Shows("$4.50")) << "the platform's store does not answer";
  ClosePopup();

  Show(Offer(target));
  // The reset comes while the prices are loading. Their late arrival must not open the popup any
  // more.
  Model().Reset();
  _prices->Succeed();
  _stage.Step(3);
  EXPECT_FALSE(IsPopupOpen()) << "the offer of the former account";
}

TEST_F(VariableCrmModelTest, KeepsTheAmountsOfAnOfferThatTheShopSellsToo) {
  // The shop's product shares the id "a" with the offer, but has another store product and 100
  // instead of 900 coins.
  _prices->Store->Get<payments::IStoreWriter>().UpdateStore(
      api::Read<api::payments::CatalogData>(R"({"catalogs": [{"type": "general", "products": [
          {"product_id": "a", "store_product_id": "dear", "game_amount": 100}]}]})"),
      std::nullopt);
  const auto offer = Offer(ProductTarget(R"({"type": "crm", "products": [
      {"product_id": "a", "store_product_id": "cheap", "game_amount": 900}]})"));
  // Calls the step directly, so that neither the feature flag nor the experiment has to be set.
  const auto load = Model().LoadLocalPrices(*Model().TryGetCrmStoreProducts(*offer->CrmItem()->Crm()), {});
  _prices->Succeed();
  _stage.WaitUntil([&] { return load.IsDone(); });
  const auto product = load.Result().at(0);
  EXPECT_EQ(product->Product->GameAmount, 900);
  // Succeed prices a store product as "£" and its id, so "£cheap" proves that the price is that of
  // the offer's store product and not of "dear".
  EXPECT_EQ(product->StoreProduct->LocalizedPriceString(), "£cheap");
}

}  // namespace
}  // namespace qs::crm

/*
 * Sells products from the tiles of a pushed catalogue, through the platform's store and through
 * the web store. The tests start to the lobby, announce the same push content and buy from one
 * tile. Depending on the way of payment they then check the balance, the payment requests or the
 * opened page, and that the campaign was reported as shown and then clicked.
 */
#include "client/gui/views/view_definitions.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "sandbox/backend/crm.h"
#include "sandbox/backend/web_store.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

class VariableCrmJourney : public Journey {};

TEST_F(VariableCrmJourney, SellsAProductFromItsTile) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  AnnounceFile("pushes/crm_variable.json");
  _stage.WaitForView(*ViewDefinitions::VariableCatalogCrm);
  Tap("VariableCatalogCrm/Odds");
  _stage.WaitForView(*ViewDefinitions::VariableCrmProductInformationView);
  Tap("VariableCrmProductInformationView/Panel/Close");

  Tap("VariableCatalogCrm/Second/Buy");
  WaitForWords("Thank you for your purchase!");
  Tap("Panel/Claim");
  Tap("Choice/Open");  // the product brings an orb
  Tap("Collecting/Collect");
  _stage.WaitUntil([&] { return IsInLobby(); });
  _stage.Wait(5);
  EXPECT_EQ(WrongBalances(), "");
  EXPECT_EQ(CountRequests("POST /payments"), 1u);
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("variable"), ElementsAre("shown", "clicked"));
}

TEST_F(VariableCrmJourney, ShowsAndTakesThePricesOfThePlatformsStore) {
  // Goes in before the start, because the client asks for /init on its way to the lobby. The flag
  // stands both among the experiments and among the feature flags.
  GetBackend().AddTo("/init", [](const Request&) {
    const char* name = "feature_variable_crm_local_pricing";
    return JsonObject{
        {"ab_testing", JsonArray{JsonObject{{"experiment_name", name}, {"value", "enabled"}}}},
        {"settings", JsonObject{{"feature_flags", JsonArray{JsonObject{{"name", name}, {"value", "enabled"}}}}}}};
  });
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  const std::int64_t before = GetPlayer().Balance("coins");
  AnnounceFile("pushes/crm_variable.json");
  WaitForWords("US$4.50");  // the backend's own price is "$4.50"
  Tap("VariableCatalogCrm/First/Buy");
  // Any change ends the wait, and the exact sum is checked afterwards, so a wrong amount fails
  // with its number instead of a timeout.
  _stage.WaitUntil([&] { return GetPlayer().Balance("coins") != before; });
  EXPECT_EQ(GetPlayer().Balance("coins") - before, 700'000);
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("variable"), ElementsAre("shown", "clicked"));
}

TEST_F(VariableCrmJourney, SellsInTheWebStore) {
  StartToLobby();
  const JsonObject checkout{{"name", "checkout"}, {"value", "appcharge"}};
  const JsonObject target{{"additional_information", JsonArray{checkout}}};
  // Lays the checkout setting over the push file, so the same tiles lead to the browser. The
  // store's outcome is not set in this test, as the sale is made on the web page.
  const Json offer = Merged(GetBackend().File("pushes/crm_variable.json"),
                            JsonObject{{"delivery_method", JsonObject{{"target", target}}}});
  Announce(offer.Members());
  Tap("VariableCatalogCrm/Second/Buy");
  // A reference, so that the wait sees pages that open later.
  const auto& pages = _stage.Platform().Device->OpenedUrls;
  _stage.WaitUntil([&] { return !pages.empty(); });
  EXPECT_THAT(pages, ElementsAre(testing::HasSubstr("product_id=102")));
  EXPECT_THAT(GetFeature<Crms>().ReportsOn("variable"), ElementsAre("shown", "clicked"));

  GetFeature<WebStore>().Sell();  // what a visit to that page does
  StayInBackground(60);
  _stage.WaitForView(*ViewDefinitions::PaymentReceiptPopup);
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::VariableCatalogCrm));
}

}  // namespace
}  // namespace qs::sandbox

/*
 * Tests what each way of opening the shop does to the views, the payload and the block on catalog
 * reloads. The table kWaysIn holds one row per command with the outcome expected of it, and both
 * tests run through all the rows. The first opens the shop with no purchase pending; the second
 * repeats this with an unfinished purchase, which stops every row not marked as ignoring it. The
 * doubles are shared by all rows of a test, so each pass resets the state that it checks.
 */
#include "client/features/shop/impl/open_shop_commands.h"

#include <gmock/gmock.h>

#include "client/core/app/testing/fake_catalog_reload_manager.h"
#include "client/features/shop/shop_payload.h"
#include "client/features/store/testing/idle_store_model.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::shop {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// IsUnfinished decides whether the commands see a purchase that has to be resumed before the shop
// may open.
struct UnfinishedStore final : Object, store::IdleStoreModel {
  bool IsResumptionRequired() const override { return IsUnfinished; }
  bool IsUnfinished = false;
};

struct Views final : views::RecordingViewManager {
  // The two overloads leave different entries: this one notes the layer, as in "current of
  // Popups", the other the id of the view it was given. A row can thus tell which one ran.
  void AddViewToHistoryOnLayer(const std::string& layerId) override { History.push_back("current of " + layerId); }
  void AddViewToHistoryOnLayer(const std::string&, std::shared_ptr<const views::ViewDefinition> view) override {
    History.push_back(view->ViewId);
  }
  void CloseCurrentViewOnLayer(const std::string& layerId) override { Closed.push_back(layerId); }

  std::vector<std::string> History, Closed;
};

class OpenShopCommandsTest : public testing::Test {
 protected:
  OpenShopCommandsTest() {
    container->Instance(store).As<store::IStoreModel>();
    container->Instance(reloads).As<app::ICatalogReloadManager>();
    container->Instance(views).As<views::IQuellstarViewManager>();
    // Comes last, since the command is created from the container and needs the three instances
    // registered above.
    commands = container->Create<OpenShopCommands>();
  }

  const std::shared_ptr<Container> container = Make<Container>();
  const std::shared_ptr<UnfinishedStore> store = Make<UnfinishedStore>();
  const std::shared_ptr<app::FakeCatalogReloadManager> reloads = Make<app::FakeCatalogReloadManager>();
  const std::shared_ptr<Views> views = Make<Views>();
  std::shared_ptr<IOpenShopCommands> commands;
};

using Commands = IOpenShopCommands;

const struct {
  const char* Name;
  std::function<void(Commands&)> Open;
  // Left unset when the payload must name no tab, as in the "default" row.
  std::optional<ShopTab> Tab;
  const char* Location = "";
  // Stands for two expectations: the shop opens as the view that is not in the history, and the
  // payload asks for the redirect after a purchase.
  bool ReturnsToOrigin = false;
  bool ClosesPopups = false;
  // Also decides the reload block: only a row with this set must lift it.
  bool HasPurchasedDripPackage = false;
  // The last entry expected in Views::History.
  const char* History = "";
  // Read only by the test with an unfinished purchase.
  bool IgnoresUnfinishedPurchase = false;
} kWaysIn[] = {
    {.Name = "default", .Open = [](Commands& each) { each.OpenDefault(); }},
    {.Name = "tab", .Open = [](Commands& each) { each.OpenInTab(ShopTab::Orbs); }, .Tab = ShopTab::Orbs},
    {.Name = "location",
     .Open = [](Commands& each) { each.OpenWithLocation("out_of_coins"); },
     .Tab = ShopTab::Coins,
     .Location = "out_of_coins"},
    {.Name = "drip package",
     .Open = [](Commands& each) { each.OpenAfterDripPackagePurchase(); },
     .Tab = ShopTab::DripPackage,
     .HasPurchasedDripPackage = true},
    {.Name = "tab with history",
     .Open = [](Commands& each) { each.OpenInTabWithHistory(ShopTab::Diamonds, true); },
     .Tab = ShopTab::Diamonds,
     .ReturnsToOrigin = true,
     .ClosesPopups = true,
     .History = "current of Popups"},
    {.Name = "charms",
     .Open = [](Commands& each) { each.OpenFromCharms(true); },
     .Tab = ShopTab::Shards,
     .ReturnsToOrigin = true,
     .ClosesPopups = true,
     .History = "current of Popups",
     .IgnoresUnfinishedPurchase = true},
    {.Name = "charms summary",
     .Open = [](Commands& each) { each.OpenFromCharmsSummary(); },
     .Tab = ShopTab::Shards,
     .ReturnsToOrigin = true,
     .History = "CharmsShardView",
     .IgnoresUnfinishedPurchase = true},
};

TEST_F(OpenShopCommandsTest, TellsTheShopHowItWasOpened) {
  for (const auto& each : kWaysIn) {
    SCOPED_TRACE(each.Name);
    views->History.clear();
    // Set again for each row, because the drip package row lifts the block and the rows after it
    // would start without one.
    reloads->IsBlocked = true;
    each.Open(*commands);
    EXPECT_TRUE(
        views->HasOpened(each.ReturnsToOrigin ? ViewDefinitions::ShopViewNotInHistory : ViewDefinitions::ShopView));
    EXPECT_EQ(views->Options.ClosePopups, each.ClosesPopups);
    // Compares only the newest entry; the clear() above keeps out those of earlier rows.
    EXPECT_EQ(views->History.empty() ? "" : views->History.back(), each.History);
    const auto payload = views->PayloadAs<std::shared_ptr<ShopPayload>>();
    EXPECT_EQ(payload->ShopTabToOpen, each.Tab);
    EXPECT_EQ(payload->Location.value_or(""), each.Location);
    EXPECT_EQ(payload->ShouldRedirectToOriginLocationAfterPurchaseSuccess, each.ReturnsToOrigin);
    EXPECT_EQ(payload->HasPurchasedDripPackage, each.HasPurchasedDripPackage);
    EXPECT_TRUE(payload->DisplayShopNotification);
    // Comparing shared pointers compares addresses, so a payload built anew for each read would
    // fail here even with equal contents.
    EXPECT_EQ(payload, views->PayloadAs<std::shared_ptr<ShopPayload>>()) << "the history must keep the same object";
    EXPECT_EQ(reloads->IsBlocked, !each.HasPurchasedDripPackage);
  }
}

TEST_F(OpenShopCommandsTest, HasThePlayerFinishAPurchaseFirst) {
  store->IsUnfinished = true;
  for (const auto& each : kWaysIn) {
    SCOPED_TRACE(each.Name);
    // Starts as true so that a reset is visible: a stopped command must turn it to false, while
    // one that ignores the purchase leaves it alone.
    store->SetResumptionAttempted(true);
    reloads->IsBlocked = true;
    // Without this, a view opened by an earlier row would count for the next one.
    views->Opened = nullptr;
    views->History.clear();
    each.Open(*commands);
    EXPECT_EQ(views->Opened != nullptr, each.IgnoresUnfinishedPurchase);
    EXPECT_EQ(store->ResumptionAttempted(), each.IgnoresUnfinishedPurchase);
    if (!each.IgnoresUnfinishedPurchase) EXPECT_THAT(views->History, IsEmpty());
    // The drip package row lifts the block even though its shop does not open.
    EXPECT_EQ(reloads->IsBlocked, !each.HasPurchasedDripPackage);
  }
  // Closed is not cleared between rows, so this allows one close in all seven.
  EXPECT_THAT(views->Closed, ElementsAre("Popups")) << "the popup of the purchase";
}

}  // namespace
}  // namespace qs::shop

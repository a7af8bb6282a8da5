/*
 * Checks what the popup handler does with its turn: each call of TryExecuteAction offers the turn
 * to a CRM, an inbox item or the deals menu, and the result says whether one of them took it. The
 * test is a single scenario whose state carries over from step to step, so the order of its lines
 * matters.
 */
#include "client/features/crm/routing/impl/crm_item_handler.h"

#include <algorithm>

#include "client/features/crm/routing/test/crm_routing_test.h"
#include "client/features/offers/deals_menu_model.h"
#include "client/features/wallet/testing/fake_wallet_model.h"

namespace qs::crm {
namespace {

struct TestCoins final : Object, wallet::FakeWalletModel<wallet::ICoinWalletModel> {};
// The switch stands for the whole menu: true means that it opens when asked.
struct TestDeals final : Object, offers::IDealsMenuModel {
  bool TryShowDealsMenu() override { return HasDeals; }
  bool HasDeals = false;
};

TEST_F(CrmRoutingTest, TheHandlerShowsACrmThenAnInboxItemThenTheDeals) {
  const auto deals = Make<TestDeals>();
  container->Instance(deals).As<offers::IDealsMenuModel>();
  container->Bind<TestCoins>().As<wallet::ICoinWalletModel>();
  const auto allowPopups = [&](bool isAllowed) {
    uiState->Properties.Set(
        std::make_shared<app::StateProperties>(app::StateProperties{.CanPopupsBeShown = isAllowed}));
  };
  Start();
  const auto handler = container->Create<CrmItemHandler>();
  auto& model = Get<ICrmModel>();
  const auto waiting = Popup("a");
  service->Deliver(waiting);
  // The CRM has arrived but popups are not allowed, so the turn is refused and nothing is
  // reported.
  allowPopups(false);
  EXPECT_FALSE(handler->TryExecuteAction());
  EXPECT_EQ(waiting->Reports, "");

  allowPopups(true);
  // Starting the models leaves the service off. It is the handler that turns it on, and off again
  // at the end.
  handler->Enable();
  EXPECT_TRUE(service->IsEnabled());
  EXPECT_TRUE(handler->TryExecuteAction());
  EXPECT_EQ(waiting->Reports, "shown+");

  neighbours->HasInboxItem = true;
  EXPECT_TRUE(handler->TryExecuteAction());
  neighbours->HasInboxItem = false;
  deals->HasDeals = true;
  EXPECT_TRUE(handler->TryExecuteAction());
  // The shown CRM stays current during the turns of the inbox and the deals. Only the turn that
  // finds nothing to open clears it.
  EXPECT_EQ(model.Crm().Value(), waiting);
  deals->HasDeals = false;
  EXPECT_FALSE(handler->TryExecuteAction());
  EXPECT_EQ(model.Crm().Value(), nullptr);

  // One that arrives now opens at once, and so does a banner that the player opens again.
  const auto banner = Crm("b", R"("type": "in_lobby_image_special_offer_banner")", R"("coins")");
  model.ShowBannerCrm(banner);
  model.ShowBannerCrm(banner);
  EXPECT_EQ(banner->Reports, "shown+ closed+ shown+") << "the second popup replaces the first";
  const auto tile = Tile("c");
  model.SetTileCrm(tile);
  EXPECT_FALSE(handler->TryExecuteAction());
  EXPECT_EQ(tile->Reports, "") << "it has no popup";

  // The count must still be 1 after the next turn: the handler claims that turn without asking for
  // the same popup twice.
  service->Deliver(Crm("e", R"("type": "variable_crm")", R"("product")"));
  EXPECT_TRUE(handler->TryExecuteAction());
  EXPECT_EQ(std::ranges::count(neighbours->Calls, "variable"), 1) << "its popup is still loading";

  handler->Disable();
  EXPECT_FALSE(service->IsEnabled());
  const auto late = Popup("d");
  service->Deliver(late);
  EXPECT_EQ(late->Reports, "");
}

}  // namespace
}  // namespace qs::crm

/*
 * Tests the views that offer an item's targets: which view an item gets, what a press selects, and
 * what the client does once the backend has answered. Show creates the view through the real
 * provider inside a small host and counts its clicks and its requests to close. React then plays
 * the part of the host when the answer arrives, and returns the ids of the targets that were
 * reacted to. The index of the chosen target, the product sold and the reaction must agree, so
 * most tests follow one choice through these three.
 */
#include "api/payments/records.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/features/crm/variable/variable_crm_product_information_data.h"
#include "client/features/inbox/crm_inbox_payload.h"
#include "client/features/inbox/screens/test/inbox_screens_fixture.h"
#include "client/features/inbox/screens/ui/crm_inbox_catalog_presenter.h"
#include "client/features/inbox/screens/ui/crm_inbox_sub_view_provider.h"
#include "client/features/inbox/screens/ui/crm_inbox_variable_catalog_presenter.h"
#include "client/features/shop/catalog_product_information_data.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "engine/assets/asset_field.h"

namespace qs::inbox {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Hosts an item's view as the menu and the popup do.
class Host final : public views::RootView {
 public:
  Asset<CrmInboxSubViewProvider> Provider{"_provider"};
};

// Builds a target made of several others. The second argument is put in front of "targets" as it
// is, so it must end with a comma: Several("A") gives {"type": "multiple", "targets": [A]}.
std::string Several(const std::string& targets, const std::string& more = "") {
  return R"({"type": "multiple", )" + more + R"("targets": [)" + targets + "]}";
}
std::string Choice(const std::string& targets) { return Several(targets, R"("target_to_award": "user_choice", )"); }

// With an orb, so that the player can compare the products.
std::string Product(int targetId, const std::string& productId) {
  return R"({"type": "product", "target_id": )" + std::to_string(targetId) +
         R"(, "catalogs": [{"type": "crm", "products": [{"product_id": ")" + productId +
         R"(", "awards": [{"type": "reward_pack", "award_data": {"reward_pack_id": 1}}]}]}]})";
}

class InboxOptions : public InboxScreensFixture {
 protected:
  InboxOptions() {
    Container& container = _stage.Container();
    // The recording manager goes to the two catalog presenters alone, which open the product
    // information. The rest of the stage keeps its own manager, which is needed to open the host.
    container.Instance(_views).As<views::IQuellstarViewManager>().OnlyInto<CrmInboxCatalogPresenter>();
    container.Instance(_views).As<views::IQuellstarViewManager>().OnlyInto<CrmInboxVariableCatalogPresenter>();
  }

  // Creates the view for the item and returns it, or null when the provider has none or when it is
  // not of the type asked for.
  template <class View = CrmInboxSubView>
  View* Show(const ItemPtr& item) {
    // The host is opened once and reused by later calls. Its presenter and its template must be
    // registered first, and it borrows the asset path of the lobby.
    if (!_host) {
      const auto& lobby = views::ViewDefinitions::Lobby;
      _stage.Presenters().Bind<Host, views::BasePresenter<Host>>();
      _stage.Bundles().Add(lobby->LandscapeAssetPath, GrowTemplate<Host>());
      _host = &_stage.OpenView<Host>(lobby);
    }
    _item = item;
    // The counters start again with each item, so the numbers in a test count from its latest
    // Show.
    _clicks = _closings = 0;
    auto* view = _host->Provider->CreateCrmInboxSubview(*item, _host->Owner());
    if (!view) return nullptr;
    view->SetUpView(item, _pictures->GetCachedTexture(item->Picture), [this] { ++_clicks; });
    // Subscribed before the view joins the host, so that a request to close made while joining is
    // counted too.
    view->CloseInboxRequested += [this] { ++_closings; };
    _host->AddSubView(*view);
    _shown = view;
    return dynamic_cast<View*>(view);
  }
  // Looks under Container only, so that other buttons of the view, such as the one for the product
  // information, do not shift the indices.
  static std::vector<Button*> OptionsOf(const CrmInboxMultiTargetView& view) {
    return view.Container->Owner().GetAllInChildren<Button>();
  }
  // The targets to which the client reacts after the click.
  std::vector<std::string> React() {
    _reactions->Log.clear();
    _reactions->Payloads.clear();
    _shown->CrmItemClickedResponseReceived(_item);
    return _reactions->Log;
  }

  const std::shared_ptr<views::RecordingViewManager> _views = Make<views::RecordingViewManager>();
  Handle<Host> _host;
  Handle<CrmInboxSubView> _shown;
  ItemPtr _item;
  int _clicks = 0;
  int _closings = 0;
};

TEST_F(InboxOptions, PicksTheViewThatSuitsTheTarget) {
  const std::string coins = R"({"type": "coins"})";
  const std::string orb = R"({"type": "reward_pack"})";
  // Component types are compared by address, with null for an item that gets no view. The delivery
  // matters as well as the target: a blank target has no view as an image popup, but gets the
  // variable catalog as "tile_variable_crm". A product catalog needs at least one entry in
  // "catalogs", even an empty one, to get the catalog view.
  const struct {
    std::string Target;
    const ComponentType* View;
    const char* Delivery = "image_popup";
  } cases[] = {
      {coins, &ComponentType::Of<CrmInboxRewardView>()},
      {Several(coins + "," + orb), &ComponentType::Of<CrmInboxRewardView>()},
      {Choice(coins + "," + orb), &ComponentType::Of<CrmInboxGeneralView>()},
      {Several(coins + R"(, {"type": "game"})"), &ComponentType::Of<CrmInboxGeneralView>()},
      {Several(coins + "," + Product(1, "a")), &ComponentType::Of<CrmInboxCatalogView>()},
      {Product(1, "a"), &ComponentType::Of<CrmInboxCatalogView>()},
      {R"({"type": "url"})", &ComponentType::Of<CrmInboxGeneralView>()},
      {R"({"type": "product_catalog"})", &ComponentType::Of<CrmInboxGeneralView>()},
      {R"({"type": "product_catalog", "catalogs": [{}]})", &ComponentType::Of<CrmInboxCatalogView>()},
      {R"({"type": "blank"})", nullptr},
      {R"({"type": "blank"})", &ComponentType::Of<CrmInboxVariableCatalogView>(), "tile_variable_crm"},
  };
  for (const auto& each : cases) {
    const auto* view = Show(Make<FakeInboxItem>(1, each.Target, each.Delivery));
    EXPECT_EQ(view ? &view->GetComponentType() : nullptr, each.View) << each.Target;
  }
}

TEST_F(InboxOptions, ReactsToTheChosenTargetAndClosesTheInbox) {
  auto* view = Show<CrmInboxGeneralView>(
      Make<FakeInboxItem>(1, Choice(R"({"type": "game", "target_id": 1}, {"type": "coins", "target_id": 2},
                                       {"type": "game_ui", "target_id": 3})")));
  ASSERT_EQ(OptionsOf(*view).size(), 3u);
  OptionsOf(*view)[1]->Click();
  // The second button has index 1 and stands for the target with id 2, which is the one that React
  // must return.
  EXPECT_EQ(_item->ChosenIndex, 1);
  EXPECT_EQ(_clicks, 1);
  EXPECT_THAT(React(), ElementsAre("2"));
  EXPECT_EQ(_closings, 0) << "the coins fly inside the inbox";
  // The same reward now asks for the view to be closed, because the item is being offered outside
  // the inbox.
  _outside->IsOffering = true;
  React();
  EXPECT_EQ(_closings, 1);
  OptionsOf(*view)[2]->Click();
  React();
  EXPECT_EQ(_closings, 2) << "closed once, before the other screen opens";
  // There are three targets, so 9 is out of range. The answer is then ignored rather than leading
  // to a wrong reaction.
  _item->ChosenIndex = 9;
  EXPECT_THAT(React(), IsEmpty());

  view = Show<CrmInboxGeneralView>(Make<FakeInboxItem>(2, R"({"type": "display_ad", "placement_name": "inbox"})"));
  _item->IsUsedUp = true;
  OptionsOf(*view).at(0)->Click();
  React();
  // The placement comes from the target's JSON and the offer id from the item; the reaction needs
  // both in its payload.
  EXPECT_EQ(_reactions->Payloads.at(0).PlacementName, "inbox");
  EXPECT_EQ(_reactions->Payloads.at(0).CrmOfferId, "offer-2");
  EXPECT_EQ(_closings, 1);
  EXPECT_THAT(Calls(), ElementsAre("remove 2"));
}

TEST_F(InboxOptions, EndsTheItemWhenAReactionLeadsElsewhere) {
  Show(Make<FakeInboxItem>(1, Several(R"({"type": "game_ui"}, {"type": "coins"})", R"("target_to_award": "all", )")));
  // Keeps the first reaction open, so that the request to close can come from the redirect alone
  // and not from the end of the reactions.
  _reactions->Held.emplace();
  React();
  EXPECT_EQ(_closings, 0);
  _reactions->Redirected();
  EXPECT_EQ(_closings, 1);
}

TEST_F(InboxOptions, SellsTheChosenProductOfACatalog) {
  auto* view = Show<CrmInboxCatalogView>(Make<FakeInboxItem>(1, R"({"type": "product", "target_id": 5, "catalogs": [
      {"type": "upsale", "products": [{"product_id": "more"}]},
      {"type": "crm", "products": [{"product_id": "a"}, {"product_id": "b"}, {"product_id": "c"}]}]})"));
  _item->IsUsedUp = true;
  // These products have no awards, so there is no product information to open and the button is
  // hidden.
  EXPECT_FALSE(view->BundleOddsInfoButton->Owner().IsActive());
  // Three options and not four: the products of the "crm" catalog are for sale, while the "upsale"
  // catalog travels along in the payload of the purchase.
  ASSERT_EQ(OptionsOf(*view).size(), 3u);
  OptionsOf(*view)[2]->Click();
  EXPECT_EQ(_clicks, 1);
  EXPECT_THAT(React(), ElementsAre("5"));
  const auto& bought = *_reactions->Payloads.at(0).StoreProduct;
  EXPECT_EQ(bought.Product->ProductId, "c");
  EXPECT_EQ(bought.UpsaleCatalog->Type, "upsale");
  EXPECT_EQ(bought.OfferId, "offer-1");
  EXPECT_THAT(Calls(), ElementsAre("remove 1"));
  EXPECT_EQ(_closings, 1);
}

// The click must name the product's target, or the backend gives something else.
TEST_F(InboxOptions, BuysFromTheProductInformationWhatThePlayerChose) {
  auto* view = Show<CrmInboxCatalogView>(Make<FakeInboxItem>(
      1, Choice(R"({"type": "coins", "target_id": 1}, )" + Product(2, "a") + "," + Product(3, "b"))));
  EXPECT_EQ(OptionsOf(*view).size(), 3u);
  view->BundleOddsInfoButton->Click();
  // A payload is read back by the type it was stored under, here a pointer to the base class, and
  // has to be cast to the derived class afterwards.
  const auto data = std::dynamic_pointer_cast<shop::CrmInboxCatalogProductInformationData>(
      _views->PayloadAs<std::shared_ptr<shop::CatalogProductInformationData>>());
  // The coins are not a product and are left out, so product indices are one lower than target
  // indices. The loop relies on there being two.
  ASSERT_EQ(data->CatalogProducts.size(), 2u);
  for (int i = 0; i < 2; ++i) {
    // For i = 0 this is product "a" at target index 1, with target id 2; for i = 1 it is product
    // "b" at index 2, with id 3.
    data->CrmPayload->ClickCrm(data->CatalogProducts[i].Product->ProductId, i);
    EXPECT_EQ(_item->ChosenIndex, i + 1);
    EXPECT_EQ(_clicks, i + 1);
    EXPECT_THAT(React(), ElementsAre(std::to_string(i + 2)));
    EXPECT_EQ(_reactions->Payloads.at(0).StoreProduct->Product->ProductId, i == 0 ? "a" : "b");
  }
}

TEST_F(InboxOptions, SellsOneProductForATap) {
  const std::string targets = R"({"type": "coins", "target_id": 1}, )" + Product(2, "a") + "," + Product(3, "b");
  auto* catalog = Show<CrmInboxCatalogView>(Make<FakeInboxItem>(1, Several(targets)));
  OptionsOf(*catalog).at(0)->Click();
  // The player does not choose among the targets here, so the coins come along, but a tap still
  // leads to one product and not both. In this catalog that is target 3; the variable catalog
  // below gives target 2 for its first option.
  EXPECT_THAT(React(), ElementsAre("1", "3"));

  // The variable catalog takes its products from the CRM products model, so they must be in the
  // fake before the view is shown.
  for (const char* id : {"a", "b"}) {
    auto product = std::make_shared<crm::VariableCrmStoreProduct>();
    product->Product = api::Read<api::payments::Product>(R"({"product_id": ")" + std::string(id) + "\"}");
    _neighbours->Products.push_back(std::move(product));
  }
  auto* variable = Show<CrmInboxVariableCatalogView>(Make<FakeInboxItem>(1, Several(targets), "variable_crm"));
  variable->OptionClicked(0);
  EXPECT_THAT(React(), ElementsAre("1", "2"));
}

TEST_F(InboxOptions, SellsTheProductsOfAVariableCrm) {
  const auto add = [&](const char* id, int targetIndex) {
    auto product = std::make_shared<crm::VariableCrmStoreProduct>();
    product->TargetIndex = targetIndex;
    product->Product = api::Read<api::payments::Product>(R"({"product_id": ")" + std::string(id) + "\"}");
    _neighbours->Products.push_back(std::move(product));
  };
  // Shares target index 0 with "a" but belongs to neither target. It shifts the positions, so a
  // choice made by position in this list would pick the wrong product.
  add("other", 0);
  add("a", 0);
  add("b", 1);
  // Turns local pricing on and keeps the prices pending, so the view starts with its content
  // hidden.
  _neighbours->LocalPrices.emplace();
  auto* view = Show<CrmInboxVariableCatalogView>(
      Make<FakeInboxItem>(1, Choice(Product(5, "a") + "," + Product(6, "b")), "variable_crm"));
  _item->IsUsedUp = true;
  EXPECT_FALSE(view->MainContainer->IsActive());
  // A failed price request must not block the sale: the content appears all the same.
  _neighbours->LocalPrices->TrySetException(std::make_exception_ptr(Exception("no store")));
  EXPECT_TRUE(view->MainContainer->IsActive());

  view->ProductsInformationClicked();
  const auto data = _views->PayloadAs<std::shared_ptr<crm::VariableCrmProductInformationData>>();
  EXPECT_EQ(_views->Opened->LayerId, "PopupsUpper");
  // The id decides and not the index beside it. "b" has target index 1, so the choice becomes 1
  // and the reaction goes to target 6, although 0 was passed.
  data->InboxPayload->ClickCrm("b", 0);
  EXPECT_EQ(_item->ChosenIndex, 1);
  EXPECT_EQ(_clicks, 1);
  EXPECT_THAT(React(), ElementsAre("6"));
  EXPECT_EQ(_reactions->Payloads.at(0).StoreProduct->Product->ProductId, "b");
  EXPECT_THAT(Calls(), ElementsAre("remove 1"));
  EXPECT_EQ(_closings, 1);
}

}  // namespace
}  // namespace qs::inbox

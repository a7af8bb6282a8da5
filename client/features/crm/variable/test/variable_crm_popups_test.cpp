/*
 * Checks what the buttons of the two popups start: the offer itself and the comparison of its
 * products. The views are opened with a payload made here, without ShowCrm, while the products
 * still come from the real model. Purchases, checkouts and clicks end in the shared list of calls,
 * whose order is part of what is expected. Whether a view has closed is seen from a Handle, which
 * turns false once the view is gone.
 */
#include "client/features/crm/variable/test/variable_crm_test.h"
#include "client/features/crm/variable/ui/variable_crm_product_information_presenter.h"
#include "client/features/crm/variable/ui/variable_multi_target_crm_presenter.h"
#include "client/features/inbox/crm_inbox_payload.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"

namespace qs::crm {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;
using Item = shop::CatalogProductRewardInfoView;

// Stands for an offer opened from the inbox and notes a click as product and position, such as "b
// at 1".
struct InboxItem final : inbox::ICrmInboxPayload {
  void ClickCrm(const std::string& productId, int index) override {
    Clicks.push_back(productId + " at " + std::to_string(index));
  }
  std::vector<std::string> Clicks;
};

class VariableCrmPopupsTest : public VariableCrmTest {
 protected:
  // The target must be one that the model can sell, since the optional result is dereferenced
  // unchecked.
  VariableMultiTargetCrmView& OpenPopup(const std::string& target) {
    const auto offer = Offer(target);
    auto products = *Model().TryGetCrmStoreProducts(*offer->CrmItem()->Crm());
    return _stage.OpenView<VariableMultiTargetCrmView>(
        ViewDefinitions::VariableCatalogCrm,
        {.Payload = views::Payload(VariableCrmPayload{offer, std::move(products)})});
  }
  // Needs a target with an orb, because the button is inactive without one. The new view is looked
  // up on its layer, as the click does not return it.
  VariableCrmProductInformationView& Compare(VariableMultiTargetCrmView& popup) {
    popup.BundleOddsInfoButton->Click();
    const auto find = [&] {
      return dynamic_cast<VariableCrmProductInformationView*>(
          _stage.Layers().GetLayer(ViewDefinitions::VariableCrmProductInformationView->LayerId).CurrentView());
    };
    _stage.WaitUntil([&] { return find() != nullptr; });
    return *find();
  }
};

TEST_F(VariableCrmPopupsTest, BuysAndCloses) {
  const std::string inWebStore = R"(, "additional_information": [{"name": "checkout", "value": "appcharge"}])";
  // An unfinished purchase turns a payment into a mere dismissal, but does not hold up a checkout
  // in the web store.
  const struct {
    bool HasUnfinishedPurchase;
    std::string Target;
    std::vector<std::string> Calls;
  } cases[] = {
      {false, ProductTarget(Catalog("crm", {"a", "b"})), {"pay b logged and leave", "click", "go to the end location"}},
      {true, ProductTarget(Catalog("crm", {"a", "b"})), {"dismiss"}},
      {true,
       ProductTarget(Catalog("crm", {"a", "b"}), 0, inWebStore),
       {"check out b", "click", "go to the end location"}},
  };
  for (const auto& each : cases) {
    _others->HasUnfinishedPurchase = each.HasUnfinishedPurchase;
    // Starts as true in all cases, so that the dismissal can be seen to set it back to false while
    // the purchases leave it alone.
    _others->SetResumptionAttempted(true);
    auto& view = OpenPopup(each.Target);
    const Handle opened = &view;
    EXPECT_FALSE(view.BundleOddsInfoButton->Owner().IsActive()) << "without an orb";
    // The second tile, so product b: a popup that mixed up its indices would sell a.
    view.Owner().GetAllInChildren<VariableCatalogCrmTileView>().at(1)->PurchaseButton->Click();
    EXPECT_EQ(TakeCalls(), each.Calls);
    EXPECT_EQ(_others->ResumptionAttempted(), each.Calls.back() != "dismiss");
    _stage.WaitUntil([&] { return !opened; });
  }
}

TEST_F(VariableCrmPopupsTest, ExplainsABonusThatAProductBrings) {
  for (const bool hasBonus : {false, true}) {
    // Without the bonus the list of awards stays empty, and the ordinary disclaimer takes the
    // place of the one about the bonus.
    const std::string award = hasBonus ? R"({"type": "extra_zarnel_bonus", "award_data": {"amount": 3}})" : "";
    auto& view =
        OpenPopup(ProductTarget(R"({"type": "crm", "products": [{"product_id": "a", "awards": [)" + award + "]}]}"));
    EXPECT_EQ(view.LegalDisclaimerWithBonusReady->IsActive(), hasBonus);
    EXPECT_EQ(view.LegalDisclaimer->IsActive(), !hasBonus);
  }
}

TEST_F(VariableCrmPopupsTest, ComparesAndBuysWhatHasAnOrb) {
  const std::string catalog = Catalog("crm", {"a"});
  const std::string inWebStore = R"(, "additional_information": [{"name": "checkout", "value": "appcharge"}])";
  const std::string target = R"({"type": "multiple", "targets": [)" + ProductTarget(catalog, 7) + "," +
                             ProductTarget(Catalog("crm", {"b"}), 7, inWebStore) + "]}";
  // The comparison pays without logging the success and clears in every case, hence "pay a and
  // leave always", where the offer's own button gives "pay b logged and leave".
  const std::vector<std::string> calls[] = {{"pay a and leave always", "click"}, {"check out b", "click"}};
  for (const int index : {0, 1}) {
    auto& popup = OpenPopup(target);
    const Handle offer = &popup;
    auto& view = Compare(popup);
    const Handle comparison = &view;
    // Both products carry pack 7, yet there is one request that names it once.
    EXPECT_THAT(std::exchange(_api->Sent, {}), ElementsAre(ElementsAre(7)));
    Answer(Pack(7, "gold", ""));
    const auto items = view.Owner().GetAllInChildren<Item>();
    ASSERT_EQ(items.size(), 2u);
    for (const auto* each : items) {
      EXPECT_EQ(each->Owner().GetAllInChildren<rewards::RewardPackDropRatesItemInfoView>().size(), 1u);
      EXPECT_EQ(each->PriceText->GetText(), "$4.50");
    }
    items[index]->BuyButton->Click();
    EXPECT_EQ(TakeCalls(), calls[index]);
    _stage.WaitUntil([&] { return !comparison; });
    // Time enough for the offer to close as well, so that the next check does not pass merely
    // because it came too early.
    _stage.Step(30);
    // After a payment only the comparison closes. After a checkout in the web store the offer
    // closes too.
    EXPECT_EQ(static_cast<bool>(offer), index == 0) << "the payment runs over the offer";
  }
}

TEST_F(VariableCrmPopupsTest, LeavesAPurchaseToTheInbox) {
  const auto item = std::make_shared<InboxItem>();
  const auto data = std::make_shared<VariableCrmProductInformationData>();
  data->Products =
      *Model().TryGetCrmStoreProducts(*Offer(ProductTarget(Catalog("crm", {"a", "b"}), 7))->CrmItem()->Crm());
  // With an inbox payload the view hands the purchase over: the item gets the click, and neither
  // payment nor checkout is started here.
  data->InboxPayload = item;
  auto& view = _stage.OpenView<VariableCrmProductInformationView>(ViewDefinitions::VariableCrmProductInformationView,
                                                                  {.Payload = views::Payload(data)});
  Answer(Pack(7, "gold", ""));
  const Handle opened = &view;
  view.Owner().GetAllInChildren<Item>().at(1)->BuyButton->Click();
  _stage.WaitUntil([&] { return !opened; });
  EXPECT_THAT(item->Clicks, ElementsAre("b at 1"));
  EXPECT_THAT(TakeCalls(), IsEmpty());
}

}  // namespace
}  // namespace qs::crm

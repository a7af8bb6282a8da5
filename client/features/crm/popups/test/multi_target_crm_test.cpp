/*
 * Drives the CRM popups on a view stage and compares the exact order of the calls that the
 * features around them receive. A test writes a target as JSON with the helpers below, opens a
 * popup for it, taps or clicks, and then takes the recorded calls. Taking them empties the record,
 * so a check covers what has happened since the last one. Tests that run a table of cases share
 * one stage between them, which is why they clear the popup layer or wait before the next case.
 */
#include "base/text.h"
#include "client/features/crm/popups/test/popups_fixture.h"
#include "client/features/shop/catalog_product_information_data.h"

namespace qs::crm {
namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;
using views::ViewDefinitions;

// Awards with a reward pack make a product an orb for these tests. The odds button is expected to
// depend on them.
constexpr const char* kOrb = R"([{"type": "reward_pack", "award_data": {"asset_id": "reward_pack_gold"}}])";

// Product("p1") gives {"product_id": "p1", "awards": []}. The texts are pasted in as they are, so
// the awards must already be valid JSON.
std::string Product(const std::string& id, const std::string& awards = "[]") {
  return R"({"product_id": ")" + id + R"(", "awards": )" + awards + "}";
}
std::string CatalogOf(const std::vector<std::string>& products, const std::string& type = "crm") {
  return R"({"type": ")" + type + R"(", "products": [)" + Join(products, ", ") + "]}";
}
// The rest holds further JSON members without a leading comma. The comma is added only if there is
// a rest, since TargetOf("blank", 1) must end right after the id: {"type": "blank", "target_id":
// 1}.
std::string TargetOf(const std::string& type, int id, const std::string& rest = "") {
  return R"({"type": ")" + type + R"(", "target_id": )" + std::to_string(id) + (rest.empty() ? "" : ", " + rest) + "}";
}
std::string Selling(const std::string& type, int id, const std::vector<std::string>& catalogs) {
  return TargetOf(type, id, R"("catalogs": [)" + Join(catalogs, ", ") + "]");
}
// The outer target has the id 9, which no inner target here uses. A 9 in a recorded call would
// therefore mean that the outer target was taken instead of the chosen one.
std::string Multiple(const std::string& instruction, const std::vector<std::string>& targets) {
  return TargetOf("multiple", 9,
                  R"("target_to_award": ")" + instruction + R"(", "targets": [)" + Join(targets, ", ") + "]");
}

class MultiTargetCrmTest : public PopupsFixture {
 protected:
  // Looks into the ordinary container only. Options that the portrait view has put into its wide
  // container are not found here.
  static std::vector<Button*> OptionsOf(const MultiTargetCrmView& view) {
    return view.OptionContainer->GetAllInChildren<Button>();
  }
};

TEST_F(MultiTargetCrmTest, ReportsAClickAndThenDoesWhatTheTargetSays) {
  // The upsale catalogue stands first on purpose: the purchase must still take p1, the first
  // product of the "crm" catalogue.
  const std::string offer = R"("catalogs": [{"type": "upsale", "products": [{"product_id": "more"}]},
      {"type": "crm", "products": [{"product_id": "p1"}, {"product_id": "p2"}]}])";
  // The calls listed here follow "click" and "end location", which are expected in each case. A
  // product target with nothing to sell in a "crm" catalogue just lets the popup leave.
  struct {
    std::string Target;
    std::vector<std::string> Calls;
  } const cases[] = {
      {TargetOf("blank", 1), {"leave"}},
      {TargetOf("url", 1, R"("target_url": "https://a.test")"), {"leave", "go to 1 of offer"}},
      {TargetOf("game_ui", 1), {"leave", "go to 1 of offer"}},
      {TargetOf("product", 1, offer), {"buy p1 of offer", "leave", "then nowhere", "pay"}},
      {TargetOf("product_catalog", 1, offer), {"buy p1 of offer", "leave", "then nowhere", "pay"}},
      {Selling("product", 1, {CatalogOf({Product("p1")}, "upsale")}), {"leave"}},
      {Selling("product", 1, {CatalogOf({})}), {"leave"}},
      {TargetOf("product", 1, offer + R"(, "additional_information": [{"name": "checkout", "value": "appcharge"}])"),
       {"check out p1", "leave"}},
      {TargetOf("display_ad", 1, R"("placement_name": "lobby")"), {"ad in lobby"}},
      {TargetOf("idfa_permission", 1), {"ask for tracking"}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Target);
    auto& view = Open(ViewDefinitions::MultiTargetCrm, Crm(each.Target));
    // Position 0 means that the name of the recording starts with this text. An empty name, as
    // after a stop, would fail.
    EXPECT_EQ(_neighbours->Recording.find("QS_Crm_Shown offer "), 0u);
    _stage.Tap(view.ImageButton);
    std::vector<std::string> expected{"click", "end location"};
    expected.insert(expected.end(), each.Calls.begin(), each.Calls.end());
    EXPECT_THAT(TakeCalls(), ElementsAreArray(expected));
    // The ad and the tracking question record no "leave", so their popups are still open here and
    // would otherwise lie under the next case.
    _stage.Layers().GetLayer("Popups").ClearLayer();
  }
}

// The click should request game 7 only if another game is open. With game 7 open the request stays
// empty, with game 8 open it becomes 7.
TEST_F(MultiTargetCrmTest, LeadsToTheGameOfItsEndLocation) {
  const std::string location = R"("end_location": {"type": "game", "game_id": 7})";
  for (const int openGame : {7, 8}) {
    _neighbours->OpenGame = openGame;
    // Emptied, so that a value found below can only come from the tap of this round.
    _neighbours->RequestedGame.Set({});
    _stage.Tap(Open(ViewDefinitions::MultiTargetCrm, Crm(TargetOf("blank", 1, location))).ImageButton);
    EXPECT_EQ(_neighbours->RequestedGame.Value(), openGame == 7 ? std::nullopt : std::optional(7));
    _stage.Wait(1);
  }
}

TEST_F(MultiTargetCrmTest, LetsThePlayerChoose) {
  const std::string first = Selling("product", 1, {CatalogOf({Product("p1")})});
  const std::string second = Selling("product_catalog", 2, {CatalogOf({Product("p2")})});
  const std::string screen = TargetOf("game_ui", 3);
  // A single game_ui target among products is not offered as an option. It becomes the place to go
  // after the purchase: in the first case three targets give two options, and buying p2 ends with
  // "then 3". With two such screens, or with a blank target beside it, all three targets are
  // options.
  struct {
    std::vector<std::string> Targets;
    std::size_t Options;
    int Chosen;
    // The first entry is the target id that the click reports, the others are the calls after "end
    // location".
    std::vector<std::string> Calls;
  } const cases[] = {
      {{screen, first, second}, 2, 1, {"2", "buy p2 of offer", "leave", "then 3", "pay"}},
      {{first, second, screen}, 2, 0, {"1", "buy p1 of offer", "leave", "then 3", "pay"}},
      {{first, screen, screen}, 3, 1, {"3", "leave", "go to 3 of offer"}},
      {{first, TargetOf("blank", 4), screen}, 3, 0, {"1", "buy p1 of offer", "leave", "then nowhere", "pay"}},
      {{screen}, 1, 0, {"3", "leave", "go to 3 of offer"}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(Join(each.Targets, " "));
    auto& view = Open(ViewDefinitions::MultiTargetCrm, Crm(Multiple("user_choice", each.Targets)));
    const auto options = OptionsOf(view);
    ASSERT_EQ(options.size(), each.Options);
    options[each.Chosen]->Click();
    // For the first case this gives "click argument_type=target_id argument_change=2", because
    // option 1 is the target with the id 2.
    std::vector<std::string> expected{"click argument_type=target_id argument_change=" + each.Calls.front(),
                                      "end location"};
    expected.insert(expected.end(), each.Calls.begin() + 1, each.Calls.end());
    EXPECT_THAT(TakeCalls(), ElementsAreArray(expected));
    _stage.Wait(1);
  }
}

TEST_F(MultiTargetCrmTest, PutsManyOptionsIntoTheWideContainer) {
  for (const int count : {1, 2, 3}) {
    const std::vector<std::string> targets(count, TargetOf("coins", 1));
    auto& view = Open(ViewDefinitions::MultiTargetCrmPortrait, Crm(Multiple("user_choice", targets)));
    // The cast to a reference throws if the portrait definition opens another type of view, so the
    // test fails instead of reading a wrong one.
    const auto& wide = dynamic_cast<MultiTargetCrmViewPortrait&>(view).WideOptionContainer;
    // Two options still fit the ordinary container. With three, all of them move: 0 here and 3 in
    // the wide one.
    EXPECT_EQ(OptionsOf(view).size(), count > 2 ? 0u : count);
    EXPECT_EQ(wide->GetAllInChildren<Button>().size(), count > 2 ? count : 0u);
  }
}

TEST_F(MultiTargetCrmTest, IsDismissedAsTheCrmAllows) {
  // The flag for the close button only binds an image popup. A tile can be dismissed even though
  // its flag is false.
  struct {
    std::string Method;
    bool CanDismiss;
  } const cases[] = {
      {R"("type": "image_popup", "show_close_button": true)", true},
      {R"("type": "image_popup", "show_close_button": false)", false},
      {R"("type": "image_tile", "show_close_button": false)", true},
  };
  for (const auto& each : cases) {
    for (const bool usesBackKey : {true, false}) {
      SCOPED_TRACE(each.Method);
      // A popup that refuses to be dismissed is left over from the round before. The calls that
      // its removal causes are dropped when Open empties the record.
      _stage.Layers().GetLayer("Popups").ClearLayer();
      _stage.Step(2);
      auto& view = Open(ViewDefinitions::MultiTargetCrm, Crm(TargetOf("blank", 1), each.Method));
      EXPECT_EQ(view.CloseButton->Owner().IsActive(), each.CanDismiss);
      if (usesBackKey) {
        view.OnBackButtonPressed();
        // The second press comes while the popup is already leaving and must not record another
        // dismissal.
        view.OnBackButtonPressed();
      } else if (each.CanDismiss) {
        _stage.Tap(view.CloseButton);
      } else {
        // There is no visible button to tap, so the round with the back key covers this case.
        continue;
      }
      if (each.CanDismiss) {
        EXPECT_THAT(TakeCalls(), ElementsAre("dismiss", "clear", "leave"));
        _stage.WaitUntil([&] { return !IsOpen(ViewDefinitions::MultiTargetCrm); });
        // Empty again, which shows that the recording begun on opening was stopped with the popup.
        EXPECT_EQ(_neighbours->Recording, "");
      } else {
        EXPECT_THAT(TakeCalls(), IsEmpty());
      }
    }
  }

  // The type of the item decides whether a dismissal fetches the allocated items first. It is
  // expected for the purchase multiplier and not for the free spins.
  const auto bonus = [](const std::string& type) {
    return TargetOf("allocated_item", 1, R"("item_info": {"item_type": ")" + type + R"("})");
  };
  Open(ViewDefinitions::MultiTargetCrm, Crm(bonus("coins_purchase_multiplier"), cases[0].Method)).OnBackButtonPressed();
  EXPECT_THAT(TakeCalls(), ElementsAre("fetch items", "dismiss", "clear", "leave"));
  Open(ViewDefinitions::MultiTargetCrm, Crm(bonus("free_spins"), cases[0].Method)).OnBackButtonPressed();
  EXPECT_THAT(TakeCalls(), ElementsAre("dismiss", "clear", "leave"));
}

// While an earlier purchase has to be resumed, choosing a product must dismiss the CRM and ask for
// no purchase processor.
TEST_F(MultiTargetCrmTest, BuysNothingBeforeAnUnfinishedPurchase) {
  _neighbours->MustResume = true;
  _neighbours->SetResumptionAttempted(true);
  const std::string target = Selling("product_catalog", 1, {CatalogOf({Product("p1")})});
  _stage.Tap(Open(ViewDefinitions::MultiTargetCrm, Crm(target)).ImageButton);
  EXPECT_THAT(TakeCalls(), ElementsAre("click", "end location", "dismiss", "clear", "leave"));
  // Was set to true above, so the popup must have reset it to allow another attempt at the
  // resumption.
  EXPECT_FALSE(_neighbours->ResumptionAttempted());

  OptionsOf(Open(ViewDefinitions::CatalogCrm, Crm(target))).at(0)->Click();
  // No "click" here: this popup reports a click after it has started to pay, and it does not get
  // that far.
  EXPECT_THAT(TakeCalls(), ElementsAre("dismiss", "clear", "leave"));
}

TEST_F(MultiTargetCrmTest, SellsEachProductOfACatalog) {
  // Of the two "crm" catalogues the later one is sold, so the options are p1 and p2, and "old"
  // does not appear.
  const std::string target = Selling(
      "product_catalog", 1,
      {CatalogOf({Product("old")}), CatalogOf({Product("more")}, "upsale"), CatalogOf({Product("p1"), Product("p2")})});
  for (const auto* popup : {&ViewDefinitions::CatalogCrm, &ViewDefinitions::CatalogCrmPortrait}) {
    const auto options = OptionsOf(Open(*popup, Crm(target)));
    ASSERT_EQ(options.size(), 2u);
    options[1]->Click();
    // The click is reported after the payment has begun, whereas the popup with a single picture
    // reports it first.
    EXPECT_THAT(TakeCalls(), ElementsAre("buy p2 of offer", "leave", "then nowhere", "pay", "click", "end location"));
    // The upsale catalogue is not offered in the popup but travels with the product that is
    // bought.
    EXPECT_EQ(_neighbours->Bought->UpsaleCatalog->Products->front()->ProductId, "more");
    _stage.Wait(1);
  }

  const auto empty = Crm(Selling("product_catalog", 1, {CatalogOf({Product("more")}, "upsale")}));
  // Opened without the fixture's Open, which returns a view and empties the record. This popup
  // does not stay, and the calls of its end are what the test wants to see.
  _stage.Views().OpenView(ViewDefinitions::CatalogCrm, {.Payload = PayloadOf(empty)});
  _stage.Wait(3);
  EXPECT_FALSE(_stage.Views().HasViewOnLayer("Popups"));
  EXPECT_THAT(TakeCalls(), ElementsAre("dismiss", "clear"));
}

// Opens the popup with the odds instead of showing it.
struct InformationPresenter final : views::BasePresenter<views::RootView>,
                                    views::IPayloadReceiver<std::shared_ptr<shop::CatalogProductInformationData>> {
  void SetPayload(std::shared_ptr<shop::CatalogProductInformationData> data) override {
    // Data of another type leaves a null pointer here.
    Data = std::dynamic_pointer_cast<shop::CrmCatalogProductInformationData>(data);
  }
  // Static, because the stage creates the presenter and the test has no access to that instance.
  static inline std::shared_ptr<shop::CrmCatalogProductInformationData> Data;
};

class InformationView final : public views::RootView {};

TEST_F(MultiTargetCrmTest, ShowsTheOddsOfItsOrbs) {
  _stage.Presenters().Bind<InformationView, InformationPresenter>();
  _stage.Bundles().Add(ViewDefinitions::CatalogProductInformationView->LandscapeAssetPath,
                       GrowTemplate<InformationView>());
  const std::string plain = Selling("product", 1, {CatalogOf({Product("p1")})});
  const std::string orb =
      Selling("product", 2, {CatalogOf({Product("p2", kOrb)}), CatalogOf({Product("u", kOrb)}, "upsale")});
  const std::string catalog = Selling(
      "product_catalog", 3, {CatalogOf({Product("c1"), Product("c2", kOrb)}), CatalogOf({Product("u")}, "upsale")});
  // An orb among the products for sale brings up the odds, and the plain products beside it are
  // compared too: p1 appears along with p2. An orb that is only in the upsale catalogue does not
  // count. A catalogue target within a choice adds none of its products.
  struct {
    const views::CataloguedView& Popup;
    std::string Target;
    bool Sells;
    std::vector<std::string> Compared;  // none if there are no odds
    // The catalogue popup also lists its upsale product u here, though u is not compared. The
    // single product target p2 has an upsale as well, but it is left out.
    std::vector<std::string> ForSale;
  } const cases[] = {
      {ViewDefinitions::MultiTargetCrm, TargetOf("coins", 1), false, {}, {}},
      {ViewDefinitions::MultiTargetCrm, plain, true, {}, {}},
      {ViewDefinitions::MultiTargetCrm,
       Selling("product", 1, {CatalogOf({Product("u", kOrb)}, "upsale")}),
       false,
       {},
       {}},
      {ViewDefinitions::MultiTargetCrm, orb, true, {"p2"}, {"p2"}},
      {ViewDefinitions::MultiTargetCrm,
       Multiple("user_choice", {catalog, plain, orb}),
       true,
       {"p1", "p2"},
       {"p1", "p2"}},
      {ViewDefinitions::CatalogCrm, catalog, true, {"c1", "c2"}, {"c1", "c2", "u"}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Target);
    auto& view = Open(each.Popup, Crm(each.Target));
    EXPECT_EQ(view.OrbPurchaseDisclaimer->IsActive(), each.Sells);
    EXPECT_EQ(view.OddsInfoButton->Owner().IsActive(), !each.Compared.empty());
    // Without odds there is no button to click, and the rest of the loop needs the data that the
    // click delivers.
    if (each.Compared.empty()) continue;
    view.OddsInfoButton->Click();
    _stage.WaitUntil([&] { return IsOpen(ViewDefinitions::CatalogProductInformationView); });
    const auto& data = *InformationPresenter::Data;
    std::vector<std::string> compared;
    for (const auto& product : data.CatalogProducts) compared.push_back(product.Product->ProductId);
    std::vector<std::string> forSale;
    for (const auto& product : data.CrmStoreProducts) forSale.push_back(product->Product->ProductId);
    EXPECT_THAT(compared, ElementsAreArray(each.Compared));
    EXPECT_THAT(forSale, ElementsAreArray(each.ForSale));
    EXPECT_EQ(data.RedirectionSource, shop::CatalogInformationRedirectionSource::Crm);

    // Clicks the CRM as the odds popup would do after a purchase there, using the payload it was
    // given.
    data.CrmPayload->ClickCrm();
    if (data.CloseViewCallback) data.CloseViewCallback();
    _stage.Wait(1);
    // A callback must have closed the CRM popup behind the odds. Where the data has none, that
    // popup is expected to be still open.
    EXPECT_EQ(IsOpen(each.Popup), !data.CloseViewCallback);
    if (data.CloseViewCallback) data.CloseViewCallback();  // of a popup that is gone
    _stage.Layers().GetLayer("PopupsUpper").ClearLayer();
  }
  // Static data outlives the test. Resetting it releases the payload and what the payload holds.
  InformationPresenter::Data = nullptr;
}

TEST_F(MultiTargetCrmTest, HasAnExitWithoutAnythingToChoose) {
  // The close button is switched off, so a popup without any option could otherwise trap the
  // player.
  const std::string method = R"("type": "image_popup", "show_close_button": false)";
  const auto nothing = Crm(Multiple("user_choice", {}), method);
  _stage.Tap(Open(ViewDefinitions::MultiTargetCrm, nothing).ImageButton);
  // Answers the click in place of the backend.
  nothing->ClickReport->Dispatch();
  _stage.WaitUntil([this] { return !_stage.Views().HasViewOnLayer("Popups"); });

  const auto empty = Crm(Selling("product_catalog", 1, {CatalogOf({})}), method);
  _stage.Views().OpenView(ViewDefinitions::CatalogCrm, {.Payload = PayloadOf(empty)});
  _stage.Wait(3);
  EXPECT_FALSE(_stage.Views().HasViewOnLayer("Popups"));
}

// The next CRM waits for this one's end.
TEST_F(MultiTargetCrmTest, CountsAsDismissedIfItIsGoneWithoutADecision) {
  Open(ViewDefinitions::MultiTargetCrm, Crm(TargetOf("blank", 1)));
  Open(ViewDefinitions::CatalogCrm, Crm(Selling("product_catalog", 1, {CatalogOf({Product("p1")})})));
  _stage.Step(2);
  // The first popup is covered and not gone, so it must not be counted as dismissed yet.
  EXPECT_THAT(TakeCalls(), IsEmpty()) << "closing the second popup leads back to the first";
  _stage.Layers().GetLayer("Popups").ClearLayer();
  _stage.Step(2);
  // Clearing the layer removes both popups, and each reports its own end.
  EXPECT_THAT(TakeCalls(), ElementsAre("dismiss", "clear", "dismiss", "clear"));

  _stage.Tap(Open(ViewDefinitions::MultiTargetCrm, Crm(TargetOf("display_ad", 1))).ImageButton);
  // Drops the calls of the tap, so that the check below sees only what the removal causes.
  TakeCalls();
  _stage.Layers().GetLayer("Popups").ClearLayer();
  _stage.Step(2);
  EXPECT_THAT(TakeCalls(), IsEmpty()) << "the click has ended it";
}

TEST_F(MultiTargetCrmTest, ShowsThePictureUntilThePopupIsGone) {
  auto& view = Open(ViewDefinitions::MultiTargetCrm, Crm(TargetOf("display_ad", 1)));
  // A weak pointer, so that the test does not itself keep the picture alive.
  const std::weak_ptr picture = view.Image->GetTexture();
  // The payload of the fixture carries a picture of 40 by 20, hence 2.
  EXPECT_EQ(view.ImageFitter->AspectRatio, 2);
  _stage.Tap(view.ImageButton);
  _stage.Wait(1);
  // The click has been handled but the popup is still on the screen and must not lose its picture.
  EXPECT_FALSE(picture.expired());
  _stage.Layers().GetLayer("Popups").ClearLayer();
  _stage.Step(2);
  EXPECT_TRUE(picture.expired());
}

}  // namespace
}  // namespace qs::crm

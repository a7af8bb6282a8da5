/*
 * Tests the way from a request to open a wheel to the spin, the shop or nothing, and the spins
 * that were paid for but not played. The tests start the real command, change what the fakes hold
 * while it is loading, and let time pass in steps. They then look at the open view, the loading
 * panel and the reported errors. Taking the errors also empties their record, so each check sees
 * what is new since the one before.
 */
#include "api/init/records.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/zarnel/wheel/test/zarnel_wheel_fixture.h"
#include "client/features/zarnel/wheel/ui/zarnel_wheel_payment_resumption_popup.h"

namespace qs::zarnel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

class OpenZarnelWheelTest : public ZarnelWheelFixture {
 protected:
  static constexpr const char* kNewLogic = "new_zarnel_wheel_logic";

  // "spin", "shop" or nothing.
  std::string Opened() {
    if (IsOpen(ViewDefinitions::ZarnelWheelSpinView)) return "spin";
    return IsOpen(ViewDefinitions::ZarnelWheelShop) ? "shop" : "";
  }
  // Settles the held reload as failed. Until a test settles it, the reload stays under way.
  void FailCatalog() { _store->Reload->ReportFail(std::make_exception_ptr(Exception("no catalog"))); }
};

TEST_F(OpenZarnelWheelTest, LeadsToTheSpinOrToItsShop) {
  // Prepare runs after the command has started, so each case is about something that changes
  // during the wait.
  const struct {
    const char* What;
    std::function<void()> Prepare;
    const char* Opens;
    Strings Errors;
  } cases[] = {
      {"the item has just arrived", [this] { _near->Held = {"gold"}; }, "spin", {}},
      {"the player has another wheel's item", [this] { _near->Held = {"silver"}; }, "shop", {}},
      {"nothing sells it", [this] { Sell({"silver"}); }, "", {}},
      {"the device refuses payments", [this] { _store->IsDisabled = true; }, "", {}},
      {"the feature is off", [this] { _flags->Enabled.clear(); }, "", {}},
      {"the items cannot be fetched", [this] { _near->AreItemsLost = true; }, "", {"ERROR_GENERIC"}},
      {"the catalog fails, but was loaded before", [this] { FailCatalog(); }, "shop", {"ERROR_PAYMENT_LOAD_CATALOG"}},
      {"the client restarts", [this] { _stage.Restarts().RestartOccured(); }, "", {}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    // Undoes what the earlier cases changed, so that each begins with both products on sale, no
    // item held and the feature on.
    _near->Held.clear();
    _near->AreItemsLost = _store->IsDisabled = false;
    _flags->Enabled = {"feature_zarnel_wheel"};
    Sell({"gold", "silver"});
    Open("gold");
    EXPECT_TRUE(IsLoading());
    each.Prepare();
    // Nothing may open by 1.9 seconds, and the outcome must be there by 2.9, so the wait has to
    // end in between.
    _stage.Wait(1.9f);
    EXPECT_EQ(Opened(), "") << "the backend may still grant the item";
    _stage.Wait(1);
    EXPECT_EQ(Opened(), each.Opens);
    EXPECT_FALSE(IsLoading());
    EXPECT_EQ(TakeErrors(), each.Errors);
    _stage.Views().CloseCurrentViewOnLayer("Popups");
    // Closing takes time, and a view left over would be taken for the next case's result.
    _stage.WaitUntil([this] { return Opened().empty(); });
  }
}

TEST_F(OpenZarnelWheelTest, WaitsForTheCatalogOfAWheelThatHasItsOwn) {
  _flags->Enabled.insert(kNewLogic);
  for (const bool fails : {false, true}) {
    SCOPED_TRACE(fails);
    // With no product for "gold", the command cannot fall back on an earlier catalog. It is still
    // loading after 3 seconds, when the cases with a loaded catalog are long finished.
    Sell({});
    Open("gold");
    _stage.Wait(3);
    EXPECT_TRUE(IsLoading());
    if (fails) {
      FailCatalog();
    } else {
      // The products have to be in place before the reload is reported as done, because the
      // command goes on from there.
      Sell({"gold"});
      _store->Reload->Dispatch();
    }
    _stage.Wait(1);
    EXPECT_FALSE(IsLoading());
    EXPECT_EQ(Opened(), fails ? "" : "shop");
    EXPECT_EQ(TakeErrors().size(), fails ? 1u : 0u);
    _stage.Views().CloseCurrentViewOnLayer("Popups");
    _stage.WaitUntil([this] { return Opened().empty(); });
  }

  Open("silver");
  EXPECT_FALSE(IsLoading()) << "it has no tag";
}

TEST_F(OpenZarnelWheelTest, IsEnabledWhileAWheelCanBeSold) {
  EXPECT_TRUE(Model().IsZarnelWheelEnabled());
  // The store has no product for "general", yet the wheel counts: being enabled depends on the
  // bonus and on payments being allowed, not on a product.
  Receive(R"([{"type": "item_consume_bonus", "subtype": "general"}])");
  EXPECT_TRUE(Model().IsZarnelWheelEnabled());
  _flags->Enabled.insert(kNewLogic);
  EXPECT_FALSE(Model().IsZarnelWheelEnabled()) << "no wheel has a tag";
  Receive("[]");
  // The flag goes off again to test the other branch, which needs at least one wheel and now finds
  // none.
  _flags->Enabled.erase(kNewLogic);
  EXPECT_FALSE(Model().IsZarnelWheelEnabled());
}

TEST_F(OpenZarnelWheelTest, FindsAPaidSpinAtTheStart) {
  const auto start = [this](const std::string& items) {
    // Publishes initial data with both wheels and the given items, as happens when the client
    // starts.
    Get<network::IDataRouterService>().Publish<api::init::IInitData>(api::Read<api::init::InitData>(
        R"({"bonuses": )" + std::string(kWheels) + R"(, "allocated_items": [)" + items + "]}"));
  };
  // The item belongs to neither wheel, so nothing is pending.
  start(R"({"allocated_item_id": "other"})");
  EXPECT_FALSE(Model().SpinResumptionPending());
  start(R"({"allocated_item_id": "silver"}, {"allocated_item_id": "gold"})");
  EXPECT_TRUE(Model().SpinResumptionPending());
  EXPECT_EQ(Model().ResumptionBonusSubType(), "gold") << "the first wheel, not the first item";
  // Removes "gold", the front of the list, and thereby moves "silver" up.
  Model().PendingSpinShown();
  EXPECT_EQ(Model().ResumptionBonusSubType(), "silver") << "the player has paid for both";
  Model().Reset();
  EXPECT_FALSE(Model().SpinResumptionPending()) << "the next player has not paid for it";
  EXPECT_EQ(Model().ResumptionBonusSubType(), "");

  start(R"({"allocated_item_id": "gold"})");
  // Showing another wheel must leave the paid spin of "gold" pending.
  OpenSpin("silver");
  EXPECT_TRUE(Model().SpinResumptionPending());
  _stage.Views().CloseCurrentViewOnLayer("Popups");
  _stage.Wait(1);
  OpenSpin("gold");
  EXPECT_FALSE(Model().SpinResumptionPending()) << "an offer has led to it first";
}

TEST_F(OpenZarnelWheelTest, ResumesAPaidSpinFromItsPopup) {
  _near->Held = {"gold"};
  // Brings the held item into the model's list, which does not follow Held by itself.
  _near->UpdateAllocatedItems();
  auto& popup = _stage.OpenView<ZarnelWheelPaymentResumptionPopupView>(
      ViewDefinitions::ZarnelWheelPaymentResumptionPopup, {.Payload = views::Payload("gold")});
  _stage.Tap(popup.ProceedButton);
  _stage.WaitUntil([this] { return Opened() == "spin"; });
  _stage.Step(2);
  // The event carries the id of the "gold" bonus, 7, then its subtype, and the popup as the place
  // it came from.
  EXPECT_THAT(TakeEvents(), ElementsAre("zarnel_wheel_spin_shown 7 gold at PaymentResumption"));
}

}  // namespace
}  // namespace qs::zarnel

/*
 * Checks which popup, flow or error follows a purchase, and whether the command leaves the catalog
 * reloads blocked. The command comes from the container and works against fake neighbours, which
 * record its calls and whose state the tests set beforehand. Each test sends results through the
 * fixture's Complete, which also ends the item fetch and lets the popup load before anything is
 * checked.
 */
#include "client/features/store/payment_completion_command.h"

#include <set>

#include "api/runtime/reader.h"
#include "client/features/store/payment_flow/test/payment_flow_fixture.h"

namespace qs::store {
namespace {

using api::payments::BundleItemType;
using api::shared::AllocatedItemType;
using api::shared::AwardType;
using samples::Bought;
using testing::Contains;
using testing::ElementsAre;

class PaymentCompletionTest : public PaymentFlowFixture {
 protected:
  // The last fetch is the one that Execute has just started. It must be dispatched, because an
  // already credited wheel opens nothing until the fetch has ended.
  void Complete(TransactionResult result) {
    command->Execute(Bought(std::move(result)));
    neighbours->ItemFetches.back()->Dispatch();
    if (IsOpen(ViewDefinitions::UpsaleResumptionPopup)) return;
    stage.Step(3);  // one of the popups loads over several frames
  }

  const std::shared_ptr<IPaymentCompletionCommand> command = stage.Container().Resolve<IPaymentCompletionCommand>();
};

// The increase keeps its default values, since the command only looks at whether there is one.
std::shared_ptr<api::shared::IAward> RaisedCoins() {
  auto award = std::make_shared<api::shared::TypedAward<api::shared::LongValue>>();
  award->Type = AwardType::Coins;
  award->AmountIncrease = std::make_shared<api::shared::AmountIncrease>();
  return award;
}

TEST_F(PaymentCompletionTest, ShowsWhatSuitsTheProduct) {
  // Without a valid event the live ops row would end in an error instead of its popup.
  neighbours->Events = {std::make_shared<liveops::LiveOpsActiveEvent>()};
  neighbours->Events[0]->InternalName = "volcano";
  // Used in two rows: in a bundle it makes a progress pack, while as an allocated item it is
  // neither wheel nor golden cases, so nothing opens.
  const auto pack = samples::Item(AllocatedItemType::Token, "mission_pack_payment");
  const auto wheel = samples::Item(AllocatedItemType::BonusUnlock);
  const auto cases = samples::Item(AllocatedItemType::RewardChaseUnlock);
  using V = ViewDefinitions;
  // Pairs of rows differ in one detail to fix the order of the branches, such as a bundle with a
  // piggy bank with and without AlreadyCompleted. The last row, "Coins", shows that an unknown
  // spelling falls back to the general popup.
  const struct {
    TransactionResult Result;
    const views::CataloguedView* Popup;  // null if nothing opens
  } table[] = {
      {{.ProductType = "coins", .AlreadyCompleted = true}, &V::PaymentResumptionAlreadyComplete},
      {{.ProductType = "bundle", .AlreadyCompleted = true, .BundleItems = {BundleItemType::PiggyBanks}},
       &V::PaymentResumptionAlreadyComplete},
      {{.ProductType = "premium_wheel"}, &V::PaymentResumptionAlreadyComplete},
      {{.ProductType = "bundle", .BundleItems = {BundleItemType::Token, BundleItemType::PiggyBanks}},
       &V::PiggyBankPurchaseCompletePopup},
      {{.ProductType = "bundle", .Awards = {samples::Coins(5), pack}}, &V::PaymentResumptionAlreadyComplete},
      {{.ProductType = "bundle", .Awards = {wheel}}, &V::BundlePaymentCompletePopup},
      {{.ProductType = "coins"}, &V::BundlePaymentCompletePopup},
      {{.ProductType = "gems", .AlreadyCompleted = true}, &V::BundlePaymentCompletePopup},
      {{.ProductType = "currency", .AlreadyCompleted = true}, &V::BundlePaymentCompletePopup},
      {{.ProductType = "piggy_bank"}, &V::PiggyBankPurchaseCompletePopup},
      {{.ProductType = "piggy_bank_gems"}, &V::PiggyBankPurchaseCompletePopup},
      {{.ProductType = "piggy_bank_zarnel"}, &V::PiggyBankPurchaseCompletePopup},
      {{.ProductType = "liveops_collectible", .Awards = {samples::EventItems(1)}},
       &V::LiveOpsCollectiblePaymentResumptionComplete},
      {{.ProductType = "allocated_item", .Awards = {wheel}}, &V::ZarnelWheelPaymentResumptionPopup},
      {{.ProductType = "allocated_item", .AlreadyCompleted = true, .Awards = {wheel}},
       &V::PaymentResumptionAlreadyComplete},
      {{.ProductType = "allocated_item", .Awards = {cases}}, nullptr},
      {{.ProductType = "allocated_item", .AlreadyCompleted = true, .Awards = {cases}},
       &V::PaymentResumptionAlreadyComplete},
      {{.ProductType = "allocated_item", .Awards = {pack}}, nullptr},
      {{.ProductType = "drip_package"}, nullptr},
      {{.ProductType = "upsale_wheel", .UpsaleAwards{{}}}, &V::UpsaleResumptionPopup},
      {{.ProductType = "upsale_wheel"}, &V::PaymentCompletePopup},
      {{.ProductType = "Coins"}, &V::PaymentCompletePopup},
  };
  // The other popups and flows never unblock the reloads.
  const std::set<const views::CataloguedView*> unblocking = {&V::PaymentResumptionAlreadyComplete,
                                                             &V::PaymentCompletePopup, &V::BundlePaymentCompletePopup,
                                                             &V::PiggyBankPurchaseCompletePopup};
  for (const auto& each : table) {
    // The distance from the start of the table is the row's index, which names the row in a
    // failure message.
    SCOPED_TRACE(&each - table);
    // Blocked anew for each row, as the previous row may have lifted it.
    reloads->IsBlocked = true;
    Complete(each.Result);
    EXPECT_EQ(Shown(), each.Popup ? (*each.Popup)->ViewId : "");
    // Popups in the set lift the block later on their own, so the command must leave it in place.
    // A null popup is not in the set: the golden cases and mission pack rows that open nothing
    // expect the block to be gone, and the drip package is the exception.
    EXPECT_EQ(reloads->IsBlocked, unblocking.contains(each.Popup) || each.Result.ProductType == "drip_package");
    // Otherwise the popup of this row could be taken for the result of the next one, above all
    // where nothing should open.
    Popups().ClearLayer();
  }
  EXPECT_THAT(neighbours->Calls, Contains("get missions").Times(std::size(table)));
  EXPECT_EQ(neighbours->ItemFetches.size(), std::size(table));
  // Two rows buy golden cases, but the already completed one only shows a popup.
  EXPECT_THAT(neighbours->Calls, Contains("resume golden cases").Times(1));
  EXPECT_THAT(neighbours->Calls, Contains("shop after drip package").Times(1));
}

TEST_F(PaymentCompletionTest, PraisesTheShopPerkOnlyWhileItIsActive) {
  using enum shop::ShopPerkState;
  for (const auto state : {Hidden, Active, ReachTier, NextSeason}) {
    neighbours->Perk.State = state;
    // The plain coins come first and the raised ones second, so the test also proves that the
    // command looks beyond the first award.
    Complete({.ProductType = "coins", .Awards = {samples::Coins(5), RaisedCoins()}});
    EXPECT_EQ(IsOpen(ViewDefinitions::PromotionBundlePaymentCompletePopup), state == Active);
    // Coins without an increase get the ordinary popup even while the perk is active.
    Complete({.ProductType = "coins", .Awards = {samples::Coins(5)}});
    EXPECT_TRUE(IsOpen(ViewDefinitions::BundlePaymentCompletePopup));
  }
}

TEST_F(PaymentCompletionTest, CountsThePiggyBanksStampAndLeavesTheSeason) {
  using enum device::Platform;
  for (const auto phone : {IPad, IPhone, Android, Amazon}) {
    neighbours->Kind = phone;
    // Opened again for each platform, because the purchase before has closed it.
    stage.OpenView(ViewDefinitions::SeasonView);
    Complete({.ProductType = "piggy_bank", .IsResumedPurchase = true});
    EXPECT_FALSE(IsOpen(ViewDefinitions::SeasonView));
  }
  neighbours->Kind = IPad;
  Complete({.ProductType = "piggy_bank"});
  neighbours->Kind = Android;
  Complete({.ProductType = "piggy_bank", .AlreadyCompleted = true, .IsResumedPurchase = true});
  // In order: the resumed purchases on iPad and iPhone count, those on Android and Amazon do not,
  // a purchase on iPad that was not resumed does not, and an already completed one on Android
  // does.
  EXPECT_THAT(stamps->Counted, ElementsAre(true, true, false, false, false, true));
}

TEST_F(PaymentCompletionTest, TellsThePlayerThatAnEventIsOver) {
  neighbours->AreEventsOver = true;
  // Opened directly rather than through PurchasePopups, which therefore does not regard it as
  // still opening and can close it at once.
  stage.OpenView(ViewDefinitions::PaymentProcessing);
  Complete({.ProductType = "liveops_collectible", .Awards = {samples::EventItems(1)}});
  ASSERT_EQ(stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(stage.Errors().Reports[0].Reported.Description, "ERROR_PAYMENT_RESUMPTION_EVENT_NO_LONGER_ACTIVE");
  // The popup stays below the error until the player dismisses it, since closing it is the error's
  // callback.
  EXPECT_TRUE(IsOpen(ViewDefinitions::PaymentProcessing));
  DismissError();
  EXPECT_FALSE(Popups().HasView());
}

// Receives the payload in place of the wheel's real presenter.
class WheelView final : public views::RootView {};
class WheelPresenter final : public views::BasePresenter<WheelView>, public views::IPayloadReceiver<std::string> {
 public:
  // Static, because the view system creates the presenters and the test holds none of them. The
  // values outlive a presenter, so the test empties the list after reading it.
  static inline std::vector<std::string> Subtypes;
  void SetPayload(std::string subtype) override { Subtypes.push_back(std::move(subtype)); }
};

TEST_F(PaymentCompletionTest, NamesTheWheelThatWasBought) {
  stage.Presenters().Bind<WheelView, WheelPresenter>();
  stage.Bundles().Add(ViewDefinitions::ZarnelWheelPaymentResumptionPopup->LandscapeAssetPath,
                      GrowTemplate<WheelView>());
  const TransactionResult bought{.ProductType = "allocated_item",
                                 .Awards = {samples::Item(AllocatedItemType::BonusUnlock)}};
  // No bonus is known yet, which gives the empty subtype; the second purchase finds
  // "golden_wheel".
  Complete(bought);
  auto bonus = std::make_shared<api::bonuses::ItemConsumeBonus>();
  bonus->Subtype = "golden_wheel";
  neighbours->WheelBonus = bonus;
  Complete(bought);
  EXPECT_THAT(std::exchange(WheelPresenter::Subtypes, {}), ElementsAre("", "golden_wheel"));

  TransactionResult credited = bought;
  credited.AlreadyCompleted = true;
  // The item is not among the allocated items, so the wheel does not open and no payload arrives.
  Complete(credited);
  EXPECT_THAT(WheelPresenter::Subtypes, testing::IsEmpty()) << "the spin was played";
  // Now the bought item is listed again, which means an unused spin, and the same result opens the
  // wheel.
  neighbours->SetItems({api::Read<api::shared::AllocatedItem>(R"({"allocated_item_id": "item-1"})")});
  Complete(credited);
  EXPECT_THAT(std::exchange(WheelPresenter::Subtypes, {}), ElementsAre("golden_wheel"));
}

}  // namespace
}  // namespace qs::store

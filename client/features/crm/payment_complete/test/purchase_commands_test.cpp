/*
 * Runs the two commands that follow a purchase without the popups that normally call them. One
 * takes the player to a stored end location and uses it up; the other opens the offer with a
 * payload made from the transaction result. Opening the offer takes a while, so the tests wait or
 * step the stage before they look at the outcome.
 */
#include "client/features/crm/payment_complete/open_up_sale_command.h"
#include "client/features/crm/payment_complete/test/payment_complete_fixture.h"

namespace qs::crm {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

class PurchaseCommandsTest : public PaymentCompleteFixture {};

TEST_F(PurchaseCommandsTest, LeadToTheEndLocationOnce) {
  auto& location = Get<IPaymentCompleteLocationModel>();
  const auto command = _stage.Container().Resolve<IPaymentCompleteEndLocationCommand>();
  // Nothing is stored yet, so this must do nothing. The location stored next is dropped by the
  // reset, so the second call must do nothing either.
  command->Execute();
  location.SetEndLocation(std::make_shared<api::crm::CrmTarget>());
  Composition::Reset(_stage.Container());
  command->Execute();
  EXPECT_THAT(_neighbours->Calls, IsEmpty());

  location.SetEndLocation(std::make_shared<api::crm::CrmTarget>());
  command->Execute();
  // The first call used the location up, so only one visit is recorded.
  command->Execute();
  EXPECT_THAT(_neighbours->Calls, ElementsAre("end location"));
}

TEST_F(PurchaseCommandsTest, TellTheOfferWhatWasBought) {
  const auto result = Bought({kCoins, kPack, kCards}, "coins");
  result->UpsaleOffer = Offer();
  _stage.Container().Resolve<IOpenUpSaleCommand>()->Execute(result);
  _stage.WaitUntil([&] { return IsOpen(ViewDefinitions::UpsaleSlotView); });
  const auto& view = dynamic_cast<Component&>(*_stage.Layers().GetLayer("Popups").CurrentView());
  // The pointer cast is unchecked and relies on the wait above: the current popup must be the
  // offer.
  const auto payload = std::static_pointer_cast<OfferPresenter>(_stage.Presenters().GetPresenter(view))->Payload;
  EXPECT_TRUE(payload.BundleHasOrbs);
  EXPECT_TRUE(payload.BundleHasCards);
  EXPECT_EQ(payload.UpsaleOffer, result->UpsaleOffer);
  EXPECT_EQ(payload.ProductType, "coins");
  EXPECT_EQ(payload.PurchasedProductCatalogId, "catalog of p1");
}

TEST_F(PurchaseCommandsTest, UnblockTheCatalogsIfTheOfferDoesNotOpen) {
  // A template without the offer's view makes the opening fail, which has to be reported once and
  // must not leave the catalogs blocked.
  _stage.Bundles().Add(ViewDefinitions::UpsaleSlotView->LandscapeAssetPath, GrowTemplate<views::RootView>());
  _stage.Container().Resolve<IOpenUpSaleCommand>()->Execute(Bought({kCoins}));
  _stage.Step(3);
  EXPECT_FALSE(_neighbours->AreCatalogsBlocked);
  EXPECT_EQ(_stage.Errors().Reports.size(), 1u);

  _neighbours->AreCatalogsBlocked = true;
  _stage.Bundles().Add(ViewDefinitions::UpsaleSlotView->LandscapeAssetPath, GrowTemplate<OfferView>());
  _stage.Container().Resolve<IOpenUpSaleCommand>()->Execute(Bought({kCoins}));
  // Clears the layer before the stage has stepped, so the offer is removed while it is still
  // opening.
  _stage.Layers().GetLayer("Popups").ClearLayer();
  _stage.Step(3);
  EXPECT_FALSE(_neighbours->AreCatalogsBlocked);
}

}  // namespace
}  // namespace qs::crm

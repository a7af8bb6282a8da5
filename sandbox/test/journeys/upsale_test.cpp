/*
 * Plays the offer that follows a purchase, from the first payment to the collected coins. The
 * fixture buys a bundle, keeps the transaction result that the success event delivers, and hands
 * it to the command that opens the offer. One test then wins and collects without trouble, the
 * other resumes a payment that was refused once. Both compare what the client shows with the
 * backend's balance.
 */
#include <algorithm>

#include "base/format.h"
#include "client/features/crm/payment_complete/open_up_sale_command.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/store/store_model.h"
#include "client/features/store/store_product_provider.h"
#include "client/features/store/store_transaction_processor.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class UpsaleJourney : public Journey {
 protected:
  // Buys coins with an orb, which the backend follows with an offer.
  void BuyBundle() {
    auto& store = _stage.Get<store::IStoreModel>();
    const auto& products = store.ProductProvider().GeneralCatalogueProducts();
    const auto bundle = std::ranges::find(products, "coins_orbs", [](const auto& each) { return each->ProductId(); });
    ASSERT_NE(bundle, products.end());
    const auto processor = store.GetPurchaseProcessor(*bundle);
    // Subscribed before the payment starts, so that a result delivered at once is not missed. The
    // wait below ends when _bought is set.
    processor->OnSuccess += [this](const std::shared_ptr<const store::TransactionResult>& result) { _bought = result; };
    processor->ProcessPayment();
    _stage.WaitUntil([this] { return _bought != nullptr; });
  }

  void OpenOffer() {
    GetStore().Preset = PlayStore::Outcome::Buy;
    StartToLobby();
    BuyBundle();
    ASSERT_TRUE(_bought->UpsaleOffer);
    _stage.Container().Resolve<crm::IOpenUpSaleCommand>()->Execute(_bought);
  }

  std::shared_ptr<const store::TransactionResult> _bought;
};

TEST_F(UpsaleJourney, LandsOnWhatTheBackendHasDrawn) {
  OpenOffer();
  WaitForWords("Win 400,000 to 2,000,000 coins");
  Tap("UpsaleSlotView/InfoButton");
  Tap("UpsaleSlotView/Info/Box/Orbs");
  _stage.WaitForView(*views::ViewDefinitions::UpsaleOrbsInfoPopup);
  _stage.PressBack();
  Tap("UpsaleSlotView/Info/Box/Close");

  const std::int64_t before = GetPlayer().Balance("coins");
  Tap("UpsaleSlotView/Purchase");
  _stage.WaitUntil([&] { return GetPlayer().Balance("coins") > before; });
  const std::int64_t after = GetPlayer().Balance("coins");
  // The prize is drawn, so its amount comes from the balance: a rise of 1,250,000 has to appear as
  // "1,250,000".
  WaitForWords(Format("{0:N0}", after - before));
  Tap("UpsaleSlotView/Collect");
  EXPECT_EQ(_stage.Get<wallet::ICoinWalletModel>().DisplayBalance().Value(), after);

  // The orbs of both purchases open.
  _stage.WaitForView(*views::ViewDefinitions::RewardPacksReveal);
}

TEST_F(UpsaleJourney, PaysForAPurchaseThatTheBackendRefusedAtFirst) {
  OpenOffer();
  const std::int64_t before = GetPlayer().Balance("coins");
  // Set after OpenOffer, or the bundle's own payment would take the refusal.
  FailOnce("POST /payments", Refusal(2002, "refused"));
  Tap("UpsaleSlotView/Purchase");
  Tap("Popup_Error/_button");
  Tap("PaymentResumptionRequired/Panel/Continue");
  _stage.WaitForView(*views::ViewDefinitions::UpsaleResumptionPopup);
  // Read before the claim: the backend has paid by now, and the claim has to bring the client's
  // display up to the same sum.
  const std::int64_t after = GetPlayer().Balance("coins");
  EXPECT_GT(after, before);
  EXPECT_TRUE(_stage.Shows(Format("{0:N0}", after - before)));
  Tap("UpsaleResumptionPopup/Panel/Claim");
  _stage.Wait(5);
  EXPECT_EQ(_stage.Get<wallet::ICoinWalletModel>().DisplayBalance().Value(), after);
}

}  // namespace
}  // namespace qs::sandbox

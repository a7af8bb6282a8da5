/*
 * Shows the tower's diamond products and buys the one the player taps. The view starts with its
 * main panel hidden; the presenter loads the catalogs, then either fills the cards or reports an
 * error. A tap travels from the card's button through the card's event to the view's event and on
 * to the presenter, which carries the product along and starts the purchase. Both loading and
 * buying can outlast the popup, but only loading gives up when it closes.
 */
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_diamonds_shop_popup.h"

#include "api/payments/records.h"
#include "base/log/log.h"
#include "client/core/app/constants.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_errors.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_store_model.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/store/store_product_extensions.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/scene/game_object.h"

namespace qs::jackpot_tower {

using store::StoreProductExtensions;
using utils::CurrencyFormatUtil;

void JackpotTowerDiamondProductItem::Configure(const std::shared_ptr<payments::StoreProduct>& product,
                                               bool isPaymentDisabled) {
  // An award of 1500 diamonds is shown as 1,500.
  const auto diamonds = rewards::AwardExtensions::GetCurrencyAmount(rewards::AwardSeq(product->Server().Awards),
                                                                    app::constants::CurrencyType::Diamonds);
  DiamondsCountText->SetText(CurrencyFormatUtil::Format(diamonds, false));
  PriceText->SetText(StoreProductExtensions::GetLocalizedPrice(*product, isPaymentDisabled));
  // The handler holds its own share of the product, which therefore lives as long as the handler
  // does.
  PurchaseButton->Clicked += {this, [this, product] { OnPurchaseClicked(product); }};
  ConfigureBadges(*product);
}

void JackpotTowerDiamondProductItem::ConfigureBadges(const payments::StoreProduct& product) {
  const auto& server = product.Server();
  // A card shows at most one of these two badges, and best value wins when both flags are set. If
  // the template lacks that badge, the most popular one gets its chance. Badges are only switched
  // on here, so the template must start with them hidden.
  if (server.BestValue && BestValueBadge) {
    BestValueBadge->SetActive(true);
  } else if (server.MostPopular && MostPopularBadge) {
    MostPopularBadge->SetActive(true);
  }
  if (GoodValuePanel && GoodValueText) {
    GoodValuePanel->SetActive(true);
    GoodValueText->SetText(StoreProductExtensions::GetGoodValuePercentage(&product));
  }
  // A missing old amount counts as 0, and 0 hides the text.
  const std::int64_t oldAmount = server.OldGameAmount.value_or(0);
  OldAmountText->Owner().SetActive(oldAmount > 0);
  if (oldAmount > 0) OldAmountText->SetText(CurrencyFormatUtil::Format(oldAmount, false));
}

void JackpotTowerDiamondsShopPopup::OnCreated() {
  // Hidden until Configure, so the template's unfilled cards are not seen while the catalogs load
  // or when there are no products.
  MainPanel->SetActive(false);
  for (const auto& each : ProductItems) {
    each->OnPurchaseClicked +=
        {this, [this](std::shared_ptr<payments::StoreProduct> product) { OnProductPurchasedClicked(product); }};
  }
}

void JackpotTowerDiamondsShopPopup::Configure(const std::vector<std::shared_ptr<payments::StoreProduct>>& products,
                                              bool isPaymentDisabled) {
  MainPanel->SetActive(true);
  // Runs over the cards, not the products: with one product and three cards, the first is filled
  // and the other two are hidden.
  for (std::size_t i = 0; i < ProductItems.size(); ++i) {
    ProductItems[i]->Owner().SetActive(i < products.size());
    if (i < products.size()) ProductItems[i]->Configure(products[i], isPaymentDisabled);
  }
}

void JackpotTowerDiamondShopPopupPresenter::Initialize() {
  View().CloseClicked += {this, &JackpotTowerDiamondShopPopupPresenter::CloseView};
  View().OnProductPurchasedClicked += {this, &JackpotTowerDiamondShopPopupPresenter::OnProductPurchaseClicked};
  Spawn(ConfigureView());
}

Task<> JackpotTowerDiamondShopPopupPresenter::ConfigureView() {
  // Taken before the first wait, so that it can still tell afterwards whether the popup has
  // closed.
  const CancellationToken closed = Token();
  try {
    // Lives only inside the try block, so the loading state has ended before the cards are filled
    // or an error is reported.
    const views::LoadingProcess loading(_interactions, true);
    co_await _store.LoadCatalogs({}, closed);
  } catch (...) {
    if (closed.IsCancelled()) co_return;
    // A failed load offers a restart, while an empty catalog below merely closes the shop.
    _errors.Report(errors::Error::GenericError().CloneWithException(std::current_exception()),
                   _restarts.RestartAction());
    co_return;
  }
  if (closed.IsCancelled()) co_return;
  const auto products = _store.GetStoreProducts();
  if (!products.empty()) co_return View().Configure(products, _store.IsPurchaseDisabled());
  _errors.Report(JackpotTowerErrors::DiamondCatalogNotConfigured(),
                 {this, &JackpotTowerDiamondShopPopupPresenter::CloseView});
}

void JackpotTowerDiamondShopPopupPresenter::OnProductPurchaseClicked(std::shared_ptr<payments::StoreProduct> product) {
  // Asked again at the tap, since the answer may have changed after the cards were filled.
  if (_store.IsPurchaseDisabled()) return _errors.Report(errors::PaymentError::PaymentShopDisabled());
  Spawn(Buy(std::move(product)));
}

// What was bought is shown even if the event's end has closed the shop meanwhile.
Task<> JackpotTowerDiamondShopPopupPresenter::Buy(std::shared_ptr<payments::StoreProduct> product) {
  store::PurchaseOutcome outcome;
  {
    // The inner scope ends the loading state before the result popup or the error appears.
    const views::LoadingProcess loading(_interactions, false);
    outcome = co_await _store.Buy(std::move(product));
  }
  if (outcome.Bought) {
    _viewManager.OpenView(
        views::ViewDefinitions::BundlePaymentCompletePopup->CloneWithLayerId(views::ViewLayerNames::PopupsUpper),
        {.Payload = views::Payload(outcome.Bought)});
  } else if (!outcome.Failure) {
    // Neither a purchase nor a failure means the player cancelled: nothing is reported and the
    // shop stays open.
    Log::Debug(this, "User Interaction Cancel for JackpotTower catalog type");
  } else {
    Log::Debug(this, "Failed Purchase for JackpotTower catalog type");
    // The shop closes when the callback of the report runs.
    _errors.Report(*outcome.Failure, {this, &JackpotTowerDiamondShopPopupPresenter::CloseView});
  }
}

}  // namespace qs::jackpot_tower

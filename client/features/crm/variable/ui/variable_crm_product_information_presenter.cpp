/*
 * Fills the comparison popup with a row for each product and its drop rates, and turns a purchase
 * click into an order. GetRewardPackIds names the packs whose odds matter, and Configure joins the
 * odds held by the base class to the products. A click goes to the inbox payload if there is one,
 * otherwise to the web checkout or the store's payment. The data must be set before these methods
 * run, since they read it unchecked.
 */
#include "client/features/crm/variable/ui/variable_crm_product_information_presenter.h"

#include <algorithm>

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "client/features/crm/crm_extensions.h"
#include "client/features/crm/crm_payload.h"
#include "client/features/inbox/crm_inbox_payload.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/shop/webstore/app_charge_web_checkout_command.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/store_model.h"

namespace qs::crm {

void VariableCrmProductInformationPresenter::Initialize() {
  RewardPackDropRatesPresenter::Initialize();
  View().PurchaseProduct += {this, &VariableCrmProductInformationPresenter::Buy};
}

// Keeps the order of first appearance and drops repeats: products with packs 3, 5 and 5, 7 give 3,
// 5, 7.
std::vector<int> VariableCrmProductInformationPresenter::GetRewardPackIds() const {
  std::vector<int> ids;
  for (const auto& product : _data->Products) {
    for (const auto& each : product->RewardPacks) {
      if (!std::ranges::count(ids, each->RewardPackId)) ids.push_back(each->RewardPackId);
    }
  }
  return ids;
}

void VariableCrmProductInformationPresenter::Configure() {
  std::vector<shop::CatalogProductData> rows;
  for (const auto& each : _data->Products) {
    // The size before the push is the product's position in the list, so the first row gets 0.
    // StoreProduct may still be null here if local prices were not loaded.
    shop::CatalogProductData row{.Product = {each->Product, each->StoreProduct},
                                 .RewardPackData = FindDropRates(*each),
                                 .IndexInCatalog = static_cast<int>(rows.size())};
    // The rewards must be counted before the row is moved into the list.
    row.CountRewards(rewards::AwardExtensions::GetKnownRewards(each->Product->Awards), api::shared::RewardType::Coins);
    rows.push_back(std::move(row));
  }
  View().SetupView(rows, std::nullopt);
}

// Follows the order of the product's packs and leaves out a pack without known odds, so the result
// can be shorter than RewardPacks. Unlike the ids above, a pack listed twice appears twice.
rewards::RewardPackDropRatesList VariableCrmProductInformationPresenter::FindDropRates(
    const VariableCrmStoreProduct& product) const {
  const auto& known = RewardPackRewardDropRatesList();
  rewards::RewardPackDropRatesList found;
  for (const auto& pack : product.RewardPacks) {
    const auto odds = std::ranges::find_if(known, [&](const auto& each) { return each->Id == pack->RewardPackId; });
    if (odds != known.end()) found.push_back(*odds);
  }
  return found;
}

void VariableCrmProductInformationPresenter::Buy(const std::string& productId, int index) {
  if (_data->InboxPayload) {
    _data->InboxPayload->ClickCrm(productId, index);
  } else {
    BuyOutsideInbox(productId, index);
  }
  // Runs on both paths, also when no matching product was found.
  CloseView();
}

void VariableCrmProductInformationPresenter::BuyOutsideInbox(const std::string& productId, int index) {
  const auto& products = _data->Products;
  const auto product = CrmExtensions::FindStoreProduct({products.begin(), products.end()}, productId, index);
  // Leaves before any payment starts and before the CRM is told of a click.
  if (!product) return;
  if (product->IsAppChargeCheckoutProduct) {
    _webCheckout.Execute(*product);
    if (_data->CloseCrm) _data->CloseCrm();
  } else {
    _processPayment.Execute(_store.GetPurchaseProcessor(product, false), true, true);
  }
  // CrmPayload must be set whenever InboxPayload is null, because nothing checks it here.
  _data->CrmPayload->ClickCrm();
}

}  // namespace qs::crm

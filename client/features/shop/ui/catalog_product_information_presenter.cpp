/*
 * Fills the view that compares catalog products, with their rewards, drop rates and piggy bank
 * details, and starts the purchase that the player picks there. GetRewardPackIds collects the
 * packs whose drop rates are needed, and Configure describes the products in catalog order, with
 * the rates looked up in the list from the base class. Buy then uses the position of the product
 * to find it again, and the redirection source in the data decides who handles the purchase.
 */
#include "client/features/shop/ui/catalog_product_information_presenter.h"

#include <algorithm>

#include "api/payments/records.h"
#include "api/shared/records.h"
#include "client/core/app/alarm_scheduler.h"
#include "client/core/app/application_model.h"
#include "client/features/crm/crm_extensions.h"
#include "client/features/crm/crm_payload.h"
#include "client/features/inbox/crm_inbox_payload.h"
#include "client/features/payments/product_types.h"
#include "client/features/piggybank/piggy_bank_model.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/features/piggybank/piggy_bank_store_model.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/seasons/season_model.h"
#include "client/features/shop/webstore/app_charge_web_checkout_command.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/store_model.h"
#include "client/features/store/store_product_extensions.h"

namespace qs::shop {
namespace {

using payments::ProductType;
using rewards::AwardExtensions;

bool IsPiggyBankProduct(api::payments::IProduct& product) {
  return product.ProductType == ProductType::PiggyBank || product.ProductType == ProductType::PiggyBankGems;
}

// Keeps the order of first appearance. The search is linear, which suits short lists.
void AddMissing(std::vector<int>& ids, int id) {
  if (!std::ranges::count(ids, id)) ids.push_back(id);
}

// The reward packs among the rewards; those without a value are dropped, so callers can
// dereference the results.
auto OrbsOf(const rewards::RewardSeq& rewards) {
  return rewards.OfType<api::shared::IRewardPackReward>()
      .Select([](const auto& each) { return each->Value; })
      .WhereNotNull();
}

}  // namespace

void CatalogProductInformationPresenter::Initialize() {
  RewardPackDropRatesPresenter::Initialize();
  View().PurchaseProduct += {this, &CatalogProductInformationPresenter::Buy};
  // Keeps the alarm so that Dispose can cancel it; otherwise UpdateTime would go on being called
  // each second after the view is gone.
  _clock =
      _alarms.ScheduleRepeatAlarm(TimeSpan::FromSeconds(1), {this, &CatalogProductInformationPresenter::UpdateTime});
}

void CatalogProductInformationPresenter::Dispose() { _clock->Cancel(); }

void CatalogProductInformationPresenter::UpdateTime() { View().UpdateTime(_application.ServerTime()); }

std::vector<int> CatalogProductInformationPresenter::GetRewardPackIds() const {
  std::vector<int> ids;
  for (const CatalogProduct& each : _data->CatalogProducts) {
    std::vector<AwardExtensions::TypedAward<api::shared::RewardPack>> packs;
    AwardExtensions::TryGetAwardsOfType(each.Product->Awards, api::shared::AwardType::RewardPack, packs);
    for (const auto& pack : packs) {
      if (pack->Data) AddMissing(ids, pack->Data->RewardPackId);
    }
  }
  if (const auto* inbox = dynamic_cast<const CrmInboxCatalogProductInformationData*>(_data.get())) {
    // These ids are appended unchecked, unlike the others. Products with the packs 1 and 1 and an
    // inbox with 1 and 2 give 1, 1, 2.
    for (const auto& each : inbox->ProductsRewardPacksId) ids.insert(ids.end(), each.begin(), each.end());
  }
  // Piggy banks can bring orbs through the stamp card, so its packs are needed too, whether or not
  // the card is complete.
  if (_piggyBanks.IsAvailable() && _stamps.IsAvailable()) {
    for (const auto& each : OrbsOf(_stamps.PiggyBankStampsData().Rewards())) AddMissing(ids, each->RewardPackId);
  }
  return ids;
}

void CatalogProductInformationPresenter::Configure() {
  std::vector<CatalogProductData> products;
  for (const CatalogProduct& each : _data->CatalogProducts) {
    // The size before the push is the product's position in CatalogProducts, which Buy later
    // receives as its index.
    products.push_back(Describe(each, static_cast<int>(products.size())));
  }
  View().SetupView(products, _data->SelectedProductId);
}

CatalogProductData CatalogProductInformationPresenter::Describe(const CatalogProduct& product, int index) const {
  CatalogProductData data{.Product = product, .IndexInCatalog = index};
  if (IsPiggyBankProduct(*product.Product)) {
    data.RewardType = store::StoreProductExtensions::GetProductRewardType(*product.Product, _data->RewardType);
    DescribePiggyBank(data);
  } else {
    // Unlike a bank, whose amount is its current balance, an ordinary product is counted from its
    // own awards.
    const auto rewards = AwardExtensions::GetKnownRewards(product.Product->Awards);
    data.CountRewards(rewards, _data->RewardType);
    data.RewardPackData = FindDropRates(rewards);
  }
  return data;
}

// The orbs come with the stamp that completes the card.
void CatalogProductInformationPresenter::DescribePiggyBank(CatalogProductData& data) const {
  using api::piggy_banks::ContributionType;
  const bool holdsGems = data.Product.Product->ProductType == ProductType::PiggyBankGems;
  const auto bank =
      _piggyBanks.PiggyBankData().GetPiggyBank(holdsGems ? ContributionType::Gems : ContributionType::Coins);
  // Without a bank of that kind the amount is 0 and nothing resets.
  data.TotalRewardAmount = bank ? bank->CurrentBalance() : 0;
  data.ItResets = bank && bank->Expires();
  if (holdsGems) data.ProductResetTime = _season.EndOfSeasonTime().Value();
  if (_stamps.IsAvailable() && _stamps.PiggyBankStampsData().IsReadyToCollect()) {
    data.RewardPackData = FindDropRates(_stamps.PiggyBankStampsData().Rewards());
  }
}

rewards::RewardPackDropRatesList CatalogProductInformationPresenter::FindDropRates(
    const rewards::RewardSeq& rewards) const {
  const rewards::RewardPackDropRatesList& known = RewardPackRewardDropRatesList();
  rewards::RewardPackDropRatesList found;
  // Adds one entry for each orb, null where the rates aren't known, so the result keeps the order
  // and number of the orbs. Both the asset and the pack id have to match.
  for (const auto& each : OrbsOf(rewards)) {
    const auto odds = std::ranges::find_if(
        known, [&](const auto& pack) { return pack->AssetId == each->AssetId && pack->Id == each->RewardPackId; });
    found.push_back(odds == known.end() ? nullptr : *odds);
  }
  return found;
}

// The view closes after the purchase has been handed over, and also when the source is Unknown or
// the data isn't of the type that the source calls for; nothing is bought then.
void CatalogProductInformationPresenter::Buy(const std::string& productId, int index) {
  const auto* crm = dynamic_cast<const CrmCatalogProductInformationData*>(_data.get());
  const auto* inbox = dynamic_cast<const CrmInboxCatalogProductInformationData*>(_data.get());
  switch (_data->RedirectionSource) {
    case CatalogInformationRedirectionSource::Shop:
      // at throws for an index outside the catalog, so a wrong position can't buy another product.
      BuyInShop(_data->CatalogProducts.at(index));
      break;
    case CatalogInformationRedirectionSource::Crm:
      if (crm) BuyFromCrm(*crm, productId, index);
      break;
    case CatalogInformationRedirectionSource::CrmInbox:
      if (inbox) inbox->CrmPayload->ClickCrm(productId, index);
      break;
    case CatalogInformationRedirectionSource::Unknown:
      break;
  }
  CloseView();
}

void CatalogProductInformationPresenter::BuyInShop(const CatalogProduct& product) {
  if (IsPiggyBankProduct(*product.Product)) {
    // The second argument of Execute says whether the view history is cleared. If this purchase
    // completes the stamp card the history is kept, so that the player can come back to the
    // reward.
    const bool bringsReward = _stamps.PiggyBankStampsData().IsNextStampGonnaCompleteAllNeededStamps();
    _processPayment.Execute(_piggyBankStore.GetStoreTransactionProcessor(product.Product->ProductType), !bringsReward);
  } else {
    _processPayment.Execute(_store.GetPurchaseProcessor(product.StoreProduct),
                            !_data->ShouldRedirectToOriginLocationAfterPurchaseSuccess);
  }
}

void CatalogProductInformationPresenter::BuyFromCrm(const CrmCatalogProductInformationData& data,
                                                    const std::string& productId, int index) {
  const auto product = crm::CrmExtensions::FindStoreProduct(data.CrmStoreProducts, productId, index);
  // Without a matching product there is neither a payment nor a click to pass on, though Buy still
  // closes the view.
  if (!product) return;
  // Such a product is paid for on the web, and the callback, if set, closes the view behind this
  // one. Other products go through the store. The click is passed on in both cases.
  if (product->IsAppChargeCheckoutProduct) {
    _webCheckout.Execute(*product);
    if (data.CloseViewCallback) data.CloseViewCallback();
  } else {
    _processPayment.Execute(_store.GetPurchaseProcessor(product, false), true, true);
  }
  data.CrmPayload->ClickCrm();
}

}  // namespace qs::shop

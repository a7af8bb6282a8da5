/*
 * Declares the popup that compares a variable CRM's products, built on the presenter that deals
 * with drop rates. The payload arrives through SetPayload and stays shared with whoever opened the
 * popup; the two private overrides give the base class the pack ids and the view its rows.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/crm/variable/variable_crm_product_information_data.h"
#include "client/features/rewards/odds/reward_pack_drop_rates_presenter.h"
#include "client/features/shop/catalog_product_information_view.h"
#include "client/gui/views/payload.h"

namespace qs::shop {
// The class holds mere references to these types, so declarations are enough; the .cpp includes
// the headers it needs for the calls.
class IAppChargeWebCheckoutCommand;
}
namespace qs::store {
class IProcessPaymentCommand;
class IStoreModel;
}  // namespace qs::store

namespace qs::crm {

// Adds no members. It is a type of its own that the presenter template can name.
class VariableCrmProductInformationView final : public shop::CatalogProductInformationView {};

// Compares the products of a variable CRM. The popup closes when the player buys one.
class VariableCrmProductInformationPresenter final
    : public rewards::RewardPackDropRatesPresenter<VariableCrmProductInformationView>,
      public views::IPayloadReceiver<std::shared_ptr<VariableCrmProductInformationData>> {
 public:
  void SetPayload(std::shared_ptr<VariableCrmProductInformationData> data) override { _data = std::move(data); }
  void Initialize() override;

 private:
  std::vector<int> GetRewardPackIds() const override;
  void Configure() override;
  rewards::RewardPackDropRatesList FindDropRates(const VariableCrmStoreProduct& product) const;

  void Buy(const std::string& productId, int index);
  void BuyOutsideInbox(const std::string& productId, int index);

  // Null until SetPayload has run.
  std::shared_ptr<VariableCrmProductInformationData> _data;

  store::IStoreModel& _store = Inject<store::IStoreModel>();
  store::IProcessPaymentCommand& _processPayment = Inject<store::IProcessPaymentCommand>();
  shop::IAppChargeWebCheckoutCommand& _webCheckout = Inject<shop::IAppChargeWebCheckoutCommand>();
};

}  // namespace qs::crm

/*
 * Declares the presenter of a popup that lists catalog products with their rewards and prices and
 * lets the player buy one. It builds on a drop rate presenter and hooks into it through the
 * overrides of GetRewardPackIds and Configure. The payload says what to show and has to arrive
 * through SetPayload, since the default one is empty. Purchases have separate methods for the shop
 * and for CRM data.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/piggy_banks/forward.h"
#include "client/features/rewards/odds/reward_pack_drop_rates_presenter.h"
#include "client/features/shop/catalog_product_information_view.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IAlarm;
class IAlarmScheduler;
class IApplicationModel;
}  // namespace qs::app
namespace qs::piggybank {
class IPiggyBankModel;
class IPiggyBankStampsModel;
class IPiggyBankStoreModel;
}  // namespace qs::piggybank
namespace qs::seasons {
class ISeasonModel;
}
namespace qs::store {
class IProcessPaymentCommand;
class IStoreModel;
}  // namespace qs::store

namespace qs::shop {

class IAppChargeWebCheckoutCommand;

// The popup closes when the player buys something. The place that opened it decides how the purchase goes on.
class CatalogProductInformationPresenter final
    : public rewards::RewardPackDropRatesPresenter<CatalogProductInformationView>,
      public views::IPayloadReceiver<std::shared_ptr<CatalogProductInformationData>> {
 public:
  // Takes a share in the payload, which the opener may go on holding. A null pointer would replace
  // the default object, so pass a real one.
  void SetPayload(std::shared_ptr<CatalogProductInformationData> data) override { _data = std::move(data); }
  void Initialize() override;
  void Dispose() override;

 private:
  std::vector<int> GetRewardPackIds() const override;
  void Configure() override;
  void UpdateTime();

  CatalogProductData Describe(const CatalogProduct& product, int index) const;
  void DescribePiggyBank(CatalogProductData& data) const;
  rewards::RewardPackDropRatesList FindDropRates(const rewards::RewardSeq& rewards) const;

  void Buy(const std::string& productId, int index);
  void BuyInShop(const CatalogProduct& product);
  void BuyFromCrm(const CrmCatalogProductInformationData& data, const std::string& productId, int index);

  // Starts as an empty object instead of null, so there is something to read even if SetPayload
  // was not called.
  std::shared_ptr<CatalogProductInformationData> _data = std::make_shared<CatalogProductInformationData>();
  std::shared_ptr<app::IAlarm> _clock;

  // The services are references bound while the presenter is constructed, so they cannot be
  // exchanged later.
  store::IStoreModel& _store = Inject<store::IStoreModel>();
  store::IProcessPaymentCommand& _processPayment = Inject<store::IProcessPaymentCommand>();
  piggybank::IPiggyBankStoreModel& _piggyBankStore = Inject<piggybank::IPiggyBankStoreModel>();
  piggybank::IPiggyBankModel& _piggyBanks = Inject<piggybank::IPiggyBankModel>();
  piggybank::IPiggyBankStampsModel& _stamps = Inject<piggybank::IPiggyBankStampsModel>();
  seasons::ISeasonModel& _season = Inject<seasons::ISeasonModel>();
  app::IApplicationModel& _application = Inject<app::IApplicationModel>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
  IAppChargeWebCheckoutCommand& _webCheckout = Inject<IAppChargeWebCheckoutCommand>();
};

}  // namespace qs::shop

#include "base/container.h"
#include "base/exception.h"
#include "base/promise_utils.h"
#include "client/boot/unbuilt.h"
#include "client/features/piggybank/piggy_bank_assets_model.h"
#include "client/features/piggybank/piggy_bank_model.h"
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/features/piggybank/piggy_bank_store_model.h"

namespace qs::app {
namespace {

class NoPiggyBanks final : public Object,
                           public piggybank::IPiggyBankModel,
                           public piggybank::IPiggyBankAssetsModel,
                           public piggybank::IPiggyBanksReader {
 public:
  std::shared_ptr<GameObject> ZarnelPiggyBankPopupCostumeTemplate() const override { return nullptr; }
  std::shared_ptr<GameObject> ZarnelPiggyBankNotificationCostumeTemplate() const override { return nullptr; }
  Task<> LoadAssets() override { co_return; }
  bool IsAvailable() const override { return false; }
  IPiggyBanksReader& PiggyBankData() override { return *this; }
  const std::vector<api::piggy_banks::ContributionType>& SupportedContributionTypes() const override { return _types; }
  const std::vector<std::shared_ptr<piggybank::IPiggyBank>>& PiggyBanks() const override { return _none; }
  std::shared_ptr<IPromise<>> Startup() override { return FulfilledPromise(); }
  std::shared_ptr<IPromise<>> Refresh() override { return FulfilledPromise(); }

 private:
  const std::vector<std::shared_ptr<piggybank::IPiggyBank>> _none;
  const std::vector<api::piggy_banks::ContributionType> _types;
};

class NoPiggyBankSales final : public Object,
                               public piggybank::IPiggyBankStoreModel,
                               public piggybank::IPiggyBankStampsModel,
                               public piggybank::IPiggyBankStampsReader {
 public:
  const Products& StoreProductMap() const override { return _none; }
  std::shared_ptr<IPromise<>> LoadStoreProducts(bool) override { return FulfilledPromise(); }
  std::shared_ptr<store::IStoreTransactionProcessor> GetStoreTransactionProcessor(
      const std::string& productType) override {
    throw KeyNotFoundException("Unable to find Store Transaction Processor for ProductType: " + productType +
                               ".Make sure to execute LoadStoreProducts first.");
  }

  bool IsAvailable() const override { return false; }
  const IPiggyBankStampsReader& PiggyBankStampsData() const override { return *this; }
  bool IsStampsRewardCollected() const override { return false; }
  void SetStampsRewardCollectionStatus(bool) override {}
  std::shared_ptr<IPromise<>> Refresh() override { return FulfilledPromise(); }
  void UpdateCollectedStamps(bool) override {}
  int PreviousCollectedStamps() const override { return 0; }
  int CurrentCollectedStamps() const override { return 0; }
  int StampsToCollect() const override { return 0; }
  bool IsReadyToCollect() const override { return false; }
  bool IsNextStampGonnaCompleteAllNeededStamps() const override { return false; }
  double PurchaseMultiplier() const override { return 1; }
  rewards::RewardSeq Rewards() const override { return {}; }

 private:
  const Products _none;
};

void BindPiggyBankStandIns(Container& container) {
  container.Bind<NoPiggyBanks>().As<piggybank::IPiggyBankModel, piggybank::IPiggyBankAssetsModel>();
  container.Bind<NoPiggyBankSales>().As<piggybank::IPiggyBankStoreModel, piggybank::IPiggyBankStampsModel>();
}

const Unbuilt kPiggybank({
    .Bindings = {"PiggyBankInstaller"},
    .LoadingSteps = {"PiggyBankModel", "PiggyBankAssetsModel"},
    .Views = {"PiggyBankPurchaseCompletePopupView"},
    .StandIns = BindPiggyBankStandIns,
});

}  // namespace
}  // namespace qs::app

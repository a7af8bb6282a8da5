/*
 * Declares the presenter of the popup that follows a piggy bank purchase. The purchase comes in as
 * the payload, Initialize shows it, and Collect, which overrides the hook of the base presenter,
 * carries out the claim. Dispose covers the popup that closes without one.
 */
#pragma once

#include <memory>

#include "client/features/piggybank/purchase/ui/piggy_bank_purchase_complete_popup_view.h"
#include "client/features/rewards/popups/uncollected_rewards_presenter.h"
#include "client/features/rewards/uncollected/collection_animation_reward.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class ICatalogReloadManager;
class ICatchUp;
}  // namespace qs::app
namespace qs::errors {
class IErrorReporter;
}
namespace qs::offers {
class IEngagementExtensionModel;
}
namespace qs::rewards {
class IUncollectedRewardsCollectionHelper;
class IUncollectedRewardsModel;
}  // namespace qs::rewards
namespace qs::store {
struct TransactionResult;
}

namespace qs::piggybank {

class IPiggyBankAssetsModel;
class IPiggyBankStampsModel;

// Hands the contents of the bought piggy banks to the player. He can only leave by claiming them.
class PiggyBankPurchaseCompletePopupPresenter final
    : public rewards::UncollectedRewardsPresenter<PiggyBankPurchaseCompletePopupView>,
      public views::IPayloadReceiver<std::shared_ptr<const store::TransactionResult>> {
 public:
  PiggyBankPurchaseCompletePopupPresenter() { IgnoreBackButton = true; }

  // Must come before Initialize, which reads the result at once, so it must not be null either.
  void SetPayload(std::shared_ptr<const store::TransactionResult> result) override { _result = std::move(result); }
  void Initialize() override;
  void Dispose() override;

 private:
  Task<> Collect(Vector3 claimButtonPosition, CancellationToken token) override;
  Task<> Refresh();
  // Leaves out all orbs but the first, so it can return fewer entries than there are rewards.
  Seq<rewards::CollectionAnimationReward> RewardsToFly(Vector3 claimButtonPosition) const;
  void UnblockCatalogs();

  IPiggyBankModel& _piggyBanks = Inject<IPiggyBankModel>();
  IPiggyBankAssetsModel& _assets = Inject<IPiggyBankAssetsModel>();
  IPiggyBankStampsModel& _stamps = Inject<IPiggyBankStampsModel>();
  rewards::IUncollectedRewardsModel& _uncollected = Inject<rewards::IUncollectedRewardsModel>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  offers::IEngagementExtensionModel& _engagement = Inject<offers::IEngagementExtensionModel>();
  app::ICatalogReloadManager& _catalogs = Inject<app::ICatalogReloadManager>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  // Read again during the claim, where its special rewards decide what has to be refreshed.
  std::shared_ptr<const store::TransactionResult> _result;
  // The bought rewards followed by the special ones, set in Initialize. The flights are made from
  // this list, so they match what the popup has shown.
  rewards::RewardSeq _rewards;
  bool _blocksCatalogs = true;  // the purchase has blocked their reloads
};

}  // namespace qs::piggybank

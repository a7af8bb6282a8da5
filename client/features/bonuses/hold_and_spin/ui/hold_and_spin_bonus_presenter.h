/*
 * Declares the presenter that joins the hold-and-spin view to the bonus, wallet, animation and
 * season models. Configure and Collect are coroutines that run one into the other, while the
 * remaining handlers react to events of the view and of the animation model. The state that they
 * share is the id of the coin animation and the handles of the withheld amounts.
 */
#pragma once

#include <memory>
#include <vector>

#include "client/features/bonuses/hold_and_spin/ui/hold_and_spin_bonus_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::analytics {
class IQsAnalyticsModel;
}
namespace qs::effects {
class ICollectionAnimationModel;
enum class CollectionItemType;
}  // namespace qs::effects
namespace qs::errors {
class IErrorReporter;
}
namespace qs::rewards {
class ITierRewardsModel;
}
namespace qs::seasons {
class ISeasonAssetsDownloadManager;
}
namespace qs::wallet {
class ICoinWalletModel;
class IGemWalletModel;
}  // namespace qs::wallet

namespace qs::bonuses {

class IBonusService;
class IZarnelBonusModel;

// Collects a hold-and-spin bonus, and closes when the won coins have landed. The popup has no close button.
class HoldAndSpinBonusPresenter final : public views::BasePresenter<HoldAndSpinBonusView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  Task<> Configure();
  // Takes the task of Configure, because the view accepts a result only after its own Configure.
  // The request for the result does not wait for that task.
  Task<> Collect(Task<> configured);
  void OnSkipOccurred();
  void OnRequestCoinAnimation(Vector3 from);
  void OnAnimationCompleted(std::int64_t id, effects::CollectionItemType type);
  void EndCollection();
  void SynchronizeBalances();
  void Finish();

  IZarnelBonusModel& _zarnelBonusModel = Inject<IZarnelBonusModel>();
  wallet::ICoinWalletModel& _coinWallet = Inject<wallet::ICoinWalletModel>();
  effects::ICollectionAnimationModel& _collectionAnimationModel = Inject<effects::ICollectionAnimationModel>();
  analytics::IQsAnalyticsModel& _analytics = Inject<analytics::IQsAnalyticsModel>();
  wallet::IGemWalletModel& _gemWallet = Inject<wallet::IGemWalletModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  seasons::ISeasonAssetsDownloadManager& _seasonAssets = Inject<seasons::ISeasonAssetsDownloadManager>();
  rewards::ITierRewardsModel& _tierRewardsModel = Inject<rewards::ITierRewardsModel>();
  IBonusService& _bonusService = Inject<IBonusService>();
  // Set for each requested animation, and compared in OnAnimationCompleted to tell this popup's
  // coins from others. It stays 0 until the view asks for coins.
  std::int64_t _coinAnimationId = 0;
  std::vector<std::shared_ptr<void>> _withheld;  // what the game wins, until its end
};

}  // namespace qs::bonuses

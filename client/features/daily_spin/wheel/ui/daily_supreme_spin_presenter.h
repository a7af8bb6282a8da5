#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/task.h"
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::errors {
class Error;
}
namespace qs::rewards {
class ITierRewardsModel;
struct RewardTier;
}  // namespace qs::rewards
namespace qs::store {
struct TransactionResult;
}
namespace qs::views {
class IQuellstarViewManager;
}
namespace qs::wallet {
class ICoinWalletModel;
}
namespace qs::zarnel {
class IExtraTiersV2Model;
}

namespace qs::daily_spin {

class IDailySupremeSpinAnalyticsModel;
class IDailySupremeSpinModel;
class IDailySupremeSpinStoreModel;
class IDailySupremeSpinTutorial;

// Leads through a visit to the daily wheel: the free spin, the offer of the supreme wheel, the popups that hand out the
// coins and the return bonus, and then any respins.
//
// The back key does nothing here. So whatever the popup waits for can fail or be skipped, and the player must still
// have a next step or the close button.
class DailySupremeSpinPresenter final : public views::BaseClosablePresenter<DailySupremeSpinView> {
 public:
  static constexpr const char* ViewClosedErrorTitle = "Supreme Wheel Error";
  static constexpr const char* ViewClosedErrorMessage = "Supreme Wheel closed during a purchase";

  void Initialize() override;
  void Dispose() override;

 protected:
  void CloseView() override;

 private:
  void OnCurrentTierChanged(std::shared_ptr<rewards::RewardTier> tier);
  void OnFeatureAvailabilityUpdated(bool isAvailable);
  void ShowFeatureInfo();

  void CountUncollectedCoins();
  void OnSpinStarted(bool isSupremeSpin);
  Task<> CollectBonuses(CancellationToken closed);
  void OnSpinEnded(bool isSupremeSpin);
  bool FinishRespin();

  void OnSupremeSpinDisplayed();
  void OnSupremeSpinNotPurchased();
  void OnPurchaseStart();
  void OnPurchaseSuccess(const store::TransactionResult& result);
  std::optional<std::int64_t> TakeMultiplier(int id);
  void OnPurchaseFail(const errors::Error& error);

  void ShowCollectPopupWithCloseButton();
  void ShowCloseButton();
  void OnSpinRewardCollectionShown();
  void OnRespinUpdated(DailyRespinState state);

  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  IDailyRespinModel& _respin = Inject<IDailyRespinModel>();
  IDailySupremeSpinAnalyticsModel& _analytics = Inject<IDailySupremeSpinAnalyticsModel>();
  IDailySupremeSpinModel& _model = Inject<IDailySupremeSpinModel>();
  IDailySupremeSpinStoreModel& _store = Inject<IDailySupremeSpinStoreModel>();
  IDailySupremeSpinTutorial& _tutorial = Inject<IDailySupremeSpinTutorial>();
  rewards::ITierRewardsModel& _tiers = Inject<rewards::ITierRewardsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  zarnel::IExtraTiersV2Model& _extraTiers = Inject<zarnel::IExtraTiersV2Model>();

  std::optional<std::string> _multiplierSupremeValue;  // unset until the supreme wheel is bought
  std::shared_ptr<void> _respinCoins;                  // withheld from the counters until the wheel has landed
  bool _isPurchaseInProgress = false;
  bool _isSpinInProgress = false;
};

}  // namespace qs::daily_spin

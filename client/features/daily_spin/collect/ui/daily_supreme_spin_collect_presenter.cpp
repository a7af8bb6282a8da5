/*
 * Runs the coin popup from the press to its closing. The view's event starts the coin flight, the
 * landing tells the reward, and an alarm then closes the popup.
 */
#include "client/features/daily_spin/collect/ui/daily_supreme_spin_collect_presenter.h"

#include "client/core/app/alarm_scheduler.h"
#include "client/features/daily_spin/daily_supreme_spin_analytics_model.h"
#include "client/features/daily_spin/daily_supreme_spin_collected_reward.h"
#include "client/features/fly_ins/currency_collection_animation_utility.h"

namespace qs::daily_spin {

// Counted from the landing of the coins, not from the press.
constexpr TimeSpan kDelayedCloseTime{750 * TimeSpan::kTicksPerMillisecond};

void DailySupremeSpinCollectPresenter::Initialize() {
  View().Configure(_collectedReward->IsSupremeSpin, _collectedReward->CoinSpinReward, _collectedReward->Multiplier);
  View().CollectButtonPressed += {this, &DailySupremeSpinCollectPresenter::Collect};
  IgnoreBackButton = true;
}

void DailySupremeSpinCollectPresenter::Collect(Vector3 buttonPosition, bool isSupremeSpin, bool isClaimButton) {
  if (isSupremeSpin) _analytics.LogSupremeSpinFinished();
  // A respin that was bought in the popup also ends up here, but without a claim.
  if (isClaimButton) _respin.RewardCollectionClaimed();
  _collectedReward->Withheld.reset();
  Make<effects::CurrencyCollectionAnimationUtility>(_animations, buttonPosition, effects::CollectionItemType::Coins,
                                                    false)
      ->CreateCollectionAnimation()
      ->Then({this, &DailySupremeSpinCollectPresenter::ShowCoinsCollectedAndCloseView});
}

// The reward is told first, so the wheel's popup can go on while this one stays for another 750
// ms.
void DailySupremeSpinCollectPresenter::ShowCoinsCollectedAndCloseView() {
  _collectedReward->CoinSpinRewardCollected();
  _alarms.ScheduleAlarm(kDelayedCloseTime, {this, &DailySupremeSpinCollectPresenter::CloseView});
}

}  // namespace qs::daily_spin

/*
 * Takes the orb popup from the press to the reveal. Collect asks for the uncollected rewards, and
 * the answer goes to OnCollected or OnFailed. Each way out tells the reward how it ended, which
 * lets the wheel's popup go on, unless the player has left.
 */
#include "client/features/daily_spin/collect/ui/daily_supreme_spin_orb_collect_presenter.h"

#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/daily_spin/daily_supreme_spin_collected_reward.h"
#include "client/features/daily_spin/daily_supreme_spin_return_bonus_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::daily_spin {

using errors::OrbError;

void DailySupremeSpinOrbCollectPresenter::Initialize() {
  View().Configure(rewards::RewardPacksPayload(rewards::RewardSeq(_collectedReward->ReturnBonusRewards)));
  View().CollectButtonPressed += {this, &DailySupremeSpinOrbCollectPresenter::Collect};
  IgnoreBackButton = true;
}

void DailySupremeSpinOrbCollectPresenter::Collect() {
  // The rewards are read from the model at the press, while the popup shows the list in the
  // reward.
  _collection.Collect(rewards::UncollectedRewardSeq(_returnBonus.UncollectedRewards()), false)
      ->Then({this, &DailySupremeSpinOrbCollectPresenter::OnCollected})
      ->Fail({this, &DailySupremeSpinOrbCollectPresenter::OnFailed});
}

void DailySupremeSpinOrbCollectPresenter::OnCollected(rewards::UncollectedRewardsCollectionResult result) {
  // Once the player has left, there is no reveal and the reward is told nothing.
  if (HasPlayerLeft()) return;
  if (!result.IsRewardPackPayloadAvailable()) {
    // The request itself succeeded but brought no packs, so this is reported silently and ends
    // like a failure.
    _errors.ReportNewRelicHandledException(OrbError::ErrorOrbNotReceived(), errors::ErrorSeverity::Silent);
    return EndWithoutOrbs();
  }
  _orbsWallet.ForceSynchroniseDisplayBalance();
  // The reveal takes this popup's place, so the callback must not depend on it.
  const auto onRevealed = [reward = _collectedReward] { reward->ReturnBonusRevealed(); };
  // On true the reveal runs the callback later, and the popup stays open until the reveal replaces
  // it. On false nobody else would run it, so it is run below, once.
  if (_reveal.Execute(std::move(result.Payload), {.OpenOnPopupsUpper = true,
                                                  .ShouldHideCollectablesButton = true,
                                                  .OnRewardPackRevealCompleted = onRevealed})) {
    return;
  }
  // The orbs held nothing that the player can still use.
  onRevealed();
  CloseView();
}

void DailySupremeSpinOrbCollectPresenter::OnFailed(std::exception_ptr failure) {
  _errors.Report(OrbError::ErrorRetrievingOrb().CloneWithException(std::move(failure)));
  EndWithoutOrbs();
}

void DailySupremeSpinOrbCollectPresenter::EndWithoutOrbs() {
  // Tells the reward even without orbs, as the wheel's popup would otherwise keep waiting.
  _collectedReward->ReturnBonusRevealedFailed();
  CloseView();
}

}  // namespace qs::daily_spin

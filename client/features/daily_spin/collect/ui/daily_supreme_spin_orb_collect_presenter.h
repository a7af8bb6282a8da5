/*
 * Connects the orb popup with the services that collect and reveal the packs. The reward arrives
 * through SetPayload and is used from Initialize on, both for the packs to show and for reporting
 * the outcome. Collecting is asynchronous, so the private methods are its continuations.
 */
#pragma once

#include <memory>

#include "client/features/daily_spin/collect/ui/daily_supreme_spin_orb_collect_view.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::rewards {
class IShowRewardPackRevealCommand;
}
namespace qs::wallet {
class IUncollectedOrbWalletModel;
}

namespace qs::daily_spin {

class DailySupremeSpinCollectedReward;
class IDailySupremeSpinReturnBonusModel;

// Collects the orbs and lets the player open them. Then the wheel's popup goes on.
class DailySupremeSpinOrbCollectPresenter final
    : public views::BaseClosablePresenter<DailySupremeSpinOrbCollectView>,
      public views::IPayloadReceiver<std::shared_ptr<DailySupremeSpinCollectedReward>> {
 public:
  // Has to come before Initialize, which reads the packs from the reward.
  void SetPayload(std::shared_ptr<DailySupremeSpinCollectedReward> reward) override {
    _collectedReward = std::move(reward);
  }
  void Initialize() override;

 private:
  void Collect();
  // Takes the result by value, so that its payload can be moved into the reveal.
  void OnCollected(rewards::UncollectedRewardsCollectionResult result);
  void OnFailed(std::exception_ptr failure);
  // The shared ending for an answer without packs and for a failed request.
  void EndWithoutOrbs();

  // The reveal's callback holds a copy of this pointer, which keeps the reward alive after the
  // popup has closed.
  std::shared_ptr<DailySupremeSpinCollectedReward> _collectedReward;

  IDailySupremeSpinReturnBonusModel& _returnBonus = Inject<IDailySupremeSpinReturnBonusModel>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  wallet::IUncollectedOrbWalletModel& _orbsWallet = Inject<wallet::IUncollectedOrbWalletModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
};

}  // namespace qs::daily_spin

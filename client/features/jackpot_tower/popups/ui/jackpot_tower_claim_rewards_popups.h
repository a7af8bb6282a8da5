#pragma once

#include <string>

#include "client/features/jackpot_tower/impl/jackpot_tower_payloads.h"
#include "client/features/rewards/popups/uncollected_rewards_presenter.h"
#include "client/features/rewards/popups/uncollected_rewards_view.h"
#include "client/gui/views/payload.h"
#include "client/gui/widgets/localizable.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::rewards {
class IRefreshUncollectedRewardsAndOrbBalanceCommand;
class IUncollectedRewardsCollectionHelper;
}  // namespace qs::rewards
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::jackpot_tower {

class JackpotTowerModel;

class JackpotTowerClaimRewardsView : public rewards::UncollectedRewardsView {
 public:
  Ref<GameObject> InputBlocker{"_inputBlocker"};

  void SetInputBlockerActive(bool isActive) { InputBlocker->SetActive(isActive); }
};

class JackpotTowerClaimRewardsWithExitView final : public JackpotTowerClaimRewardsView {
 public:
  Event<> CloseClicked;

  Ref<widgets::Localizable> SubHeading{"_subHeadingText"};
  Ref<Button> CloseButton{"_closeButton", Presence::Optional};

  void Initialize() override;
  void SetFloorViewTexts(const std::string& jackpotFloorName, int nextJackpotFloorNumber);
};

class JackpotTowerExpiredRewardsView final : public JackpotTowerClaimRewardsView {};

// Ends a run: collects its rewards and flies them to their counters. Then the popup runs OnClaimCallback and closes.
class JackpotTowerClaimRewardsBasePresenter : public rewards::UncollectedRewardsPresenter<JackpotTowerClaimRewardsView>,
                                              public views::IPayloadReceiver<JackpotTowerClaimRewardsPayload> {
 public:
  void SetPayload(JackpotTowerClaimRewardsPayload payload) override;
  void Initialize() override;
  void Dispose() override;

 protected:
  // Neither ends with the popup: what was won must be counted.
  virtual Task<> CollectRewardsCall(Vector3 buttonPosition) = 0;
  virtual void FlyPlainRewards(const rewards::RewardSeq& rewards, Vector3 buttonPosition) = 0;

  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();

 private:
  Task<> Collect(Vector3 buttonPosition, CancellationToken token) override;
  void ShowRewardsAnimations(Vector3 buttonPosition);
  void OnAllAnimationsCompleted();
  void CloseAfterClaim();
  void FinishClaim();
  void SynchroniseWallets();

  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  JackpotTowerClaimRewardsPayload _payload;
  bool _isPlayingCollectAnimation = false;
};

// At the top of the tower.
class JackpotTowerClaimRewardsPresenter : public JackpotTowerClaimRewardsBasePresenter {
 private:
  Task<> CollectRewardsCall(Vector3 buttonPosition) override;
  void FlyPlainRewards(const rewards::RewardSeq& rewards, Vector3 buttonPosition) override;

  rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand& _refresh =
      Inject<rewards::IRefreshUncollectedRewardsAndOrbBalanceCommand>();
};

// On the way up. The player can also go on, and reads how far the next jackpot is.
class JackpotTowerClaimRewardsWithExitPresenter final
    : public views::Presenter<JackpotTowerClaimRewardsWithExitView, JackpotTowerClaimRewardsPresenter> {
 public:
  void Initialize() override;
};

// After the event's end, when the backend has moved the rewards of the run to the uncollected ones.
class JackpotTowerExpiredRewardsPresenter final : public JackpotTowerClaimRewardsBasePresenter {
 private:
  Task<> CollectRewardsCall(Vector3 buttonPosition) override;
  void FlyPlainRewards(const rewards::RewardSeq&, Vector3) override {}  // the collection has done it
};

}  // namespace qs::jackpot_tower

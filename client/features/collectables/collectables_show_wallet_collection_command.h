#pragma once

#include <memory>
#include <vector>

#include "base/callback.h"
#include "base/promise.h"
#include "client/core/app/disposable_command.h"
#include "client/features/rewards/reward_types.h"
#include "engine/math.h"

namespace qs::effects {
class CurrencyCollectionAnimationUtility;
class ICollectionAnimationModel;
}  // namespace qs::effects
namespace qs::rewards {
class IUncollectedRewardsCollectionHelper;
}

namespace qs::collectables {

// Shows rewards that are already collected: the currencies fly from a button to their counters.
class ICollectablesShowWalletCollectionCommand {
 public:
  virtual ~ICollectablesShowWalletCollectionCommand() = default;

  // The promise is fulfilled when everything has arrived.
  virtual std::shared_ptr<IPromise<>> Execute(rewards::RewardSeq rewards, Vector3 buttonPosition) = 0;
  // Calls the action the next time that no collection animation runs any more.
  virtual void Execute(Action onCompleted) = 0;
};

// Each user gets its own instance.
class CollectablesShowWalletCollectionCommand final : public app::DisposableCommand,
                                                      public ICollectablesShowWalletCollectionCommand {
 public:
  std::shared_ptr<IPromise<>> Execute(rewards::RewardSeq rewards, Vector3 buttonPosition) override;
  void Execute(Action onCompleted) override;
  void Dispose() override;

 private:
  void OnAllAnimationsCompleted();

  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  std::vector<std::shared_ptr<effects::CurrencyCollectionAnimationUtility>> _flights;
  Action _onCompleted;
};

}  // namespace qs::collectables

/*
 * Declares the command that flies earned rewards and then reveals their packs. Each call runs in
 * its own coroutine with its own parameters, and the fields are only injected services, so calls
 * share no progress. The private methods build on each other: SyncAndRevealRewards awaits
 * SynchroniseNonRewardPacks, which awaits WaitForFlights.
 */
#pragma once

#include <memory>

#include "base/task.h"
#include "base/time.h"
#include "client/core/app/disposable_command.h"
#include "client/features/rewards/packs/reward_packs_payload.h"
#include "client/features/rewards/reveal/synchronise_and_reveal_rewards_command.h"

namespace qs::app {
class IAlarmScheduler;
}
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::views {
class IInteractionManager;
}

namespace qs::rewards {

class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;

class SynchroniseAndRevealRewardsCommand final : public app::DisposableCommand,
                                                 public ISynchroniseAndRevealRewardsCommand {
 public:
  // Limits how long WaitForFlights waits. Reaching it does not stop the animation; the caller
  // merely continues.
  static constexpr TimeSpan MaxDurationForCollectionAnimation{5 * TimeSpan::kTicksPerSecond};

  void Execute(RewardSeq rewards, Vector3 buttonPosition, CancellationToken token, Action onComplete) override;
  void Execute(RewardSeq rewards, Vector3 buttonPosition, RewardSourceType source, CancellationToken token,
               bool revealOrbsInPopupsUpper, Action onSynchroniseComplete, Action onRewardPackRevealStarted,
               Action onNothingToReveal) override;

 private:
  // Completes normally even when the token is cancelled, so a caller that goes on afterwards has
  // to test the token itself.
  Task<> SynchroniseNonRewardPacks(RewardSeq rewards, Vector3 buttonPosition, CancellationToken token,
                                   Action onComplete);
  // Cancelled with the caller's token, and when the command is disposed.
  CancellationToken Linked(const CancellationToken& token) const;
  Task<> WaitForFlights(CancellationToken token);
  Task<> SyncAndRevealRewards(RewardSeq rewards, Vector3 buttonPosition, RewardSourceType source,
                              CancellationToken token, bool revealOrbsInPopupsUpper, Action onSynchroniseComplete,
                              Action onRewardPackRevealStarted, Action onNothingToReveal);
  // The result may be null, which SyncAndRevealRewards takes as nothing to reveal.
  Task<std::shared_ptr<const RewardPacksPayload>> CollectRewardPacks(RewardSourceType source, CancellationToken token);

  IUncollectedRewardsCollectionHelper& _collection = Inject<IUncollectedRewardsCollectionHelper>();
  IShowRewardPackRevealCommand& _reveal = Inject<IShowRewardPackRevealCommand>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  // Supplies the time limit in WaitForFlights, whose condition otherwise depends on `_flights`
  // alone.
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
};

}  // namespace qs::rewards

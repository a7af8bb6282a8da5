/*
 * Declares the command that collects rewards and then reveals their packs. Execute picks one of
 * the two private methods by the rewards' collected marks. The collaborators are injected when the
 * command is constructed, so the container must be able to supply both by then.
 */
#pragma once

#include "base/container.h"
#include "client/features/rewards/uncollected/collect_uncollected_rewards_command.h"

namespace qs::rewards {

class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;

class CollectUncollectedRewardsCommand final : public Object, public ICollectUncollectedRewardsCommand {
 public:
  Task<bool> Execute(UncollectedRewardSeq rewards, Vector3 buttonPosition, CancellationToken token) override;

 private:
  Task<bool> Collect(UncollectedRewardSeq rewards, Vector3 buttonPosition, CancellationToken token);
  bool ShowCollected(const UncollectedRewardSeq& rewards, Vector3 buttonPosition);

  IUncollectedRewardsCollectionHelper& _rewards = Inject<IUncollectedRewardsCollectionHelper>();
  IShowRewardPackRevealCommand& _reveal = Inject<IShowRewardPackRevealCommand>();
};

}  // namespace qs::rewards

/*
 * Declares the command that opens the reveal. It keeps no state between calls, only references to
 * injected services. What a waiting reveal needs travels in the parameters of its coroutine, so
 * several can wait at the same time.
 */
#pragma once

#include "base/task.h"
#include "client/core/app/disposable_command.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::liveops {
class ILiveOpsModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::rewards {

class IAllocatedItemTimeExtensionAnimationModel;
class ICardCollection;
class IUncollectedRewardsCollectionHelper;
struct RewardPacksRevealPayload;

class ShowRewardPackRevealCommand final : public app::DisposableCommand, public IShowRewardPackRevealCommand {
 public:
  bool Execute(std::shared_ptr<const RewardPacksPayload> payload, RewardPackRevealOptions options) override;

 private:
  using RevealPayload = std::shared_ptr<const RewardPacksRevealPayload>;

  bool IsAnyRewardFlying() const;
  // The payload is taken by value because the coroutine runs on after Execute has returned; a
  // reference to Execute's local would dangle.
  Task<> OpenAfterFlights(RevealPayload payload, bool openOnPopupsUpper);
  void Open(RevealPayload payload, bool openOnPopupsUpper);

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  // Knows only the collection flights. Time extensions have a model of their own, so
  // IsAnyRewardFlying has to ask both.
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  IAllocatedItemTimeExtensionAnimationModel& _timeExtensions = Inject<IAllocatedItemTimeExtensionAnimationModel>();
  liveops::ILiveOpsModel& _liveOps = Inject<liveops::ILiveOpsModel>();
  ICardCollection& _cards = Inject<ICardCollection>();
  IUncollectedRewardsCollectionHelper& _collection = Inject<IUncollectedRewardsCollectionHelper>();
};

}  // namespace qs::rewards

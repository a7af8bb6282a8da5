#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "base/container.h"
#include "client/features/rewards/reward_types.h"
#include "client/gui/popups/listening_handler.h"

namespace qs::liveops {
class ILiveOpsModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::rewards {

class IUncollectedRewardsModel;

// Offers the rewards of some sources until they are collected, except the rewards of events that are over.
class BaseUncollectedRewardsHandler : public popups::ListeningHandler {
 public:
  bool TryExecuteAction() override;

 protected:
  explicit BaseUncollectedRewardsHandler(Seq<RewardSourceType> sources) : _sources(std::move(sources)) {}

  virtual void ShowUncollectedRewardsPopup(UncollectedRewardList rewards) = 0;

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

 private:
  void Subscribe() override;

  IUncollectedRewardsModel& _rewards = Inject<IUncollectedRewardsModel>();
  liveops::ILiveOpsModel& _liveOps = Inject<liveops::ILiveOpsModel>();
  const Seq<RewardSourceType> _sources;
};

}  // namespace qs::rewards

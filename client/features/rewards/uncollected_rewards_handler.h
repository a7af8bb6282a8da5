#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "base/container.h"
#include "client/features/rewards/reward_types.h"
#include "client/gui/popups/listening_handler.h"

namespace qs::collectables {
class IWildCardJourneysTutorialManager;
}
namespace qs::liveops {
class ILiveOpsModel;
}
namespace qs::rewards {
class IUncollectedRewardsModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::popups {

// The payload of every popup for uncollected rewards.
using UncollectedRewardList = std::vector<std::shared_ptr<rewards::IUncollectedReward>>;

// Offers the rewards of some sources until they are collected, except the rewards of events that are over.
class BaseUncollectedRewardsHandler : public ListeningHandler {
 public:
  bool TryExecuteAction() override;

 protected:
  explicit BaseUncollectedRewardsHandler(Seq<rewards::RewardSourceType> sources) : _sources(std::move(sources)) {}

  virtual void ShowUncollectedRewardsPopup(UncollectedRewardList rewards) = 0;

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

 private:
  void Subscribe() override;

  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();
  liveops::ILiveOpsModel& _liveOps = Inject<liveops::ILiveOpsModel>();
  const Seq<rewards::RewardSourceType> _sources;
};

// Not in either handler set: the collectables home runs it in a separate batch.
class UncollectedCollectableGiftRewardsHandler final : public BaseUncollectedRewardsHandler {
 public:
  UncollectedCollectableGiftRewardsHandler()
      : BaseUncollectedRewardsHandler({rewards::RewardSourceType::CollectableGift}) {}

 private:
  void ShowUncollectedRewardsPopup(UncollectedRewardList rewards) override;

  collectables::IWildCardJourneysTutorialManager& _wildCardTutorial =
      Inject<collectables::IWildCardJourneysTutorialManager>();
};

}  // namespace qs::popups

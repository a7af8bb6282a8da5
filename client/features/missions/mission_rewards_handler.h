#pragma once

#include "base/container.h"
#include "client/features/rewards/reward_types.h"
#include "client/gui/popups/listening_handler.h"
#include "client/gui/views/view_definitions.h"

namespace qs::rewards {
class IUncollectedRewardsModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::missions {

class IMissionsModel;

// Base for handlers whose rewards can be classified only after the missions are loaded.
class MissionRewardsHandler : public popups::ListeningHandler {
 protected:
  void Subscribe() override;
  virtual Event<>& MissionNews();
  bool HasRewardsToSort() const;
  const rewards::UncollectedRewardList& All() const;
  rewards::UncollectedRewardList From(rewards::RewardSourceType source) const;

  // Returns false if there are no rewards.
  bool TryOffer(const views::CataloguedView& popup, rewards::UncollectedRewardList rewards);

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

 private:
  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();
  IMissionsModel& _missions = Inject<IMissionsModel>();
};

}  // namespace qs::missions

#pragma once

#include "base/container.h"
#include "client/features/rewards/reward_types.h"
#include "client/gui/popups/listening_handler.h"
#include "client/gui/views/view_definitions.h"

namespace qs::missions {
class IMissionsModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::rewards {

class IUncollectedRewardsModel;

// Base for handlers whose rewards can be classified only after the missions are loaded.
class MissionRewardsHandler : public popups::ListeningHandler {
 protected:
  void Subscribe() override;
  virtual Event<>& MissionNews();
  bool HasRewardsToSort() const;
  UncollectedRewardSeq All() const;
  UncollectedRewardSeq From(RewardSourceType source) const;

  // Returns false if there are no rewards.
  bool TryOffer(const views::CataloguedView& popup, const UncollectedRewardSeq& rewards);

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

 private:
  IUncollectedRewardsModel& _rewards = Inject<IUncollectedRewardsModel>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
};

}  // namespace qs::rewards

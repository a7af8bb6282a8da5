#pragma once

#include "client/features/rewards/popups/uncollected_orbs_top_bar_presenter.h"
#include "client/features/rewards/uncollected/uncollected_reward_widget.h"

namespace qs::starscapes {

class StarscapesCompleteConstellationModel;

// The orbs button of the star map's top bar. It also has a badge, which jumps when a completed constellation has
// brought an orb.
class StarscapesUncollectedOrbsTopBarView final : public rewards::UncollectedOrbsTopBarView {
 public:
  void Initialize() override;

  void ShowUncollectedRewardsWidgetAnimation();

 private:
  Ref<rewards::UncollectedRewardWidget> _uncollectedRewardWidget{"_uncollectedRewardWidget"};
};

class StarscapesUncollectedOrbsTopBarPresenter final : public rewards::UncollectedOrbsTopBarPresenter {
 public:
  void Initialize() override;

 private:
  void OnRewardsClaimed();

  StarscapesCompleteConstellationModel& _completion = Inject<StarscapesCompleteConstellationModel>();
};

}  // namespace qs::starscapes

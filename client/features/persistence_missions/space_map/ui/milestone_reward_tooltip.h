#pragma once

#include <memory>

#include "client/gui/widgets/selectable_object.h"
#include "engine/motion/animator.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::utils {
class ITimer;
}

namespace qs::persistence_missions {

// Shows a milestone's rewards. While they wait, it stays open with a button to collect them; otherwise it closes after
// a time, or when the player taps elsewhere.
class PersistenceSpaceMapMilestoneRewardTooltip final : public Component {
 public:
  static constexpr AnimatorHash DisableTooltip = "DisableTooltip";  // ends both animations that close it
  static constexpr AnimatorHash Out = "Out";
  static constexpr AnimatorHash TimeOut = "TimeOut";

  Event<> Opening;  // the other tooltips have to close

  Setting<float> DisplaySeconds{"_tooltipDisplayTime", 3};
  Ref<widgets::SelectableObject> SelectableTooltip{"_selectableTooltip"};
  Ref<GameObject> Container{"_rewardTooltipContainer"};
  Ref<GameObject> CompletedText{"_completedText"};
  Ref<GameObject> CollectRewardsButton{"_collectRewardsButton"};
  Ref<Button> ShowTooltipButton{"_showTooltipButton"};
  Ref<Animator> TooltipAnimator{"_animator"};

  void SetState(bool hasUncollectedRewards, bool isObjectiveComplete);
  void ShowTooltip();
  void DeactivateTooltip();

 private:
  void OnCreated() override;
  void OnDisabled() override { StopTimer(); }
  void OnDeselected();
  void StopTimer();

  bool _hasUncollectedRewards = false;
  bool _isObjectiveComplete = false;
  std::shared_ptr<utils::ITimer> _timer;
};

}  // namespace qs::persistence_missions

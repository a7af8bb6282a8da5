#pragma once

#include <cstdint>

#include "client/gui/views/sub_view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::rewards {

// The button in a top bar that opens the uncollected orbs, with their number. Features with a bar of their own derive
// from it, and from its presenter.
class UncollectedOrbsTopBarView : public views::SubView {
 public:
  static constexpr int MaxRewardNumber = 99;  // above it, the button shows "!"

  Event<> ShowUncollectedRewardsButtonClicked;

  Ref<Animator> ButtonAnimator{"_animator", Presence::Optional};
  Ref<Button> OrbsButton{"_button"};
  Ref<Text> Count{"_countText", Presence::Optional};
  Setting<bool> IsStarscapesTopBar{"IsStarscapesTopBar"};

  void Initialize() override;

  // Without a text in the template, only RewardsCount changes.
  void SetUncollectedRewardsCount(std::int64_t count);
  void SetVisible(bool isVisible);
  void SetButtonEnabled(bool isEnabled);
  // Call when an orb has flown into the button.
  void PlayAwardAnimation();

 protected:
  int RewardsCount() const { return _rewardsCount; }  // the last one given

 private:
  int _rewardsCount = 0;
};

}  // namespace qs::rewards

#pragma once

#include <string>

#include "base/event.h"
#include "client/features/minigames/whack_a_mole/ui/reward_assets.h"
#include "engine/motion/animator.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"

namespace qs::whack_a_mole {

// Glides to its target.
class SmoothProgressBar final : public Component {
 public:
  Event<> TargetReached;

  Setting<float> Threshold{"_treshold", 0.025f};  // this close counts as reached
  Setting<float> SmoothStep{"_smoothStep", 20};   // in units a second
  Ref<Slider> Bar{"_slider", Presence::Optional};
  Ref<Text> Label{"_text", Presence::Optional};
  Setting<std::string> LabelPrefix{"_textPrefix"};
  Setting<std::string> LabelPostfix{"_textPostfix"};
  Ref<Image> CompletedImage{"_completedSegmentImage", Presence::Optional};

  void SetRange(float min, float max);
  void SetTarget(float value) { _target = value < Threshold ? 0 : value; }
  // At once, without an event.
  void SetValue(float value);

 private:
  void OnUpdate(float seconds) override;
  void Redraw();

  float _value = 0;
  float _target = 0;
};

// A segment for each item that the stage asks for. The button lights up when all are full.
class MilestoneMultiProgressBar final : public Component {
 public:
  Sibling<RewardsAssetsHolder> Assets;
  RefList<SmoothProgressBar> Segments{"_smoothProgressBars"};
  Ref<Button> RewardButton{"_buttonMilestoneReward"};
  Ref<Animator> RewardAnimator{"_buttonMilestoneRewardAnimator"};
  Ref<Image> RewardIcon{"_rewardIcon"};

  // Shows so many full segments.
  void Show(RewardType item, int progress);
  // Fills the next segment, unless one is still filling.
  void AddProgress();

 private:
  void OnCreated() override;
  void ShowButton(bool bounces);

  int _progress = 0;
  bool _isFilling = false;
};

}  // namespace qs::whack_a_mole

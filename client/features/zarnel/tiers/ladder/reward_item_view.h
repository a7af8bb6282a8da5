#pragma once

#include "client/gui/widgets/base_container_item.h"
#include "engine/motion/animator.h"
#include "engine/scene/fields.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::zarnel {

// The base of what the tier ladder lists: the tiers' headers, their milestones and the top-tier jackpot.
class RewardItemView : public widgets::BaseContainerItem {
 public:
  Ref<qs::Animator> Animator{"Animator"};
  Ref<Text> AmountZarnelUnlockLabel{"AmountZarnelUnlockLabel", Presence::Optional};
  Ref<Image> ReadyToCollectIcon{"_rewardItemReadyToCollectIcon"};
  Ref<Image> LockedIcon{"_rewardItemLockedIcon"};

  void SetIsUnlocked(bool isUnlocked);
  void PlayCollectAnimation() { Play("RewardCollected"); }
  void PlayHighlightAnimation() { Play("Highlight"); }

 protected:
  // Shows how many Zarnel points the item needs.
  void SetRequiredPoints(std::int64_t points);

 private:
  void Play(AnimatorHash trigger);
};

}  // namespace qs::zarnel

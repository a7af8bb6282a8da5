#pragma once

#include <string>

#include "client/gui/widgets/base_container_item.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"

namespace qs::seasons {

// A tier of the last season, and the points with which the players who reached it begin the new one.
class HeadStartBonusPossibleWinView final : public widgets::BaseContainerItem {
 public:
  void SetRewardText(std::string text) { _rewardText->SetText(std::move(text)); }
  void SetTierName(std::string name) { _tierNameText->SetText(std::move(name)); }
  void PlayAnimation(AnimatorHash state) { _animator->Play(state); }

 private:
  Ref<Text> _rewardText{"_rewardText"};
  Ref<Text> _tierNameText{"_tierNameText"};
  Ref<Animator> _animator{"_animator"};
};

}  // namespace qs::seasons

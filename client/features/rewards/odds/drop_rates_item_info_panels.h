#pragma once

#include "client/features/rewards/odds/reward_drop_rates.h"
#include "engine/motion/clip_player.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::rewards {

// Explains a reward. A popup has one, which moves to the reward that the player taps.
class RewardPackDropRatesItemInfoTooltipView final : public Component {
 public:
  Ref<GameObject> Container{"_container"};
  Ref<ClipPlayer> TooltipAnimation{"_animation"};
  Ref<Text> Hint{"_hint"};

  void SetActive(const RewardDropRate& dropRate, GameObject& anchor);
  void SetDisabled();
  bool IsActive() const { return Container->IsActive(); }
};

// Explains what becomes of time-limited rewards.
class RewardPackDropRatesItemInfoPanelView final : public Component {
 public:
  Ref<GameObject> Container{"_container"};
  Ref<Button> OkButton{"_okButton"};
  Ref<Button> CloseButton{"_closeButton"};

  void SetActive(bool isActive) { Container->SetActive(isActive); }

 private:
  void OnCreated() override;
  void Hide() { SetActive(false); }
};

}  // namespace qs::rewards

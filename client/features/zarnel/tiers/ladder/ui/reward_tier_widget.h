#pragma once

#include <memory>
#include <string>

#include "client/features/zarnel/tiers/ladder/ui/animation_synchronize_payload.h"
#include "client/features/zarnel/tiers/ladder/ui/reward_tier_tooltip.h"
#include "engine/ui/button.h"

namespace qs::zarnel {

// The icon of a perk. A tap explains it.
class RewardTierWidget final : public Component {
 public:
  TemplateRef<RewardTierTooltip> TooltipTemplate{"_tooltipTemplate"};
  Ref<qs::Button> Button{"_button"};

  // The open tooltip pauses the animations of the payload, which may be null.
  void Configure(int tierLevel, std::string description, std::shared_ptr<AnimationSynchronizePayload> payload);

 private:
  void OnCreated() override;
  void OnDisabled() override;
  void DisplayTooltip();
  void SetPaused(bool isPaused);

  int _tierLevel = 0;
  std::string _description;
  std::shared_ptr<AnimationSynchronizePayload> _payload;
  Handle<RewardTierTooltip> _tooltip;
  bool _isPaused = false;
};

}  // namespace qs::zarnel

#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::rewards {

// Places a reward's picture and its amount side by side, and makes their container as wide as both.
class RewardSizeWidthFitter final : public Component {
 public:
  Ref<Graphic> RewardGraphic{"_rewardGraphic", Presence::Optional};
  Ref<Text> RewardText{"_rewardText", Presence::Optional};
  Setting<float> Spacing{"_spacing"};  // between the two; the container's width leaves it out

  void OnStart() override { Fit(); }

  // Call it when the text has changed.
  void Fit();
};

}  // namespace qs::rewards

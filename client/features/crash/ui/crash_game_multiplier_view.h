#pragma once

#include "client/features/crash/ui/crash_game_multiplier_configuration.h"
#include "engine/assets/asset_field.h"

namespace qs::crash {

// The growing multiplier, with words that praise a high one.
class CrashGameMultiplierView final : public Component {
 public:
  Ref<Text> LabelText{"_labelText"};
  Ref<Text> MultiplierText{"_multiplierText"};
  Ref<ClipPlayer> LabelAnimation{"_labelAnimation"};
  Asset<CrashGameMultiplierConfiguration> Configuration{"_multiplierConfiguration"};

  void UpdateMultiplier(float multiplier);
  void ResetMultiplier() { _label = nullptr; }

 private:
  const CrashGameMultiplierLabelItem* _label = nullptr;  // null before a round
};

}  // namespace qs::crash

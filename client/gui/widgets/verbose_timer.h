#pragma once

#include <string>

#include "client/gui/widgets/base_display_timer.h"
#include "client/gui/widgets/verbose_timer_format.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/text.h"

namespace qs::widgets {

// Shows the remaining time as text.
class VerboseTimer final : public BaseDisplayTimer {
 public:
  Ref<Text> Label{"_text"};
  Asset<VerboseTimerFormat> Format{"_format"};
  Setting<std::string> PrefixTextKey{"_prefixTextKey"};
  Setting<std::string> SuffixTextKey{"_suffixTextKey"};
  Setting<std::string> ExpiredTextKey{"_expiredTextKey"};              // unused, but templates set it
  Setting<std::string> ParameterisedTextKey{"_parameterisedTextKey"};  // in place of prefix and suffix
  Setting<bool> RoundUp{"_roundUp"};

  void SetTime(TimeSpan time) override;
};

// A timer that its parent view updates.
class GenericTimerView final : public Component {
 public:
  Ref<VerboseTimer> Timer{"_timer"};

  void SetVisibility(bool isVisible);
  void UpdateCountdownTimer(TimeSpan time) { Timer->SetTime(time); }
};

}  // namespace qs::widgets

#pragma once

#include "client/gui/widgets/base_auto_close_tooltip.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::collectables {

// The button that leads to the wildcards. Without any, it explains them.
class CollectablesHomeWildcardsView final : public Component {
 public:
  Event<> OpenWildcardsViewClicked;
  Event<> WildcardsButtonClicked;  // raised first, and also without wildcards

  Ref<Button> WildcardsButton{"_wildcardsButton"};
  // The trophies button makes room for this one.
  Ref<GameObject> NoWildcardsTrophiesButton{"_noWildcardsTrophiesButton"};
  Ref<GameObject> WildcardsTrophiesButton{"_wildcardsTrophiesButton"};
  Ref<GameObject> WildcardsIndicator{"_wildcardsIndicator"};
  Ref<Text> WildcardsIndicatorText{"_wildcardsIndicatorText"};
  Ref<widgets::BaseAutoCloseTooltip> WildcardsTooltip{"_wildcardsTooltip"};

  void SetupWildcard(bool isEnabled, int unopenedAmount);

  void OnCreated() override;

 private:
  int _unopenedAmount = 0;
};

}  // namespace qs::collectables

#pragma once

#include <string>

#include "client/features/zarnel/tiers/rewards_footer_view.h"
#include "client/gui/views/sub_view.h"

namespace qs::zarnel {

// Shows what a frenzy would bring, in a footer like that of the tier ladder. It has a presenter of its own.
class FrenzyTutorialSubview final : public views::SubView {
 public:
  Ref<FrenzyFooterView> Footer{"_footer"};

  void Setup(TimeSpan duration, const std::string& percentage) {
    Footer->SetTime(duration);
    Footer->SetText(percentage);
  }
};

}  // namespace qs::zarnel

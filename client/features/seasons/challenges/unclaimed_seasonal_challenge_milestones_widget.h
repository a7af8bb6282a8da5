#pragma once

#include <string>

#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::seasons {

// A badge with the number of milestones that wait to be claimed.
class UnclaimedSeasonalChallengeMilestonesWidget final : public Component {
 public:
  void UpdateUnclaimedMilestones(int count) {
    _notificationImage->SetEnabled(count > 0);
    _amount->SetText(count > 0 ? std::to_string(count) : "");
  }

 private:
  Ref<Image> _notificationImage{"_notificationImage"};
  Ref<Text> _amount{"_amount"};
};

}  // namespace qs::seasons

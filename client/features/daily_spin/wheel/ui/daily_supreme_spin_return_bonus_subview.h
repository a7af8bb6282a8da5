#pragma once

#include <vector>

#include "client/features/daily_spin/wheel/ui/daily_supreme_return_list_item.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/progress_bar.h"

namespace qs::daily_spin {

struct ReturnBonusViewModel {
  int SpinCount = 0;
  std::vector<VisitMilestone> RewardPerSpinMilestone;  // the largest first
  std::vector<float> ProgressLevel;                    // one for each milestone
  bool IsInCooldown = false;
};

// Shows beside the wheels what the player gets for coming back. It has a presenter of its own.
class DailySupremeSpinReturnBonusSubview final : public views::SubView {
 public:
  RefList<DailySupremeReturnListItem> RewardList{"returnBonusRewardList"};  // the largest milestone first
  RefList<widgets::ProgressBar> ProgressBars{"progressBarList"};
  Ref<Text> SpinCountText{"_spinCountText"};

  // Changes nothing until the number of visits does.
  void Configure(const ReturnBonusViewModel& model);

 private:
  int _spinCount = 0;
};

}  // namespace qs::daily_spin

#pragma once

#include "client/gui/views/sub_view.h"
#include "engine/ui/text.h"

namespace qs::daily_spin {

// Counts the respins that are left. Any screen's template may hold it.
class DailyRespinTopbarSubview final : public views::SubView {
 public:
  RefList<GameObject> RespinElements{"_respinElements"};
  Ref<Text> RespinsLeft{"_respinsLeftText"};

  void Configure(int respinsLeft, bool isVisible);
};

}  // namespace qs::daily_spin

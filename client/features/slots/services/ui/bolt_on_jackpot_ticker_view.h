#pragma once

#include <cstdint>

#include "client/gui/views/sub_view.h"
#include "engine/ui/text.h"

namespace qs::slots {

// Shows the running value of the top-tier jackpot on the game screen.
class BoltOnJackpotTickerView final : public views::SubView {
 public:
  Ref<Text> TickerValue{"_tickerValue"};

  void SetVisibleState(bool isVisible);
  void SetTickerValue(std::int64_t value);
};

}  // namespace qs::slots

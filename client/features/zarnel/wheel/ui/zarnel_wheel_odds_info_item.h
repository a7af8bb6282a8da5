#pragma once

#include <cstdint>
#include <string>

#include "client/features/rewards/reward_types.h"
#include "client/gui/widgets/verbose_timer_format.h"
#include "engine/assets/asset_field.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::zarnel {

// A row in the table of odds. Each type of prize has two cells: the prize and its chance.
class ZarnelWheelOddsInfoItem final : public Component {
 public:
  RefList<Text> Cells{"_cells"};
  Asset<widgets::VerboseTimerFormat> TimerFormat{"_timerFormat"};  // for the duration of a boost

  // The value of a boost is its duration in seconds.
  void SetOdds(rewards::RewardType type, std::int64_t value, float chance);
  void SetRewardPackOdds(const std::string& name, float chance);

 private:
  // Does nothing if the template has no such cells.
  void SetPair(std::size_t column, const std::string& prize, float chance);
};

}  // namespace qs::zarnel

#pragma once

#include <map>

#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_tooltip_item_config.h"
#include "client/gui/widgets/progress_bar.h"
#include "engine/ui/text.h"

namespace qs::zarnel {

// How much of a currency a spin can win. Up to the separator, the bar shows how far away the first reward is.
class SpinToWinCurrencyTooltipItem final : public SpinToWinNextGenTooltipBaseItem {
 public:
  Ref<widgets::ProgressBar> BetProgress{"_progressBar"};
  Ref<widgets::ProgressBar> Separator{"_separatorProgressBar"};
  Ref<GameObject> LockedHighlight{"_lockedHighlight"};
  Ref<GameObject> MaxRewardHighlight{"_maxRewardHighlight"};
  Ref<GameObject> SeparatorLocked{"_separatorLockedVersion"};
  Ref<GameObject> SeparatorUnlocked{"_separatorUnlockedVersion"};
  Ref<Text> Amount{"_currencyText"};
  Setting<api::event_settings_tooltip::RewardTooltipEnum> CurrencyType{"_currencyType"};
  Setting<float> SeparatorPosition{"_separatorProgressPosition", 0.25f};

  void ConfigureTooltip(api::event_settings_tooltip::IEventSettingTooltip& tooltip, std::int64_t bet,
                        const std::vector<std::int64_t>& allBets) override;
  void UpdateBet(std::int64_t bet) override;

 private:
  float PositionOf(std::int64_t bet) const;

  std::map<std::int64_t, double> _amounts;  // by bet
};

}  // namespace qs::zarnel

#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "client/features/zarnel/spin_to_win/impl/spin_to_win_bet_rules.h"
#include "client/gui/widgets/progress_bar.h"
#include "engine/ui/text.h"

namespace qs::zarnel {

// A mark on the bar, such as "x3".
class SpinToWinNextGenProgressIndicatorItem final : public Component {
 public:
  Ref<GameObject> NormalVersion{"_normalVersion"};
  Ref<GameObject> ActiveVersion{"_activeVersion"};
  RefList<Text> MultiplierTexts{"_multiplierTexts"};
  Ref<widgets::ProgressBar> Place{"_progressBar"};
  RefList<GameObject> SeparatorLines{"_separatorLines"};

  void SetActiveVersion(bool isActive);
  void SetMultiplierText(int multiplier);
  void SetPosition(float position);
  void ToggleSeparator(bool isOn);
};

// How many times the orbs are multiplied at the current bet. The bar ends at the lowest bet with the most orbs.
class SpinToWinOrbMultiplierItem final : public Component {
 public:
  Ref<widgets::ProgressBar> BetProgress{"_progressBar"};
  Ref<GameObject> MaxGlow{"_progressBarMaxGlow"};
  Ref<GameObject> MaxMultiplierText{"_maxMultiplierText"};
  Ref<GameObject> MultiplierText{"_multiplierText"};
  Ref<GameObject> IndicatorParent{"_indicatorParentTransform"};
  TemplateRef<SpinToWinNextGenProgressIndicatorItem> Indicator{"_progressIndicator"};

  void ConfigureMultiplierItem(const std::vector<SpinToWinNextGenOrbRewardData>& orbs);
  void UpdateBet(std::int64_t bet);

 private:
  float PositionOf(std::int64_t bet) const;

  // Without the bets that win none, and without those beyond the end of the bar.
  std::vector<SpinToWinNextGenOrbRewardData> _orbs;
  std::map<int, Handle<SpinToWinNextGenProgressIndicatorItem>> _indicators;  // by quantity
  std::int64_t _lastBet = 0;
};

}  // namespace qs::zarnel

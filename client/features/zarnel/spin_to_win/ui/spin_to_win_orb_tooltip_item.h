#pragma once

#include <string>

#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_tooltip_item_config.h"
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_orb_multiplier_item.h"

namespace qs::zarnel {

// The icon of one kind of orb, lit if the current bet can win it.
class SpinToWinOrbItem final : public Component {
 public:
  Setting<std::string> OrbType{"_orbType"};  // the asset id of the pack
  Ref<GameObject> EnabledIcon{"_enabledIcon"};
  Ref<GameObject> FireVfx{"_fireVfx"};
  Ref<GameObject> HighChanceInfoIcon{"_highChanceInfoIcon"};
  Ref<GameObject> OnlyInfoIcon{"_onlyInfoIcon"};

  void SetToDisabledState() { Show(false, false, false); }
  void SetToEnabledState(bool isLikeliest, bool isOnlyOne) { Show(true, isLikeliest, isOnlyOne); }

 private:
  void Show(bool isEnabled, bool isLikeliest, bool isOnlyOne);
};

// Which orbs a spin can win, and how many.
class SpinToWinOrbTooltipItem final : public SpinToWinNextGenTooltipBaseItem {
 public:
  RefList<SpinToWinOrbItem> OrbItems{"_orbItems"};
  Ref<GameObject> LockedBetInfo{"_lockedBetTooltipInfo"};
  Ref<GameObject> LockedHeader{"_lockedHeaderTextObject"};
  Ref<SpinToWinOrbMultiplierItem> MultiplierItem{"_orbMultiplierItem"};

  void ConfigureTooltip(api::event_settings_tooltip::IEventSettingTooltip& tooltip, std::int64_t bet,
                        const std::vector<std::int64_t>& allBets) override;
  void UpdateBet(std::int64_t bet) override;

 private:
  std::vector<SpinToWinNextGenOrbRewardData> _orbs;
};

}  // namespace qs::zarnel

#pragma once

#include <string>

#include "client/features/wallet/trade/uncollected_orbs_diamond_trade_model.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::rewards {

enum class UncollectedRewardsRewardTileState { Locked, Unlocked, Selected };

// One kind of orb, to be selected.
class UncollectedRewardsRewardTile final : public Component {
 public:
  using State = UncollectedRewardsRewardTileState;

  Event<std::string> OnButtonPressed;  // carries RewardPackId

  Setting<std::string> RewardPackId{"RewardPackId"};  // the orb's asset id
  Ref<Button> TileButton{"_button"};
  Ref<GameObject> ActiveGlow{"_activeGlow"};
  Ref<GameObject> SelectedGlow{"_selectedGlow"};
  Ref<GameObject> SelectedFlare{"_selectedFlare"};
  Ref<GameObject> SelectedOutline{"_selectedOutline"};
  Ref<GameObject> RedBubble{"_redBubble"};
  Ref<Text> Count{"_countText"};
  Ref<Image> OrbImage{"_orbImage"};
  Ref<Text> DiamondCost{"_diamondCostText"};
  Ref<GameObject> DiamondCostContainer{"_diamondCostContainer"};

  void ApplyData(State state, int count);
  // For an orb that can also be bought. Call after ApplyData.
  void ApplyTradingData(const wallet::OrbDiamondTradeActionData& offer, bool isSelected);

 private:
  void OnCreated() override;
  void ShowSelected(bool isSelected);
  void ShowLocked(bool isLocked);
};

}  // namespace qs::rewards

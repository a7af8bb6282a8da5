#pragma once

#include "client/features/missions/screen/items/base_mission_list_item_view.h"
#include "client/features/rewards/strips/rewards_infinite_scroll_view.h"
#include "client/features/wallet/trade/diamond_trade_buttons_item_view.h"
#include "client/gui/widgets/progress_bar.h"

namespace qs::missions {

// The premium mission. While it is locked, the player can unlock it with diamonds if there is an offer.
class PremiumMissionListItemView final : public BaseMissionListItemView, public virtual IPremiumMissionListItemView {
 public:
  Ref<GameObject> ArrowIcon{"_arrowIcon"};
  Ref<GameObject> LockedRewardHeader{"_lockedRewardHeader"};
  Ref<Button> InfoButton{"_infoButton"};
  Ref<widgets::ProgressBar> ObjectiveProgress{"_objectiveProgress"};
  Ref<widgets::ProgressBar> PremiumObjectiveProgress{"_premiumObjectiveProgress"};  // while it is locked
  Ref<Button> LockedWithoutOfferButton{"_lockedButton"};
  Ref<rewards::RewardsInfiniteScrollView> RewardsScrollView{"_rewardsScrollView"};
  Ref<wallet::DiamondTradeButtonsItemView> DiamondTradeButtons{"_diamondTradeButtonsItemView"};

  void Initialize(const PremiumMissionViewModel& mission) override;

 private:
  void SetProgress(float progress, bool isLocked);
};

}  // namespace qs::missions

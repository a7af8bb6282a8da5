#pragma once

#include <memory>
#include <vector>

#include "base/event.h"
#include "client/features/rewards/item_views/reward_view_provider.h"
#include "client/gui/widgets/coin_pile_picker.h"
#include "engine/ui/button.h"

namespace qs::offers {

// Shows what was bought, until the player claims it.
class DialADealPaymentReceiptView final : public Component {
 public:
  Event<Vector3> ClaimRewards;  // carries the button's position

  Ref<GameObject> RewardsParent{"_rewardsParent"};
  Ref<Button> ClaimButton{"_claimButton"};
  Asset<rewards::RewardViewProvider> RewardViews{"_rewardViewProvider"};
  Ref<widgets::CoinPilePicker> CoinPiles{"_coinPilePicker"};

  // Shows the coins and one other reward. The tier selects the picture of the coins.
  void SetRewards(const std::vector<std::shared_ptr<api::shared::IAward>>& awards, int relativeTier);

 private:
  void OnCreated() override { ClaimButton->Clicked += {this, &DialADealPaymentReceiptView::ClaimClicked}; }
  void ClaimClicked();
  void ShowCoins(const std::shared_ptr<rewards::IReward>& coins, int relativeTier);
  void ShowPacks(const rewards::RewardPacksPayload& packs);
};

}  // namespace qs::offers

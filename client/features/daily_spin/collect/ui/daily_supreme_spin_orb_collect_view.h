#pragma once

#include "client/features/rewards/packs/reward_pack_view.h"
#include "client/features/rewards/packs/reward_packs_payload.h"
#include "client/gui/views/root_view.h"
#include "engine/ui/button.h"

namespace qs::daily_spin {

// Shows the orbs that the return bonus has paid.
class DailySupremeSpinOrbCollectView final : public views::RootView {
 public:
  Event<> CollectButtonPressed;

  Ref<Button> CollectButton{"_collectButton"};
  RefList<rewards::RewardPackViewWithQuantity> Rewards{"_rewards"};  // two kinds of orbs at most
  Ref<GameObject> LoadingPanel{"_loadingPanel"};

  void Initialize() override;

  void Configure(const rewards::RewardPacksPayload& orbs);

 private:
  void OnCollectClicked();
};

}  // namespace qs::daily_spin

#pragma once

#include <string>

#include "base/event.h"
#include "client/features/rewards/packs/reward_pack_icon_source.h"
#include "client/features/rewards/reward_types.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::piggybank {

// Shows how many orbs a full card of stamps brings.
struct PiggyBankShopPopupStampsOrbsRewardView {
  Ref<GameObject> Panel{"_panel"};
  Setting<std::string> MultiplierFormat{"_multiplierFormat", "x{0}"};
  Ref<Text> MultiplierText{"_multiplierText"};
  Ref<Image> OrbImage{"_orbImage"};
  Asset<rewards::RewardPackIconSource> Icons{"_rewardPackIconConfig"};
  Ref<Button> OddsInfoButton{"_oddsInfoButton"};

  void SetRewardCount(int count, const std::string& assetId);
  void SetActive(bool isActive) { Panel->SetActive(isActive); }
};

// Shows what a full card of stamps brings: orbs, or more coins with the next purchase.
class PiggyBankShopPopupStampsRewardsView final : public Component {
 public:
  Event<> OddsInfoButtonPressed;

  Ref<GameObject> PurchaseMultiplierPanel{"_purchaseMultiplierPanel"};
  Record<PiggyBankShopPopupStampsOrbsRewardView> Orbs{"_orbsRewardPanel"};
  Ref<GameObject> FooterWithoutOddsInfo{"_footerWithoutOddsInfoButton", Presence::Optional};
  Ref<GameObject> FooterWithOddsInfo{"_footerWithOddsInfoButton", Presence::Optional};
  Setting<bool> HasFooter{"_isFooterEnabled"};

  void SetRewards(double purchaseMultiplier, const rewards::RewardSeq& rewards);

 private:
  void OnCreated() override;
  // Returns whether there are orbs to show.
  bool ShowOrbs(const rewards::RewardSeq& rewards);
};

}  // namespace qs::piggybank

#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/crm/payment_complete/ui/badge_view.h"
#include "client/features/rewards/packs/reward_pack_view.h"
#include "client/features/rewards/packs/reward_packs_payload.h"
#include "client/gui/views/root_view.h"
#include "client/gui/widgets/base_incremental_currency_component.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::crm {

// Counts up, one bonus after the other, how many coins a purchase brought.
class PromotionBundlePaymentCompleteView final : public views::RootView {
 public:
  static constexpr const char* AmountText = "x{0:N0}";
  static constexpr const char* SaleSource = "sale";
  static constexpr const char* ShopPerkSource = "allocated_item";
  static constexpr AnimatorHash ToTotalHash = "ToTotal";

  Event<Vector3> CollectButtonPressed;  // the button's world position

  Ref<Text> NonIncreasedCoinsAmount{"_nonIncreasedCoinsAmount"};
  Ref<Text> IncreasedCoinsAmount{"_increasedCoinsAmount"};
  Ref<BadgeView> ShopPerkBadge{"_shopPerkBadge"};
  Ref<BadgeView> SaleBadge{"_saleBadge"};
  RefList<rewards::RewardPackViewWithQuantity> RewardPacks{"_rewardPacks"};
  RefList<AnimationElement> Separators{"_separators"};
  RefList<AnimationElement> RewardPacksAnimations{"_rewardPacksAniamtions"};  // one for each view of a pack
  Ref<Button> CollectButton{"_collectButton"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
  Ref<widgets::BaseIncrementalCurrencyComponent> CoinsIncrementComponent{"_coinsIncrementComponent"};
  Ref<Animator> RewardsAnimator{"_rewardsAnimator"};
  Ref<RectTransform> RewardsContainer{"_rewardsContainer"};
  Ref<AnimationElement> CoinsAnimation{"_coinsAnimation"};
  Setting<float> RewardsWidth1Offer{"_rewardsWidth1Offer", 750};
  Setting<float> RewardsWidth2Offers{"_rewardsWidth2Offers", 1100};
  Setting<float> InitWaitTime{"_initWaitTime", 1};  // seconds, as is the next one
  Setting<float> IntervalWaitTime{"_intervalWaitTime", 0.5f};

  void Initialize() override;

  // Raised when the coin counter has counted up.
  Event<>& CoinsUpdateAnimationFinished() { return CoinsIncrementComponent->AnimationFinished; }
  bool IsCoinsUpdatePlaying() const { return CoinsIncrementComponent->IsAnimationPlaying(); }

  void ConfigureView(const std::vector<std::shared_ptr<api::shared::IAward>>& awards, std::string tierName,
                     const rewards::RewardPacksPayload& rewardPacks);
  void ShowLoadingPanel();
  // If nothing replaces the popup after the collection, the player must be able to leave it.
  void AllowAnotherCollect();

 private:
  void ShowRewardPacks(const rewards::RewardPacksPayload& payload);
  void ShowBadges(const api::shared::IAmountIncrease& increase, const std::string& tierName);
  Task<> PlayIntro();
  void OnToTotal() { Spawn(PlayRewardPacks()); }
  Task<> PlayRewardPacks();
  void OnCollectClicked();

  Vector3 _collectButtonPosition;
  int _rewardPacksAmount = 0;
};

}  // namespace qs::crm

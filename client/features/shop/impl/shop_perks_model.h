/*
 * Tells the shop about the player's perk and whether the transition to it still has to be shown.
 * The feature flags switch the model on, and from then on its handlers keep the stored perk
 * current, so reading it computes nothing.
 */
#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/rewards/tiers/reward_tier.h"
#include "client/features/shop/shop_perks_model.h"

namespace qs::app {
class IFeatureFlagsModel;
}
namespace qs::rewards {
class IAllocatedItemsModel;
class ITierRewardsModel;
}  // namespace qs::rewards

namespace qs::shop {

// Without the feature flag, there never is a perk.
class ShopPerksModel final : public Model, public IShopPerksModel {
 public:
  void Initialize() override;
  void Reset() override;

  // The reference follows later updates; copy the perk to compare old with new. The type is
  // qualified because this method hides its name within the class.
  const shop::ShopPerk& ShopPerk() const override { return _perk; }
  bool ShouldShowShopPerkTransition() const override;
  void SetShopPerkTransitionSeen() override;

 private:
  using Item = std::shared_ptr<const api::shared::IAllocatedItem>;

  void OnFeatureFlagsAvailable(bool areAvailable);
  void Unsubscribe();
  void OnRewardTiersChanged(std::shared_ptr<const rewards::RewardTierList> tiers);
  void OnCurrentTierChanged(std::shared_ptr<rewards::RewardTier> tier);
  void OnItemsUpdated();
  void OnItemExpired();

  Item FindPerkItem() const;  // may be null
  void ReadPerkItem(const api::shared::IAllocatedItem& item);
  void ResetPerk();
  void Update();
  ShopPerkState FindState() const;

  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
  rewards::ITierRewardsModel& _tiers = Inject<rewards::ITierRewardsModel>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();

  // The keyword struct is needed, since the plain name means the method here.
  struct ShopPerk _perk;
  rewards::RewardTierList _perkTiers;  // those that bring a perk, ascending
  // True once the handlers are added; Reset clears it so that they can be added again.
  bool _isInitialised = false;
};

}  // namespace qs::shop

#pragma once

#include <memory>
#include <string>

#include "client/features/collectables/trophies/collectables_trophy_reward_view.h"
#include "client/features/rewards/item_views/collectable_box_reward_view.h"
#include "client/features/rewards/item_views/currency_reward_view.h"
#include "client/features/rewards/item_views/plain_reward_views.h"
#include "client/features/rewards/packs/reward_packs_reward_view.h"
#include "client/features/tutorials/tutorial_reward_view.h"
#include "engine/assets/data_asset.h"

namespace qs::rewards {

// Creates the views that show rewards in a list, each from the template for its type:
//
//   if (IRewardView* item = _provider->GetRewardInstance(reward->Type, *Container)) item->Configure(reward->Reward,
//   {});
//
// Screens have different providers. A type without a template is not shown there.
class RewardViewProvider final : public DataAsset {
 public:
  TemplateRef<CurrencyRewardView> CoinsRewardTemplate{"CoinsRewardTemplate", Presence::Optional};
  TemplateRef<CurrencyRewardView> GemsRewardTemplate{"GemsRewardTemplate", Presence::Optional};
  TemplateRef<CurrencyRewardView> ZarnelRewardTemplate{"ZarnelRewardTemplate", Presence::Optional};
  TemplateRef<CurrencyRewardView> TutorialZarnelRewardTemplate{"TutorialZarnelRewardTemplate", Presence::Optional};
  TemplateRef<CollectableBoxRewardView> CollectableBoxRewardTemplate{"CollectableBoxRewardTemplate",
                                                                     Presence::Optional};
  TemplateRef<HoldAndSpinBonusRewardView> BonusPlayRewardTemplate{"BonusPlayRewardTemplate", Presence::Optional};
  TemplateRef<TimedRewardView> ZarnelBoostRewardTemplate{"ZarnelBoostRewardTemplate", Presence::Optional};
  TemplateRef<LiveOpsItemRewardView> LiveOpsItemRewardTemplate{"LiveOpsItemRewardView", Presence::Optional};
  TemplateRef<CurrencyRewardView> DiamondsRewardTemplate{"DiamondsRewardTemplate", Presence::Optional};
  TemplateRef<CurrencyRewardView> NormalShardRewardTemplate{"NormalShardRewardTemplate", Presence::Optional};
  TemplateRef<CurrencyRewardView> SpecialShardRewardTemplate{"SpecialShardRewardTemplate", Presence::Optional};
  TemplateRef<CurrencyRewardView> CharmFragmentRewardTemplate{"CharmFragmentRewardTemplate", Presence::Optional};
  TemplateRef<FrenzySparkRewardView> FrenzySparkRewardTemplate{"FrenzySparkRewardViewTemplate", Presence::Optional};
  TemplateRef<RewardPacksRewardView> RewardPacksRewardTemplate{"RewardPacksRewardView", Presence::Optional};
  TemplateRef<RewardPackView> RewardPackTemplate{"RewardPackView", Presence::Optional};
  TemplateRef<collectables::CollectablesTrophyRewardView> TrophyRewardTemplate{"TrophyRewardView", Presence::Optional};
  TemplateRef<widgets::TutorialRewardView> CollectablesReward{"CollectablesReward", Presence::Optional};
  TemplateRef<widgets::TutorialRewardView> ZarnelStrikesReward{"ZarnelStrikesReward", Presence::Optional};

  // Null if there is none.
  const Component* GetRewardTemplate(WrappedRewardType type) const;
  bool IsRewardTypeSupported(WrappedRewardType type) const { return GetRewardTemplate(type) != nullptr; }

  // These return null, and log a warning, if there is no template.
  IRewardView* GetRewardInstance(WrappedRewardType type, GameObject& parent) const;
  IRewardView* GetRewardInstance(const std::shared_ptr<IReward>& reward, GameObject& parent) const;
  // For an item that unlocks a feature: two such items have templates of their own.
  IRewardView* GetRewardInstance(const WrappedReward& reward, const std::string& assetId, GameObject& parent) const;

  RewardPackView& GetRewardPackInstance(GameObject& parent) const { return RewardPackTemplate.Create(&parent); }
  // These return null if there is no template.
  CollectableBoxRewardView* GetCollectablesBoxReward(GameObject& parent) const;
  collectables::CollectablesTrophyRewardView* GetCollectablesTrophyInstance(GameObject& parent) const;
  // Shows a single pack. Returns null for any other reward.
  RewardPackView* SetRewardPack(const std::shared_ptr<IReward>& reward, GameObject& parent) const;
};

}  // namespace qs::rewards

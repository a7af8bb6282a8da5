/*
 * Holds a template for each kind of reward except Unknown, as a data asset to which the lists of
 * odds refer. A list calls CreateRewardView with a drop rate and a parent; the lookup stays
 * private, so callers receive copies and not the templates.
 */
#pragma once

#include "client/features/rewards/odds/drop_rates_reward_view.h"

namespace qs::rewards {

// The templates of the reward views.
class RewardPackDropRatesRewardViewProvider final : public DataAsset {
 public:
  using View = RewardPackDropRatesRewardView;

  // Each template is optional, and an unset one affects only its own kind: the lookup gives null
  // and the reward is logged and left out.
  TemplateRef<View> CoinsRewardTemplate{"CoinsRewardTemplate", Presence::Optional};
  TemplateRef<View> GemsRewardTemplate{"GemsRewardTemplate", Presence::Optional};
  TemplateRef<View> ZarnelRewardTemplate{"ZarnelRewardTemplate", Presence::Optional};
  TemplateRef<View> BonusPlayRewardTemplate{"BonusPlayRewardTemplate", Presence::Optional};
  TemplateRef<View> ZarnelBoostRewardTemplate{"ZarnelBoostRewardTemplate", Presence::Optional};
  TemplateRef<View> PrestigeCardTemplate{"PrestigeCardTemplate", Presence::Optional};
  TemplateRef<View> JackpotCardTemplate{"JackpotCardTemplate", Presence::Optional};
  TemplateRef<View> WildcardCardTemplate{"WildcardCardTemplate", Presence::Optional};
  TemplateRef<View> NormalShardTemplate{"NormalShardTemplate", Presence::Optional};
  TemplateRef<View> SpecialShardTemplate{"SpecialShardTemplate", Presence::Optional};
  // Needs the live-ops class, whose override puts the event's picture into the copy.
  TemplateRef<LiveOpsRewardPackDropRatesRewardView> LiveOpsItemRewardTemplate{"LiveOpsItemRewardTemplate",
                                                                              Presence::Optional};
  // Needs the zappy class, which writes odds by pack in place of a formatted chance.
  TemplateRef<ZappyDropRatesRewardView> ZappyTemplate{"ZappyTemplate", Presence::Optional};
  TemplateRef<ShardsSummonDropRatesRewardView> ShardFragmentRewardTemplate{"ShardFragmentRewardTemplate",
                                                                           Presence::Optional};

  // Returns null if the reward has no template, or if its template cannot show it.
  View* CreateRewardView(const RewardDropRate& dropRate, GameObject& parent) const;

 private:
  // The result is const because it is the shared original; changes belong in the copy.
  const View* FindTemplate(const RewardDropRate& dropRate) const;
};

}  // namespace qs::rewards

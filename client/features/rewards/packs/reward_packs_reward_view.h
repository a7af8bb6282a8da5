#pragma once

#include "client/features/rewards/item_views/reward_view.h"
#include "client/features/rewards/packs/reward_pack_view.h"
#include "client/features/rewards/packs/reward_packs_payload.h"

namespace qs::rewards {

// Lists reward packs: an orb with a count for each kind, from common to rare, and separators between them.
class RewardPacksRewardView final : public Component, public IRewardView {
 public:
  TemplateRef<RewardPackView> OrbTemplate{"_rewardPackViewTemplate"};
  TemplateRef<GameObject> SeparatorTemplate{"_separatorTemplate", Presence::Optional};

  // Leaves out the packs before the index.
  void ConfigureRewardPackViewWithPayload(const RewardPacksPayload& payload, RewardPacksPayloadIndex start);
  void ClearView();

  RectTransform& Transform() const override { return Rect(); }
  void Configure(std::shared_ptr<IReward> reward, ViewModel) override;
  void ConfigureWithTotalAmount(RewardSeq rewards, ViewModel, Multiplier) override;

 private:
  RewardPackView& ShowOrb(std::size_t index);
  void ShowSeparator(std::size_t index);

  // Hidden rather than destroyed, so that they can be used again.
  std::vector<Handle<RewardPackView>> _orbs;
  std::vector<Handle<GameObject>> _separators;
};

}  // namespace qs::rewards

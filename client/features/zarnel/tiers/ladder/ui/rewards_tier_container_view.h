#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/rewards/strips/fade_objects_pages_view.h"
#include "client/features/zarnel/tiers/ladder/rewards_list_container_view.h"
#include "client/features/zarnel/tiers/ladder/ui/animation_synchronize_payload.h"
#include "client/features/zarnel/tiers/ladder/ui/milestone_reward_item_view.h"
#include "client/features/zarnel/tiers/ladder/ui/rewards_tier_item_view.h"
#include "client/features/zarnel/tiers/tier_group_reward_provider.h"
#include "client/features/zarnel/tiers/tier_reward_provider_v2.h"
#include "client/features/zarnel/tiers/trade/zarnel_rewards_trade_model.h"
#include "client/gui/widgets/base_progress_bar.h"

namespace qs::zarnel {

// What a tier needs to know of the ladder that it is in.
struct TierSetup {
  std::shared_ptr<const Sprite> Badge;
  std::int64_t ZarnelBalance = 0;
  int CurrentTierIndex = 0;
  bool IsV2Enabled = false;
  std::shared_ptr<AnimationSynchronizePayload> PerkAnimations;
};

// A tier in the ladder: a header with its perks, and a row for each milestone. In the second form (V2), the player can
// open and close the tier.
class RewardsTierContainerView final : public Component {
 public:
  Event<std::shared_ptr<rewards::RewardMilestone>, int, Vector3> CollectRewardClicked;  // with the tier's id
  Event<> InfoButtonClicked;
  Event<> ShowDiamondConfirmationPopup;
  Event<shop::ShopTab> OpenShop;

  Sibling<RewardsTierItemView> TierItem;
  TemplateRef<MilestoneRewardItemView> MilestoneTemplate{"_milestoneItemTemplate"};
  Ref<GameObject> PerksParent{"_rewardIconsParent"};

  // The first form only.
  Ref<TierGroupRewardProvider> PerkTemplates{"_tierGroupRewardProvider", Presence::Optional};

  // V2 only.
  TemplateRef<MilestoneRewardItemView> MilestoneTemplateV2{"_milestoneItemTemplateV2", Presence::Optional};
  Asset<TierRewardProviderV2> PerkTemplatesV2{"_tierRewardProviderV2", Presence::Optional};
  Ref<rewards::FadeObjectsPagesView> PerkPages{"_fadeObjectsPagesView", Presence::Optional};
  Ref<Button> ExpandButton{"_expandButton", Presence::Optional};
  Ref<Animator> ExpandButtonAnimator{"_expandButtonAnimator", Presence::Optional};
  Setting<float> ExpandDuration{"_milestoneExpandAnimDuration", 0.5f};
  Setting<Easing> ExpandEase{"_expandAnimCurve"};
  Setting<float> RowHeight{"_tierItemHeight", 126};  // of an open tier
  Ref<widgets::BaseProgressBar> ProgressBar{"_progressBar", Presence::Optional};
  Ref<Text> ProgressText{"_progressText", Presence::Optional};
  Ref<Text> InfoText{"_infoText", Presence::Optional};  // only the first tier shows these two
  Ref<Button> InfoButton{"_infoButton", Presence::Optional};

  // Call one of these first.
  void SetupSubView(const rewards::RewardTier& tier, RewardsListContainerView& list, const TierSetup& setup);
  // For a tier that has no header.
  void SetupTutorialSubView(const rewards::RewardTier& tier, RewardsListContainerView& list);
  // There is nothing to reach beyond the last tier.
  void SetupLastTier();

  // Adds the missing rows to the list, and refreshes the others.
  void UpdateSubView(const rewards::RewardTier& tier, std::int64_t zarnelBalance, bool isFrenzyActive);

  // Shows the trade on the next locked milestone if that is in this tier.
  void SetTradeButton(const ZarnelRewardsTradeData& trade);
  void HideTradeButton();
  void ToggleCollectionOnItem(const rewards::RewardMilestone& milestone, bool enable);

  // Opens the tier at once.
  void Expand();
  // The last row that the player has unlocked, else the header. Null for a tier without one.
  const RewardItemView* GetCurrentScrollTarget() const;

  // Ends all movement.
  void Dispose();

 private:
  void OnEnabled() override { ShowArrow(); }

  struct Row {
    std::shared_ptr<rewards::RewardMilestone> Milestone;
    Handle<MilestoneRewardItemView> View;
  };

  void SetupV2(const rewards::RewardTier& tier, const TierSetup& setup);
  void AddPerks(const rewards::RewardTier& tier);
  void AddPerksV2(const rewards::RewardTier& tier, const std::shared_ptr<AnimationSynchronizePayload>& animations);
  MilestoneRewardItemView& AddRow(const std::shared_ptr<rewards::RewardMilestone>& milestone, bool isUnlocked,
                                  bool isFrenzyActive);
  Row* FindRow(std::int64_t points);
  void Collect(std::int64_t points, Vector3 buttonPosition);
  void ShowProgress(const rewards::RewardTier& tier, std::int64_t zarnelBalance);
  void ToggleExpansion();
  void ShowArrow();
  void RemeasureRows();

  std::vector<Row> _rows;  // in the order in which they were added
  Handle<MilestoneRewardItemView> _lastUnlockedRow;
  Handle<MilestoneRewardItemView> _rowWithTrade;
  Handle<RewardsListContainerView> _list;
  Tween _expansion;
  int _tierId = 0;
  bool _hasHeader = false;
  bool _isV2Enabled = false;
  bool _isExpanded = false;
};

}  // namespace qs::zarnel

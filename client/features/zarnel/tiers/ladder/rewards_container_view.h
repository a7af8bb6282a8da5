#pragma once

#include <map>
#include <memory>
#include <string>

#include "client/features/shop/shop_tab.h"
#include "client/features/zarnel/tiers/ladder/rewards_list_container_view.h"
#include "client/features/zarnel/tiers/ladder/top_tier_jackpot_reward_item_view.h"
#include "client/features/zarnel/tiers/rewards_tier_provider.h"
#include "client/features/zarnel/tiers/tier_five_banner_view.h"
#include "engine/ui/canvas_group.h"

namespace qs::zarnel {

class RewardsTierContainerView;
struct AnimationSynchronizePayload;

// The tier ladder: all tiers of the season with their milestones, in one scrolling list. The second form (V2) opens
// with a scroll through it.
class RewardsContainerView final : public Component {
 public:
  // Receives the milestone, the id of its tier, and the world position of the button.
  using CollectHandler = Callback<std::shared_ptr<rewards::RewardMilestone>, int, Vector3>;

  Event<> ShowDiamondConfirmationPopup;
  Event<shop::ShopTab> OpenShop;
  Event<std::string> LeaderboardButtonClicked;  // with the location for analytics
  Event<> TierFiveBannerInfoButtonClicked;
  Event<> InfoButtonClicked;
  Event<> IntroAnimationSeen;  // raised when the intro begins

  Ref<RewardsListContainerView> ListContainerView{"_listContainerView"};
  TemplateRef<TopTierJackpotRewardItemView> JackpotItemTemplate{"_topTierJackpotRewardItemTemplate"};
  TemplateRef<TopTierJackpotRewardItemView> JackpotItemTemplateV2{"_topTierJackpotRewardItemTemplateV2"};
  Ref<TierFiveBannerView> TierFiveBanner{"_tierFiveBanner"};
  Ref<RewardsTierProvider> TierTemplates{"_rewardsTierProvider"};
  Sibling<CanvasGroup> Canvas;

  // Builds the ladder. Call it once.
  void SetupSubView(const MilestoneRewardsViewModel& viewModel, CollectHandler onCollectRewardSelected);
  void UpdateSubView(const MilestoneRewardsUpdateViewModel& viewModel);

  // These do nothing while the ladder does not show the jackpot.
  void UpdateLeaderboardWidget(const LeaderboardWidgetData& widgetData);
  void UpdateTopTierJackpotListItem(bool isTopTier);
  // Null while the ladder does not show it.
  TopTierJackpotRewardItemView* GetTopTierJackpotRewardItemView() const { return _jackpotItem.Get(); }

  // Lets the player collect the milestone again, or shows it as collected.
  void ToggleCollectionOnItem(const rewards::RewardMilestone& milestone, int tierId, bool enable);
  void HideTradeButton();

  // Ends all movement.
  void Dispose();

 private:
  void OnCreated() override;
  void OnDisabled() override { Canvas->Interactable = true; }

  void CreateTierContainer(const std::shared_ptr<rewards::RewardTier>& tier, std::int64_t zarnelBalance);
  void UpdateTier(const std::shared_ptr<rewards::RewardTier>& tier, std::int64_t zarnelBalance, bool isFrenzyActive);
  void PlaceJackpotItem(const MilestoneRewardsViewModel& viewModel);
  void RemoveJackpotItem();
  void ShowTradeAndBanner(const ZarnelRewardsTradeData& trade, const AdditionalTiersData& additionalTiers);

  Task<> ShowDefaultView();
  Task<> ShowFirstTimeIntro();
  RewardsTierContainerView* CurrentTierContainer() const;
  RewardsTierContainerView* ContainerOf(int tierId) const;

  std::map<int, Handle<RewardsTierContainerView>> _tierContainers;  // by the tier's id
  decltype(MilestoneRewardsViewModel::TierBadges) _tierBadges;
  rewards::RewardTierList _rewardTiers;
  Handle<TopTierJackpotRewardItemView> _jackpotItem;
  CollectHandler _onCollectRewardSelected;
  std::shared_ptr<AnimationSynchronizePayload> _perkAnimations;  // shared by all tiers
  int _currentTierIndex = 0;
  bool _isV2Enabled = false;
};

}  // namespace qs::zarnel

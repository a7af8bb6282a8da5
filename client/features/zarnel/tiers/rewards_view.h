#pragma once

#include <memory>
#include <string>

#include "client/core/audio/idle_music.h"
#include "client/features/seasons/seasons_sub_view.h"
#include "client/features/tutorials/journey_view/tutorial_elements.h"
#include "client/features/zarnel/frenzy/frenzy_end_view.h"
#include "client/features/zarnel/tiers/ladder/rewards_container_view.h"

namespace qs::zarnel {

// The tab of the seasons screen with the tier ladder. The player collects the rewards of his milestones here, and buys
// the next one.
class RewardsView final : public seasons::SeasonsSubView {
 public:
  Event<> BannerInfoButtonClicked;
  Event<> InfoButtonClicked;
  Event<> IntroAnimationSeen;
  Event<std::string> LeaderboardButtonClicked;  // with the location for analytics
  // With the milestone, the id of its tier, and the world position of the button.
  Event<std::shared_ptr<rewards::RewardMilestone>, int, Vector3> CollectRewardClicked;
  Event<Vector3> CollectAllRewardsClicked;
  Event<> ShowDiamondConfirmationPopup;
  Event<shop::ShopTab> OpenShop;

  Ref<RewardsContainerView> RewardsContainer{"_rewardsContainerView"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
  Ref<GameObject> ContentPanel{"_contentPanel"};
  Ref<GameObject> FooterParent{"_footerParent"};
  TemplateRef<RewardsFooterView> DefaultFooterTemplate{"_defaultFooterTemplate"};
  TemplateRef<FrenzyFooterView> FrenzyFooterTemplate{"_frenzyFooterTemplate"};
  Ref<audio::IdleMusicPlayer> IdleMusic{"_idleMusicPlayer"};
  Asset<audio::AudioConfig> UnveilingSound{"_unveilingAudioConfig", Presence::Optional};
  Ref<tutorials::ProgressableTutorialElement> FrenzyTutorialElement{"_frenzyMilestoneTutorialElement"};
  Ref<FrenzyEndView> FrenzyEnd{"_frenzyEndView"};

  // Builds the ladder. Call it once.
  void SetupView(const MilestoneRewardsViewModel& viewModel);
  void UpdateView(const MilestoneRewardsUpdateViewModel& viewModel) { RewardsContainer->UpdateSubView(viewModel); }
  void SetupFooterSubView(bool isFrenzyActive, float multiplier);
  void ToggleLoadingScreen(bool isLoading);

  void OnUncollectedRewardsUpdated(int count);
  void ToggleCollectionOnItem(const rewards::RewardMilestone& milestone, int tierId, bool enable) {
    RewardsContainer->ToggleCollectionOnItem(milestone, tierId, enable);
  }
  void HideTradeButton() { RewardsContainer->HideTradeButton(); }
  void UpdateTopTierJackpot(bool isUnlocked) { RewardsContainer->UpdateTopTierJackpotListItem(isUnlocked); }
  void UpdateLeaderboardWidget(const LeaderboardWidgetData& data) { RewardsContainer->UpdateLeaderboardWidget(data); }

  void SetFrenzyTime(TimeSpan remaining);
  void ShowFrenzyEndPopup(float multiplier);

  void RestartIdleMusic() { IdleMusic->Play(); }
  void PlayUnveilingMusic();

  void Dispose() override;

 private:
  void AdvanceFrenzyTutorial();
  Routine GoToNextTutorialStep();

  Handle<RewardsFooterView> _footer;
};

}  // namespace qs::zarnel

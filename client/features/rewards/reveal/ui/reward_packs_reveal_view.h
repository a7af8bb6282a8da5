#pragma once

#include <memory>
#include <vector>

#include "client/features/rewards/reveal/ui/reveal_showcase_view.h"
#include "client/gui/views/root_view.h"

namespace qs::rewards {

struct RewardPacksRevealViewConfiguration {
  std::vector<std::shared_ptr<IReward>> TotalRewards;
  std::shared_ptr<const RewardPacksPayload> RewardPacksPayload;
  bool HasCollectableBoxReward = false;
  int CollectablesUnopenedBoxesCount = 0;
  bool ShouldHideCollectablesButton = false;
  bool MaxRewardPacksFlow = false;
};

// Lets the player open reward packs one by one, or all at once, and then shows the totals with a collect button.
//
// The template's animator sets the pace. For each orb it raises RewardPackOpening, RewardsRevealed, ProceedNext and
// RewardsBanked, and for the totals RewardsInitTotal and RewardsAddTotal. The view answers with triggers: Open, Skip,
// and Proceed once the rewards of the orb were revealed.
class RewardPacksRevealView final : public views::RootView {
 public:
  Ref<RewardPacksRevealShowcaseView> Showcase{"_showcaseView"};
  Ref<RewardPacksRevealTopBarRewardsView> TopBarRewards{"_topBarRewardsView"};
  Ref<Animator> Timeline{"_animator"};
  Ref<Text> RewardPacksCount{"_rewardPacksCountText"};  // of the orbs that are shown as one

  Event<> OpenLabClicked;
  Event<Vector3> CollectClicked;  // the button's position

  void Configure(RewardPacksRevealViewConfiguration configuration);
  void UpdateCollectablesAvailability(bool isAvailable);

 private:
  const RewardPacksPayload& Packs() const { return *_configuration.RewardPacksPayload; }
  void ShowCurrentOrbs();
  Routine ResumeOnNextFrame();

  void OnOpenClicked() { Timeline->SetTrigger("Open"); }
  void OnOpenAllClicked();
  void OnSkipClicked();
  void OnCollectClicked(Vector3 buttonPosition) { CollectClicked(buttonPosition); }
  void OnLabClicked() { OpenLabClicked(); }

  void OnRewardPackOpening();
  void OnRewardsRevealed();
  Task<> RevealRewards();
  void CompleteReveal();
  void UpdateLabButton();
  void OnProceedNext();
  void OnRewardsBanked();
  void OnRewardsInitTotal();
  void OnRewardsAddTotal();

  RewardPacksRevealViewConfiguration _configuration;
  int _totalRewardPacks = 0;
  RewardPacksPayloadIndex _index;
  bool _isOpeningAll = false;
  bool _areOrbsShownAsOne = false;  // the current orb stands for all from _index on
};

}  // namespace qs::rewards

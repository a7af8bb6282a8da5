#pragma once

#include <vector>

#include "client/features/zarnel/strikes/ui/zarnel_strikes_widgets.h"
#include "client/gui/views/root_view.h"
#include "engine/motion/animator.h"
#include "engine/motion/clip_player.h"
#include "engine/ui/button.h"

namespace qs::zarnel {

// The rewards of earlier days. If there is an orb, it then shows what was in it.
class ZarnelStrikesDailyRewardsCollectionView final : public views::RootView {
 public:
  static constexpr AnimatorHash Claimed = "Claimed";

  Event<Vector3> ClaimClicked;        // both carry the button's position
  Event<Vector3> RewardPackRevealed;  // the player has seen what was in the orb

  Ref<CircularRewardsContainer> DailyRewards{"_dailyRewardsContainer"};
  Ref<GameObject> BundleContainer{"_bundleContainer"};
  Ref<ClipPlayer> DailyRewardsAnimation{"_dailyRewardsContainerAnimation"};
  Ref<Animator> BundleAnimator{"_bundleAnimator"};
  Ref<ClipPlayer> ZarnelAnimation{"_zarnelAnimation"};
  Ref<Button> OpenButton{"_openButton"};
  Ref<Button> ClaimButton{"_claimButton"};
  Setting<float> RevealDelay{"_revealDelay", 1.5f};

  void Initialize() override;

  void Configure(bool hasRewardPack, const rewards::RewardSeq& rewards);
  void RevealRewardPack(std::vector<std::shared_ptr<rewards::IReward>> rewards);
  void OfferAgain() { OpenButton->Owner().SetActive(true); }

 private:
  void ShowBundle(bool isShown);
  void OnOpenClicked();
  void OnClaimClicked();
  void ShowRewards(const rewards::RewardSeq& rewards);
};

}  // namespace qs::zarnel

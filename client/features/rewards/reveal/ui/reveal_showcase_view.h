/*
 * Forms the boundary between the reveal screen and the code that drives it: commands come in as
 * methods, clicks go out as events. A caller chooses the flow, calls Show or ShowAll to set up an
 * orb, and then awaits RevealRewards. Apart from the flow flag, the class keeps no state of its
 * own; the rest lives in the widgets it refers to.
 */
#pragma once

#include "client/features/rewards/packs/reward_packs_payload.h"
#include "client/features/rewards/packs/reward_packs_reward_view.h"
#include "client/features/rewards/reveal/ui/orb_view.h"
#include "client/gui/widgets/lock_animation_component_view.h"
#include "client/gui/widgets/size_adapters.h"
#include "engine/ui/button.h"

namespace qs::rewards {

// The current orb with the buttons around it, and the list of the orbs that remain.
class RewardPacksRevealShowcaseView final : public Component {
 public:
  // The highest count shown in digits. Anything above it is replaced by the text below.
  static constexpr int MaxCollectablesUnopenedBoxCount = 99;
  static constexpr const char* MaxCollectablesUnopenedBoxCountText = "!";

  Ref<Button> SkipButton{"_skipButton"};
  Ref<Button> CloseButton{"_closeButton"};  // collects the rewards
  Ref<Button> OpenButton{"_openButton"};
  Ref<Button> OpenAllButton{"_openAllButton"};
  Ref<Button> LabButton{"_labButton"};  // leads to the collectables
  Ref<Button> DisabledLabButton{"_disabledLabButton"};
  Ref<widgets::LockAnimationComponentView> DisabledLabLock{"_disabledLabLockComponent"};
  Ref<GameObject> OpenAllContainer{"_openAllButtonContainer"};
  Ref<Text> UnopenedBoxCount{"_unopenedBoxCountText"};
  Ref<RewardPackRevealOrbView> OrbView{"_orbView"};
  Ref<RewardPacksRewardView> Footer{"_footerView"};
  Ref<widgets::ScaleByChildren> FooterScaler{"_footerScaler"};

  // These events do not say which pack is meant, so the subscriber has to keep track of the
  // current index.
  Event<> OpenRewardPack;
  Event<> OpenAllRewardPacks;
  Event<> SkipOpeningRewardPack;
  Event<> OpenLabClicked;
  Event<Vector3> CloseClicked;  // the button's position

  // Read only by ShowAll, so set it before that call. Changing it does not refresh a footer that
  // is already shown.
  void SetMaxRewardPacksFlow(bool isMaxRewardPacksFlow) { _isMaxRewardPacksFlow = isMaxRewardPacksFlow; }
  void Show(const RewardPacksPayload& payload, RewardPacksPayloadIndex index);
  // Shows all remaining orbs as one of the rarest kind among them.
  void ShowAll(const RewardPacksPayload& payload, RewardPacksPayloadIndex index);

  Task<> RevealRewards();
  void OnSkipMaxRewardsFlowClicked();
  void UpdateTotalRewards(const RewardSeq& rewards);
  void SetOrbViewRewardItemsMilestoneTarget(const RewardPackRevealRewardsView::FindTarget& findTarget);
  // Null if there is no orb, or if the orb has no item view for the reward.
  GameObject* GetRewardItemFromCurrentRewardPackRewardView(const std::shared_ptr<IReward>& reward) const;

  // Call it after Show, which hides the button again.
  void ShowLabButton(int unopenedBoxCount);
  void HideLabButton() { LabButton->Owner().SetActive(false); }
  void SetOpenButtonsInteractable(bool isInteractable);
  // Only stores the message; the tooltip appears when the disabled button is clicked.
  void SetZarnelAmountCollectablesUnlock(int amount) { DisabledLabLock->SetLockedTooltipMessage({amount}); }

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnOpenClicked();
  void OnOpenAllClicked();
  void OnSkipClicked();
  void OnCloseClicked();
  void OnLabClicked() { OpenLabClicked(); }
  void OnDisabledLabClicked() { DisabledLabLock->ShowLockedTooltip(); }

  void ShowFooter(const RewardPacksPayload& payload, RewardPacksPayloadIndex start);

  bool _isMaxRewardPacksFlow = false;
};

}  // namespace qs::rewards

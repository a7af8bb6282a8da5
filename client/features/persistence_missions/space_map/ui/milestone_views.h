/*
 * Defines the milestones of the space map as a small class tree. The base gives the ship a place
 * to dock and lets a list treat all milestones alike. The middle class holds the claim state and
 * calls two protected hooks, through which the rewarded and the final milestone add their own
 * look. Call SetupView before the player can claim, since the claim event carries the id stored
 * there.
 */
#pragma once

#include <string>

#include "client/features/persistence_missions/space_map/ui/milestone_reward_icons.h"
#include "client/features/persistence_missions/space_map/ui/milestone_reward_tooltip.h"
#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/gui/effects/components/wigglers.h"
#include "engine/scene/game_object.h"
#include "engine/scene/operation.h"

namespace qs::missions {
struct Objective;
}

namespace qs::persistence_missions {

// An objective on the space map.
class PersistenceSpaceMapMilestoneView : public Component {
 public:
  // Where the ship stops, which need not be the milestone's own position.
  Ref<RectTransform> ShipContainer{"_shipContainerTransform"};
  Ref<effects::Wiggler> Wiggle{"_wiggler", Presence::Optional};

  virtual void SetupView(const missions::Objective& objective, bool showHighlight) = 0;
  // Marks that a higher bet is needed to go on from here. Only some milestones have the mark.
  virtual void SetMinimumBet() {}

  // Read from the transform on each call, so ask only after the milestone has been laid out.
  Vector3 ShipDockingPosition() const { return ShipContainer->Position(); }
  void SetWigglerTimeOffset(float seconds);
};

// Serves both as the start of the map and as a milestone without rewards. It takes nothing from
// the objective, only the highlight flag.
class PersistenceSpaceMapGenericMilestoneView final : public PersistenceSpaceMapMilestoneView {
 public:
  Ref<GameObject> MinimumBetImage{"_minimumBetImage"};
  // Optional, so code that switches it has to test it first.
  Ref<GameObject> HighlightImage{"_highlightImage", Presence::Optional};

  void SetupView(const missions::Objective& objective, bool showHighlight) override;
  void SetMinimumBet() override;
};

// A milestone with rewards, which the player collects in its tooltip.
class PersistenceMilestoneWithRewardsView : public PersistenceSpaceMapMilestoneView {
 public:
  Event<std::string> RewardCollectionInitiated;  // with the objective's id

  Ref<rewards::RewardsListView> RewardsList{"_rewardsListView"};
  Ref<Button> CollectRewardsButton{"_collectRewardsButton"};
  Ref<GameObject> RewardCollectedCheckmark{"_rewardCollectedCheckmark"};
  Ref<GameObject> RewardsAvailableIndicator{"_rewardsAvailableIndicator"};
  Ref<PersistenceSpaceMapMilestoneRewardTooltip> RewardTooltip{"_rewardTooltip"};

  void SetupView(const missions::Objective& objective, bool showHighlight) override;
  // Call it once: the rewarded milestone adds its icons anew at each call.
  void SetRewards(const rewards::RewardList& rewards);
  // Passing true also marks the objective as completed, and a later false doesn't take that back.
  // An objective completed and then collected therefore ends with the checkmark.
  virtual void SetHasUncollectedRewards(bool hasUncollectedRewards);
  bool HasUncollectedRewards() const { return _hasUncollectedRewards; }
  // Call it after a claim that succeeded. The collect button stays disabled.
  void MarkAsComplete();
  // After a claim that failed.
  void AllowClaim();

 protected:
  virtual void ShowRewards(const rewards::RewardList& rewards) = 0;
  // Gets true only when nothing is left to collect. An override has to call this one, which
  // switches the checkmark and the indicator.
  virtual void ShowAsComplete(bool isComplete);

 private:
  void OnCreated() override;

  // Empty until SetupView; sent with the claim event.
  std::string _objectiveId;
  // Taken from the objective's status in SetupView, and can only turn from false to true in
  // SetHasUncollectedRewards.
  bool _isObjectiveComplete = false;
  bool _hasUncollectedRewards = false;
};

// A milestone with rewards along the way, which shows their icons until they are collected.
class PersistenceSpaceMapRewardedMilestoneView final : public PersistenceMilestoneWithRewardsView {
 public:
  Ref<PersistenceSpaceMapRewardedMilestoneRewardsView> RewardsIcons{"_rewardsIconView"};
  Ref<GameObject> RewardsContainer{"_rewardsContainer", Presence::Optional};
  Ref<GameObject> HighlightImage{"_highlightImage"};

  void SetupView(const missions::Objective& objective, bool showHighlight) override;

 private:
  void ShowRewards(const rewards::RewardList& rewards) override { RewardsIcons->SetRewards(rewards); }
  void ShowAsComplete(bool isComplete) override;
};

// The end of the map.
class PersistenceSpaceMapFinalMilestoneView final : public PersistenceMilestoneWithRewardsView {
 public:
  Ref<GameObject> FireworksContainer{"_fireworksContainer"};
  Ref<GameObject> RewardTooltipContainer{"_rewardTooltipContainer"};

  // Shows the tooltip's container only while rewards wait, then does what the base does.
  void SetHasUncollectedRewards(bool hasUncollectedRewards) override;
  void ShowFireworksContainer() { FireworksContainer->SetActive(true); }

 private:
  // Ignores the rewards and hides the fireworks, so ShowFireworksContainer has to come after
  // SetRewards.
  void ShowRewards(const rewards::RewardList&) override { FireworksContainer->SetActive(false); }

  Operation _showFireworksContainer{"ShowFireworksContainer",
                                    &PersistenceSpaceMapFinalMilestoneView::ShowFireworksContainer};
};

}  // namespace qs::persistence_missions

/*
 * Declares the view that the space map presenter drives. After SetupView it shows either the map
 * or one of two texts, and it can go back from a text to the map when rewards arrive. The view
 * itself claims nothing: it raises CollectButtonClicked and stays suspended, where needed, until
 * EndClaim.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/container.h"
#include "client/features/persistence_missions/space_map/ui/map_skin.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/scatter_symbol_text_display.h"
#include "client/gui/widgets/verbose_timer.h"

namespace qs::localisation {
class ILocalizationManager;
}

namespace qs::persistence_missions {

// Shows a mission as a map with a milestone for each objective, or tells that nothing is left to do.
class PersistenceSpaceMapView final : public views::BaseClosableView {
 public:
  using MissionPtr = std::shared_ptr<missions::Mission>;

  static constexpr const char* MissionRewardsClaimedLocalisationKey = "PERSISTENCE:ALL_REWARDS_WERE_CLAIMED";
  static constexpr const char* MissionExpiredLocalisationKey = "PERSISTENCE:YOU_RAN_OUT_TIME";

  // Raised with the objective whose reward is to be claimed. Each one must be answered by
  // EndClaim.
  Event<std::shared_ptr<missions::Objective>> CollectButtonClicked;

  Ref<Text> Header{"_header"};
  // Active while the map is visible; InfoGameElements are active otherwise.
  RefList<GameObject> SpaceMapElements{"_spaceMapElements"};
  Ref<widgets::ScatterSymbolTextDisplay> Description{"_description"};
  Ref<GameObject> MinimumBetContainer{"_minimumBetContainer"};
  Ref<Text> MinimumBetValue{"_minimumBetValue"};
  Ref<PersistenceSpaceMapMilestonesView> Milestones{"_milestonesView"};
  // Needs at least one entry, because the skeleton parents the label and the button to the first.
  RefList<GameObject> InfoGameElements{"_infoGameElements"};
  Ref<Text> InfoLabel{"_infoLabel"};
  Ref<Button> InfoCtaButton{"_infoCtaButton"};
  Ref<GameObject> ProgressSpinnerContainer{"_progressSpinnerContainer"};
  Ref<widgets::VerboseTimer> CountdownTimer{"_countdownTimer"};
  Ref<GameObject> CountdownTimerContainer{"_countdownTimerContainer"};
  Ref<PersistenceMapSkinConfiguration> Skin{"_skinConfiguration"};
  Ref<Button> MissionsHubButton{"_missionsHubButton"};

  void Initialize() override;

  // Call it first.
  void SetupView(MissionPtr mission);
  // One of these three follows.
  void ShowMap(const rewards::UncollectedRewardSeq& uncollectedRewards, std::int64_t totalBet,
               const std::string& gameName);
  void ShowAllRewardsCollected();
  void ShowMissionExpired();

  // Needs an earlier ShowMap, since it updates existing milestones and does not create them.
  void ShowUncollectedRewards(const rewards::UncollectedRewardSeq& uncollectedRewards);  // on the map

  // Needs ShowMap as well. The flag chooses whether the ship travels along its route.
  void PlaceShip(bool isTravelling);
  // Shows the timer only in the last hour, and not at all if the mission hides it.
  void SetTimerIfNecessary(TimeSpan timeLeft, bool shouldHideTimer);
  // Ends the claim of one objective, successful or not, and allows clicks again.
  void EndClaim(const std::string& objectiveId, bool isClaimed, bool areAllRewardsCollected);

 private:
  void SetMapVisible(bool isVisible);
  void ShowInfo(const char* textKey);
  void OnCollectObjectiveReward(const std::string& objectiveId);
  void SuspendRewardCollection(bool isSuspended);

  localisation::ILocalizationManager& _localisation = Inject<localisation::ILocalizationManager>();
  MissionPtr _mission;
  bool _isRewardCollectionSuspended = false;  // while an orb is claimed, which opens a popup of its own
};

}  // namespace qs::persistence_missions

/*
 * Declares a multi-game item with two alternative play buttons, of which SetupPersistenceMission
 * shows the one that suits the number of games. It inherits the expandable list, and its
 * OnGameSelected override covers the list's games as well as the play buttons. Claiming and
 * playing both go through GameSelected and differ only in the interactions sent along.
 */
#pragma once

#include "client/features/missions/screen/items/global_mission_list_item_view.h"
#include "client/features/persistence_missions/persistence_reward_view.h"
#include "client/gui/widgets/circular_progress_bar.h"

namespace qs::missions {

struct Mission;

// The play button of a persistence mission, which also leads to its rewards.
class PersistenceMissionCallToActionContainer final : public Component {
 public:
  Ref<Button> CallToActionButton{"CallToActionButton"};
  Ref<widgets::Localizable> CallToActionButtonDescription{"CallToActionButtonDescription"};
  // Shown together with the claim label while rewards wait to be collected.
  Ref<GameObject> RedBadge{"RedBadge"};
};

// A mission that progresses while its games are played. Initialise it as a daily item first.
class PersistenceMissionListItemView final : public GlobalMissionListItemView, public IPersistenceMissionListItem {
 public:
  static constexpr const char* PersistenceMissionPlayInteraction = "bolt_on_play_clicked";
  static constexpr const char* PersistenceMissionClaimInteraction = "bolt_on_reward_claimed";
  static constexpr widgets::LocalizableKey CallToActionPlayKey{"MISSIONS:PLAY"};
  static constexpr widgets::LocalizableKey CallToActionClaimKey{"PERSISTENCE:CLAIM"};

  Ref<persistence_missions::PersistenceRewardView> PersistenceIcon{"_persistenceIcon"};
  Ref<widgets::CircularProgressBarWithCaps> CircularProgressBar{"_circularProgressBar"};
  Ref<Text> ProgressPercentage{"_progressPercentage"};
  Ref<PersistenceMissionCallToActionContainer> MultiGameCallToAction{"_multiGameCallToActionContainer"};
  Ref<PersistenceMissionCallToActionContainer> SingleGameCallToAction{"_singleGameCallToActionContainer"};
  // On for V3 missions and off for V4 ones, which don't set the two overall texts below either.
  Ref<GameObject> BoltOnDescription{"_boltOnDescription"};
  Ref<Text> OverallSetProgress{"_overallSetProgress"};
  Ref<Text> OverallSetDescription{"_overallSetDescription"};

  void SetupPersistenceMission(const PersistenceMissionViewModel& mission) override;

 private:
  void OnGameSelected(int gameId) override;
  void SetupCallToActions(const ActiveObjective& objective);
  void SetupV3Mission(const std::shared_ptr<Mission>& mission);
  void SetupV4Mission(const std::shared_ptr<Mission>& mission);
  // Takes a fraction in which 1 is the goal. Larger values are allowed.
  void ShowProgress(float progress);

  // Outlives the setup because OnGameSelected reads it at each click. It changes only with the
  // next SetupPersistenceMission.
  bool _hasUncollectedRewards = false;
};

}  // namespace qs::missions

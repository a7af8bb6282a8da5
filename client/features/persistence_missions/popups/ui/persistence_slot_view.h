#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "client/features/persistence_missions/popups/ui/milestone_slot_view.h"
#include "client/features/topbar/single_currency_topbar_view.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/localizable.h"
#include "client/gui/widgets/verbose_timer.h"
#include "engine/ui/line_layout_group.h"
#include "engine/ui/scroll_view.h"

namespace qs::utils {
class ITimer;
}
namespace qs::missions {
struct Mission;
}

namespace qs::persistence_missions {

// How far the list has to scroll to show the current milestone, from 1 (the top) to 0. Returns 1 if all rows fit.
float FindScrollTarget(int current, int count, int visible);

// Shows a mission over the open game: a row for each milestone, with its rewards and a button to claim them.
class PersistenceSlotView final : public views::BaseClosableView {
 public:
  using ObjectivePtr = std::shared_ptr<missions::Objective>;

  static constexpr float ClaimToCompleteSeconds = 2;

  Event<ObjectivePtr, Vector3> CollectPressed;  // with the position of the button

  Ref<Text> Title{"_title"};
  Ref<Text> Info{"_info"};
  Ref<ScrollView> ObjectivesScroll{"_missionObjectivesScrollRect"};
  Ref<GameObject> ObjectivesContainer{"_missionObjectivesContainer"};  // the rows' parent
  TemplateRef<MilestoneSlotView> MilestoneTemplate{"_milestoneSlotViewTemplate"};
  Ref<widgets::VerboseTimer> CountdownTimer{"_countdownTimer"};
  Ref<GameObject> CountdownTimerContainer{"_countdownTimerContainer"};
  Ref<RectTransform> MilestoneContainer{"_milestoneContainer"};  // the visible part of the list
  Ref<VerticalLayoutGroup> MilestoneContentContainer{"_milestoneContentContainer"};
  Ref<GameObject> ProgressSpinnerContainer{"_progressSpinnerContainer"};
  Ref<GameObject> TimeExpiredContainer{"_timeExpiredContainer"};
  Ref<Button> TimeExpiredCloseButton{"_timeExpiredCloseButton"};
  Ref<GameObject> AllRewardsClaimedContainer{"_allRewardsClaimedContainer"};
  Ref<GameObject> CompletedGlows{"_completedGlows"};
  Ref<Button> AllRewardsClaimedCloseButton{"_allRewardsClaimedCloseButton"};
  Ref<Button> MissionsHubButton{"_missionsHubButton"};
  Ref<GameObject> RepeatableNotice{"_repeatableNotice"};
  Ref<widgets::Localizable> RepeatableInfo{"_repeatableInfo"};
  Setting<float> ScrollSeconds{"_verticalScrollAnimationDuration", 0.25f};
  Ref<topbar::DiamondsTopbarView> DiamondsTopbar{"_diamondsTopbarView"};

  void Initialize() override;

  // Call it again to show what has changed.
  void Configure(const std::shared_ptr<missions::Mission>& mission, std::int64_t totalBet, bool areAllRewardsCollected,
                 const std::vector<PersistenceViewObjective>& milestones, bool isWithDiamonds);
  void SetCountdownTimer(TimeSpan timeLeft) { CountdownTimer->SetTime(timeLeft); }
  void SetupTimeUpState();
  // The list stays, so the player can still claim.
  void SetupMissionExpiredWithUncollectedRewards();

  // These end a claim.
  void ShowClaimed(const std::string& objectiveId, bool areAllRewardsCollected);
  void AllowClaim(const std::string& objectiveId);

 private:
  void SetupCompletedState();
  void SetupInProgressState(const missions::Mission& mission);
  void SetupScrolling(int currentIndex);
  void OnCollectClicked(const ObjectivePtr& objective);
  void SuspendRewardCollection(bool isSuspended);
  MilestoneSlotView& RowOf(const std::string& objectiveId) const { return *_rows.at(objectiveId); }

  std::map<std::string, Handle<MilestoneSlotView>> _rows;  // by the objective's id
  std::set<std::string> _claimed;              // the objectives whose button was tapped, unless the claim has failed
  std::shared_ptr<utils::ITimer> _completion;  // of the whole mission
  bool _isRewardCollectionSuspended = false;   // while an orb is claimed, which opens a popup of its own
};

}  // namespace qs::persistence_missions

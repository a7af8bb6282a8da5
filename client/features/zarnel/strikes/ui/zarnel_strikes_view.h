/*
 * Declares the main strikes screen and the data it is filled with. A caller supplies the day
 * through PopulateDailyMission and SetObjectiveCountState and the week through
 * PopulateZarnelStrikesData; the player's actions go out as events. The view decides by itself
 * when an orb upgrade may play, and says so with OrbUpgradeAnimationStarted. Between a claim and
 * its outcome it remembers the objective by instance id, so the rows can be replaced in the
 * meantime.
 */
#pragma once

#include <set>
#include <string>
#include <unordered_map>
#include <vector>

#include "api/missions/forward.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_objective_view.h"
#include "client/features/zarnel/strikes/ui/zarnel_strikes_widgets.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/base_display_timer.h"
#include "client/gui/widgets/localizable.h"
#include "engine/motion/curve.h"

namespace qs::zarnel {

// The flag is needed beside the objective because a completed status does not tell whether the
// reward has been taken.
struct ZarnelStrikesDailyObjective {
  std::shared_ptr<const missions::Objective> Objective;
  bool IsRewardCollected = false;
};

struct ZarnelStrikesDailyObjectivesData {
  std::vector<ZarnelStrikesDailyObjective> Objectives;
  // One cooldown for the whole day; it decides whether the ad button of the objective with ads is
  // available.
  bool IsAdsCoolingDown = false;
};

// Covers the screen once the day is over.
class ZarnelStrikesExpiredView final : public Component {
 public:
  Ref<Button> CloseButton{"_closeButton"};

  void SetShown(bool isShown) { Owner().SetActive(isShown); }
};

// The objectives of the day around the reward for them, and the track of the week's orbs.
class ZarnelStrikesView final : public views::BaseClosableView {
 public:
  Event<std::shared_ptr<const missions::Objective>, Vector3> CollectPressed;  // with the button's position
  // Raised when the animation really begins, which may be later than the call that asked for it,
  // if a reward unlock is still running.
  Event<> OrbUpgradeAnimationStarted;
  Event<> InfoPressed;
  Event<> WeeklyRewardsPressed;
  Event<> WatchAdPressed;

  Ref<RectTransform> ObjectivesContainer{"_dailyObjectivesContainer"};
  Ref<LinearContainer> WeeklyRewards{"_weeklyRewardsContainer"};
  Ref<widgets::BaseProgressBar> WeeklyProgress{"_weeklyProgressBar"};
  Ref<CircularRewardsContainer> DailyRewards{"_dailyRewardsContainer"};
  Ref<ZarnelStrikesPortal> DailyPortal{"_dailyRewardsPortal"};
  Ref<widgets::BaseDisplayTimer> DailyTimer{"_dailyTimer"};
  Ref<widgets::BaseDisplayTimer> WeeklyTimer{"_weeklyTimer"};
  // Receives the same remaining time as the daily timer.
  Ref<widgets::BaseDisplayTimer> ClaimTimer{"_claimTimer"};
  Ref<widgets::Localizable> ObjectiveCount{"_objectiveCountText"};  // this key and the next have a placeholder
  Ref<widgets::Localizable> TotalDays{"_totalDaysText"};
  Ref<GameObject> RewardChargedPanel{"_rewardChargedPanel"};
  Ref<GameObject> ObjectiveCountPanel{"_objectiveCountPanel"};
  Ref<GameObject> ChargeRewardPanel{"_chargeDailyRewardPanel"};
  Ref<widgets::BaseProgressBar> CompletedObjectives{"_completedObjectivesProgressBar"};
  // Follows CompletedObjectives with the same clamped value.
  Ref<widgets::BaseProgressBar> CompletedObjectivesTrails{"_completedObjectivesTrailsProgressBar"};
  TemplateRef<ZarnelStrikesObjectiveView> ObjectiveTemplate{"_dailyObjectiveTemplate"};
  TemplateRef<ZarnelStrikesWeeklyRewardView> WeeklyRewardTemplate{"_weeklyRewardTemplate"};
  Ref<Button> WeeklyRewardsButton{"_weeklyRewardsExpandButton"};
  Ref<Button> InfoButton{"_infoButton"};
  // Maps the elapsed share of the duration to the share of the way still to go; it has to end at 1
  // for the bar to arrive full.
  Setting<Curve> RewardUnlockCurve{"_rewardUnlockProgressCurve"};
  Setting<float> RewardUnlockSeconds{"_rewardUnlockDuration", 2};
  Setting<Curve> OrbUpgradeCurve{"_orbUpgradeProgressCurve"};
  Setting<float> OrbUpgradeSeconds{"_orbUpgradeDuration", 2};
  Ref<ZarnelStrikesExpiredView> ExpiredPanel{"_expiredPanel"};

  void Initialize() override;
  void Dispose() override;

  // The reward may be null.
  void PopulateDailyMission(const ZarnelStrikesDailyObjectivesData& data,
                            const std::shared_ptr<api::missions::IObjectiveCountReward>& reward, bool isTargetMet);
  // Ends a running unlock animation unless the state is Completed, in which case the call changes
  // nothing and the animation sets that state itself.
  void SetObjectiveCountState(ZarnelStrikesPortalState state, int current, int target);
  // Fills the portal, then lets a waiting orb upgrade follow.
  void PlayRewardUnlockAnimation();
  // The upgrade shows the way from the level below.
  void PopulateZarnelStrikesData(std::shared_ptr<const ZarnelStrikesData> week, bool playOrbUpgrade);
  void SetTimeLeftInDay(TimeSpan time);

  // Each CollectPressed has to be answered by this or by FailCollection. Otherwise the id stays in
  // _claimed and the button remains disabled through later rebuilds.
  void FinishCollection(const missions::Objective& objective);
  void FailCollection(const missions::Objective& objective);
  void SetWatchAdAvailability(bool isAvailable);

 private:
  void ShowObjectives(const ZarnelStrikesDailyObjectivesData& data);
  void AddObjective(const ZarnelStrikesDailyObjective& daily);
  void ShowWeek(int level);
  void SetCompletedObjectives(float progress);

  void PlayOrbUpgradeAnimation();
  void OnRewardUnlockStep(float time);
  void OnRewardUnlocked();
  void OnOrbUpgradeStep(float time);
  void OnOrbUpgraded();

  // The handles are tested before use, since a row can disappear before its entry does.
  std::unordered_map<std::string, Handle<ZarnelStrikesObjectiveView>> _objectives;  // by instance id
  Handle<ZarnelStrikesObjectiveView> _adObjective;
  std::set<std::string> _claimed;  // the objectives whose rewards are being collected
  // Kept after populating, because the orb upgrade reads its target from it and draws it again at
  // the end.
  std::shared_ptr<const ZarnelStrikesData> _week;
  // A single value for both animations, which is why they must run one after the other.
  float _animationStart = 0;  // the progress from which the running animation begins
  // Also the sign for an orb upgrade to wait.
  bool _isRewardUnlocking = false;
  bool _isOrbUpgradeWaiting = false;
};

}  // namespace qs::zarnel

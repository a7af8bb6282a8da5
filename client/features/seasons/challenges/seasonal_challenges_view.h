/*
 * Declares the tab that lists the seasonal challenges and shows how far the player is towards the
 * bonus for the next season. It is passive: its owner pushes in the challenges, the time left and
 * the loading state, and listens to the two events for clicks. The scene objects are bound by the
 * names in their references. Only the items, the threshold and the completion flag are state of
 * its own, and SetSeasonalChallenges refreshes all three while the feature is available.
 */
#pragma once

#include <vector>

#include "client/features/seasons/challenges/seasonal_challenge_list_item_view.h"
#include "client/features/seasons/seasons_sub_view.h"
#include "client/gui/widgets/base_display_timer.h"
#include "client/gui/widgets/localizable.h"

namespace qs::seasons {

class ISeasonalChallengesModel;

// The tab of the seasons screen with the seasonal challenges. The player claims the rewards of their milestones here.
class SeasonalChallengesView final : public SeasonsSubView {
 public:
  // A fraction and not a percentage: 0.1 stands for a tenth of the total duration.
  static constexpr double TimerRunningOutThresholdPercentage = 0.1;
  static constexpr widgets::LocalizableKey HeadStartBonusKey{"MISSIONS:SEASONAL_CHALLENGES_NEXT_SEASON_BONUS"};
  static constexpr widgets::LocalizableKey HeadStartBonusCompletedKey{
      "MISSIONS:SEASONAL_CHALLENGES_NEXT_SEASON_BONUS_COMPLETE"};

  Event<SeasonalChallengeMilestone, Vector3> ClaimRewardButtonClicked;
  Event<> InfoButtonClicked;

  TemplateRef<SeasonalChallengeListItemView> ListItemTemplate{"_seasonalChallengeListItemTemplate"};
  Ref<GameObject> ListContainer{"_seasonalChallengeListContainer"};
  Ref<widgets::BaseDisplayTimer> TimerRunning{"_timerRunning"};
  Ref<widgets::BaseDisplayTimer> TimerRunningOut{"_timerRunningOut"};  // in the last tenth of the season
  Ref<widgets::ProgressBarWithSumAmountText> BonusZarnelProgress{"_bonusZarnelProgress"};
  Ref<Button> InfoButton{"_infoButton"};
  Ref<Animator> ProgressAnimator{"_progressAnimator"};
  // The points with which the player can start into the next season.
  Ref<Text> ZarnelAmount{"_zarnelAmount"};
  Ref<widgets::Localizable> InfoText{"_infoText"};
  Ref<widgets::Localizable> CompletedInfoText{"_completedInfoText"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
  Ref<GameObject> NoActiveChallengesWarning{"_noActiveChallengesWarning"};
  Ref<GameObject> ProgressPanel{"_progressPanel"};

  void Initialize() override;
  void OnTransitionInFinished() override;

  void SetSeasonalChallenges(const ISeasonalChallengesModel& challenges);
  void SetTimeLeft(TimeSpan time);
  void SetLoadingInProgress(bool isLoading) { LoadingPanel->SetActive(isLoading); }
  void SetClaimButtonInteractability(bool isInteractable);

 private:
  void ShowItems(const std::vector<std::shared_ptr<SeasonalChallengeData>>& challenges);
  void AddItem();
  void SetHeadStart(std::int64_t points, int challengeCount);

  // In the order of the model's list, so the item at index i shows the challenge at index i.
  std::vector<Handle<SeasonalChallengeListItemView>> _items;
  // Stays 0 until challenges are set with the feature available. Until then only a time of zero or
  // less counts as running out.
  double _runningOutSeconds = 0;
  // Kept here because the animator can't be asked for it after a tab change.
  bool _isComplete = false;
};

}  // namespace qs::seasons

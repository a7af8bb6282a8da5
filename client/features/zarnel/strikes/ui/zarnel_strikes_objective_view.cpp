/*
 * Draws one objective's row and passes its button clicks on as events. ApplyObjectiveData fills in
 * the texts and rewards, then SetCompletedState chooses which panels show. PlayCollectAnimation
 * ends in the same method, so a collected row looks like one that was drawn as completed.
 */
#include "client/features/zarnel/strikes/ui/zarnel_strikes_objective_view.h"

#include <utility>

#include "client/core/utils/timing/timer.h"
#include "client/features/missions/mission_extensions.h"

namespace qs::zarnel {

void ZarnelStrikesObjectiveView::OnCreated() {
  ClaimButton->Clicked += {this, [this] { OnClaimButtonClicked(); }};
  WatchAdButton->Clicked += {this, [this] { OnWatchAdClicked(); }};
}

void ZarnelStrikesObjectiveView::ApplyObjectiveData(const std::shared_ptr<const missions::Objective>& objective,
                                                    bool hasUncollectedReward) {
  using enum missions::MissionObjectiveStatusType;
  // Must be set before SetCompletedState, which uses it to choose between the progress panel and
  // the ad button.
  _hasAds = missions::MissionExtensions::HasAds(objective);
  Title->SetText(objective->Name);
  Description->SetText(objective->Description);
  ProgressBar->SetProgress(missions::MissionExtensions::CalculateMissionItemProgress(objective));
  Rewards->SetRewards(objective->Rewards);
  // A status other than these two counts as finished.
  SetCompletedState(objective->Status == NotStarted || objective->Status == InProgress, hasUncollectedReward);
}

void ZarnelStrikesObjectiveView::SetCompletedState(bool isInProgress, bool hasUncollectedReward) {
  // One of three states holds: in progress, claimable or done. A finished objective with a reward
  // waiting is claimable; without one it is done and faded to 0.2. While in progress, the reward
  // flag has no effect.
  const bool isDone = !isInProgress && !hasUncollectedReward;
  const bool canClaim = !isInProgress && hasUncollectedReward;
  ProgressPanel->SetActive(isInProgress && !_hasAds);
  WatchAdButton->Owner().SetActive(isInProgress && _hasAds);
  ClaimButtonPanel->SetActive(canClaim);
  ClaimEffectPanel->SetActive(canClaim);
  CompletedPanel->SetActive(isDone);
  MainGroup->SetAlpha(isDone ? 0.2f : 1);
  RowAnimator->SetBool(IsCompleted, isDone);
}

void ZarnelStrikesObjectiveView::PlayCollectAnimation(Action onFinished) {
  RowAnimator->SetTrigger(Out);
  const Action finish{this, [this, onFinished = std::move(onFinished)] {
                        // Neither in progress nor waiting for a reward, hence done. The row
                        // changes before the callback, which may therefore rely on its final look.
                        SetCompletedState(false, false);
                        onFinished();
                      }};
  utils::SetTimeout(*this, finish, OutSeconds);
}

}  // namespace qs::zarnel

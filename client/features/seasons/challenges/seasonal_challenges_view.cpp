/*
 * Draws the challenges tab from the model that its caller passes in: a list with one item per
 * challenge, the progress towards the bonus, and the texts about that bonus. SetSeasonalChallenges
 * also leaves two values behind for later calls. OnTransitionInFinished gives the completion flag
 * to the animator again, and SetTimeLeft compares the time with the threshold. So SetTimeLeft
 * should follow a SetSeasonalChallenges with the feature available, or it works with an old
 * threshold. Claim clicks travel from an item through this view to whoever subscribed to it.
 */
#include "client/features/seasons/challenges/seasonal_challenges_view.h"

#include <utility>

#include "client/core/utils/currency_format_util.h"
#include "client/features/seasons/challenges/seasonal_challenges_model.h"

namespace qs::seasons {

using utils::CurrencyFormatUtil;

void SeasonalChallengesView::Initialize() {
  SeasonsSubView::Initialize();
  // The panel stays up until someone calls SetLoadingInProgress(false).
  LoadingPanel->SetActive(true);
  NoActiveChallengesWarning->SetActive(false);
  InfoButton->Clicked += {this, [this] { InfoButtonClicked(); }};
}

// The animators forget their states while another tab is open.
void SeasonalChallengesView::OnTransitionInFinished() {
  SeasonsSubView::OnTransitionInFinished();
  ProgressAnimator->SetBool("IsCompleted", _isComplete);
  for (const auto& each : _items) each->SetProgressAnimator();
}

void SeasonalChallengesView::SetSeasonalChallenges(const ISeasonalChallengesModel& challenges) {
  const bool isAvailable = challenges.IsFeatureAvailable();
  const int completed = challenges.CurrentCompletedChallengeAmount();
  const int total = challenges.TotalChallengeAmount();
  NoActiveChallengesWarning->SetActive(!isAvailable || total == 0);
  ProgressPanel->SetActive(isAvailable);
  // The early return empties the list but keeps the completion flag, the texts and the threshold
  // of the previous call.
  if (!isAvailable) return ShowItems({});

  _isComplete = completed == total;
  ShowItems(challenges.SeasonalChallenges());
  // The casts keep the fraction: 1 of 4 gives 0.25, where integer division would give 0. The check
  // avoids a division by zero when there are no challenges.
  BonusZarnelProgress->SetProgress(total > 0 ? static_cast<float>(completed) / static_cast<float>(total) : 0);
  BonusZarnelProgress->SetProgressText(completed, total);
  ProgressAnimator->SetBool("IsCompleted", _isComplete);
  SetHeadStart(challenges.TotalZarnelRewardsAmount(), total);
  // For a duration of 1000 seconds the threshold is 100 seconds.
  _runningOutSeconds = challenges.TotalDuration().TotalSeconds() * TimerRunningOutThresholdPercentage;
}

void SeasonalChallengesView::ShowItems(const std::vector<std::shared_ptr<SeasonalChallengeData>>& challenges) {
  // With an unchanged count the items are reused and only get new data. Any other count rebuilds
  // them all.
  if (_items.size() != challenges.size()) {
    // The exchange leaves _items empty, so no handle to a destroyed item stays in it and the loop
    // below starts from zero. Going from one challenge to three destroys one item and creates
    // three.
    for (const auto& each : std::exchange(_items, {})) DestroyNow(each->Owner());
    while (_items.size() < challenges.size()) AddItem();
  }
  for (std::size_t i = 0; i < challenges.size(); ++i) {
    _items[i]->SetSeasonalChallenge(*challenges[i]);
    _items[i]->ShowBottomLine(i + 1 == challenges.size());
  }
}

void SeasonalChallengesView::AddItem() {
  auto& item = ListItemTemplate.Create(&*ListContainer);
  item.ClaimRewardButtonClicked += {this, [this](SeasonalChallengeMilestone milestone, Vector3 position) {
                                      ClaimRewardButtonClicked(std::move(milestone), position);
                                    }};
  _items.emplace_back(&item);
}

void SeasonalChallengesView::SetHeadStart(std::int64_t points, int challengeCount) {
  const std::string shortened = CurrencyFormatUtil::Format(points, true);
  ZarnelAmount->SetText(CurrencyFormatUtil::Format(points, false));
  InfoText->Translate(HeadStartBonusKey, {challengeCount, shortened});
  CompletedInfoText->Translate(HeadStartBonusCompletedKey, {shortened});
}

void SeasonalChallengesView::SetTimeLeft(TimeSpan time) {
  const bool isRunningOut = time.TotalSeconds() <= _runningOutSeconds;
  TimerRunning->Owner().SetActive(!isRunningOut);
  TimerRunningOut->Owner().SetActive(isRunningOut);
  (isRunningOut ? TimerRunningOut : TimerRunning)->SetTime(time);
}

void SeasonalChallengesView::SetClaimButtonInteractability(bool isInteractable) {
  for (const auto& each : _items) each->SetClaimButtonInteractability(isInteractable);
}

}  // namespace qs::seasons

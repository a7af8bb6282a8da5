#include "client/features/seasons/challenges/seasonal_challenge_list_item_view.h"

#include <utility>

#include "api/shared/records.h"
#include "base/ordered_map.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/missions/objective.h"
#include "client/features/rewards/wrapped_reward_extension.h"
#include "client/features/seasons/challenges/seasonal_challenges_model.h"

namespace qs::seasons {
namespace {

float GetProgress(const SeasonalChallengeData& challenge) {
  if (challenge.TotalProgressAmount <= 0) return 0;
  return static_cast<float>(static_cast<double>(challenge.CurrentProgressAmount) /
                            static_cast<double>(challenge.TotalProgressAmount));
}

}  // namespace

std::vector<std::vector<std::shared_ptr<rewards::IReward>>> GroupRewards(const SeasonalChallengeData& challenge) {
  using Rewards = std::vector<std::shared_ptr<rewards::IReward>>;
  OrderedMap<rewards::RewardType, Rewards> byType;
  OrderedMap<int, Rewards> packs;
  for (const auto& milestone : challenge.Objectives) {
    for (const auto& each : milestone->Rewards()) {
      const auto pack = std::dynamic_pointer_cast<api::shared::IRewardPackReward>(each);
      (pack && pack->Value ? packs[pack->Value->RewardPackId] : byType[rewards::TypeOf(each)]).push_back(each);
    }
  }
  std::vector<Rewards> groups;
  for (const auto& each : byType) groups.push_back(each.second);
  for (const auto& each : packs) groups.push_back(each.second);
  return groups;
}

void MilestoneRewardView::OnCreated() {
  ClaimRewardButton->Clicked +=
      {this, [this] { ClaimRewardButtonClicked(_milestone, ClaimRewardButton->Rect().Position()); }};
}

void MilestoneRewardView::SetMilestone(SeasonalChallengeMilestone milestone) {
  _milestone = std::move(milestone);
  Owner().SetActive(true);
  const bool canClaim = _milestone->HasUncollectedRewards;
  ClaimRewardButton->Owner().SetActive(canClaim);
  HighlightImage->SetActive(canClaim);
  ClaimVfx->SetActive(canClaim);
  CollectedImage->SetActive(!canClaim &&
                            _milestone->Objective->Status == missions::MissionObjectiveStatusType::Completed);
  RewardsScrollView->Clear();
  RewardsScrollView->SetRewards(
      rewards::WrappedRewardExtension::ToWrappedRewards(rewards::RewardSeq(_milestone->Rewards())));
}

void MilestoneRewardView::Hide() {
  Owner().SetActive(false);
  ClaimRewardButton->Owner().SetActive(false);  // a template can have it outside of this object
}

void SeasonalChallengeListItemCompletedView::SetSeasonalChallenge(const SeasonalChallengeData& challenge) {
  for (const auto& each : std::exchange(_rewardContainers, {})) {
    if (each) DestroyNow(each->Owner());
  }
  ObjectiveNameText->SetText(challenge.Description);
  for (const auto& each : GroupRewards(challenge)) {
    auto& container = RewardContainerTemplate.Create(&*RewardListContainer);
    container.RewardsList->AddRewardWithTotalAmount(rewards::RewardSeq(each));
    _rewardContainers.emplace_back(&container);
  }
}

void SeasonalChallengeListItemView::OnCreated() {
  for (const auto& each : MilestoneRewards) {
    each->ClaimRewardButtonClicked += {this, [this](SeasonalChallengeMilestone milestone, Vector3 position) {
                                         ClaimRewardButtonClicked(std::move(milestone), position);
                                       }};
  }
}

void SeasonalChallengeListItemView::SetSeasonalChallenge(const SeasonalChallengeData& challenge) {
  _isCompleted = challenge.IsCompleted();
  SetProgressAnimator();
  ClaimButtonsContainer->SetActive(false);
  if (_isCompleted) return CompletedView->SetSeasonalChallenge(challenge);

  using utils::CurrencyFormatUtil;
  ObjectiveNameText->SetText(challenge.Description);
  ObjectiveProgressBar->SetProgress(GetProgress(challenge));
  ObjectiveProgressBar->SetProgressText(CurrencyFormatUtil::Format(challenge.CurrentProgressAmount, false),
                                        CurrencyFormatUtil::Format(challenge.TotalProgressAmount, false));
  for (std::size_t i = 0; i < MilestoneRewards.size(); ++i) {
    if (i >= challenge.Objectives.size()) {
      MilestoneRewards[i]->Hide();
      continue;
    }
    MilestoneRewards[i]->SetMilestone(challenge.Objectives[i]);
    if (challenge.Objectives[i]->HasUncollectedRewards) ClaimButtonsContainer->SetActive(true);
  }
}

void SeasonalChallengeListItemView::SetClaimButtonInteractability(bool isInteractable) {
  for (const auto& each : MilestoneRewards) each->ClaimRewardButton->Interactable = isInteractable;
}

}  // namespace qs::seasons

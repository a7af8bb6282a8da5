/*
 * Fills one milestone row from its objective and picks the state that the row's animator plays.
 * Show writes the texts, arrows and highlights, works out whether the bet is too low, and hands
 * that to FindMilestoneState, whose result goes to SetState. The highlight objects and the
 * animator state are set separately but from the same two flags, so they have to change together.
 */
#include "client/features/persistence_missions/popups/ui/milestone_slot_view.h"

#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/percentage_utils.h"
#include "client/features/missions/eligibility_extension.h"
#include "client/features/missions/mission_extensions.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::persistence_missions::MilestoneSlotView>;

namespace qs::persistence_missions {

using missions::MissionExtensions;

// Completion is tested before anything else, so a finished milestone can be claimed wherever it
// stands in the list. Next comes the position: a later row is Locked even if the bet is too low
// for it as well. ClaimToComplete isn't returned here.
MilestoneState FindMilestoneState(const PersistenceViewObjective& milestone, bool isCurrent, bool isBetLocked) {
  if (milestone.Objective->Status == missions::MissionObjectiveStatusType::Completed) {
    return milestone.IsRewardCollected ? MilestoneState::Completed : MilestoneState::Claim;
  }
  if (!isCurrent) return MilestoneState::Locked;
  return isBetLocked ? MilestoneState::MinBetLocked : MilestoneState::InProgress;
}

void MilestoneSlotView::Show(const PersistenceViewObjective& milestone, int number, bool isCurrent, bool isFinal,
                             std::int64_t totalBet) {
  const auto& objective = milestone.Objective;
  RewardViews->Clear();
  RewardViews->AddRewards(objective->Rewards, true);
  DetailsLabel->SetText(objective->Description);
  MilestoneNumber->SetText(std::to_string(number));

  const std::int64_t minimumBet = MissionExtensions::GetMinBet(objective);
  MinBetLabel->Owner().SetActive(minimumBet > 0);
  MinBetLabel->SetText(_localisation.Translate(LocalisedMinBetKey) +
                       utils::CurrencyFormatUtil::Format(minimumBet, false));

  // A completed objective doesn't count as bet-locked, so lowering the bet afterwards doesn't
  // bring up the bet warning.
  const bool isBetLocked = objective->Status != missions::MissionObjectiveStatusType::Completed &&
                           !missions::EligibilityExtension::DoesQualifyForBet(objective, totalBet);
  CurrentObjectiveHighlight->SetActive(isCurrent && !isBetLocked);
  NotQualifyForBetHighlight->SetActive(isCurrent && isBetLocked);
  SparkleHighlight->SetActive(isFinal);
  FinalMilestoneArrow->SetActive(isFinal);
  RegularMilestoneArrow->SetActive(!isFinal);

  SetState(FindMilestoneState(milestone, isCurrent, isBetLocked));
  const float progress = MissionExtensions::CalculateMissionItemProgress(objective);
  ObjectiveProgressBar->SetProgress(progress);
  ProgressLabel->SetText(utils::FloatExtensions::AsPercentage(progress));
}

}  // namespace qs::persistence_missions

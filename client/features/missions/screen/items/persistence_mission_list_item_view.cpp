/*
 * Adds the persistence parts to an item that the daily Initialize has already filled, overriding
 * some of what that set. SetupPersistenceMission stores whether rewards are waiting, wires the
 * visible play button, then shows progress in the V3 or V4 manner. The stored flag ties the parts
 * together: it selects the badge and label now and the reported interaction at a later click.
 */
#include "client/features/missions/screen/items/persistence_mission_list_item_view.h"

#include <algorithm>
#include <cmath>

#include "base/format.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/missions/screen/mission_view_models.h"

namespace qs::missions {

constexpr float kMaxPercentage = 1'000'000;  // the progress can exceed the goal by far

void PersistenceMissionListItemView::SetupPersistenceMission(const PersistenceMissionViewModel& model) {
  const auto& mission = model.PersistenceMission;
  // Must be set before SetupCallToActions, which reads it for the badge and the label.
  _hasUncollectedRewards = model.HasAnyUncollectedRewards;
  bool hasMoreRewards = false;
  PersistenceIcon->SetPersistenceReward(mission, hasMoreRewards, true);
  ObjectiveNameText->SetText(mission->Name);
  // SetObjectiveTexts hides the panel for a completed objective, so a complete mission has to turn
  // it on again.
  if (MissionExtensions::IsComplete(mission)) ObjectiveDetailPanel->SetActive(true);
  if (model.TimerViewModel) {
    TimedMissionObjectiveTimer->Initialize(model.TimerViewModel);
  } else {
    TimedMissionObjectiveTimer->Owner().SetActive(false);
  }
  SetupCallToActions(*model.CurrentObjective);

  // V4 is tested first and wins if several tests hold. A mission of neither kind keeps its
  // progress display as it is.
  if (PersistenceExtensions::IsPersistenceV4Mission(mission)) {
    SetupV4Mission(mission);
  } else if (PersistenceExtensions::IsPersistenceV3Mission(mission) ||
             LabOverdriveMissionExtensions::IsPersistentLabOverdrive(mission)) {
    SetupV3Mission(mission);
  }
}

void PersistenceMissionListItemView::SetupCallToActions(const ActiveObjective& objective) {
  // An objective without games also uses the single-game container.
  const bool isSingle = objective.Games.size() < 2;
  SingleGameCallToAction->Owner().SetActive(isSingle);
  MultiGameCallToAction->Owner().SetActive(!isSingle);
  const auto& shown = isSingle ? SingleGameCallToAction : MultiGameCallToAction;
  SetCallToActionButton(objective, *shown->CallToActionButton);
  shown->RedBadge->SetActive(_hasUncollectedRewards);
  shown->CallToActionButtonDescription->Translate(_hasUncollectedRewards ? CallToActionClaimKey : CallToActionPlayKey);
}

void PersistenceMissionListItemView::SetupV3Mission(const std::shared_ptr<Mission>& mission) {
  BoltOnDescription->SetActive(true);
  OverallSetProgress->SetText(Format("({0}/{1})", mission->CompletedObjectiveCount(), mission->TotalObjectiveCount()));
  auto objective = MissionExtensions::GetCurrentObjective(mission);
  // Once no objective is current, the last completed one supplies the text and progress. With
  // neither, both stay unchanged.
  if (!objective) objective = PersistenceExtensions::GetLastCompletedObjectiveFromMission(mission);
  if (!objective) return;
  OverallSetDescription->SetText(objective->Description);
  ShowProgress(MissionExtensions::CalculateMissionItemProgress(objective));
}

void PersistenceMissionListItemView::SetupV4Mission(const std::shared_ptr<Mission>& mission) {
  BoltOnDescription->SetActive(false);
  // Without a next reward, the strip keeps the rewards that Initialize gave it.
  if (const auto next = PersistenceExtensions::GetNextRewardForPersistenceV4(mission)) {
    RewardsScrollView->SetRewards(rewards::WrappedRewardExtension::ToWrappedRewards(*next));
  }
  ShowProgress(PersistenceExtensions::GetV4ProgressFromCurrentToNextMilestone(mission));
}

void PersistenceMissionListItemView::ShowProgress(float progress) {
  if (!std::isfinite(progress)) progress = 0;  // the goal is 0
  CircularProgressBar->SetProgress(progress);
  // The clamp keeps the value within the range of int before the cast, which cuts off decimals:
  // 0.756 shows 75% and 2.5 shows 250%. The bar above receives the progress without this limit.
  ProgressPercentage->SetText(Format("{0}%", static_cast<int>(std::clamp(progress * 100, 0.0f, kMaxPercentage))));
}

void PersistenceMissionListItemView::OnGameSelected(int gameId) {
  // A claim is reported on its own, without MissionInteraction, so it doesn't count as a click on
  // play.
  if (_hasUncollectedRewards) return GameSelected(gameId, {{PersistenceMissionClaimInteraction}});
  GameSelected(gameId, {{PersistenceMissionPlayInteraction, MissionInteraction}});
}

}  // namespace qs::missions

/*
 * Switches one screen between the map of a mission and a text that nothing is left to do, and
 * guards the claiming of rewards. SetupView stores the mission that the other methods read. A
 * click on a milestone passes through OnCollectObjectiveReward to the presenter, which answers
 * with EndClaim. Between the two, a claim with a reward pack suspends further claims and shows the
 * spinner.
 */
#include "client/features/persistence_missions/space_map/ui/persistence_space_map_view.h"

#include <utility>

#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/missions/eligibility_extension.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/persistence_missions/mission_countdown.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::persistence_missions {

using missions::MissionExtensions;

namespace {

// The skeleton hides these together with the list of what tells that nothing is left to do.
const bool kHasSkeleton = FinishSkeleton<PersistenceSpaceMapView>([](auto& view) {
  // Under the first info element, the label and the button appear and vanish with it in
  // SetMapVisible.
  view.InfoLabel->Owner().SetParent(view.InfoGameElements[0].Get());
  view.InfoCtaButton->Owner().SetParent(view.InfoGameElements[0].Get());
});

}  // namespace

void PersistenceSpaceMapView::Initialize() {
  BaseClosableView::Initialize();
  // The button under the text does the same as the close button.
  InfoCtaButton->Clicked += {this, &PersistenceSpaceMapView::OnCloseButtonClick};
  Milestones->CollectObjectiveReward += {this, &PersistenceSpaceMapView::OnCollectObjectiveReward};
}

void PersistenceSpaceMapView::SetupView(MissionPtr mission) {
  _mission = std::move(mission);
  ProgressSpinnerContainer->SetActive(false);
  Skin->SetupSkinConfiguration(*_mission);
}

void PersistenceSpaceMapView::ShowMap(const rewards::UncollectedRewardSeq& uncollectedRewards, std::int64_t totalBet,
                                      const std::string& gameName) {
  Header->SetText(_mission->Name);
  SetMapVisible(true);
  Description->SetText(_mission->TemplateDescription, gameName);
  // Has to come before SetMinimumBet below, which looks up the milestones created here.
  Milestones->SetupView(_mission, uncollectedRewards);

  const auto current = missions::PersistenceExtensions::GetCurrentObjectiveFromMission(_mission);
  const bool isBetTooLow = !missions::EligibilityExtension::DoesQualifyForBet(current, totalBet);
  MinimumBetValue->SetText(utils::CurrencyFormatUtil::Format(MissionExtensions::GetMinBet(current), false));
  MinimumBetContainer->SetActive(isBetTooLow);
  // The objective is the one still to be reached; the mark goes on the milestone before it.
  if (isBetTooLow) Milestones->SetMinimumBet(current->InstanceId);
}

void PersistenceSpaceMapView::SetMapVisible(bool isVisible) {
  // The two groups are always opposite, so the map and the text never show together.
  for (const auto& each : SpaceMapElements) each->SetActive(isVisible);
  for (const auto& each : InfoGameElements) each->SetActive(!isVisible);
}

void PersistenceSpaceMapView::ShowUncollectedRewards(const rewards::UncollectedRewardSeq& uncollectedRewards) {
  SetMapVisible(true);
  Milestones->ShowUncollectedRewards(uncollectedRewards);
}

void PersistenceSpaceMapView::ShowAllRewardsCollected() { ShowInfo(MissionRewardsClaimedLocalisationKey); }

void PersistenceSpaceMapView::ShowMissionExpired() {
  Header->SetText(_mission->Name);
  const bool isCompleted = _mission->CompletedObjectiveCount() == _mission->TotalObjectiveCount();
  // A player who completed each objective reads that the rewards were claimed, even after the time
  // is up. With 3 of 4 completed, the text tells that time ran out.
  ShowInfo(isCompleted ? MissionRewardsClaimedLocalisationKey : MissionExpiredLocalisationKey);
}

void PersistenceSpaceMapView::ShowInfo(const char* textKey) {
  SetMapVisible(false);
  InfoLabel->SetText(_localisation.Translate(textKey));
}

void PersistenceSpaceMapView::PlaceShip(bool isTravelling) {
  // The route comes from the milestones, so ShowMap must have run before.
  Skin->SetupProgressIndicator(*_mission).SetProgress(Milestones->GetShipRoute(), isTravelling);
}

void PersistenceSpaceMapView::SetTimerIfNecessary(TimeSpan timeLeft, bool shouldHideTimer) {
  const bool isShown = !shouldHideTimer && IsInLastHour(timeLeft);
  CountdownTimerContainer->SetActive(isShown);
  // The hidden timer is not updated; it gets the current time on the call that shows it.
  if (isShown) CountdownTimer->SetTime(timeLeft);
}

void PersistenceSpaceMapView::OnCollectObjectiveReward(const std::string& objectiveId) {
  // The click is dropped while another claim blocks, and the milestone is made claimable again so
  // that the player can retry later.
  if (_isRewardCollectionSuspended) return Milestones->AllowClaim(objectiveId);
  const auto objective = MissionExtensions::GetObjectiveById(_mission, objectiveId);
  if (!objective) return;
  const auto orbs =
      MissionExtensions::GetObjectiveRewardsOfType(_mission, objectiveId, {rewards::RewardType::RewardPack});
  if (!orbs.ToVector().empty()) {
    // Suspends before the event is raised, so a handler that finishes at once can still lift the
    // suspension through EndClaim.
    SuspendRewardCollection(true);
    Milestones->CloseTooltips();
  }
  CollectButtonClicked(objective);
}

void PersistenceSpaceMapView::EndClaim(const std::string& objectiveId, bool isClaimed, bool areAllRewardsCollected) {
  if (isClaimed) {
    Milestones->MarkMilestoneAsComplete(objectiveId);
  } else {
    // A failed claim leaves the reward with the milestone, so it can be claimed again.
    Milestones->AllowClaim(objectiveId);
  }
  // Runs after the milestone has its new state, to open the tooltip of the next one that waits.
  Milestones->EnableRewardCollection();
  if (areAllRewardsCollected) ShowAllRewardsCollected();
  // Lifted whether the claim succeeded or failed; otherwise one failure would block all later
  // clicks and leave the spinner on.
  SuspendRewardCollection(false);
}

void PersistenceSpaceMapView::SuspendRewardCollection(bool isSuspended) {
  _isRewardCollectionSuspended = isSuspended;
  ProgressSpinnerContainer->SetActive(isSuspended);
}

}  // namespace qs::persistence_missions

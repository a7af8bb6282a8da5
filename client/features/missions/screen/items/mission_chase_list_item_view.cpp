/*
 * Fills the items of a running and of an expired mission chase from their view models. Each
 * Initialize first moves its subscription to the new timer, then sets the content and picks the
 * state to show. Later the timer's event switches that state through the same ShowStarted or
 * ShowOffer that Initialize used, so the parts that belong together change together.
 */
#include "client/features/missions/screen/items/mission_chase_list_item_view.h"

#include "client/features/missions/screen/mission_view_models.h"

namespace qs::missions {

void MissionChaseListItemView::Initialize(const MissionChaseViewModel& chase) {
  const Action onTooLate{this, &MissionChaseListItemView::OnMissionDurationOverResetDuration};
  // An item can be initialised again with another timer. Without this step the previous timer
  // would still switch the item's state. The removal works because onTooLate is built from the
  // same object and method each time.
  if (_timer) _timer->MissionDurationOverResetDuration -= onTooLate;
  _timer = chase.TimerViewModel;
  _timer->MissionDurationOverResetDuration += onTooLate;

  MissionDescription->SetText(chase.MissionDescription);
  MissionRewardsScrollView->SetRewards(chase.MissionRewards);
  MissionChaseProgress->SetProgress(chase.MissionProgress);
  MissionTimer->Initialize(_timer);

  const ActiveObjective& objective = *chase.CurrentObjective;
  ObjectiveProgress->SetProgress(objective.Progress);
  ObjectiveRewardsScrollView->SetRewards(
      rewards::WrappedRewardExtension::ToWrappedRewards(objective.Objective->Rewards));
  SetObjective(objective);
  // The starting state comes from the timer. If it isn't running yet, the event can still call
  // ShowStarted(true) later.
  ShowStarted(_timer->TimerRunning());
  PlayFirstGameOnClick(objective);
}

void MissionChaseListItemView::ShowStarted(bool isStarted) {
  StartSpinningText->Owner().SetActive(!isStarted);
  SetCallToActionDescription(isStarted);
}

void ExpiredMissionChaseListItemView::Initialize(const ExpiredMissionChaseViewModel& chase) {
  const Action onTooLate{this, &ExpiredMissionChaseListItemView::OnMissionDurationOverResetDuration};
  if (_timer) _timer->MissionDurationOverResetDuration -= onTooLate;
  _timer = chase.TimerViewModel;
  _timer->MissionDurationOverResetDuration += onTooLate;

  MissionRewardsScrollView->SetRewards(chase.MissionRewards);
  // The offer can end while the item is shown, so both layouts need the progress.
  ProgressWithoutDiamonds->SetProgress(chase.MissionChaseProgress);
  ProgressWithDiamonds->SetProgress(chase.MissionChaseProgress);
  ShowOffer(chase.IsDiamondTradeAvailable());
  // The view model of the trade buttons is dereferenced only past this point, so a chase without
  // an offer needs none.
  if (!chase.IsDiamondTradeAvailable()) return;
  DiamondTradeButtons->SetupStaticView(*chase.DiamondTradeButtonsViewModel);
  DiamondTradeButtons->ShowDiamondConfirmationPopup +=
      {this, [this](auto type) { ShowDiamondConfirmationPopup(type); }};
  DiamondTradeButtons->GetMoreClicked += {this, [this](const auto& location) { GetMoreClicked(location); }};
}

// The buttons are switched separately from the layouts, so both have to follow the same flag.
void ExpiredMissionChaseListItemView::ShowOffer(bool isOffered) {
  LayoutWithDiamonds->SetActive(isOffered);
  LayoutWithoutDiamonds->SetActive(!isOffered);
  DiamondTradeButtons->Owner().SetActive(isOffered);
}

}  // namespace qs::missions

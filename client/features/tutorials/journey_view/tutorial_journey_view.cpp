/*
 * Runs the visible side of a tutorial's sub-steps: it creates and removes the panel, activates and
 * resets the tutorial elements, and passes the player's input on as requests to move. The
 * elements, the current sub-step and the panel are shared by the methods, and PlacePanel brings
 * them together whenever the elements or the panel change. Leaving a sub-step goes through
 * ClearView, which removes the panel and resets the elements for the sub-step that is left.
 */
#include "client/features/tutorials/journey_view/tutorial_journey_view.h"

#include <algorithm>
#include <utility>

#include "client/core/utils/timing/timer.h"
#include "client/features/tutorials/journey_view/anchored_tutorial_object.h"
#include "client/features/tutorials/journey_view/canvas_tutorial_element.h"

template class qs::KnownComponent<qs::tutorials::TutorialJourneyView>;

namespace qs::tutorials {
namespace {

bool Contains(const TutorialJourneyView::ElementList& elements, const std::shared_ptr<ITutorialElement>& one) {
  return std::ranges::find(elements, one) != elements.end();
}

}  // namespace

void TutorialJourneyView::SetCurrentTutorialElements(ElementList elements) {
  const ElementList former = std::exchange(_elements, std::move(elements));
  for (const auto& each : former) {
    // Elements that stay in the list keep their state; those that dropped out are restored here,
    // as later resets no longer reach them.
    if (!Contains(_elements, each) && each->IsTutorialEventValid(_event)) each->ForceReset();
  }
  // The new list may bring the target that the panel has been waiting for.
  PlacePanel();
}

void TutorialJourneyView::UpdateTutorialElements(int subStep) {
  _subStep = subStep;
  ElementList valid;
  std::ranges::copy_if(_elements, std::back_inserter(valid),
                       [&](const auto& each) { return each->IsStepValid(_event, subStep); });
  // The sort is stable, so elements with equal numbers keep their order in the list. A
  // TextRebuildTutorialElement, with 2, thus runs after those with 0.
  std::ranges::stable_sort(valid, {}, [](const auto& each) { return each->OrderOfExecutions(); });
  for (const auto& each : valid) each->ActivateBehaviour(_event, subStep);
}

void TutorialJourneyView::SubscribeToTutorialElements() {
  for (const auto& each : _elements) {
    auto* progressable = dynamic_cast<IProgressableTutorialElement*>(each.get());
    if (!progressable) continue;
    // Clearing first keeps a repeated call from connecting the view twice, which would report one
    // action as two. It also drops listeners that others have added.
    progressable->ResetCallback();
    progressable->ProgressEvent += {this, &TutorialJourneyView::OnElementProgress};
  }
}

void TutorialJourneyView::RemoveTutorialElements(const ElementList& removed) {
  const auto isRemoved = [&](const auto& each) { return Contains(removed, each); };
  // Iterates over a copy, since a reset can run code that changes _elements.
  for (const auto& each : ElementList(_elements)) {
    if (isRemoved(each)) each->ForceReset();
  }
  std::erase_if(_elements, isRemoved);
  // Asks once, however many of the removed elements want it, and after they have left the list, so
  // that the next sub-step does not meet them.
  if (std::ranges::any_of(removed, [](const auto& each) { return each->ShouldAdvanceOnClear(); })) GoNextSubStep();
}

void TutorialJourneyView::ShowNextStep(const TutorialStepConfigurationData::Panel& panel) {
  // A sub-step may have no panel, as its templates are optional.
  if (!panel) return;
  _panel = &panel.Create(&*SubStepContainer);
  _panelPart = _panel->Owner().GetInChildren<views::SubView>(Search::All);
  if (_panelPart) AddSubView(*_panelPart);
  PlacePanel();
}

// Points an anchored panel at the first canvas element that offers its position for the current
// sub-step. It reads _subStep, which UpdateTutorialElements sets, and leaves the panel as it is if
// no element matches.
void TutorialJourneyView::PlacePanel() {
  auto* anchored = _panel ? _panel->Owner().GetInChildren<AnchoredTutorialObject>(Search::All) : nullptr;
  if (!anchored) return;
  for (const auto& each : _elements) {
    const auto* element = dynamic_cast<const CanvasTutorialElement*>(each.get());
    if (!element || !element->UseElementPosition->UseObjectPosition) continue;
    if (element->UseElementPosition->IsTutorialEventStepValid(_event, _subStep)) {
      return anchored->Configure(element->Rect());
    }
  }
}

void TutorialJourneyView::SubscribeToCurrentStepEvents() {
  if (!_panel) return;
  // Makes a repeated call harmless and gives a button that was already used its single use back.
  DisconnectPanel();
  _panel->GoNextSubStep += {this, &TutorialJourneyView::OnPanelNext};
  _panel->GoPreviousSubStep += {this, &TutorialJourneyView::OnPanelPrevious};
  _panel->SkipTutorial += {this, &TutorialJourneyView::OnPanelSkip};
}

// Each button of a panel works once, so that a second tap during the move does not lead further.
void TutorialJourneyView::OnPanelNext() {
  // Disconnected before the request, because the move can remove the panel and clear _panel.
  _panel->GoNextSubStep -= {this, &TutorialJourneyView::OnPanelNext};
  GoNextSubStep();
}

void TutorialJourneyView::OnPanelPrevious() {
  _panel->GoPreviousSubStep -= {this, &TutorialJourneyView::OnPanelPrevious};
  GoPreviousSubStep();
}

void TutorialJourneyView::OnPanelSkip() {
  _panel->SkipTutorial -= {this, &TutorialJourneyView::OnPanelSkip};
  SkipTutorial();
}

// Does not treat 0 specially, although it means never in the configuration, so a caller has to
// leave the call out in that case.
void TutorialJourneyView::SetStepAutoDestroy(bool progressOnDestroy, float autoCloseTime) {
  StopAutoClose();
  const auto close = [this, progressOnDestroy] {
    // Drops the timer that has just fired, so that a later StopAutoClose does not reach for it.
    StopAutoClose();
    RemovePanel();
    if (progressOnDestroy) GoNextSubStep();
  };
  _autoClose = utils::SetTimeout(*this, {this, close}, autoCloseTime);
}

void TutorialJourneyView::StopAutoClose() {
  // The handle is emptied first, so a second call finds nothing to destroy.
  if (const auto timer = std::exchange(_autoClose, nullptr)) timer->Destroy();
}

void TutorialJourneyView::RemovePanel() {
  if (!_panel) return;
  // The subview was added in ShowNextStep and has to be taken out while the panel still exists.
  if (_panelPart) RemoveSubView(*_panelPart);
  DisconnectPanel();  // it stays until the end of the frame
  // Read before the panel is destroyed, as its position is lost with it.
  _lastPanelPosition = _panel->Rect().Position();
  const auto panel = std::exchange(_panel, nullptr);
  Destroy(panel->Owner());
}

// The parts of the panel can have listeners of their own.
void TutorialJourneyView::DisconnectPanel() {
  _panel->GoNextSubStep -= {this, &TutorialJourneyView::OnPanelNext};
  _panel->GoPreviousSubStep -= {this, &TutorialJourneyView::OnPanelPrevious};
  _panel->SkipTutorial -= {this, &TutorialJourneyView::OnPanelSkip};
}

void TutorialJourneyView::ClearView(int subStep) {
  if (_panel) StopAutoClose();
  RemovePanel();
  // The overlay and the blocker return to their default of being shown, so each sub-step has to
  // switch off what it does not want.
  OverlayImage->SetActive(true);
  GeneralRaycastBlocker->SetActive(true);
  ResetTutorialElements(subStep);
}

// Unlike ResetAllTutorialElements, this spares an element whose run continues at subStep + 1.
void TutorialJourneyView::ResetTutorialElements(int subStep) {
  for (const auto& each : ElementList(_elements)) each->Reset(_event, subStep);
}

void TutorialJourneyView::ResetAllTutorialElements() {
  for (const auto& each : ElementList(_elements)) each->ForceReset();
}

void TutorialJourneyView::SetLoadingPanel(bool isOn) {
  LoadingPanel->SetActive(isOn);
  // The overlay gives way to the loading panel, so one of the two is shown at a time.
  OverlayImage->SetActive(!isOn);
}

}  // namespace qs::tutorials

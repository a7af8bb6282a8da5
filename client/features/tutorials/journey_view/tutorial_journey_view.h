#pragma once

#include <memory>
#include <optional>

#include "client/features/tutorials/journey_view/tutorial_configuration_list.h"
#include "client/features/tutorials/journey_view/tutorial_elements_store.h"
#include "client/gui/views/root_view.h"
#include "engine/assets/asset_field.h"

namespace qs::utils {
class ITimer;
}

namespace qs::tutorials {

// Leads the player through one tutorial event: a dark overlay, the highlighted elements of the screens below it, and
// the panel of the current sub-step. Open it with a JourneyTutorialPayload.
class TutorialJourneyView final : public views::RootView {
 public:
  using ElementList = ITutorialElementsStore::ElementList;

  FieldList<Asset<TutorialConfigurationList>> TutorialConfigurations{"_tutorialConfigurations"};
  Ref<GameObject> OverlayImage{"_overlayImage"};
  Ref<GameObject> GeneralRaycastBlocker{"_generalRaycastBlocker"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
  Ref<GameObject> SubStepContainer{"_subStepContainer"};

  Event<> GoNextSubStep;
  Event<> GoPreviousSubStep;
  Event<> SkipTutorial;

  void Configure(TutorialEvent event) { _event = event; }

  // Elements that are no longer in the list change back.
  void SetCurrentTutorialElements(ElementList elements);
  // Changes the elements that are listed for the sub-step.
  void UpdateTutorialElements(int subStep);
  // Lets clicks on the elements move the tutorial on.
  void SubscribeToTutorialElements();
  void RemoveTutorialElements(const ElementList& removed);

  // Creates the panel, if there is a template.
  void ShowNextStep(const TutorialStepConfigurationData::Panel& panel);
  // Connects the panel's buttons. Each acts once.
  void SubscribeToCurrentStepEvents();
  // Removes the panel after this time, and can then move the tutorial on.
  void SetStepAutoDestroy(bool progressOnDestroy, float autoCloseTime);
  void StopAutoClose();
  // Where the last panel was before it was removed.
  Vector3 LastPanelPosition() const { return _lastPanelPosition.value_or(SubStepContainer->Rect().Position()); }

  // Removes the panel, changes back what the sub-step has changed, and shows the overlay and the input blocker.
  void ClearView(int subStep);
  void ResetTutorialElements(int subStep);
  void ResetAllTutorialElements();

  void DisableBackground() { OverlayImage->SetActive(false); }
  void DisableRaycastBlocker() { GeneralRaycastBlocker->SetActive(false); }
  void SetLoadingPanel(bool isOn);

 private:
  void PlacePanel();
  void RemovePanel();
  void DisconnectPanel();
  void OnElementProgress() { GoNextSubStep(); }
  void OnPanelNext();
  void OnPanelPrevious();
  void OnPanelSkip();

  TutorialEvent _event{};
  int _subStep = 0;  // for which the elements were updated last
  ElementList _elements;
  Handle<TutorialJourneySubStepView> _panel;
  Handle<views::SubView> _panelPart;
  std::optional<Vector3> _lastPanelPosition;
  std::shared_ptr<utils::ITimer> _autoClose;
};

}  // namespace qs::tutorials

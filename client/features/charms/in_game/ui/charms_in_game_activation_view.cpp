/*
 * Shows one of three buttons for the given activation, and holds that choice from PrepareToClose
 * until the next PrepareToOpen.
 */
#include "client/features/charms/in_game/ui/charms_in_game_activation_view.h"

#include "engine/scene/game_object.h"

namespace qs::charms {

void CharmsInGameActivationView::PrepareToOpen() {
  // Must be cleared before ConfigureView is raised, because a listener that answers with
  // ShowButton would otherwise have no effect.
  _isGoingToClose = false;
  ChangeButtonsInteractable(true);
  ConfigureView();
}

void CharmsInGameActivationView::PrepareToClose() {
  _isGoingToClose = true;
  ChangeButtonsInteractable(false);
}

void CharmsInGameActivationView::ShowButton(CharmActivation activation) {
  if (_isGoingToClose) return;
  ActivateCharmButtonEnabled->Owner().SetActive(activation == CharmActivation::Possible);
  ActivateCharmButtonDisabled->Owner().SetActive(activation == CharmActivation::Impossible);
  DeactivateCharmButton->Owner().SetActive(activation == CharmActivation::Active);
}

void CharmsInGameActivationView::ChangeButtonsInteractable(bool areInteractable) {
  ActivateCharmButtonEnabled->Interactable = areInteractable;
  DeactivateCharmButton->Interactable = areInteractable;
}

}  // namespace qs::charms

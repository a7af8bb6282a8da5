#pragma once

#include "client/gui/views/sub_view.h"
#include "engine/ui/button.h"

namespace qs::charms {

enum class CharmActivation { Impossible, Possible, Active };

// The button that puts the selected charm into the socket, or takes it out.
class CharmsInGameActivationView final : public views::SubView {
 public:
  Ref<Button> ActivateCharmButtonEnabled{"_activateCharmButtonEnabled"};
  Ref<Button> ActivateCharmButtonDisabled{"_activateCharmButtonDisabled"};  // looks the same, but does nothing
  Ref<Button> DeactivateCharmButton{"_deactivateCharmButton"};

  Event<> ConfigureView;

  void PrepareToOpen();
  // The buttons keep their state while the panel closes.
  void PrepareToClose();
  void ShowButton(CharmActivation activation);
  void ChangeButtonsInteractable(bool areInteractable);

 private:
  bool _isGoingToClose = false;
};

}  // namespace qs::charms

/*
 * Opens the invitation popup and hands it a fresh payload, through which the popup later sends the
 * player's answer back to the caller.
 */
#include "client/features/collectables/prestige/impl/open_collectables_prestige_on_boarding_command.h"

#include <utility>

#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

void OpenCollectablesPrestigeOnBoardingCommand::Execute(Callback<bool> onAnswer) {
  const auto& popup = views::ViewDefinitions::CollectablesPrestigeOnBoardingPopup;
  if (_viewManager.HasViewOnLayer(popup->LayerId)) return;  // a second tap, while the popup loads
  const auto invitation = std::make_shared<PrestigeOnBoardingViewModel>();
  // Subscribed before the view opens, so that no answer can be given without a listener.
  invitation->OnBoardingResponseReceived += std::move(onAnswer);
  _viewManager.OpenView(popup, {.Payload = views::Payload(invitation)});
}

}  // namespace qs::collectables

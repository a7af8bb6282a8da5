#include "client/features/collectables/prestige/impl/open_collectables_prestige_on_boarding_command.h"

#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

std::shared_ptr<IPromise<bool>> OpenCollectablesPrestigeOnBoardingCommand::Execute() {
  const auto response = Make<Promise<bool>>();
  _response = response;
  const auto invitation = std::make_shared<PrestigeOnBoardingViewModel>();
  invitation->OnBoardingResponseReceived += [response](bool hasMovedUp) { response->Dispatch(hasMovedUp); };
  _viewManager.OpenView(views::ViewDefinitions::CollectablesPrestigeOnBoardingPopup,
                        {.Payload = views::Payload(invitation)});
  return response;
}

void OpenCollectablesPrestigeOnBoardingCommand::Dispose() {
  if (_response) _response->RemoveAllListeners();
}

}  // namespace qs::collectables

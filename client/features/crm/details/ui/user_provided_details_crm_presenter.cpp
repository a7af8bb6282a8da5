/*
 * Configures the view from the CRM's target and, when the player submits, passes the promise of
 * the click to the command that follows it.
 */
#include "client/features/crm/details/ui/user_provided_details_crm_presenter.h"

#include "api/crm/records.h"
#include "api/runtime/params_converter.h"
#include "client/features/crm/details/impl/sending_details_command.h"

namespace qs::crm {

void UserProvidedDetailsCrmPresenter::Initialize() {
  CrmWithImagePresenter::Initialize();
  const auto target = GetTargetAs<api::crm::ICrmUserProvidedDetailTarget>();
  // Kept as text because it becomes the key of the click's data, as in "phone": "123456789".
  _detailType = api::ParamsConverter::ToString(target->DetailType);
  View().SubmitPressed += {this, &UserProvidedDetailsCrmPresenter::Send};
  View().Configure(target->TextFieldHeightRatio, target->DetailType);
}

void UserProvidedDetailsCrmPresenter::Send(const std::string& text) {
  _sendingDetails.Execute(Payload()->ClickCrm({{_detailType, text}}));
}

}  // namespace qs::crm

#include "client/features/crm/details/ui/connect_to_facebook_crm_presenter.h"

#include "client/features/account/login_to_social_accounts_command.h"
#include "engine/scene/game_object.h"

namespace qs::crm {

void ConnectToFacebookCrmPresenter::Initialize() {
  if (!Payload()->Texture()) {
    // There is no picture, so there is nothing to tap. Without this report, the next CRM would never come.
    Payload()->CloseCrm();
    return Destroy(View().Owner());
  }
  CrmWithImagePresenter::Initialize();
  View().ConnectButtonClicked += {this, &ConnectToFacebookCrmPresenter::Connect};
}

void ConnectToFacebookCrmPresenter::Connect() {
  Payload()->ClickCrm();
  CloseSilently();
  _login.Execute(account::AccountType::Facebook);
}

}  // namespace qs::crm

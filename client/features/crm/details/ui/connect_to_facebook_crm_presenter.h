/*
 * A tap on the picture reports the click, closes the popup and then starts the Facebook login;
 * without a picture, the popup is dismissed at once.
 */
#pragma once

#include "client/features/crm/details/ui/connect_to_facebook_crm_view.h"
#include "client/features/crm/popups/crm_with_image_presenter.h"

namespace qs::account {
class ILoginToSocialAccountsCommand;
}

namespace qs::crm {

class ConnectToFacebookCrmPresenter final : public CrmWithImagePresenter<ConnectToFacebookCrmView> {
 public:
  void Initialize() override;

 private:
  void Connect();

  account::ILoginToSocialAccountsCommand& _login = Inject<account::ILoginToSocialAccountsCommand>();
};

}  // namespace qs::crm

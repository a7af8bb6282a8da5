#pragma once

#include <string>

#include "client/features/crm/details/ui/user_details_crm_view.h"
#include "client/features/crm/popups/crm_with_image_presenter.h"

namespace qs::crm {

class SendingDetailsCommand;

// Sends the detail that the player enters as the data of the click.
class UserProvidedDetailsCrmPresenter final : public CrmWithImagePresenter<UserDetailsCrmView> {
 public:
  void Initialize() override;

 private:
  void Send(const std::string& text);

  SendingDetailsCommand& _sendingDetails = Inject<SendingDetailsCommand>();
  std::string _detailType;  // as the backend names it
};

}  // namespace qs::crm

/*
 * Registers what the CRM popups about player details need: two commands, and a presenter for each
 * of the two views. The steps are listed in a table under the names of the commands.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/crm/details/impl/request_app_tracking_permission_command.h"
#include "client/features/crm/details/impl/sending_details_command.h"
#include "client/features/crm/details/ui/connect_to_facebook_crm_presenter.h"
#include "client/features/crm/details/ui/user_provided_details_crm_presenter.h"

namespace qs::crm {
namespace {

class DetailsInstaller final : public Installer {
  // Transient, so that each presenter gets a command of its own, and with it a loading popup of
  // its own.
  void BindCommands() override { GetContainer().Bind<SendingDetailsCommand>().Transient(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<UserDetailsCrmView, UserProvidedDetailsCrmPresenter>();
    binder.Bind<ConnectToFacebookCrmView, ConnectToFacebookCrmPresenter>();
  }
};

const CompositionStep kDetailsSteps[] = {
    {"RequestAppTrackingPermissionCommand",
     BindTransient<IRequestAppTrackingPermissionCommand, RequestAppTrackingPermissionCommand>},
    {"SendingDetailsCommand", Install<DetailsInstaller>},
};

}  // namespace
}  // namespace qs::crm

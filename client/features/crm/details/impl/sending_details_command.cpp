/*
 * Follows the promise of a click and shows the player how it ended. Execute turns the promise into
 * a task and returns without waiting for it. On success an info popup is opened; on failure the
 * loading popup stays until the player has dismissed the error.
 */
#include "client/features/crm/details/impl/sending_details_command.h"

#include "base/promise_bridge.h"
#include "client/core/errors/error_reporter.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/quellstar_view_manager_extensions.h"
#include "client/gui/views/view_definitions.h"

namespace qs::crm {
namespace {

const popups::InfoPopupConfiguration kDetailsSent{.Title = "POPUP:CRM_DETAILS_SENT_SUCCESS_TITLE",
                                                  .Message = "POPUP:CRM_DETAILS_SENT_SUCCESS_MESSAGE",
                                                  .OkButtonText = "POPUP:INFO_OK_BUTTON",
                                                  .HasOkButton = true};

}  // namespace

SendingDetailsCommand::SendingDetailsCommand()
    : _loadingPopup(Inject<Container>().Create<views::LoadingPopup>(views::ViewDefinitions::CrmSendingDetails)) {}

void SendingDetailsCommand::Execute(std::shared_ptr<IPromise<>> click) { Spawn(Follow(ToTask(std::move(click)))); }

Task<> SendingDetailsCommand::Follow(Task<> sending) {
  _loadingPopup->Open();
  try {
    // Throws if the promise has failed, which is the only way into the handler below.
    co_await sending;
  } catch (...) {
    // The command may be gone when the player dismisses the error.
    _errorReporter.Report(errors::Error::UnableToSubmitDetails().CloneWithException(std::current_exception()),
                          [popup = _loadingPopup] { popup->Close(); });
    // Without this, the player would be told that the details had arrived right after the error
    // was reported.
    co_return;
  }
  views::QuellstarViewManagerExtensions::OpenGenericInfoPopup(_viewManager, kDetailsSent);
}

}  // namespace qs::crm

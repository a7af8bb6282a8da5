/*
 * Runs the same steps for both popups: load the bundle, check the state again, note the popup as
 * shown, open it. The subclasses supply the view, the state it is due in and what happens on
 * failure. The start popup's failure gives up the announcement, while the end popup's leaves
 * Expired in place for a later try.
 */
#include "client/features/collectables/overdrive/impl/open_lab_overdrive_commands.h"

#include <utility>

#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/collectables/collectables_view_assets_manager.h"
#include "client/features/collectables/overdrive/impl/lab_overdrive_model.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

using views::ViewDefinitions;

Task<> OpenLabOverdrivePopupCommand::Execute() {
  const CancellationToken token = Token();
  const views::LoadingProcess loading(_interactions, false);
  try {
    co_await _assets.LoadCollectablesGeneralBundle(token);
    // An invitation withdrawn during loading has made the state Inactive, so the intro stays
    // closed.
    if (token.IsCancelled() || _model.State() != _due) co_return;
    // Noted first, so that whatever OpenView triggers finds the state past _due.
    NoteShown();
    _viewManager.OpenView(_popup);
  } catch (...) {
    const auto failure = std::current_exception();
    if (!token.IsCancelled() && !IsCancellation(failure)) Report(failure);
  }
}

OpenLabOverdriveStartCommand::OpenLabOverdriveStartCommand()
    : OpenLabOverdrivePopupCommand(ViewDefinitions::LabOverdriveIntroView,
                                   LabOverdriveState::ActivationMissionReceived) {}

void OpenLabOverdriveStartCommand::NoteShown() { _model.LabOverdriveActivationPopupShown(); }

void OpenLabOverdriveStartCommand::Report(std::exception_ptr failure) {
  // AnnounceEvent announces only from Inactive, so this lets a later mission update invite the
  // player again.
  _model.ErrorOnOverdriveStart();
  _errors.Report(errors::Error::GenericError().CloneWithException(std::move(failure)));
}

OpenLabOverdriveEndCommand::OpenLabOverdriveEndCommand()
    : OpenLabOverdrivePopupCommand(ViewDefinitions::LabOverdriveEndView, LabOverdriveState::Expired) {}

void OpenLabOverdriveEndCommand::NoteShown() { _model.LabOverdriveEndPopupShown(); }

void OpenLabOverdriveEndCommand::Report(std::exception_ptr failure) {
  _errors.Report(errors::LabOverdriveError::LabOverdriveEndError().CloneWithException(std::move(failure)));
}

}  // namespace qs::collectables

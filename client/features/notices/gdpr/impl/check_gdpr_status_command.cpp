/*
 * Holds the player back until data protection consent is settled. Execute hands ShowPopup to the
 * service as the way to ask, and the service calls it whenever it has to put the question. The
 * click arrives in OnConfirmed, which either completes the promise that the service waits for or
 * shows a player notice in its place.
 */
#include "client/features/notices/gdpr/impl/check_gdpr_status_command.h"

#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "client/features/notices/gdpr/gdpr_service.h"
#include "client/features/notices/player_notices_model.h"
#include "client/features/notices/show_player_notice_command.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::notices::gdpr {

using views::ViewDefinitions;

Task<> CheckGdprStatusCommand::Execute() {
  // The callback holds on to this command, because the service may call it long after the request
  // was made.
  co_await ToTask(_service.RequestConsent([self = Self(this)](const std::string&) { return self->ShowPopup(); }));
  // The player can return to the form without confirming the popup a second time.
  if (_popup && _viewManager.IsViewOpen(*_popup)) {
    _viewManager.CloseViewOnLayerWithoutOrientationChange(_popup->LayerId);
  }
}

std::shared_ptr<IPromise<>> CheckGdprStatusCommand::ShowPopup() {
  Log::Debug(nullptr, "Showing GDPR popup");
  // Each popup gets a new promise, since the service asks again if the player comes back from the
  // form without having consented.
  const auto confirmation = _confirmation = Make<Promise<>>();
  _popup = IsNextGen() ? ViewDefinitions::FtueNextGenGdprView : ViewDefinitions::GdprPopup;
  _viewManager.OpenView(_popup, {.Payload = views::Payload(Action(this, &CheckGdprStatusCommand::OnConfirmed))});
  return confirmation;
}

void CheckGdprStatusCommand::OnConfirmed() {
  Log::Debug(nullptr, "GDPR confirmation clicked");
  // A null notice, whether from the older flow or because none was found, means the usual way
  // through the form in the browser.
  const auto notice = IsNextGen() ? _notices.GetUserControlledNotice(PlayerNoticeTemplateType::Gdpr) : nullptr;
  // The notice restarts the application, and the next start checks the consent again.
  _service.ToggleRedirectToReviewUrl(notice == nullptr);
  if (notice) {
    Spawn(_showNotice.Execute(notice));
  } else {
    // Lets the service go on to open the form, so the redirect has to be set before this.
    _confirmation->Dispatch();
  }
}

bool CheckGdprStatusCommand::IsNextGen() const { return _ftueNextGen.IsFeatureEnabled(); }

}  // namespace qs::notices::gdpr

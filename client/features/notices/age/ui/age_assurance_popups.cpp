/*
 * Runs the age check behind a player notice and opens a second popup when access stays barred. The
 * continue button starts Validate, which gets a verdict from the command, sends it as the answer
 * to the notice and records the outcome in the Payload. A refused verdict leads to
 * ShowRestrictedAccess instead, which passes the Payload on to the failure view. The button of
 * that view dismisses it.
 */
#include "client/features/notices/age/ui/age_assurance_popups.h"

#include "api/notices/records.h"
#include "client/core/localisation/localization_manager.h"
#include "client/core/network/api_exception.h"
#include "client/features/notices/age/impl/age_assurance_analytics.h"
#include "client/features/notices/age/impl/verify_age_command.h"
#include "client/features/notices/player_notices_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::notices {
namespace {

constexpr errors::CataloguedError kCheckFailed("ERROR_POPUP:AGEGATE_422");
constexpr errors::CataloguedError kAnswerFailed("ERROR_POPUP:AGEGATE_ANSWER_FAILED");

}  // namespace

void AgeAssurancePresenter::Initialize() {
  BasePlayerNoticePresenter::Initialize();
  View().ConfigureButton(0, "NOTICE_BUTTON_CONTINUE", "", {this, [this] { Spawn(Validate()); }});
  View().ConfigureView(Details().Title, Details().Body);
}

Task<> AgeAssurancePresenter::Validate() {
  // Declared outside the try block because the handler for a failed answer still needs the
  // verdict.
  std::string verdict;
  try {
    View().StartWaitingForServerCall();
    _analytics.LogFlowStart();
    verdict = co_await _verifyAge.Execute(Token());
    if (verdict == VerifyAgeCommand::kNotVerified) co_return ShowRestrictedAccess();
    co_await PlayerNotices.SendAnswer(Details().Id, verdict);
    // Reached only once the answer has gone through, so a refused or failed check logs a start
    // without an end.
    _analytics.LogFlowEnd();
    Payload->SetSuccess();
  } catch (const network::ApiException&) {
    Payload->SetFailure(std::current_exception(), kCheckFailed);
  } catch (const PlayerNoticeFailedException&) {
    // If the answer fails after a kStoreVerified verdict, the player gets the restricted popup;
    // with other verdicts the failure is reported as kAnswerFailed.
    if (verdict == VerifyAgeCommand::kStoreVerified) co_return ShowRestrictedAccess();
    Payload->SetFailure(std::current_exception(), kAnswerFailed);
  } catch (...) {
    Payload->SetFailure(std::current_exception());
  }
}

void AgeAssurancePresenter::ShowRestrictedAccess() {
  // Validate sets neither success nor failure on the paths that lead here, so the outcome is left
  // to the view that receives the Payload.
  _viewManager.OpenView(views::ViewDefinitions::PlayerNoticeAgeAssuranceFailed, {.Payload = views::Payload(Payload)});
}

void AgeAssuranceFailedPresenter::Initialize() {
  BasePlayerNoticePresenter::Initialize();
  View().ConfigureView(_localisation.Translate("NOTICE_AGE_ASSURANCE_FAILED:HEADER"),
                       _localisation.Translate("NOTICE_AGE_ASSURANCE_FAILED:BODY"));
  View().ConfigureButton(0, "NOTICE_AGE_ASSURANCE_FAILED:CTA_BUTTON", "",
                         {this, [this] {
                            Platform::Get<IEngineLog>().Info("AgeAssuranceFailedPresenter OnButtonClicked");
                            Dismiss();
                          }});
}

}  // namespace qs::notices

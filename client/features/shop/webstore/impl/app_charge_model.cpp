/*
 * Fetches the two things that the web store needs from the backend: checkout addresses and
 * one-time codes. A checkout leaves its loading panel in _redirectToAppCharge until OnPause sees
 * the player return. A link from the validator starts RetrieveOtp, which shows the code in the
 * popup or sends it to the browser. Initialize must subscribe before the validator is enabled, or
 * a link that is already waiting would be consumed unheard.
 */
#include "client/features/shop/webstore/impl/app_charge_model.h"

#include "api/app_charge/records.h"
#include "client/core/account/user_service.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/features/account/user_model.h"
#include "client/features/shop/webstore/impl/app_charge_analytics_model.h"
#include "client/features/shop/webstore/impl/app_charge_deep_link_validator.h"
#include "client/features/shop/webstore/impl/app_charge_otp_view_open_command.h"
#include "client/features/shop/webstore/impl/app_charge_service.h"
#include "client/gui/views/loading_process.h"

namespace qs::shop {

AppChargeModel::AppChargeModel() {
  _engine.OnPause += {this, &AppChargeModel::OnPause};
  _account.UserChanged += {this, &AppChargeModel::DropCode};
}

void AppChargeModel::Initialize() { _links.AppChargeLinkReceived += {this, &AppChargeModel::OnLinkReceived}; }

void AppChargeModel::Reset() {
  TokenSourceUtils::Destroy(_checkout);
  CancelRedirect();
}

Task<std::string> AppChargeModel::CheckoutAppChargeUrl(int catalogId, int productId, std::string offerId,
                                                       CancellationToken token) {
  token = TokenSourceUtils::Renew(_checkout, {token});
  auto panel = std::make_shared<const views::LoadingProcess>(_interactions, true);
  const auto answer = co_await _service.CheckoutAppChargeUrl(catalogId, productId, std::move(offerId), token);
  // The answer can arrive after a newer checkout has cancelled this one. Without the check, the
  // old panel would replace the new one's.
  token.ThrowIfCancelled();
  if (answer->CheckoutUrl.empty()) throw Exception("The backend sent no address for the checkout.");
  // Until here the panel is local, so a failure takes it down. Now it outlives the call.
  _redirectToAppCharge = std::move(panel);
  co_return answer->CheckoutUrl;
}

void AppChargeModel::OnPause(bool isPaused) {
  if (isPaused || !_redirectToAppCharge) return;
  CancelRedirect();
  Spawn(_user.RefreshUser(true, true));
}

// It logs in to the web store as the account that asked for it. A restart of the same account keeps it, because the
// link is used up.
void AppChargeModel::DropCode() {
  _otpCode.Set("");
  _openOtpView.StopWaiting();
}

Task<> AppChargeModel::RetrieveOtp(AppChargeData link) {
  // Remembered before the wait, because a code that arrives after a change of account belongs to
  // the old one. DropCode cannot catch it, as it clears only what has already arrived.
  const std::string account = _account.GameAccountId();
  try {
    const auto answer = co_await _service.GetOneTimePassword(link.PublicKey);
    if (account != _account.GameAccountId()) co_return;
    if (answer->Otp.empty()) throw Exception("The backend sent no code for the web store.");
    if (link.IsDesktop) {
      // Set first, since Execute may open the popup at once.
      _otpCode.Set(answer->Otp);
      _openOtpView.Execute();
    } else {
      _analytics.LogMobileFlowSuccessful();
      _service.OpenAppChargeUrl(link.CallbackURL, answer->Otp, answer->PrivateKey);
    }
  } catch (...) {
    link.IsDesktop ? _analytics.LogDesktopFlowFailed() : _analytics.LogMobileFlowFailed();
    _errors.Report(errors::AppChargeError::AppChargeOtpError().CloneWithException(std::current_exception()));
  }
}

}  // namespace qs::shop

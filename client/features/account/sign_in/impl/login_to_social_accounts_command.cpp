/*
 * Signs the player in to a social account and reloads the client into it. Execute refuses what
 * needs no sign-in, covers the screen with a loading popup and hands over to
 * SignInToSocialAccount, whose promise listeners lead to OnSignedIn or OnFailed. From the start of
 * a sign-in until Release, background restarts are blocked and a recording runs, so each path must
 * reach Release: through the promise's Finally, the time-out or Dispose.
 */
#include "client/features/account/sign_in/impl/login_to_social_accounts_command.h"

#include <utility>

#include "base/promise_utils.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/background_restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/account/sign_in/popup_view_models.h"
#include "client/features/account/social_sign_in_analytics_model.h"
#include "client/features/account/social_sign_in_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/waits.h"

namespace qs::account {

using errors::SocialSignInError;
using views::ViewDefinitions;

namespace {

const TimeSpan kPatience = TimeSpan::FromSeconds(60);

}  // namespace

LoginToSocialAccountsCommand::LoginToSocialAccountsCommand()
    : _loadingPopup(Inject<Container>().Create<views::LoadingPopup>(ViewDefinitions::LoginToSocialAccountPopupView)) {}

std::shared_ptr<IPromise<std::shared_ptr<const SignInResponse>>> LoginToSocialAccountsCommand::Execute(
    AccountType type) {
  if (type == AccountType::Unknown) {
    return FailedPromise<std::shared_ptr<const SignInResponse>>("Failed, _payloadAccountType == AccountType.Unknown");
  }
  if (auto running = _signIn.lock(); running && _isSigningIn) return running;  // the player tapped twice
  _type = type;
  _loadingPopup->Open();
  // There is nothing left to sign in to, so a restart is enough; the popup opened above covers the
  // screen until then. A connected but disabled account goes through the sign-in.
  if (_model.IsConnected(type) && _model.IsAccountEnabled(type)) {
    _restarts.Restart();
    return FailedPromise<std::shared_ptr<const SignInResponse>>("Fail, user already signed in");
  }
  return SignInToSocialAccount();
}

std::shared_ptr<IPromise<std::shared_ptr<const SignInResponse>>> LoginToSocialAccountsCommand::SignInToSocialAccount() {
  _analytics.LogSocialConnectStarted(_type);
  _interactions.StartRecording("QS_SocialSignIn");
  _backgroundRestarts.BlockRestartInBackground();
  // Set before the model is asked, because listeners of a promise that settles at once call
  // Release, which does nothing without this flag.
  _isSigningIn = true;

  const auto signIn = _model.SignIn(_type);
  _signIn = signIn;
  const auto self = Self(this);
  signIn->Then([self](const std::shared_ptr<const SignInResponse>& response) { self->OnSignedIn(*response); });
  signIn->Fail([self](const std::exception_ptr& failure) { self->OnFailed(failure); });
  signIn->Finally([self] { self->Release(); });
  // If the promise has settled by now, Release has cleared the flag and no timer is needed.
  if (_isSigningIn) Spawn(UncoverAfterSilence(TokenSourceUtils::Renew(_patience)));
  return signIn;
}

Task<> LoginToSocialAccountsCommand::UncoverAfterSilence(CancellationToken token) {
  // Release cancels this token, so an answer within the 60 seconds keeps the lines below from
  // running.
  co_await Delay(kPatience, token);
  _loadingPopup->Close();
  Release();
}

void LoginToSocialAccountsCommand::OnSignedIn(const SignInResponse& response) {
  // The conflict popup takes over from here; Finally still calls Release.
  if (response.IsConflicted) {
    _analytics.LogSocialConnectConflict(_type);
    _viewManager.OpenView(ViewDefinitions::ConflictedSocialAccountPopupView,
                          {.Payload = views::Payload(_model.AccountsToMigrate())});
    return;
  }
  _analytics.LogSocialConnectSuccessful(_type);
  Release();  // first, because the restart is recorded too
  _restarts.Restart();
}

void LoginToSocialAccountsCommand::OnFailed(const std::exception_ptr& failure) {
  if (const auto* refusal = As<ISocialAccountException>(failure)) {
    _analytics.LogSocialConnectFailed(_type, *refusal);
    if (refusal->ErrorType() != SocialAccountErrorType::IncorrectAccountUsed) return ReportFailure();
    // The loading popup stays open along with the message. The action holds the popup itself, not
    // this command.
    const SignInErrorDifferentAccountPopupViewModel popup{.CloseAction = [popup = _loadingPopup] { popup->Close(); }};
    _viewManager.OpenView(ViewDefinitions::SignOutErrorDifferentAccountPopupView, {.Payload = views::Payload(popup)});
  } else if (const auto* error = As<ISocialAccountNativeError>(failure)) {
    // Unknown counts as a cancellation here, whereas the sign-out treats it as a failure.
    if (error->Type() == NativeErrorType::Unknown || error->Type() == NativeErrorType::Cancelled) {
      _analytics.LogSocialConnectCancelled(_type);
      _loadingPopup->Close();
    } else {
      _analytics.LogSocialConnectFailed(_type, *error);
      ReportFailure();
    }
  } else {
    _analytics.LogSocialConnectFailed(_type, failure);
    ReportFailure(failure);
  }
}

// The restart also closes the loading popup.
void LoginToSocialAccountsCommand::ReportFailure(const std::exception_ptr& failure) {
  _errorReporter.Report(SocialSignInError::SignInFailedError().CloneWithException(failure), _restarts.RestartAction());
}

void LoginToSocialAccountsCommand::Release() {
  // Lets the rest run once per sign-in: a late answer after the time-out calls this again and must
  // not unblock twice.
  if (!std::exchange(_isSigningIn, false)) return;
  TokenSourceUtils::CancelAndDispose(_patience);
  _backgroundRestarts.UnblockRestartInBackground();
  _interactions.StopRecording();
}

void LoginToSocialAccountsCommand::Dispose() {
  // The listeners of a promise that is being settled are still needed: one of them may have caused this restart.
  const auto signIn = _signIn.lock();
  // Drops the listeners that own this command; Finally will not run then, so Release is called
  // directly.
  if (signIn && signIn->State() == PromiseState::Pending) signIn->RemoveAllListeners();
  Release();
}

}  // namespace qs::account

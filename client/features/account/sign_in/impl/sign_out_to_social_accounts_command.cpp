/*
 * Signs the player out of a social account after asking for confirmation. Execute either fails at
 * once with a SignOutException or opens the question, whose two actions lead to Cancel or SignOut;
 * the promise it returned travels along in the callbacks and is settled at the end. Once the
 * player agrees, background restarts stay blocked until Release, which each outcome and Dispose
 * call. One instance serves one sign-out.
 */
#include "client/features/account/sign_in/impl/sign_out_to_social_accounts_command.h"

#include <optional>
#include <utility>

#include "base/promise_utils.h"
#include "client/core/app/background_restart_manager.h"
#include "client/features/account/sign_in/impl/sign_out_exception.h"
#include "client/features/account/sign_in/popup_view_models.h"
#include "client/features/account/social_sign_in_analytics_model.h"
#include "client/features/account/social_sign_in_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::account {

using views::ViewDefinitions;
using Outcome = SignOutToSocialAccountsCommandResult;

SignOutToSocialAccountsCommand::SignOutToSocialAccountsCommand()
    : _loadingPopup(Inject<Container>().Create<views::LoadingPopup>(ViewDefinitions::LoadingSocialAccountPopupView)) {}

std::shared_ptr<IPromise<Outcome>> SignOutToSocialAccountsCommand::Execute(AccountType type) {
  using enum SignOutException::Reason;
  std::optional<SignOutException> refusal;
  // Comes first, so a started command answers every further call with this reason, whatever the
  // type. The flag is never reset, not even after a cancellation.
  if (_hasStarted) {
    refusal.emplace(SignOutCommandIsAlreadyInProgress, type);
  } else if (type == AccountType::Unknown) {
    refusal.emplace(AccountTypeUnknown, type);
  } else if (!_model.IsConnected(type) || !_model.IsAccountEnabled(type)) {
    refusal.emplace(AccountNotConnected, type);
  }
  if (refusal) {
    const auto failure = std::make_exception_ptr(*refusal);
    _analytics.LogSocialSignOutFailed(failure);
    return FailedPromise<Outcome>(failure);
  }

  _type = type;
  _hasStarted = true;
  const auto self = Self(this);
  const auto result = Make<Promise<Outcome>>();
  // The popup's actions own the command while the question is open, so the caller may drop it.
  const SignOutToSocialAccountConfirmationPopupViewModel question{
      .AcceptAction = [self, result] { self->SignOut(result); },
      .CancelAction = [self, result] { self->Cancel(result); },
  };
  _viewManager.OpenView(ViewDefinitions::SignOutToSocialAccountConfirmationPopupView,
                        {.Payload = views::Payload(question)});
  return result;
}

void SignOutToSocialAccountsCommand::Cancel(const ResultPromise& result) {
  _analytics.LogSocialSignOutCancelled(_type);
  result->Dispatch(Outcome::Cancelled);
}

void SignOutToSocialAccountsCommand::SignOut(const ResultPromise& result) {
  _loadingPopup->Open();
  _backgroundRestarts.BlockRestartInBackground();
  _isSigningOut = true;

  const auto signOut = _model.SignOut(_type);
  // Kept only as a weak pointer, since the promise's listeners own this command.
  _signOut = signOut;
  const auto self = Self(this);
  signOut->Then([self, result](const SocialAccountDetails&) { self->OnSignedOut(result); });
  signOut->Fail([self, result](const std::exception_ptr& failure) { self->OnFailed(result, failure); });
}

void SignOutToSocialAccountsCommand::OnSignedOut(const ResultPromise& result) {
  _analytics.LogSocialSignOutSuccessful(_type);
  // Before the dispatch, so that the caller's listeners already find background restarts allowed.
  Release();
  result->Dispatch(Outcome::Completed);
  _loadingPopup->Close();
}

// Each failure reaches the caller; the kind of error only decides which event is logged.
void SignOutToSocialAccountsCommand::OnFailed(const ResultPromise& result, const std::exception_ptr& failure) {
  Release();
  const auto* error = As<ISocialAccountNativeError>(failure);
  if (!error) {
    _analytics.LogSocialSignOutFailed(failure);
  } else if (error->Type() == NativeErrorType::Cancelled) {
    _analytics.LogSocialSignOutCancelled(_type);
  } else {
    _analytics.LogSocialSignOutFailed(_type, *error);
  }
  result->ReportFail(failure);
  _loadingPopup->Close();  // last, because the caller's error popup may replace it
}

void SignOutToSocialAccountsCommand::Release() {
  // Unblocks only what SignOut has blocked, so Dispose may also come before or after the sign-out
  // itself.
  if (std::exchange(_isSigningOut, false)) _backgroundRestarts.UnblockRestartInBackground();
}

void SignOutToSocialAccountsCommand::Dispose() {
  const auto signOut = _signOut.lock();
  // After this the caller's promise stays unsettled: a late answer finds no listener.
  if (signOut && signOut->State() == PromiseState::Pending) signOut->RemoveAllListeners();
  Release();
}

}  // namespace qs::account

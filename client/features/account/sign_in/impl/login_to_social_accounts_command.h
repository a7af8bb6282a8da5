#pragma once

#include <exception>

#include "base/task.h"
#include "base/token_source_utils.h"
#include "client/core/app/disposable_command.h"
#include "client/features/account/login_to_social_accounts_command.h"
#include "client/gui/views/loading_popup.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::app {
class IBackgroundRestartManager;
class IRestartManager;
}  // namespace qs::app
namespace qs::errors {
class IErrorReporter;
}

namespace qs::account {

class ISocialSignInModel;
class SocialSignInAnalyticsModel;

class LoginToSocialAccountsCommand final : public app::DisposableCommand, public ILoginToSocialAccountsCommand {
 public:
  LoginToSocialAccountsCommand();

  std::shared_ptr<IPromise<std::shared_ptr<const SignInResponse>>> Execute(AccountType type) override;
  void Dispose() override;

 private:
  std::shared_ptr<IPromise<std::shared_ptr<const SignInResponse>>> SignInToSocialAccount();
  // The other app or page may never answer. A late answer still counts.
  Task<> UncoverAfterSilence(CancellationToken token);
  void OnSignedIn(const SignInResponse& response);
  void OnFailed(const std::exception_ptr& failure);
  void ReportFailure(const std::exception_ptr& failure = nullptr);
  // Lets the client restart in the background again, and ends the recording.
  void Release();

  ISocialSignInModel& _model = Inject<ISocialSignInModel>();
  SocialSignInAnalyticsModel& _analytics = Inject<SocialSignInAnalyticsModel>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  app::IBackgroundRestartManager& _backgroundRestarts = Inject<app::IBackgroundRestartManager>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  const std::shared_ptr<views::LoadingPopup> _loadingPopup;

  AccountType _type = AccountType::Unknown;
  // Its listeners own this command, because the screen that started the sign-in may be gone by then.
  std::weak_ptr<IPromise<std::shared_ptr<const SignInResponse>>> _signIn;
  bool _isSigningIn = false;
  TokenSourceUtils::Source _patience;
};

}  // namespace qs::account

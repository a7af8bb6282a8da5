#pragma once

#include <exception>

#include "client/core/app/disposable_command.h"
#include "client/features/account/sign_out_to_social_accounts_command.h"
#include "client/gui/views/loading_popup.h"

namespace qs::app {
class IBackgroundRestartManager;
}

namespace qs::account {

class ISocialSignInModel;
class SocialSignInAnalyticsModel;

class SignOutToSocialAccountsCommand final : public app::DisposableCommand, public ISignOutToSocialAccountsCommand {
 public:
  SignOutToSocialAccountsCommand();

  std::shared_ptr<IPromise<SignOutToSocialAccountsCommandResult>> Execute(AccountType type) override;
  void Dispose() override;

 private:
  // Handed from step to step, not kept in a member: a coroutine that awaits it may own this command, and they would
  // keep each other alive.
  using ResultPromise = std::shared_ptr<Promise<SignOutToSocialAccountsCommandResult>>;

  void Cancel(const ResultPromise& result);
  void SignOut(const ResultPromise& result);
  void OnSignedOut(const ResultPromise& result);
  void OnFailed(const ResultPromise& result, const std::exception_ptr& failure);
  // Lets the client restart in the background again.
  void Release();

  ISocialSignInModel& _model = Inject<ISocialSignInModel>();
  SocialSignInAnalyticsModel& _analytics = Inject<SocialSignInAnalyticsModel>();
  app::IBackgroundRestartManager& _backgroundRestarts = Inject<app::IBackgroundRestartManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  const std::shared_ptr<views::LoadingPopup> _loadingPopup;

  AccountType _type = AccountType::Unknown;
  std::weak_ptr<BasePromise> _signOut;
  bool _hasStarted = false;
  bool _isSigningOut = false;
};

}  // namespace qs::account

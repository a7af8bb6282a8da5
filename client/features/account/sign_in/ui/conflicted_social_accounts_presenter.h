#pragma once

#include <exception>

#include "client/features/account/sign_in/ui/conflicted_social_accounts_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::account {

// The player leaves this popup only by choosing an account. Either choice restarts the client.
class ConflictedSocialAccountsPresenter final : public views::BasePresenter<ConflictedSocialAccountsView>,
                                                public views::IPayloadReceiver<MigratedAccounts> {
 public:
  void SetPayload(MigratedAccounts accounts) override { _accounts = std::move(accounts); }
  void Initialize() override;

 private:
  void Migrate(std::size_t index);
  void OnFailed(const std::exception_ptr& failure);

  ISocialSignInModel& _model = Inject<ISocialSignInModel>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  MigratedAccounts _accounts;  // the game account of this device, then the other
};

}  // namespace qs::account

#include "client/features/account/sign_in/ui/conflicted_social_accounts_presenter.h"

#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"

namespace qs::account {

void ConflictedSocialAccountsPresenter::Initialize() {
  View().CurrentAccountSelected += {this, [this] { Migrate(0); }};
  View().OtherAccountSelected += {this, [this] { Migrate(1); }};
  View().Configure(_accounts);
}

void ConflictedSocialAccountsPresenter::Migrate(std::size_t index) {
  const auto migration = _model.Migrate(_accounts.at(index));
  // The listeners own the presenter, because the client must load the chosen account even if this popup is gone by
  // then.
  const auto self = Self(this);
  migration->Then([self](std::int64_t) { self->_restarts.Restart(); });
  migration->Fail([self](const std::exception_ptr& failure) { self->OnFailed(failure); });
}

void ConflictedSocialAccountsPresenter::OnFailed(const std::exception_ptr& failure) {
  _errorReporter.Report(errors::SocialSignInError::MigrationFailedError().CloneWithException(failure),
                        _restarts.RestartAction());
}

}  // namespace qs::account

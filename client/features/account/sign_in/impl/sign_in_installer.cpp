/*
 * Registers the social sign-in and sign-out commands and the presenters of their views with the
 * wiring. Each command is bound as transient, so a caller gets a new one per resolve, which the
 * sign-out command needs because it accepts only one start.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/account/sign_in/impl/login_to_social_accounts_command.h"
#include "client/features/account/sign_in/impl/sign_out_to_social_accounts_command.h"
#include "client/features/account/sign_in/ui/conflicted_social_accounts_presenter.h"
#include "client/features/account/sign_in/ui/message_popups.h"

namespace qs::account {
namespace {

class SignInInstaller final : public Installer {
  void BindCommands() override { Transient<ILoginToSocialAccountsCommand, LoginToSocialAccountsCommand>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<LoginToSocialAccountView, LoginToSocialAccountPresenter>();
    binder.Bind<ConflictedSocialAccountsView, ConflictedSocialAccountsPresenter>();
    binder.Bind<SignOutToSocialAccountConfirmationPopupView, SignOutToSocialAccountConfirmationPopupPresenter>();
    binder.Bind<SignOutErrorPopupView, SignOutErrorPopupPresenter>();
    binder.Bind<SignInErrorDifferentAccountPopupView, SignInErrorDifferentAccountPopupPresenter>();
  }
};

// The names serve as keys: the sign-in tests bind by them. The first step also binds the
// presenters of the sign-out popups.
const CompositionStep kSteps[] = {
    {"LoginToSocialAccountsCommand", Install<SignInInstaller>},
    {"SignOutToSocialAccountsCommand", BindTransient<ISignOutToSocialAccountsCommand, SignOutToSocialAccountsCommand>},
};

}  // namespace
}  // namespace qs::account

/*
 * Offers a social sign-in during the loading and lets the player go on without it. A connect click
 * hides the buttons and starts a login command, and a failed login shows them again. Closing
 * dispatches the payload's promise, which lets the loading continue, so the payload has to be set
 * before Initialize reads it.
 */
#include "client/features/preloader/ui/preloader_sign_in_presenter.h"

#include "client/features/account/login_to_social_accounts_command.h"
#include "client/features/account/social_sign_in_analytics_model.h"
#include "client/features/bonuses/bonus_model.h"
#include "client/features/lobby/intercom_model.h"
#include "client/gui/views/application_quit_command.h"
#include "client/gui/views/command_factory.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::preloader {

void PreloaderSignInPresenter::Initialize() {
  View().ConfigureView({_payload.ClientType, BonusAmount(), account::SocialAccountProvider(_socialSignIn)});
  View().CloseClicked += {this, &PreloaderSignInPresenter::OnCloseClicked};
  View().OnSocialConnectClicked += {this, &PreloaderSignInPresenter::SocialConnect};
  View().InfoButtonClicked += {this, &PreloaderSignInPresenter::OnInfoClicked};
  View().HelpButtonClicked += {this, &PreloaderSignInPresenter::OnHelpClicked};
}

std::int64_t PreloaderSignInPresenter::BonusAmount() const {
  const auto bonus = _bonuses.GetBonus<api::bonuses::ISocialConnectBonus>().Value();
  // Without a social connect bonus the view gets an amount of 0.
  return bonus ? bonus->DisplayAmount : 0;
}

void PreloaderSignInPresenter::SocialConnect(account::AccountType type) {
  View().HideButtons();
  _analytics.LogSocialConnectClicked(type);
  // Detaches the previous attempt, whose late failure would otherwise show the buttons again
  // during the new one.
  if (_login) _login->RemoveAllListeners();
  const auto command = _commands.Get<account::ILoginToSocialAccountsCommand>();
  _loginCommand = command;
  _login = command->Execute(type);
  _login->Fail({this, &PreloaderSignInPresenter::OnSignInFail});
}

void PreloaderSignInPresenter::OnSignInFail(const std::exception_ptr&) { View().ShowButtons(); }

void PreloaderSignInPresenter::OnCloseClicked() {
  _payload.ClosePromise->Dispatch();
  CloseView();
}

void PreloaderSignInPresenter::OnInfoClicked() { _viewManager.OpenView(views::ViewDefinitions::PremiumInfoPopup); }

void PreloaderSignInPresenter::OnHelpClicked() {
  // Both the payload and the intercom model must allow it; otherwise the click does nothing.
  if (_payload.EnableIntercom && _intercom.IsEnabled().Value()) _intercom.PresentMessenger();
}

// Back quits the client and, unlike the close button, doesn't dispatch the promise.
void PreloaderSignInPresenter::OnBackButtonPressed() { _quit.Execute(); }

}  // namespace qs::preloader

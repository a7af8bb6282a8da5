/*
 * Defines what the opener of the sign-in view hands over, and the presenter that uses it. The
 * opener learns through the promise in the payload that the player has closed the view. The
 * presenter keeps the latest login attempt in members, because its result arrives after
 * SocialConnect has returned.
 */
#pragma once

#include <memory>

#include "base/promise.h"
#include "client/features/preloader/ui/preloader_sign_in_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::account {
class SocialSignInAnalyticsModel;
}
namespace qs::bonuses {
class IBonusModel;
}
namespace qs::lobby {
class IIntercomModel;
}
namespace qs::views {
class CommandFactory;
class IApplicationQuitCommand;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::preloader {

struct PreloaderSignInPayload {
  // Has to be set by the opener, since OnCloseClicked dispatches it without a null check.
  std::shared_ptr<IPromise<>> ClosePromise;  // fulfilled to continue the loading
  // Off by default, which leaves the help button without effect.
  bool EnableIntercom = false;
  device::ClientType ClientType = device::ClientType::Normal;
};

class PreloaderSignInPresenter final : public views::BaseClosablePresenter<PreloaderSignInView>,
                                       public views::PayloadKeeper<PreloaderSignInPayload> {
 public:
  void Initialize() override;

 private:
  std::int64_t BonusAmount() const;
  void SocialConnect(account::AccountType type);
  void OnSignInFail(const std::exception_ptr& failure);
  void OnCloseClicked();
  void OnInfoClicked();
  void OnHelpClicked();
  void OnBackButtonPressed() override;

  account::ISocialSignInModel& _socialSignIn = Inject<account::ISocialSignInModel>();
  account::SocialSignInAnalyticsModel& _analytics = Inject<account::SocialSignInAnalyticsModel>();
  views::CommandFactory& _commands = Inject<views::CommandFactory>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  views::IApplicationQuitCommand& _quit = Inject<views::IApplicationQuitCommand>();
  bonuses::IBonusModel& _bonuses = Inject<bonuses::IBonusModel>();
  lobby::IIntercomModel& _intercom = Inject<lobby::IIntercomModel>();
  std::shared_ptr<void> _loginCommand;  // kept alive so that it receives the sign-in result
  // The latest attempt, null until the first connect click. The next attempt needs it to remove
  // the old listeners.
  std::shared_ptr<BasePromise> _login;
};

}  // namespace qs::preloader

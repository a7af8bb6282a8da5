/*
 * Makes the client forget its user: the tutorial progress, the account if asked, and the API
 * token. Both ways of resetting a user end in ResetApiToken, so the steps before it still have the
 * token. The authentication service, the user model and the tutorial model are optional, and the
 * step of a missing one is skipped.
 */
#include "client/preloader/reset_user_command.h"

#include "client/account/authentication_service.h"
#include "client/account/user_model.h"
#include "client/app/composition.h"
#include "client/app/installer.h"
#include "client/app/persistent_store_model.h"
#include "client/device/application_context.h"
#include "client/tutorials/tutorial_model.h"

namespace qs::preloader {
namespace {

// Has to equal the key under which the token is stored, or RemoveKey misses it.
constexpr const char* kApiTokenKey = "ApiToken";

class ResetUserCommand final : public Object, public IResetUserCommand {
 public:
  // The token is dropped from the authentication service, the application context and the
  // persistent store. One left in the store would outlast this run.
  void ResetApiToken() override {
    if (_authentication) _authentication->ClearToken();
    _context.SetApiToken(std::nullopt);
    _store.RemoveKey(kApiTokenKey);
  }

  void ResetUser() override {
    ResetTutorial();
    ResetApiToken();
  }

  void ResetUserAndDeactivateAccount() override {
    ResetTutorial();
    if (_userModel) _userModel->ResetUser();  // while there is a token to ask with
    ResetApiToken();
  }

 private:
  void ResetTutorial() {
    if (_tutorialModel) _tutorialModel->ResetTutorial();
  }

  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  device::IApplicationContext& _context = Inject<device::IApplicationContext>();
  const std::shared_ptr<account::IAuthenticationService> _authentication =
      InjectOptional<account::IAuthenticationService>();
  const std::shared_ptr<account::IUserModel> _userModel = InjectOptional<account::IUserModel>();
  const std::shared_ptr<tutorials::ITutorialModel> _tutorialModel = InjectOptional<tutorials::ITutorialModel>();
};

const CompositionStep kStep("ResetUserCommand", BindTransient<IResetUserCommand, ResetUserCommand>);

}  // namespace
}  // namespace qs::preloader

#include "client/features/preloader/reset_user_command.h"

#include "client/core/app/persistent_store_model.h"
#include "client/core/device/application_context.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/account/authentication_service.h"
#include "client/features/account/user_model.h"
#include "client/features/tutorials/tutorial_model.h"

namespace qs::preloader {
namespace {

constexpr const char* kApiTokenKey = "ApiToken";

class ResetUserCommand final : public Object, public IResetUserCommand {
 public:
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
    if (_userModel) _userModel->ResetUser();  // must run while the token is still available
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

const CompositionStep kResetUserCommandStep("ResetUserCommand", BindTransient<IResetUserCommand, ResetUserCommand>);

}  // namespace
}  // namespace qs::preloader

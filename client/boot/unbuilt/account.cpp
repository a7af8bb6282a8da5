#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/account/social_sign_in_model.h"

namespace qs::app {
namespace {

class NoSocialAccounts final : public Object, public account::ISocialSignInModel {
 public:
  bool IsAnyAccountConnected() const override { return false; }
  bool IsAccountSupported(account::AccountType) const override { return false; }
  std::string GetFacebookPicture(int, int) const override { return {}; }
};

void BindAccountStandIns(Container& container) {
  container.Bind<NoSocialAccounts>().As<account::ISocialSignInModel>().IfUnbound();
}

const Unbuilt kAccount({
    .Bindings = {"SocialSignServiceInstaller", "SocialSignInModel", "PlayerProfileStatsModel", "AccountDeletionModel",
                 "LoginToSocialAccountsCommand", "SignOutToSocialAccountsCommand"},
    .Views = {"ProfileView", "LoginToSocialAccountView", "ConflictedSocialAccountsView", "AccountDeletionPopupView",
              "SignOutToSocialAccountConfirmationPopupView", "SignOutErrorPopupView",
              "SignInErrorDifferentAccountPopupView"},
    .StandIns = BindAccountStandIns,
});

}  // namespace
}  // namespace qs::app

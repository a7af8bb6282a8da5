#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kAccount({
    .Bindings = {"UserManager", "UserApi", "UserService", "AuthenticationService", "PlayerInfoStorage",
                 "CurrenciesModel", "UserModel", "SocialSignServiceInstaller", "SocialSignInModel", "UserflagsApi",
                 "UserFlagsService", "UserFlagsModel", "PlayerProfileStatsModel", "AccountDeletionModel",
                 "LoginToSocialAccountsCommand", "SignOutToSocialAccountsCommand"},
    .LoadingSteps = {"UserFlagsModel"},
    .Views = {"ProfileView", "LoginToSocialAccountView", "ConflictedSocialAccountsView", "AccountDeletionPopupView",
              "SignOutToSocialAccountConfirmationPopupView", "SignOutErrorPopupView",
              "SignInErrorDifferentAccountPopupView"},
});

}  // namespace
}  // namespace qs::app

#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kAccount({
    .Bindings = {"LoginToSocialAccountsCommand", "SignOutToSocialAccountsCommand"},
    .Views = {"ProfileView", "LoginToSocialAccountView", "ConflictedSocialAccountsView",
              "SignOutToSocialAccountConfirmationPopupView", "SignOutErrorPopupView",
              "SignInErrorDifferentAccountPopupView"},
});

}  // namespace
}  // namespace qs::app

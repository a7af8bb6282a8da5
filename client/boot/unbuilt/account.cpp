#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kAccount({
    .Bindings = {"AccountDeletionModel", "LoginToSocialAccountsCommand", "SignOutToSocialAccountsCommand"},
    .Views = {"ProfileView", "LoginToSocialAccountView", "ConflictedSocialAccountsView", "AccountDeletionPopupView",
              "SignOutToSocialAccountConfirmationPopupView", "SignOutErrorPopupView",
              "SignInErrorDifferentAccountPopupView"},
});

}  // namespace
}  // namespace qs::app

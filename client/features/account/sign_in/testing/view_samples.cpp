/*
 * Registers samples of four account popups, so that they can be shown without a real sign-in. Each
 * entry pairs a view definition with a lambda, and the payload is built only when that lambda is
 * called.
 */
#include "api/social_networks/records.h"
#include "client/features/account/sign_in/popup_view_models.h"
#include "client/features/account/social_sign_in_model.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::account {
namespace {

using views::Payload;
using views::ViewDefinitions;
using views::ViewSample;

// Both entries share one default-built AccountInfo and differ only in IsLocalAccount.
MigratedAccounts TwoGameAccounts() {
  const auto account = std::make_shared<api::social_networks::AccountInfo>();
  return {{.IsLocalAccount = true, .AccountInfo = account}, {.IsLocalAccount = false, .AccountInfo = account}};
}

// The array exists for its initialisers: the Add calls run during static initialisation.
const bool kAreAdded[] = {
    ViewSample::Add(ViewDefinitions::ConflictedSocialAccountPopupView,
                    {.Payload = [] { return Payload(TwoGameAccounts()); }}),
    ViewSample::Add(ViewDefinitions::SignOutToSocialAccountConfirmationPopupView,
                    {.Payload = [] { return Payload(SignOutToSocialAccountConfirmationPopupViewModel()); }}),
    ViewSample::Add(ViewDefinitions::SignOutErrorPopupView,
                    {.Payload = [] { return Payload(SignOutErrorPopupViewModel()); }}),
    ViewSample::Add(ViewDefinitions::SignOutErrorDifferentAccountPopupView,
                    {.Payload = [] { return Payload(SignInErrorDifferentAccountPopupViewModel()); }}),
};

}  // namespace
}  // namespace qs::account

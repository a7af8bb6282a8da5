#pragma once

#include "base/event.h"

// The payloads of the popups about signing in and out. An action may be empty.
namespace qs::account {

struct SignOutToSocialAccountConfirmationPopupViewModel {
  Action AcceptAction;
  Action CancelAction;
};

struct SignOutErrorPopupViewModel {
  Action CloseAction;
};

struct SignInErrorDifferentAccountPopupViewModel {
  Action CloseAction;
};

}  // namespace qs::account

/*
 * Removes the player's token, tutorial state and, for a deactivation, the user, with both larger
 * resets ending in ResetApiToken.
 */
#include "client/features/preloader/impl/reset_user_command.h"

#include "client/core/app/persistent_store_model.h"
#include "client/core/device/application_context.h"
#include "client/features/account/authentication_service.h"
#include "client/features/account/user_model.h"
#include "client/features/tutorials/tutorial_model.h"

namespace qs::preloader {
namespace {

constexpr const char* kApiTokenKey = "ApiToken";

}  // namespace

// The token has to go from the service, the context and the store together, or a remaining copy
// would still identify the old player.
void ResetUserCommand::ResetApiToken() {
  _authentication.ClearToken();
  _context.SetApiToken(std::nullopt);
  _store.RemoveKey(kApiTokenKey);
}

void ResetUserCommand::ResetUser() {
  _tutorialModel.ResetTutorial();
  ResetApiToken();
}

void ResetUserCommand::ResetUserAndDeactivateAccount() {
  _tutorialModel.ResetTutorial();
  _userModel.ResetUser();  // must run while the token is still available
  ResetApiToken();
}

}  // namespace qs::preloader

/*
 * Wires up the player's account. One table pairs slot names with functions that bind the API
 * clients, the services and the models. The user flags also appear in a loading step, which
 * requests them, and in a catch-up step, which requests them again only while they are not ready.
 */
#include "api/auth/client.h"
#include "api/user/client.h"
#include "api/user_flags/client.h"
#include "api/user_profiles/client.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/account/impl/authentication_service.h"
#include "client/features/account/impl/currencies_model.h"
#include "client/features/account/impl/current_user_info_model.h"
#include "client/features/account/impl/player_info_storage.h"
#include "client/features/account/impl/profile_service.h"
#include "client/features/account/impl/social_icon_model.h"
#include "client/features/account/impl/user_flags_model.h"
#include "client/features/account/impl/user_manager.h"
#include "client/features/account/impl/user_model.h"
#include "client/features/account/impl/user_service.h"
#include "client/features/account/social_sign_in_analytics_model.h"

namespace qs::account {
namespace {

// Both bindings share a step because AuthenticationService injects IAuthApi as it is constructed.
// BindAllInterfaces goes by the Interfaces list of the class, which makes the service available to
// the HTTP side as IBearerAuthenticator too.
void BindAuthentication(Container& container) {
  BindSingle<api::auth::IAuthApi, api::auth::AuthApi>(container);
  BindAllInterfaces<AuthenticationService>(container);
}

// Created eagerly, because it must receive the first player record even if nothing has injected it yet.
void BindPlayerInfoStorage(Container& container) {
  // The constructor subscribes to the data router, so IDataRouterService has to be available in
  // the container by the time this step runs.
  container.Instance(container.Create<PlayerInfoStorage>()).AsAllInterfaces();
}

// Slots are found by the exact text of their names, and SlotTable rejects a name that is unknown
// or filled twice. A name therefore cannot be changed here alone.
const CompositionStep kSteps[] = {
    {"UserManager", BindSingle<IMutableUserManager, UserManager>},
    {"UserApi", BindSingle<api::user::IUserApi, api::user::UserApi>},
    {"UserService", BindSingle<IUserService, UserService>},
    {"AuthenticationService", BindAuthentication},
    {"PlayerInfoStorage", BindPlayerInfoStorage},
    {"CurrentUserInfoModel", BindAllInterfaces<CurrentUserInfoModel>},
    {"CurrenciesModel", BindModel<ICurrenciesModel, CurrenciesModel>},
    {"SocialSignInAnalyticsModel", BindAllInterfaces<SocialSignInAnalyticsModel>},
    {"UserModel", BindModel<IUserModel, UserModel>},
    {"UserflagsApi", BindSingle<api::user_flags::IUserflagsApi, api::user_flags::UserflagsApi>},
    {"UserFlagsModel", BindModel<IUserFlagsModel, UserFlagsModel>},
    {"SocialIconModel", BindModel<ISocialIconModel, SocialIconModel>},
    {"UserProfilesApi", BindSingle<api::user_profiles::IUserProfilesApi, api::user_profiles::UserProfilesApi>},
    {"ProfileService", BindModel<IProfileService, ProfileService>},
};

// The lambda returns nothing, so the step does not tell whether the flags have arrived.
// FlagsAreReady does.
const preloader::LoadingStep kLoadingSteps[] = {
    {"UserFlagsModel", preloader::With<IUserFlagsModel>([](IUserFlagsModel& flags) { flags.GetFlags(); })},
};
// Flags that are ready are left as they are, so running this again after they came requests
// nothing.
const app::CatchUpStep kCatchUp{"/user_flags", preloader::With<IUserFlagsModel>([](IUserFlagsModel& flags) {
                                  if (!flags.FlagsAreReady()) flags.GetFlags();
                                })};

}  // namespace
}  // namespace qs::account

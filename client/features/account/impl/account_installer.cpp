#include "api/user_profiles/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/account/impl/current_user_info_model.h"
#include "client/features/account/impl/profile_service.h"
#include "client/features/account/social_sign_in_analytics_model.h"

namespace qs::account {
namespace {

const CompositionStep kSteps[] = {
    {"CurrentUserInfoModel", BindAllInterfaces<CurrentUserInfoModel>},
    {"SocialSignInAnalyticsModel", BindAllInterfaces<SocialSignInAnalyticsModel>},
    {"UserProfilesApi", BindSingle<api::user_profiles::IUserProfilesApi, api::user_profiles::UserProfilesApi>},
    {"ProfileService", BindModel<IProfileService, ProfileService>},
};

}  // namespace
}  // namespace qs::account

/*
 * Lists the composition steps for the current user's info, the tutorial and the user profiles,
 * with the API clients of the latter two. The tutorial service is the one whose class is chosen as
 * its step runs.
 */
#include "api/tutorial/client.h"
#include "api/user_profiles/client.h"
#include "client/app/composition.h"
#include "client/app/installer.h"
#include "client/debug/mock_services_usage_configuration_model.h"
#include "client/services/impl/current_user_info_model.h"
#include "client/services/impl/profile_service.h"
#include "client/services/impl/tutorial_service.h"
#include "client/services/impl/tutorial_service_mock.h"

namespace qs::services {
namespace {

void BindTutorialService(Container& container) {
  const auto mocks = container.Find<debug::IMockServicesUsageConfigurationModel>();
  // The mock needs the debug model, its configuration and the flag together; if one is lacking,
  // the real service is bound. The configuration is read once, so it has to be there before this
  // step runs.
  if (mocks && mocks->Configuration && mocks->Configuration->UseMockTutorialService) {
    BindSingle<ITutorialService, TutorialServiceMock>(container);
  } else {
    BindSingle<ITutorialService, TutorialService>(container);
  }
}

const CompositionStep kSteps[] = {
    {"CurrentUserInfoModel", BindAllInterfaces<CurrentUserInfoModel>},
    {"TutorialApi", BindSingle<api::tutorial::ITutorialApi, api::tutorial::TutorialApi>},
    {"TutorialService", BindTutorialService},
    {"UserProfilesApi", BindSingle<api::user_profiles::IUserProfilesApi, api::user_profiles::UserProfilesApi>},
    {"ProfileService", BindModel<IProfileService, ProfileService>},
};

}  // namespace
}  // namespace qs::services

/*
 * Lists how the services for consent, tutorials, profiles and user data are bound into the
 * container. A step pairs a label with a function that does the binding, and interfaces are tied
 * to their implementations here, so that users of a service need only its interface.
 */
#include "api/gdpr/client.h"
#include "api/tutorial/client.h"
#include "api/user_profiles/client.h"
#include "client/core/app/configuration/mock_services_usage_configuration.h"
#include "client/core/debug/mock_services_usage_configuration_model.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/services/impl/action_trigger_service.h"
#include "client/features/services/impl/check_gdpr_status_command.h"
#include "client/features/services/impl/current_user_info_model.h"
#include "client/features/services/impl/gdpr_model.h"
#include "client/features/services/impl/gdpr_service.h"
#include "client/features/services/impl/idfa_model.h"
#include "client/features/services/impl/never_sleep_service.h"
#include "client/features/services/impl/profile_service.h"
#include "client/features/services/impl/tutorial_service.h"
#include "client/features/services/impl/tutorial_service_mock.h"

namespace qs::services {
namespace {

// Picks the tutorial service when the step runs, so a later change of the configuration doesn't
// swap it. The model for the mock configuration must already be available from the container by
// then. Without a configuration, or with the flag off, the real service is bound.
void BindTutorialService(Container& container) {
  const auto& mocks = container.Get<debug::IMockServicesUsageConfigurationModel>().Configuration;
  if (mocks && mocks->UseMockTutorialService) {
    BindSingle<ITutorialService, TutorialServiceMock>(container);
  } else {
    BindSingle<ITutorialService, TutorialService>(container);
  }
}

// Most rows name a ready-made binder; the tutorial service has its own function because its
// implementation depends on the configuration.
const CompositionStep kServicesCompositionSteps[] = {
    {"GdprService", BindModel<IGdprService, GdprService>},
    {"GDPRApi", BindSingle<api::gdpr::IGDPRApi, api::gdpr::GDPRApi>},
    {"CurrentUserInfoModel", BindAllInterfaces<CurrentUserInfoModel>},
    {"CheckGdprStatusCommand", BindTransient<ICheckGdprStatusCommand, CheckGdprStatusCommand>},
    {"TutorialApi", BindSingle<api::tutorial::ITutorialApi, api::tutorial::TutorialApi>},
    {"TutorialService", BindTutorialService},
    {"GdprModel", BindModel<IGdprModel, GdprModel>},
    {"ActionTriggerService", BindAllInterfaces<ActionTriggerService>},
    {"IdfaModel", BindModel<IIdfaModel, IdfaModel>},
    {"UserProfilesApi", BindSingle<api::user_profiles::IUserProfilesApi, api::user_profiles::UserProfilesApi>},
    {"ProfileService", BindModel<IProfileService, ProfileService>},
    {"NeverSleepService", BindAllInterfaces<NeverSleepService>},
};

}  // namespace
}  // namespace qs::services

/*
 * Wires the tutorials feature into the game through three tables: services and models to bind, a
 * step for the loading sequence, and a step for catching up. The last two both go through
 * IInitialiseTutorialsCommand, which the first table binds.
 */
#include "api/journeys/client.h"
#include "api/tutorial/client.h"
#include "client/core/app/configuration/mock_services_usage_configuration.h"
#include "client/core/debug/mock_services_usage_configuration_model.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/tutorials/impl/initialise_tutorials_command.h"
#include "client/features/tutorials/impl/journeys_model.h"
#include "client/features/tutorials/impl/journeys_service.h"
#include "client/features/tutorials/impl/tutorial_service.h"
#include "client/features/tutorials/impl/tutorial_service_mock.h"

namespace qs::tutorials {
namespace {

// Chooses between the mock and the backend service when this composition step runs, so the mock
// configuration model must be bound earlier.
void BindTutorialService(Container& container) {
  const auto& mocks = container.Get<debug::IMockServicesUsageConfigurationModel>().Configuration;
  // The configuration may be null, and the real service is then bound, just as when the mock is
  // switched off.
  if (mocks && mocks->UseMockTutorialService) {
    BindSingle<ITutorialService, TutorialServiceMock>(container);
  } else {
    BindSingle<ITutorialService, TutorialService>(container);
  }
}

const CompositionStep kSteps[] = {
    {"TutorialApi", BindSingle<api::tutorial::ITutorialApi, api::tutorial::TutorialApi>},
    {"TutorialService", BindTutorialService},
    {"InitialiseTutorialsCommand", BindSingle<IInitialiseTutorialsCommand, InitialiseTutorialsCommand>},
    {"JourneysApi", BindSingle<api::journeys::IJourneysApi, api::journeys::JourneysApi>},
    {"JourneysService", BindSingle<JourneysService, JourneysService>},
    {"JourneysModel", BindModel<IJourneysModel, JourneysModel>},
};

const preloader::LoadingStep kLoadingSteps[] = {
    {"InitialiseTutorialsCommand", preloader::With<IInitialiseTutorialsCommand>(&IInitialiseTutorialsCommand::Execute)},
};

// Calls CatchUp and not Execute, because the tutorials may already be running and should start
// again only if they had to start without the journeys.
const app::CatchUpStep kCatchUp{"/journeys",
                                preloader::With<IInitialiseTutorialsCommand>(&IInitialiseTutorialsCommand::CatchUp)};

}  // namespace
}  // namespace qs::tutorials

/*
 * Ties the missions feature into the client through constants at namespace scope. The composition
 * steps bind the API, the service and the two models, and the loading step starts the first fetch.
 * The others name the fetch used for catching up, the lobby's reward handler and the push event
 * that carries mission progress.
 */
#include "api/missions/client.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/network/push/push_event.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/missions/impl/lobby_uncollected_rewards_handler.h"
#include "client/features/missions/impl/missions_model.h"
#include "client/features/missions/impl/missions_query_model.h"
#include "client/features/missions/impl/missions_service.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::missions {
namespace {

// The player can play without missions, so loading neither waits for them nor shows their failure.
Task<> StartMissions(Container& container, ProgressSink) {
  auto& reporter = container.Get<errors::IErrorReporter>();
  // The handler may run long after this function has returned. Capturing the local reference by
  // reference binds to the reporter itself, so only the reporter has to outlive the promise.
  container.Get<IMissionsModel>().GetMissionsPromise()->Fail(
      {&container, [&reporter](std::exception_ptr failure) {
         const auto error = errors::QsError::GetMissionsFailed().CloneWithException(failure);
         reporter.ReportNewRelicHandledException(error, errors::ErrorSeverity::Silent);
       }});
  // The task is already finished when it is returned, so the loading step ends at once while the
  // fetch goes on.
  return Task<>::FromResult();
}

// The models name their interface here, whereas MissionsService is bound by what its Interfaces
// alias lists.
const CompositionStep kSteps[] = {
    {"MissionsApi", BindSingle<api::missions::IMissionsApi, api::missions::MissionsApi>},
    {"MissionsService", BindAllInterfaces<MissionsService>},
    {"MissionsModel", BindModel<IMissionsModel, MissionsModel>},
    {"MissionsQueryModel", BindModel<IMissionsQueryModel, MissionsQueryModel>},
};

const preloader::LoadingStep kLoadingSteps[] = {
    {"MissionsModel", StartMissions},
};

const app::CatchUpStep kCatchUp{"/missions", preloader::With<IMissionsModel>(&IMissionsModel::GetMissions)};

const popups::HandlerSlot kHandler{"LobbyUncollectedRewardsHandler",
                                   popups::MakeHandler<LobbyUncollectedRewardsHandler>};

// MissionsService subscribes to this same record type on the data router.
const network::push::PushEvent<api::missions::IMissionProgressPush> kProgressEvent(
    network::push::SupportedWebSocketEvents::MissionsProgress, "/missions");

}  // namespace
}  // namespace qs::missions

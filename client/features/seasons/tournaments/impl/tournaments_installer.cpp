/*
 * Lists how the tournament classes are bound to their interfaces, and two points at which the
 * leaderboard model is called: Startup while loading and Refresh to catch up.
 */
#include "api/tournaments/client.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/seasons/tournaments/impl/leaderboard_model.h"
#include "client/features/seasons/tournaments/impl/leaderboard_prize_collection_handler_model.h"
#include "client/features/seasons/tournaments/impl/tournaments_service.h"

namespace qs::seasons {
namespace {

// The leaderboard model and the prize handler need the same service object, since the one has it
// filled with the wins that the other reads.
const CompositionStep kSteps[] = {
    {"TournamentsApi", BindSingle<api::tournaments::ITournamentsApi, api::tournaments::TournamentsApi>},
    {"TournamentsServiceFactory", BindSingle<TournamentsService, TournamentsService>},
    {"LeaderboardModel", BindModel<ILeaderboardModel, LeaderboardModel>},
    {"LeaderboardPrizeCollectionHandlerModel",
     BindSingle<ILeaderboardPrizeCollectionHandlerModel, LeaderboardPrizeCollectionHandlerModel>},
};

const preloader::LoadingStep kLoadingSteps[] = {
    {"LeaderboardModel", preloader::With<ILeaderboardModel>(&ILeaderboardModel::Startup)},
};

// Refresh also starts the regular requests afresh, so the interval counts from then.
const app::CatchUpStep kCatchUp{"/tournaments/updates",
                                preloader::With<ILeaderboardModel>(&ILeaderboardModel::Refresh)};

}  // namespace
}  // namespace qs::seasons

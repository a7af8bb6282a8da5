#include "api/battle_passes/client.h"
#include "client/core/network/push/push_event.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/seasons/battle_passes/impl/battle_passes_model.h"

namespace qs::seasons {
namespace {

const CompositionStep kSteps[] = {
    {"BattlePassesApi", BindSingle<api::battle_passes::IBattlePassesApi, api::battle_passes::BattlePassesApi>},
    {"BattlePassesModel", BindModel<IBattlePassesModel, BattlePassesModel>},
};

constexpr const char* kRoute = "/battle_passes/status";
const app::CatchUpStep kCatchUp{kRoute, preloader::With<IBattlePassesModel>([](IBattlePassesModel& model) -> Task<> {
                                  // Nobody has looked at them yet.
                                  if (model.BattlePasses().empty()) co_return;
                                  co_await model.Refresh();
                                })};

const network::push::PushEvent<api::battle_passes::IBattlePassProgressMessage> kProgress(
    network::push::SupportedWebSocketEvents::BattlePassesProgress, kRoute);

}  // namespace
}  // namespace qs::seasons

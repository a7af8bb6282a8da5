/*
 * Wires up the stashes: it lists the bindings of the API and of the model that injects it, and
 * names the model's GetStatus both as a loading step and as the catch-up step for
 * "/stashes/status".
 */
#include "api/stashes/client.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/wallet/stashes/impl/stashes_model.h"

namespace qs::wallet {
namespace {

const CompositionStep kSteps[] = {
    {"StashesApi", BindSingle<api::stashes::IStashesApi, api::stashes::StashesApi>},
    {"StashesModel", BindModel<IStashesModel, StashesModel>},
};

const preloader::LoadingStep kLoadingSteps[] = {
    {"StashesModel", preloader::With<IStashesModel>(&IStashesModel::GetStatus)}};

const app::CatchUpStep kCatchUp{"/stashes/status", preloader::With<IStashesModel>(&IStashesModel::GetStatus)};

}  // namespace
}  // namespace qs::wallet

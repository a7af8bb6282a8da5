/*
 * Registers the live-ops events API, model and service with the container. It also ties the
 * service's route to the model's Refresh, so that a catch-up for that route fetches the list
 * through the model.
 */
#include "api/liveops/client.h"
#include "client/core/network/api_factory.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/liveops/events/impl/live_ops_model.h"
#include "client/features/liveops/events/impl/live_ops_service.h"

namespace qs::liveops {
namespace {

class LiveOpsEventsInstaller final : public Installer {
  void BindApi() override {
    GetContainer()
        .Get<network::ApiFactory>()
        .BindLiveOpsApi<api::liveops::ICurrentEventApi, api::liveops::CurrentEventApi>();
  }
  void BindModels() override { Model<ILiveOpsModel, LiveOpsModel>(); }
  void BindServices() override { Single<ILiveOpsService, LiveOpsService>(); }
};

// The order matters: the second step gets the service from the container, so it has to be
// installed by then.
const CompositionStep kSteps[] = {
    {"LiveOpsInstaller", Install<LiveOpsEventsInstaller>},
    {"LiveOpsServiceLogLevel",
     [](Container& container) { container.Get<ILiveOpsService>().LogLevel = LogLevel::Debug; }},
};

const app::CatchUpStep kCatchUp{LiveOpsService::kRoute, preloader::With<ILiveOpsModel>(&ILiveOpsModel::Refresh)};

}  // namespace
}  // namespace qs::liveops

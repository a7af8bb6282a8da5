#include "client/core/network/impl/ping_service.h"

#include "api/init/records.h"
#include "client/core/network/impl/ping_controller.h"

namespace qs::network {

using api::init::ISettings;

void PingService::Initialize() {
  _pingController.SetPingUrl(DefaultPingUrl());
  _dataRouterService.Subscribe<ISettings>({this, &PingService::OnSettings});
}

// While the connection is lost, the pings go on. Only they uncover the screen again, also if the next start fails.
void PingService::Reset() {
  if (!_pingController.HasLostConnection()) _pingController.StopPing();
}

void PingService::OnSettings(const std::shared_ptr<ISettings>& settings) {
  _pingController.SetPingUrl(settings->PingUrl.empty() ? DefaultPingUrl() : settings->PingUrl);
  _pingController.StartPing(settings->PingRate >= 1 ? TimeSpan(settings->PingRate * TimeSpan::kTicksPerSecond)
                                                    : PingController::kDefaultInterval);
}

}  // namespace qs::network

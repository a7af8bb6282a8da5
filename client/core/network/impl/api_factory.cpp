#include "client/core/network/api_factory.h"

#include "api/init/records.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/device/application_context.h"
#include "client/core/network/data_router.h"
#include "engine/files/path.h"

namespace qs::network {

using api::init::IInitData;

ApiFactory::ApiFactory() {
  _configuration.SetBaseUrl(Inject<app::ApplicationConfigurationStorage>().MeridialHost + "/api");
  Inject<IDataRouterService>().Subscribe<IInitData>({this, &ApiFactory::OnInitData});
}

// The init data is published after its parts, so subscribers of a part run before these URLs are set.
void ApiFactory::OnInitData(const std::shared_ptr<IInitData>& data) {
  if (const auto& liveOps = data->Settings->Liveops; liveOps && !liveOps->LiveopsServerUrl.empty()) {
    _liveOpsConfiguration->SetBaseUrl(liveOps->LiveopsServerUrl);
    _liveOpsConfigured.Set(true);
  }
  if (const auto& gateway = data->Settings->ApiGatewayBaseUrl) {
    _apiGatewayConfiguration->SetBaseUrl(JoinPath(*gateway, "api"));
    _apiGatewayConfigured.Set(true);
  }
  // Backends behind the gateway use a bearer token instead.
  const std::string token = _context.ApiToken().value_or("");
  _configuration.AddApiKey("api_token", token);
  _liveOpsConfiguration->AddApiKey("api_token", token);
}

}  // namespace qs::network

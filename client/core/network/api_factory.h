/*
 * Registers container factories that build generated clients for the backends that have their own
 * configuration, and tells observers when those backends are configured. The factory owns one
 * configuration for LiveOps and one for the API gateway, and the clients bound to a backend share
 * its object. A binding can therefore be made before the URL is known, because a later change to
 * the configuration reaches the clients through the shared pointer.
 */
#pragma once

#include <memory>
#include <string>

#include "api/init/forward.h"
#include "api/runtime/http_client.h"
#include "base/container.h"
#include "client/core/network/api_endpoint_provider.h"
#include "client/core/network/http_client_configuration.h"

namespace qs::device {
class IApplicationContext;
}

namespace qs::network {

// Binds each generated client to its backend. Clients of the main backend need only a plain binding:
//
//   void BindApi() override {
//     Single<IMissionsApi, MissionsApi>();
//     _apiFactory.BindLiveOpsApi<ICurrentEventApi, CurrentEventApi>();
//   }
class ApiFactory final : public Object, public IApiEndpointProvider {
 public:
  ApiFactory();

  bindings::IBindableProperty<bool>& ApiGatewayConfigured() const override { return _apiGatewayConfigured; }
  bindings::IBindableProperty<bool>& LiveOpsConfigured() const override { return _liveOpsConfigured; }
  std::string LiveOpsUrl() const override { return _liveOpsConfiguration->BaseUrl(); }

  template <class IApi, class Api>
  void BindApiWithCustomConfiguration(std::shared_ptr<HttpClientConfiguration> configuration) {
    // The container runs this lambda after the method has returned, so it must hold its own copy
    // of the shared pointer. The HTTP client is resolved only when an Api is created.
    const auto make = [configuration](Container& container) {
      return container.Create<Api>(container.Resolve<api::IHttpClient>(), configuration);
    };
    // The template keyword is required because the type of the expression depends on Api; without
    // it, the compiler would read the < as a comparison.
    _container.BindFactory<Api>(make).template As<IApi>();
  }
  template <class IApi, class Api>
  void BindLiveOpsApi() {
    BindApiWithCustomConfiguration<IApi, Api>(_liveOpsConfiguration);
  }
  // For clients that send a bearer token.
  template <class IApi, class Api>
  void BindApiGatewayApi() {
    BindApiWithCustomConfiguration<IApi, Api>(_apiGatewayConfiguration);
  }

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  bindings::BindableProperty<bool> _apiGatewayConfigured;
  bindings::BindableProperty<bool> _liveOpsConfigured;
  Container& _container = Inject<Container>();
  device::IApplicationContext& _context = Inject<device::IApplicationContext>();
  HttpClientConfiguration& _configuration = Inject<HttpClientConfiguration>();
  // The pointer is const because bound factories hold copies of it: new values must be set in this
  // object, since a replacement would not reach them. It starts with an empty URL, which
  // LiveOpsUrl() returns until one is set.
  const std::shared_ptr<HttpClientConfiguration> _liveOpsConfiguration = Make<HttpClientConfiguration>();
  const std::shared_ptr<HttpClientConfiguration> _apiGatewayConfiguration = Make<HttpClientConfiguration>();
};

}  // namespace qs::network

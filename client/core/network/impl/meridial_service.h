/*
 * Connects the backend's initialisation API with the data router, the application context, the
 * HTTP configuration and the server clock. The class has no state besides references to these
 * injected objects, so what it changes in them is visible to their other users.
 */
#pragma once

#include "api/bonuses/forward.h"
#include "base/container.h"
#include "client/core/network/data_router.h"
#include "client/core/network/http_client_configuration.h"
#include "client/core/network/meridial_service.h"

namespace qs::api::init {
// A forward declaration is enough, since the class holds only a reference.
class IInitialisationApi;
}
namespace qs::device {
class IApplicationContext;
}

namespace qs::network {

class MeridialService final : public Object, public IMeridialService {
 public:
  // Init sets this clock by the server's time; until an Init has succeeded, this class has not
  // adjusted it.
  utils::ITime& ServerTime() override { return _serverTime; }

  // The strings and the payload are taken by value, because the coroutine still uses them after it
  // has been suspended.
  Task<std::shared_ptr<api::init::IInitData>> Init(std::string host, std::string version, std::string client,
                                                   Payload payload, CancellationToken cancellation) override;
  Task<std::shared_ptr<api::init::IGameUpdate>> GameUpdateCall(api::init::GameUpdateRequest request,
                                                               CancellationToken cancellation) override;
  Task<> DeactivatePlatformAccount(CancellationToken cancellation) override;
  void ResetApiToken() override;

 private:
  bool IsInstalled() const;
  Task<> Install(std::string version, std::string client, CancellationToken cancellation);

  void PublishParts(const api::init::IInitData& data);
  void PublishParts(const api::init::IGameUpdate& update);
  // Defined in the source file, so it can be instantiated only there.
  template <class Part>
  void PublishPresent(const Part& part);

  api::init::IInitialisationApi& _initApi = Inject<api::init::IInitialisationApi>();
  IDataRouterService& _dataRouter = Inject<IDataRouterService>();
  device::IApplicationContext& _context = Inject<device::IApplicationContext>();
  // Holds the copy of the API token under kApiToken, which must change together with the one in
  // _context.
  HttpClientConfiguration& _configuration = Inject<HttpClientConfiguration>();
  utils::ITime& _serverTime = Inject<utils::ITime>();
};

}  // namespace qs::network

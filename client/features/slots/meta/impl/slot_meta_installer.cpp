/*
 * Wires up the meta feature: it binds the counter API and the provider, and keeps a small service
 * that passes on the address from the init data. The API has no address of its own until that data
 * arrives.
 */
#include "api/init/records.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/slots/meta/impl/atomic_counters_api.h"
#include "client/features/slots/meta/impl/slot_meta_provider.h"

namespace qs::slots {
namespace {

// Takes the meta service's address from each init response.
class SlotMetaUrlService final : public Object {
 public:
  SlotMetaUrlService() {
    Inject<network::IDataRouterService>().Subscribe<api::init::IInitData>({this, &SlotMetaUrlService::OnInitData});
  }

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
    // Init data without settings also replaces the former address.
    _api.HostUrl = data->Settings ? data->Settings->MetaServiceUrl : "";
  }

  AtomicCountersApi& _api = Inject<AtomicCountersApi>();
};

void InstallSlotMeta(Container& container) {
  // The API is bound before the URL service is created, because that service injects it. Both must
  // refer to the same object, or the address would not reach the code that sends the requests.
  container.Bind<AtomicCountersApi>();
  BindModel<ISlotMetaProvider, SlotMetaProvider>(container);
  container.KeepAlive(container.Create<SlotMetaUrlService>());
}

const CompositionStep kSlotMetaStep("SlotMetaInstaller", InstallSlotMeta);

}  // namespace
}  // namespace qs::slots

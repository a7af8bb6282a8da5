/*
 * Binds what the delivery of CRMs needs in the container: the API client, the downloader and the
 * two services under their interfaces, the action log and the cache as their own classes.
 */
#include "api/crm/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/crm/delivery/impl/crm_action_log.h"
#include "client/features/crm/delivery/impl/crm_assets_downloader.h"
#include "client/features/crm/delivery/impl/crm_cache.h"
#include "client/features/crm/delivery/impl/crm_service.h"
#include "client/features/crm/delivery/impl/mobile_payload_service.h"

namespace qs::crm {
namespace {

void BindDelivery(Container& container) {
  BindSingle<api::crm::ICrmApi, api::crm::CrmApi>(container);
  BindSingle<ICrmAssetsDownloader, CrmAssetsDownloader>(container);
  container.Bind<CrmActionLog>();
  container.Bind<CrmCache>();
  BindSingle<ICrmService, CrmService>(container);
  BindSingle<IMobilePayloadService, MobilePayloadService>(container);
}

// BindDelivery is only handed over here; it needs a container to run.
const CompositionStep kDelivery("CrmServiceInstaller", BindDelivery);

}  // namespace
}  // namespace qs::crm

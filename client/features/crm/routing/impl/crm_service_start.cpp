/*
 * Passes the CRM settings from the init data to the service and holds subscribers back until the
 * service has accepted them. Actions that come earlier wait in an event; later ones run at once.
 */
#include "client/features/crm/routing/impl/crm_service_start.h"

#include <utility>

#include "api/init/records.h"
#include "base/exception.h"
#include "client/core/network/data_router.h"
#include "client/features/crm/crm_service.h"

namespace qs::crm {

void CrmServiceStart::Initialize() {
  _dataRouter.Subscribe<api::init::IInitData>({this, &CrmServiceStart::OnInitData});
}

void CrmServiceStart::WhenConfigured(Action subscribe) {
  if (_isConfigured) return subscribe();
  _waiting += std::move(subscribe);
}

void CrmServiceStart::OnInitData(const std::shared_ptr<const api::init::IInitData>& data) {
  if (_isConfigured) return;
  const auto settings = data->Settings ? data->Settings->Crm : nullptr;
  if (!settings) {
    // Not thrown, because the other features need the init data too. The service reports other faults itself.
    return _service.InvocationError(std::make_exception_ptr(Exception("The init data has no settings for CRMs")));
  }
  _isConfigured = _service.Initialise(settings->MaxCrmQueue, settings->IntervalTime, settings->AvailableFor);
  // The exchange empties _waiting before the actions run, so each batch runs once. If Initialise
  // fails, they stay and the next init data tries again.
  if (_isConfigured) std::exchange(_waiting, {})();
}

}  // namespace qs::crm

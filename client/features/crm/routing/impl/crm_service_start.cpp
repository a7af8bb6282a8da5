#include "client/features/crm/routing/impl/crm_service_start.h"

#include <utility>

#include "api/init/records.h"
#include "base/exception.h"
#include "base/log/log.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/features/crm/crm_service.h"

namespace qs::crm {

void CrmServiceStart::Initialize() {
  Inject<network::IDataRouterService>().Subscribe<api::init::IInitData>({this, &CrmServiceStart::OnInitData});
}

void CrmServiceStart::WhenConfigured(Action subscribe) {
  if (_isConfigured) return subscribe();
  _waiting += std::move(subscribe);
}

void CrmServiceStart::OnInitData(const std::shared_ptr<const api::init::IInitData>& data) {
  if (_isConfigured) return;
  const auto settings = data->Settings ? data->Settings->Crm : nullptr;
  _isConfigured =
      settings && _service.Initialise(settings->MaxCrmQueue, settings->IntervalTime, settings->AvailableFor);
  if (!_isConfigured) {
    // Without offers, the player can still play.
    const std::string message = "The init data has no valid settings for CRMs";
    Log::Warn(this, message);
    _errorReporter.ReportNewRelicHandledException(
        errors::Error::GenericError().CloneWithException(std::make_exception_ptr(Exception(message))),
        errors::ErrorSeverity::Silent);
    return;
  }
  std::exchange(_waiting, {})();
}

}  // namespace qs::crm

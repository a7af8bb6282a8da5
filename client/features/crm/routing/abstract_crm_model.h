#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/crm/crm_service.h"

namespace qs::account {
class IUserService;
}
namespace qs::analytics {
class IInteractionAnalyticsModel;
}

namespace qs::crm {

class CrmAnalyticsModel;
class ICrmServiceStart;

// The base of a model that follows the CRMs of one kind of delivery, such as tiles.
class AbstractCrmModel : public Model {
 public:
  void Initialize() override;

 protected:
  // Called once, when the service accepts listeners.
  virtual void SubscribeToCrms() = 0;
  // Called for another game account. Drop the CRMs of the former one without a report to the backend.
  virtual void ForgetCrms() = 0;

  // For every target to which the client can lead.
  void SubscribeToAll(CrmDeliveryKind delivery, ICrmService::Listener listener);
  void SubscribeToRemovingAll(CrmDeliveryKind delivery, ICrmService::Listener listener);

  // Tells analytics and monitoring that a CRM has arrived.
  void LogArrival(const ICrmItem& item);

  ICrmService& Service() const { return _service; }

 private:
  ICrmService& _service = Inject<ICrmService>();
  ICrmServiceStart& _start = Inject<ICrmServiceStart>();
  account::IUserService& _user = Inject<account::IUserService>();
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  CrmAnalyticsModel& _analytics = Inject<CrmAnalyticsModel>();
};

}  // namespace qs::crm

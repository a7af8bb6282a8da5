#pragma once

#include "base/container.h"
#include "base/task.h"
#include "client/features/crm/details/request_app_tracking_permission_command.h"

namespace qs::marketing {
class IIdfaModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::crm {

class RequestAppTrackingPermissionCommand final : public Object, public IRequestAppTrackingPermissionCommand {
 public:
  void Execute() override;

 private:
  Task<> Ask();

  marketing::IIdfaModel& _idfa = Inject<marketing::IIdfaModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::crm

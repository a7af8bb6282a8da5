/*
 * Covers the screen during the tracking request: Execute starts Ask and does not wait for the
 * answer, and the popup closes however Ask ends.
 */
#pragma once

#include <memory>

#include "base/task.h"
#include "client/features/crm/details/request_app_tracking_permission_command.h"
#include "client/gui/views/loading_popup.h"

namespace qs::marketing {
class IIdfaModel;
}

namespace qs::crm {

class RequestAppTrackingPermissionCommand final : public Object, public IRequestAppTrackingPermissionCommand {
 public:
  RequestAppTrackingPermissionCommand();

  void Execute() override;

 private:
  Task<> Ask();

  Container& _container = Inject<Container>();
  marketing::IIdfaModel& _idfa = Inject<marketing::IIdfaModel>();
  // Declared after _container, which has to be initialised first because the constructor creates
  // the popup with it.
  const std::shared_ptr<views::LoadingPopup> _loadingPopup;
};

}  // namespace qs::crm

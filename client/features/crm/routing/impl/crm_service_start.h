/*
 * Declares the gate between the arrival of the init data and the first CRM subscriptions; its
 * state is a flag and the actions that wait for it.
 */
#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "base/event.h"
#include "client/core/wiring/model.h"
#include "client/features/crm/crm_service_start.h"

namespace qs::network {
class IDataRouterService;
}

namespace qs::crm {

class ICrmService;

class CrmServiceStart final : public Model, public ICrmServiceStart {
 public:
  void Initialize() override;
  void WhenConfigured(Action subscribe) override;

 private:
  void OnInitData(const std::shared_ptr<const api::init::IInitData>& data);

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  ICrmService& _service = Inject<ICrmService>();
  Event<> _waiting;
  // Set only by OnInitData, and never back to false once true.
  bool _isConfigured = false;
};

}  // namespace qs::crm

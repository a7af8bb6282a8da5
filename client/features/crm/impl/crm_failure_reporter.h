#pragma once

#include <exception>

#include "base/container.h"
#include "client/core/wiring/model.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::errors {
class IErrorReporter;
}

namespace qs::crm {

class ICrmService;

// Reports to the monitoring what goes wrong inside the CRM service. The player sees no popup.
class CrmFailureReporter final : public Model {
 public:
  using Interfaces = TypeList<>;

  void Initialize() override;

 private:
  void OnFailure(std::exception_ptr failure);

  ICrmService& _service = Inject<ICrmService>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
};

}  // namespace qs::crm

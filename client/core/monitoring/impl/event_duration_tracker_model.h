#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"

namespace qs::monitoring {

// The application's Java code measures how long the main thread is busy. An experiment sets the minimum duration.
class EventDurationTrackerModel final : public Model {
 public:
  using Interfaces = TypeList<>;

  void Initialize() override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  network::IDataRouterService& _dataRouterService = Inject<network::IDataRouterService>();
  bool _isInitialised = false;  // initialised once per process
};

}  // namespace qs::monitoring

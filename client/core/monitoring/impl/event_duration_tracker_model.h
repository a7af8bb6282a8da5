#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"

namespace qs::monitoring {

// The application's Java part watches how long the main thread is busy. An experiment decides from which length on.
class EventDurationTrackerModel final : public Model {
 public:
  using Interfaces = TypeList<>;

  void Initialize() override;
  void Dispose() override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  network::IDataRouterService& _dataRouterService = Inject<network::IDataRouterService>();
  bool _isInitialised = false;  // only once a process
};

}  // namespace qs::monitoring

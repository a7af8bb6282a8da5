#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"

namespace qs::monitoring {

class INewRelicService;

// Enables ANR (application not responding) reports for the players that an experiment selects.
class ANRTrackingService final : public Model {
 public:
  using Interfaces = TypeList<>;

  void Initialize() override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  INewRelicService& _newRelicService = Inject<INewRelicService>();
  network::IDataRouterService& _dataRouterService = Inject<network::IDataRouterService>();
};

}  // namespace qs::monitoring

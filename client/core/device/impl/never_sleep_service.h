#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"

namespace qs::network {
class IDataRouterService;
}

namespace qs::device {

// Keeps the screen of an Android device on for players in the never-sleep experiment.
class NeverSleepService final : public Model {
 public:
  using Interfaces = TypeList<>;

  void Initialize() override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
};

}  // namespace qs::device

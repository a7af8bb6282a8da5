#pragma once

#include <memory>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"

namespace qs::network {
class IDataRouterService;
}

namespace qs::marketing {

class IIntercomService;

// Enables the support chat while the backend provides a chat user id for the player.
class IntercomConfigurator final : public Model {
 public:
  using Interfaces = TypeList<>;

  void Initialize() override;
  void Reset() override;

 private:
  void OnConfiguration(const std::shared_ptr<api::init::IIntercomIoConfiguration>& configuration);
  // Without a configuration, the player is signed out of the chat.
  void Apply(const std::shared_ptr<api::init::IIntercomIoConfiguration>& configuration);

  IIntercomService& _service = Inject<IIntercomService>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
};

}  // namespace qs::marketing

#pragma once

#include <memory>
#include <string>

#include "api/crm/forward.h"

namespace qs::crm {

// Takes the player to the place in the client that a CRM's target names.
class IGameUiCrmCommand {
 public:
  virtual ~IGameUiCrmCommand() = default;
  virtual void Execute(std::shared_ptr<api::crm::ICrmTarget> target, std::string offerId = {},
                       std::string overrideLocation = {}) = 0;
};

}  // namespace qs::crm

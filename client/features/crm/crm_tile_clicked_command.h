#pragma once

#include <memory>

namespace qs::crm {

class ICrmTileData;

// Follows the CRM that a lobby tile showed when the player tapped it.
class ICrmTileClickedCommand {
 public:
  virtual ~ICrmTileClickedCommand() = default;

  virtual void Execute(std::shared_ptr<ICrmTileData> tileData) = 0;
};

}  // namespace qs::crm

#pragma once

#include <memory>
#include <vector>

#include "api/games/forward.h"

namespace qs::slots {

// The backend's catalogue of slot games. The lobby's tiles are in IGameModel.
class IGamesStorage {
 public:
  virtual ~IGamesStorage() = default;

  // Sorted by game id; each has its ProviderData. Empty until the catalogue is loaded.
  virtual const std::vector<std::shared_ptr<api::games::IGameData>>& Games() const = 0;
};

}  // namespace qs::slots

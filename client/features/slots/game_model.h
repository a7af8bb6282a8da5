#pragma once

#include <memory>
#include <vector>

#include "api/init/forward.h"

namespace qs::slots {

// The games that the player can open.
class IGameModel {
 public:
  virtual ~IGameModel() = default;

  virtual std::vector<std::shared_ptr<api::init::IGameTileConfiguration>> Games() const = 0;
  // These return null if there is no such game.
  virtual std::shared_ptr<api::init::IGameTileConfiguration> GetGame(int gameId) const = 0;
  virtual std::shared_ptr<api::init::IGameTileConfiguration> GetGameConfigurationWithTileId(int tileId) const = 0;
};

}  // namespace qs::slots

#pragma once

#include <optional>

#include "base/collections/bindable_property.h"

namespace qs::lobby {

// What the lobby remembers while it is not shown.
class ILobbyModel {
 public:
  virtual ~ILobbyModel() = default;

  // A game that another feature asks the lobby to show. The lobby clears it after scrolling to the game.
  virtual collections::IMutableBindableProperty<std::optional<int>>& RequestedGameId() = 0;
};

}  // namespace qs::lobby

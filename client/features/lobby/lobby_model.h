#pragma once

#include <optional>

#include "base/collections/bindable_property.h"

namespace qs::lobby {

// What the lobby remembers while it is not shown.
class ILobbyModel {
 public:
  virtual ~ILobbyModel() = default;

  // The lobby shows this game's tile when it opens, also after a soft restart of the same game account.
  virtual std::optional<int> LastPlayedGameId() const = 0;
  virtual void SetLastPlayedGameId(std::optional<int> gameId) = 0;
  // A game that another feature asks the lobby to show. The lobby clears it before it scrolls to the game.
  virtual collections::IMutableBindableProperty<std::optional<int>>& RequestedGameId() = 0;
  // Whether a tile is expanded.
  virtual collections::IMutableBindableProperty<bool>& IsInMaximisedState() = 0;
};

}  // namespace qs::lobby

#pragma once

#include "client/core/wiring/model.h"
#include "client/features/lobby/lobby_model.h"

namespace qs::lobby {

class LobbyModel final : public Model, public ILobbyModel {
 public:
  std::optional<int> LastPlayedGameId() const override { return _lastPlayedGameId; }
  void SetLastPlayedGameId(std::optional<int> gameId) override { _lastPlayedGameId = gameId; }
  collections::IMutableBindableProperty<std::optional<int>>& RequestedGameId() override { return _requestedGameId; }
  collections::IMutableBindableProperty<bool>& IsInMaximisedState() override { return _isInMaximisedState; }

 private:
  std::optional<int> _lastPlayedGameId;
  collections::MutableBindableProperty<std::optional<int>> _requestedGameId;
  collections::MutableBindableProperty<bool> _isInMaximisedState;
};

}  // namespace qs::lobby

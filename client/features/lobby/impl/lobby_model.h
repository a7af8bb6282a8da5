/*
 * Keeps the lobby's state between visits: the last game played, a game that was requested, and
 * whether the view is maximised. The two bindable properties are handed out for callers to change
 * and observe, while the last game is a plain value.
 */
#pragma once

#include "base/container.h"
#include "client/core/account/user_service.h"
#include "client/core/wiring/model.h"
#include "client/features/lobby/lobby_model.h"

namespace qs::lobby {

class LobbyModel final : public Model, public ILobbyModel {
 public:
  void Initialize() override { _account.UserChanged += {this, &LobbyModel::OnAccountChanged}; }
  // The last game and the maximised state survive a reset.
  void Reset() override { _requestedGameId.Set(std::nullopt); }

  std::optional<int> LastPlayedGameId() const override { return _lastPlayedGameId; }
  void SetLastPlayedGameId(std::optional<int> gameId) override { _lastPlayedGameId = gameId; }
  collections::IMutableBindableProperty<std::optional<int>>& RequestedGameId() override { return _requestedGameId; }
  collections::IMutableBindableProperty<bool>& IsInMaximisedState() override { return _isInMaximisedState; }

 private:
  // The last game belongs to the previous user, so it must not carry over.
  void OnAccountChanged() { _lastPlayedGameId.reset(); }

  account::IUserService& _account = Inject<account::IUserService>();
  std::optional<int> _lastPlayedGameId;
  collections::MutableBindableProperty<std::optional<int>> _requestedGameId;
  collections::MutableBindableProperty<bool> _isInMaximisedState;
};

}  // namespace qs::lobby

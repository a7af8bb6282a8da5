/*
 * Holds the id, name, provider and session id of the open game in one object, which serves both a
 * reading and a mutable interface.
 */
#pragma once

#include "base/container.h"
#include "client/features/slots/current_game_session.h"

namespace qs::slots {

class IGamesStorage;

class CurrentGameSession final : public Object, public IMutableCurrentGameSession {
 public:
  using Interfaces = TypeList<ICurrentGameSession, IMutableCurrentGameSession>;

  bool IsActive() const override { return _gameId != kNoGame; }
  std::int32_t GameId() const override { return _gameId; }
  const std::string& GameName() const override { return _gameName; }
  // Setting the game id does not touch this, so an active session can still have an empty session
  // id until SetGameData runs.
  const std::string& GameSessionId() const override { return _gameSessionId; }
  ProviderEnum GameProvider() const override { return _gameProvider; }

  void SetGameId(std::int32_t gameId) override;
  void SetGameData(const api::games_play::LoadGameResponse& response) override;
  void Reset() override;

 private:
  // Means that no game is open, so a real game must not use this id.
  static constexpr std::int32_t kNoGame = -1;

  IGamesStorage& _gamesStorage = Inject<IGamesStorage>();
  std::int32_t _gameId = kNoGame;
  std::string _gameName;
  std::string _gameSessionId;
  ProviderEnum _gameProvider{};
};

}  // namespace qs::slots

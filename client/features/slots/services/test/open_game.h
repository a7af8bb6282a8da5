#pragma once

#include "base/object.h"
#include "client/features/slots/current_game_session.h"

namespace qs::slots {

// A session in which this game is open, without a catalogue or a load.
class OpenGame final : public Object, public ICurrentGameSession {
 public:
  explicit OpenGame(int gameId) : _gameId(gameId) {}

  bool IsActive() const override { return true; }
  std::int32_t GameId() const override { return _gameId; }
  const std::string& GameName() const override { return _text; }
  const std::string& GameSessionId() const override { return _text; }
  ProviderEnum GameProvider() const override { return ProviderEnum::Tolvar; }

 private:
  const int _gameId;
  const std::string _text;
};

}  // namespace qs::slots

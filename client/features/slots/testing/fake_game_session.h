#pragma once

#include <string>

#include "client/features/slots/current_game_session.h"

namespace qs::slots {

// A session without a catalogue or a load, which the test opens and closes.
class FakeGameSession : public ICurrentGameSession {
 public:
  static constexpr int kNoGame = -1;

  explicit FakeGameSession(int openGame = kNoGame) : OpenGame(openGame) {}

  bool IsActive() const override { return OpenGame != kNoGame; }
  std::int32_t GameId() const override { return OpenGame; }
  const std::string& GameName() const override { return Name; }
  const std::string& GameSessionId() const override { return Name; }
  ProviderEnum GameProvider() const override { return Provider; }

  int OpenGame;
  std::string Name;
  ProviderEnum Provider = ProviderEnum::Tolvar;
};

}  // namespace qs::slots

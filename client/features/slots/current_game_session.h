#pragma once

#include <cstdint>
#include <string>

#include "api/games/forward.h"

namespace qs::api::games_play {
struct LoadGameResponse;
}

namespace qs::slots {

using api::games::ProviderEnum;

// The slot game that is open.
class ICurrentGameSession {
 public:
  virtual ~ICurrentGameSession() = default;

  virtual bool IsActive() const = 0;
  virtual std::int32_t GameId() const = 0;  // -1 if no game is open
  virtual const std::string& GameName() const = 0;
  virtual const std::string& GameSessionId() const = 0;
  virtual ProviderEnum GameProvider() const = 0;  // keeps its value after the game is left
};

// Only the slot game loader changes the session.
class IMutableCurrentGameSession : public ICurrentGameSession {
 public:
  // Throws KeyNotFoundException if the game is not in IGamesStorage.
  virtual void SetGameId(std::int32_t gameId) = 0;
  virtual void SetGameData(const api::games_play::LoadGameResponse& response) = 0;
  virtual void Reset() = 0;
};

// Returns the game's name as used in analytics events.
inline std::string GetAnalyticsGameName(const ICurrentGameSession& session) {
  return session.GameName() + "-" + std::to_string(session.GameId());
}

// Whether the game screen stops the lobby's music. The crash game plays music of its own instead.
inline bool ShouldStopAudio(const ICurrentGameSession& session) {
  return session.GameProvider() != ProviderEnum::CrashGame;
}

}  // namespace qs::slots

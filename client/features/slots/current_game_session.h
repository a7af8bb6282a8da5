#pragma once

#include <cstdint>
#include <string>

#include "api/games/forward.h"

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
  virtual ProviderEnum GameProvider() const = 0;
};

// Returns the game's name as used in analytics events.
inline std::string GetAnalyticsGameName(const ICurrentGameSession& session) {
  return session.GameName() + "-" + std::to_string(session.GameId());
}

}  // namespace qs::slots

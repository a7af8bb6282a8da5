#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "api/shared/forward.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"
#include "client/features/crash/game/crash_game_payloads.h"
#include "client/features/slots/player/event_bus.h"
#include "client/features/slots/player/round_confirmation.h"

namespace qs::api::crash_game {
class ICrashGameApi;
}
namespace qs::app {
struct ApplicationConfigurationStorage;
}
namespace qs::network {
class IHttpClientConfiguration;
}

namespace qs::crash {

struct CrashGameHistoryResponse {
  std::vector<float> PreviousMultipliers;
  bool CouldRetrievePreviousMultipliers = false;
};

// Who plays, for the signed requests.
struct CrashGameSession {
  std::string ApiToken;
  std::string SessionId;
  int GameId = 0;
};

// The crash game's requests. Those that record something are signed; a bet's answer brings the new balance.
class CrashGameService final : public Object {
 public:
  // Of the last GetCrashHistory.
  const CrashGameHistoryResponse& CrashGameHistory() const { return _history; }

  Task<> PlaceBet(CrashGameSession session, BetPlacedPayload bet, CancellationToken token = {});
  // A lost bet has no win, and 0 as the player's multiplier.
  Task<> SettleBet(CrashGameSession session, CashOutPayload settled, CancellationToken token = {});
  Task<> RecordCrashGameHistory(CrashGameSession session, std::vector<float> multipliers, CancellationToken token = {});
  // Never fails: without an answer, the history is empty.
  Task<> GetCrashHistory(int gameId, CancellationToken token = {});
  // The rounds come with a push.
  Task<> GetCrashGameProgress(int gameId);

 private:
  std::string Sign(const std::string& text) const;
  template <class Answer>
  Task<> PublishPlayer(Task<std::shared_ptr<const Answer>> response);

  api::crash_game::ICrashGameApi& _api = Inject<api::crash_game::ICrashGameApi>();
  const app::ApplicationConfigurationStorage& _configuration = Inject<app::ApplicationConfigurationStorage>();
  slots::IPublisher& _publisher = Inject<slots::IPublisher>();
  slots::RoundConfirmation& _confirmation = Inject<slots::RoundConfirmation>();
  CrashGameHistoryResponse _history;
};

// The texts that are signed: keys and values without separators, the keys in alphabetical order.
std::string SignedTextOf(const CrashGameSession& session, const BetPlacedPayload& bet);
std::string SignedTextOf(const CrashGameSession& session, const CashOutPayload& settled);
std::string SignedTextOf(const CrashGameSession& session, const std::vector<float>& multipliers);

// Lower-case hexadecimal digits. The key is Base64 text.
std::string GenerateSignature(const std::string& text, const std::string& signingKey);

}  // namespace qs::crash

/*
 * Builds the text of each signed request, signs it with the configured key and hands the request
 * to the API client. Bets and settlements pass through the round confirmation along with the
 * change of balance they bring, and the player in the answer is then published. The signed text
 * and the request's fields are filled from the same payload in separate places, so a change to one
 * needs the same change to the other. The history is read unsigned and kept here until the next
 * read.
 */
#include "client/features/crash/game/impl/crash_game_service.h"

#include <utility>

#include "api/crash_game/client.h"
#include "api/shared/records.h"
#include "base/exception.h"
#include "base/format.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/core/app/application_configuration_storage.h"
#include "engine/device/base64.h"
#include "engine/device/hashes.h"

namespace qs::crash {
namespace {

using api::shared::IPlayer;

// Token T, game 42 and session S give "api_tokenTgame_id42game_session_idS". Whatever is appended
// must have keys that sort after these.
std::string SessionText(const CrashGameSession& session) {
  return "api_token" + session.ApiToken + "game_id" + std::to_string(session.GameId) + "game_session_id" +
         session.SessionId;
}

// Timestamp 7 and a paid wager of 100 give "token7use_free_spin_itemsfalsewager100". A free game
// keeps its wager here, though it costs the player nothing.
std::string BetText(std::int64_t timestamp, bool isFreeGame, std::int64_t wager) {
  return Format("token{0}use_free_spin_items{1}wager{2}", timestamp, isFreeGame ? "true" : "false", wager);
}

}  // namespace

std::string SignedTextOf(const CrashGameSession& session, const BetPlacedPayload& bet) {
  return SessionText(session) + BetText(bet.Timestamp, bet.IsFreeGame, bet.Wager);
}

// Game, max and user are sorted within "multipliers", which comes before "token" as a whole. The
// format keeps at least one decimal and at most eight: 3.5, 100 and 2 give
// "multipliersgame3.5max100.0user2.0".
std::string SignedTextOf(const CrashGameSession& session, const CashOutPayload& settled) {
  const CrashGameMultiplierPayload& reached = settled.Multiplier;
  return SessionText(session) +
         Format("multipliersgame{0:0.0#######}max{1:0.0#######}user{2:0.0#######}", reached.TargetMultiplier,
                reached.GrandMultiplier, reached.CurrentMultiplier) +
         BetText(settled.Timestamp, settled.UseFreeGame, settled.Wager) + Format("win{0}", settled.WinAmount);
}

// The values follow each other in list order with nothing between them: 1.5 and 2.25 end the text
// as "1.52.25".
std::string SignedTextOf(const CrashGameSession& session, const std::vector<float>& multipliers) {
  std::string text = SessionText(session) + "user_multipliers";
  for (const float each : multipliers) text += Format("{0}", each);
  return text;
}

// The backend reads the key's bytes as text, and so replaces what is no UTF-8.
std::string GenerateSignature(const std::string& text, const std::string& signingKey) {
  // A key that is valid UTF-8 comes through the round trip unchanged; for others, signing with the
  // raw bytes would give a different result. HMAC-SHA256 yields 32 bytes, hence 64 digits.
  return ToHex(HmacSha256(ToUtf8(ToCodePoints(FromBase64(signingKey))), text));
}

std::string CrashGameService::Sign(const std::string& text) const {
  return GenerateSignature(text, _configuration.CrashGameSigningKey);
}

// Serves both kinds of answer, as it needs nothing but their User. If the request fails, co_await
// throws and nothing is published.
template <class Answer>
Task<> CrashGameService::PublishPlayer(Task<std::shared_ptr<const Answer>> response) {
  _publisher.Publish<IPlayer>((co_await response)->User);
}

Task<> CrashGameService::PlaceBet(CrashGameSession session, BetPlacedPayload bet, CancellationToken token) {
  api::crash_game::PlaceBetRequestDataParams request;
  request.ApiToken = session.ApiToken;
  request.GameId = session.GameId;
  request.Wager = bet.Wager;
  request.UseFreeSpinItems = bet.IsFreeGame;
  request.Signature = Sign(SignedTextOf(session, bet));
  request.GameSessionId = session.SessionId;
  request.Token = bet.Timestamp;
  // Second comes what the bet does to the balance: -100 for a paid wager of 100, 0 for a free
  // game.
  co_await _confirmation.Confirm(PublishPlayer(_api.PlaceBet(std::move(request), std::move(token))),
                                 bet.IsFreeGame ? 0 : -bet.Wager);
}

Task<> CrashGameService::SettleBet(CrashGameSession session, CashOutPayload settled, CancellationToken token) {
  auto multipliers = std::make_shared<api::crash_game::Multipliers>();
  // The names change here: current becomes User, target becomes Game, grand becomes Max.
  // SignedTextOf pairs them the same way.
  multipliers->User = settled.Multiplier.CurrentMultiplier;
  multipliers->Game = settled.Multiplier.TargetMultiplier;
  multipliers->Max = settled.Multiplier.GrandMultiplier;
  api::crash_game::SettleBetRequestDataParams request;
  request.ApiToken = session.ApiToken;
  request.GameId = session.GameId;
  request.Wager = settled.Wager;
  request.Win = settled.WinAmount;
  request.Multipliers = std::move(multipliers);
  request.UseFreeSpinItems = settled.UseFreeGame;
  request.Signature = Sign(SignedTextOf(session, settled));
  request.GameSessionId = session.SessionId;
  request.Token = settled.Timestamp;
  // The whole win counts, not the win less the wager, because PlaceBet has already accounted for
  // the wager.
  co_await _confirmation.Confirm(PublishPlayer(_api.SettleBet(std::move(request), std::move(token))),
                                 settled.WinAmount);
}

Task<> CrashGameService::RecordCrashGameHistory(CrashGameSession session, std::vector<float> multipliers,
                                                CancellationToken token) {
  api::crash_game::CrashHistoryRequestDataParams request;
  request.ApiToken = session.ApiToken;
  request.GameId = session.GameId;
  // Must come before the list is moved into the request below, or an empty list would be signed.
  request.Signature = Sign(SignedTextOf(session, multipliers));
  request.GameSessionId = session.SessionId;
  request.UserMultipliers = std::move(multipliers);
  co_await _api.RecordCrashHistory(std::move(request), std::move(token));
}

Task<> CrashGameService::GetCrashHistory(int gameId, CancellationToken token) {
  try {
    const auto response = co_await _api.GetCrashHistory(gameId, std::move(token));
    // Caught just below, so an answer without the list ends like a failed request. An empty list
    // is a valid answer and leaves the flag true.
    if (!response->CrashHistory) throw InvalidOperationException("The answer has no history.");
    _history = {.CouldRetrievePreviousMultipliers = true};
    for (const auto& each : *response->CrashHistory) _history.PreviousMultipliers.push_back(each->Value);
  } catch (...) {
    // Also drops values read before the failure. A cancelled request ends here as well, so the
    // caller sees no exception and has to look at its token itself.
    _history = {};
    Log::Warn(this, "GetCrashHistory failed. Empty Crash Game History will be used.");
  }
}

// Unlike GetCrashHistory, this lets a failure reach the caller.
Task<> CrashGameService::GetCrashGameProgress(int gameId) { return _api.GetProgress(gameId); }

}  // namespace qs::crash

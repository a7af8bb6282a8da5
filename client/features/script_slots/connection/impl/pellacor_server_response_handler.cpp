/*
 * Sorts the server's answers by the name of their API. Each known body is read into its own type
 * and its player published, and then a settled bet or a jackpot win raises an event with the
 * amounts. Answers that aren't JSON or have an unknown name are logged with their secrets masked
 * and go no further.
 */
#include "client/features/script_slots/connection/pellacor_server_response_handler.h"

#include <string>
#include <utility>

#include "api/pellacor/records.h"
#include "api/runtime/reader.h"
#include "api/tolvar/records.h"
#include "client/core/network/secret_mask.h"
#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/slots/player/event_bus.h"
#include "client/features/slots/player/slot_game_logger.h"

namespace qs::script_slots {
namespace {

constexpr const char* kLogTag = "PellacorServerResponseHandler";

}  // namespace

PellacorServerResponseHandler::PellacorServerResponseHandler(std::shared_ptr<IPellacorEvents> events,
                                                             std::shared_ptr<slots::IPublisher> publisher,
                                                             std::shared_ptr<slots::SlotGameLogger> logger)
    : _events(std::move(events)), _publisher(std::move(publisher)), _logger(std::move(logger)) {}

void PellacorServerResponseHandler::Initialise() {
  _events->ServerResponse += {this, &PellacorServerResponseHandler::OnServerResponse};
}

void PellacorServerResponseHandler::OnServerResponse(const ServerResponsePayload& response) {
  Json data;
  try {
    data = Json::Parse(response.Data);
  } catch (const JsonException& failure) {
    _logger->LogFormat(kLogTag, slots::LogLevel::Debug, "OnServerResponse: can't parse json: {0}, exception: {1} ]",
                       network::MaskSecrets(response.Data), failure.Message());
    return;
  }
  // An answer without a body is skipped silently.
  if (!data.Members().contains("body")) return;
  const Json& body = data["body"];

  if (response.Api == "place_bet") {
    Publish<api::tolvar::BetPlacedData>(body);
  } else if (response.Api == "settle_bet" || response.Api == "process_spin") {
    // Both names share one format. The player is published before the event, so listeners to the
    // win find the balance already passed on.
    const auto bet = Publish<api::pellacor::SettleBetDto>(body);
    SettleBetReceived({bet->Wager, bet->Win});
  } else if (response.Api == "feature_win") {
    Publish<api::tolvar::FeatureTotalWinChangedData>(body);
  } else if (response.Api == "jackpot_win") {
    const auto jackpot = Publish<api::pellacor::JackpotWinDto>(body);
    // The coins are optional: without them the player is still published, but there is no win to
    // announce.
    if (jackpot->CollectedCoins) JackpotWinReceived({*jackpot->CollectedCoins});
  } else {
    _logger->LogFormat(kLogTag, slots::LogLevel::Debug, "ParseAndPublishResponse: unhandled response: {0}, api: {1} ]",
                       network::MaskSecrets(body.ToString()), response.Api);
  }
}

// The template can be defined here because it is used in this file alone.
template <class Answer>
std::shared_ptr<const Answer> PellacorServerResponseHandler::Publish(const Json& body) {
  std::shared_ptr<const Answer> answer;
  try {
    answer = api::FromJson<Answer>(body);
    // A null body gives no object. Throwing makes it take the same path as an unreadable one, and
    // keeps a null from the callers.
    if (!answer) throw JsonException("The body is null");
  } catch (const JsonException& failure) {
    _logger->LogFormat(kLogTag, slots::LogLevel::Warning, "{0}: unhandled response: {1}]", "Deserialize",
                       failure.Message());
    // Rethrowing keeps the caller from raising its event. The exception also leaves
    // OnServerResponse, whose own try covers just the parsing.
    throw;
  }
  // The player goes out under the shared interface, so subscribers needn't know which answer it
  // came from.
  _publisher->Publish<api::shared::IPlayer>(answer->User);
  return answer;
}

}  // namespace qs::script_slots

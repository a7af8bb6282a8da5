/*
 * Turns the named JSON messages of a script game into typed events. PellacorEvents hands the
 * platform a callback, which looks the name up in kGameEvents, logs the call with masked secrets
 * and runs the entry's Raise function. That function either raises an event without a payload, or
 * fills one through the ReadEvent overload for its type and raises the event with it. Parsing,
 * reading and the listeners all run inside one try block, so an exception from them ends as a
 * warning in the log and does not reach the caller.
 */
#include "client/features/script_slots/bridge/pellacor_events.h"

#include <algorithm>
#include <exception>
#include <iterator>
#include <string_view>
#include <utility>

#include "base/exception.h"
#include "client/core/network/secret_mask.h"
#include "client/features/script_slots/bridge/pellacor_platform.h"
#include "client/features/slots/player/payload_translators.h"

namespace qs::script_slots {
namespace {

constexpr const char* kEventsTag = "PellacorEvents";

// These throw JsonException for a member that is missing or has the wrong type.

void ReadEvent(const Json& event, BalanceInsufficientPayload& payload) {
  payload = {event["balance"].As<double>(), event["stake"].As<double>()};
}
void ReadEvent(const Json& event, ErrorPayload& payload) {
  payload = {event["code"].As<int>(), event["message"].As<std::string>(), event["fatal"].As<bool>()};
}
void ReadEvent(const Json& event, LoadedPayload& payload) { payload.Success = event["success"].As<bool>(); }
void ReadEvent(const Json& event, LoadingProgressPayload& payload) {
  // Stays in percent: 62.5 is passed on as 62.5, not as 0.625.
  payload.Progress = static_cast<float>(event["percentage"].As<double>());
}
void ReadEvent(const Json& event, NotifyGameRulesActivePayload& payload) {
  payload.IsActive = event["activeState"].As<bool>();
}
void ReadEvent(const Json& event, PlayStartedPayload& payload) {
  payload.IsAutoPlaying = event["autoplayActive"].As<bool>();
}
void ReadEvent(const Json& event, RecoveryEndedPayload& payload) { payload.Success = event["success"].As<bool>(); }
// Read as an integer, since a double would turn a wager such as 9007199254740993 into
// 9007199254740992.
void ReadEvent(const Json& event, RoundStartedPayload& payload) { payload.Wager = event["wager"].As<std::int64_t>(); }
void ReadEvent(const Json& event, StakeChangedPayload& payload) {
  payload.TotalBet = event["value"].As<std::int64_t>();
}

// Only the presence of "body" is checked, so a body of null still counts. Without it the whole
// event is kept for diagnosis: {"api":"settle_bet","data":{}} gives the name "settle_bet
// (malformed)" and the complete text as Data.
void ReadEvent(const Json& event, ServerResponsePayload& payload) {
  const Json& data = event["data"];
  const bool hasBody = data.Members().contains("body");
  payload.Api = event["api"].IsNull() ? "missing" : event["api"].As<std::string>();
  if (!hasBody) payload.Api += " (malformed)";
  payload.Data = (hasBody ? data : event).ToString();
}

// The position in the table is the enum's value, so "NumberPad" at index 4 becomes 4. A name
// inserted out of place would shift all that follow. The comparison is exact: "numberpad" throws,
// and the event is then dropped with a warning.
KeyboardType KeyboardTypeOf(const std::string& name) {
  // In the order of their numbers.
  constexpr std::string_view kNames[] = {
      "Default",      "ASCIICapable", "NumbersAndPunctuation",  "URL",    "NumberPad", "PhonePad",
      "NamePhonePad", "EmailAddress", "NintendoNetworkAccount", "Social", "Search",    "DecimalPad",
      "OneTimeCode"};
  const auto found = std::ranges::find(kNames, name);
  if (found == std::end(kNames)) throw ArgumentException("Cannot parse " + name + " to type: KeyboardType");
  return static_cast<KeyboardType>(found - std::begin(kNames));
}

void ReadEvent(const Json& event, OpenKeyboardPayload& payload) {
  // Only the first entry of the "inputConfig" array is used.
  const Json& config = event["inputConfig"][std::size_t{0}];
  payload = {event["tokenName"].As<std::string>(),
             {.MaxInputLength = config["maxInputLength"].As<int>(),
              .MinInputLength = config["minInputLength"].As<int>(),
              .KeyboardType = KeyboardTypeOf(config["keyboardType"].As<std::string>())}};
}
void ReadEvent(const Json& event, PellacorCancelKeyboardPayload& payload) {
  // The token is optional here, unlike in "openKeyboard"; without it the name stays empty.
  if (!event["tokenName"].IsNull()) payload.TokenName = event["tokenName"].As<std::string>();
}

struct GameEvent {
  std::string_view Name;
  void (*Raise)(const IPellacorEvents& events, const Json& parameters);
};

// Ignores the parameters, but EventCallbackHandler has parsed them by then, so a parsing error
// still keeps the event from being raised.
template <auto kEvent>
void RaisePlainEvent(const IPellacorEvents& events, const Json&) {
  (events.*kEvent)();
}

// An event that nobody listens to may lack its members.
template <auto kEvent>
void RaiseEvent(const IPellacorEvents& events, const Json& parameters) {
  // The payload type is deduced from the event member, so a table entry names only the member and
  // the matching ReadEvent overload follows from it.
  const auto raise = [&]<class Payload>(const Event<const Payload&>& event) {
    if (event.IsEmpty()) return;
    Payload payload;
    // The payload is read completely before the first listener runs, so a bad member means that no
    // listener is called.
    ReadEvent(parameters, payload);
    event(payload);
  };
  raise(events.*kEvent);
}

using E = IPellacorEvents;
// The names are the game's and can differ from the members: "loading" raises LoadingProgress and
// "keyboardCanceled" raises KeyboardCancelled. An event without an entry here is dropped silently.
constexpr GameEvent kGameEvents[] = {
    {"autoPlayToggled", RaisePlainEvent<&E::AutoPlayToggled>},
    {"balanceInsufficient", RaiseEvent<&E::BalanceInsufficient>},
    {"error", RaiseEvent<&E::Error>},
    {"loaded", RaiseEvent<&E::Loaded>},
    {"loading", RaiseEvent<&E::LoadingProgress>},
    {"notifyGameRulesActive", RaiseEvent<&E::NotifyGameRulesActive>},
    {"playEnded", RaisePlainEvent<&E::PlayEnded>},
    {"playStarted", RaiseEvent<&E::PlayStarted>},
    {"roundPresented", RaisePlainEvent<&E::RoundPresented>},
    {"roundStarted", RaiseEvent<&E::RoundStarted>},
    {"stakeChanged", RaiseEvent<&E::StakeChanged>},
    {"requestExitGame", RaisePlainEvent<&E::RequestExitGame>},
    {"connectionDropped", RaisePlainEvent<&E::ConnectionDropped>},
    {"connectionRecovered", RaisePlainEvent<&E::ConnectionRecovered>},
    {"recoveryStarted", RaisePlainEvent<&E::RecoveryStarted>},
    {"recoveryEnded", RaiseEvent<&E::RecoveryEnded>},
    {"serverResponse", RaiseEvent<&E::ServerResponse>},
    {"featureStarted", RaisePlainEvent<&E::PlayFeatureStarted>},
    {"featureEnded", RaisePlainEvent<&E::PlayFeatureEnded>},
    {"openKeyboard", RaiseEvent<&E::OpenKeyboard>},
    {"keyboardCanceled", RaiseEvent<&E::KeyboardCancelled>},
};

class PellacorEvents final : public Object, public IPellacorEvents {
 public:
  PellacorEvents(IPellacorPlatform& platform, std::shared_ptr<slots::SlotGameLogger> logger)
      : _logger(std::move(logger)) {
    // Comes after _logger is set, which the handler needs. The platform is used only here and is
    // not kept.
    platform.SetEventCallback({this, &PellacorEvents::EventCallbackHandler});
  }

  void EventCallbackHandler(const std::string& name, const std::string& parameters) override {
    const auto event = std::ranges::find(kGameEvents, name, &GameEvent::Name);
    if (event == std::end(kGameEvents)) return;
    // Logged before parsing, so that the parameters of an event that fails below are in the log as
    // well.
    _logger->LogFormat(kEventsTag, slots::LogLevel::Debug, "EventCallbackHandler: {0}, {1}", name,
                       network::MaskSecrets(parameters));
    try {
      event->Raise(*this, slots::detail::ParsePayloadObject(parameters));
    } catch (...) {
      _logger->LogFormat(kEventsTag, slots::LogLevel::Warning, "EventCallbackHandler Exception: {0}",
                         MessageOf(std::current_exception()));
    }
  }

  // May be called by a listener while an event is being raised; the events after that one no
  // longer arrive.
  void Dispose() override { Retire(); }

 private:
  const std::shared_ptr<slots::SlotGameLogger> _logger;
};

}  // namespace

std::shared_ptr<IPellacorEvents> MakePellacorEvents(IPellacorPlatform& platform,
                                                    std::shared_ptr<slots::SlotGameLogger> logger) {
  return Make<PellacorEvents>(platform, std::move(logger));
}

}  // namespace qs::script_slots

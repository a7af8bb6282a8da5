/*
 * Rewrites the client's commands into calls that a script game takes, and a game's events into
 * payloads that the client reads. An outbound command first gets its game name from
 * TranslateCommand; GetOutboundPayload then checks the parameters for that translated name and
 * renders them as script arguments, or fills Error. GetPayload works in the other direction.
 * Nothing is kept between calls apart from constant name tables.
 */
#include "client/features/script_rendering/bridge/impl/communication_wrapper.h"

#include <set>
#include <vector>

#include "base/format.h"
#include "base/text.h"
#include "client/features/script_rendering/bridge/impl/page_scripts.h"
#include "client/features/script_rendering/frames/json_nodes.h"

namespace qs::script_rendering {
namespace {

using Arguments = CommunicationWrapper::Arguments;

// Malformed text gives the same result as the text null, so GetOutboundPayload needs just one
// check to refuse both.
Json ParseOrNull(const std::string& text) {
  try {
    return Json::Parse(text);
  } catch (const JsonException&) {
    return {};
  }
}

Arguments Invalid(const std::string& kind, const std::string& command) {
  return {.Error = "invalid input (" + kind + ") to " + command};
}

Arguments PayloadData(const Json& payload) {
  const Json& data = payload["payloadData"];
  // A missing or empty value reaches the script as undefined; other data goes in as its JSON text,
  // after the quoted type.
  const bool isEmpty = data.IsNull() || (data.IsText() && TextOf(data).empty());
  return {page_scripts::Quote(TextOf(payload["type"])) + ", " + (isEmpty ? "undefined" : data.ToString())};
}

Arguments JackpotLevels(const std::string& command, const Json& payload) {
  std::vector<std::string> lists;
  // The order of the names is the order of the script arguments, so lists of 1 and 2, 3, and 4
  // give [1,2], [3], [4].
  for (const char* name : {"jackpotLevels", "tickerLevels", "tickingIntervals"}) {
    if (payload[name].IsNull()) return {.Error = "invalid input to " + command};
    std::vector<std::string> numbers;
    for (const std::int64_t each : ToLongArray(payload[name])) numbers.push_back(std::to_string(each));
    lists.push_back("[" + Join(numbers, ",") + "]");
  }
  return {Join(lists, ", ")};
}

Arguments BetLevels(const std::string& command, const Json& payload) {
  if (payload.Items().size() != 3) return Invalid("requires 3 integer values", command);
  return {Format("{0},{1},{2}", IntegerOf(payload[0]), IntegerOf(payload[1]), IntegerOf(payload[2]))};
}

}  // namespace

std::string CommunicationWrapper::TranslateCommand(const std::string& command) {
  static const std::set<std::string> ignored = {"clearRecoveryData", "moveTouch", "startTouch", "endTouch"};
  // An empty name tells the caller to drop the command without treating it as a failure.
  if (ignored.contains(command)) return {};
  if (command == "setBalance") return "updateBalance";
  if (command == "sendKeyboardTextString" || command == "keyboardInputCancel") return "setKeyboard";
  return command;
}

Arguments CommunicationWrapper::GetOutboundPayload(const std::string& command, const std::string& parameters) {
  static const std::set<std::string> plain = {"incrementBet",     "decrementBet", "reconnectSocket",
                                              "disconnectSocket", "spin",         "maxBet"};
  static const std::set<std::string> numbers = {"setBet", "trigger", "updateMinBetLevel", "updateMaxBetLevel"};
  static const std::set<std::string> flags = {"setPaused", "setEnabled", "setMuted", "triggerAutoPlay"};

  const Arguments unknown = {.Error = "unknown command: " + command};
  if (parameters.empty()) return plain.contains(command) ? Arguments() : unknown;

  const Json payload = ParseOrNull(parameters);
  if (payload.IsNull()) return {.Error = "cannot parse payload for " + command};
  if (command == "setPayloadData") return PayloadData(payload);
  if (command == "updateJackpotLevels") return JackpotLevels(command, payload);
  if (command == "setKeyboard") return {page_scripts::Quote(TextOf(payload["value"]))};
  // The commands above read named members of an object. Those below take their values by position,
  // so anything but an array is refused here.
  if (!payload.IsArray()) return {.Error = "cannot parse payload for " + command};

  const bool hasValue = !payload.Items().empty();
  const Json& value = payload[0];
  if (command == "updateBalance") {
    if (!hasValue || IntegerOf(value) < 0) return Invalid("uint64", command);
    return {std::to_string(IntegerOf(value))};
  }
  if (numbers.contains(command)) {
    if (!hasValue) return Invalid("uint64", command);
    return {std::to_string(IntegerOf(value))};
  }
  if (flags.contains(command)) {
    const std::string flag = TextOf(value);
    if (flag != "true" && flag != "false") return Invalid("bool", command);
    // A flag is sent as a number, so ["true"] becomes 1.
    return {flag == "true" ? "1" : "0"};
  }
  if (command == "setVolume") {
    if (!hasValue || NumberOf(value) < 0) return Invalid("positive float", command);
    return {Format("{0}", NumberOf(value))};
  }
  if (command == "updateBetLevels") return BetLevels(command, payload);
  return unknown;
}

Json CommunicationWrapper::GetPayload(const std::string& event, const Json& payload) {
  // A null payload goes on, because some events get members added even when the game sent none.
  if (!payload.IsNull() && !payload.IsObject()) return payload;
  JsonObject members = payload.Members();
  if (event == "stakeChanged") {
    // Reads the stake from payload because erase has just removed it from members: {"stake":5}
    // becomes {"value":5}. A value sent without a stake is kept.
    if (members.erase("stake") || !members.contains("value")) members["value"] = IntegerOf(payload["stake"]);
  } else if (event == "roundStarted" || event == "roundEnded") {
    // These belong to the rounds of native games.
    members["token"] = 0;
    members["tolvar_session_id"] = "";
    members["signature"] = "";
  } else if (event == "playStarted") {
    // insert keeps a value that the game sent and adds false only where there is none, unlike the
    // assignments above, which overwrite.
    members.insert({"autoplayActive", false});
  }
  return members;
}

}  // namespace qs::script_rendering

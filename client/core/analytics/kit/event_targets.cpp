/*
 * Renders an event as readable text, hands it to the Write of the subclass and returns a promise
 * that has already succeeded.
 */
#include "client/core/analytics/kit/event_targets.h"

#include <iostream>

#include "base/format.h"
#include "base/log/kit_log.h"

namespace qs::kit {
namespace {

std::string TextOf(const Json& value) {
  if (value.IsNull()) return {};
  if (value.GetKind() == Json::Kind::Bool) return FormatValue(value.As<bool>()).ToString();
  return value.Or(value.ToString());
}

}  // namespace

std::shared_ptr<IPromise<>> StringEventTarget::SendEvent(const JsonObject& eventPayload, const EventChannel& channel) {
  std::string text = "[" + channel.value_or("null") + "] event: {\n";
  for (const auto& [key, value] : eventPayload) text += "  " + key + ": " + TextOf(value) + "\n";
  Write(text + "}\n");

  const auto sent = Make<Promise<>>();
  sent->Dispatch();
  return sent;
}

void ConsoleEventTarget::Write(const std::string& text) { std::cout << text << std::flush; }
// The text contains braces, so it goes in as an argument and not as the format string, where they
// could be taken for placeholders.
void LogEventTarget::Write(const std::string& text) { Log::Info("{0}", text); }

}  // namespace qs::kit

/*
 * Translates between simple values and JSON text. Outgoing values are wrapped in an array of one
 * element, while replies must be objects, with a boolean answer under "r".
 */
#include "client/features/slots/player/payload_translators.h"

namespace qs::slots {
namespace {

// For example, true becomes [true] and 5 becomes [5].
std::string ArrayOfOne(Json value) { return Json(JsonArray{std::move(value)}).ToString(); }

Json RequireObject(Json json) {
  if (!json.IsObject()) throw JsonException(std::string("Expected an object, but found ") + NameOf(json.GetKind()));
  return json;
}

}  // namespace

std::string SimplePayloadTranslators::ToJson(bool value) { return ArrayOfOne(value); }
std::string SimplePayloadTranslators::ToJson(std::int64_t value) { return ArrayOfOne(value); }
std::string SimplePayloadTranslators::ToJson(std::int32_t value) { return ArrayOfOne(value); }

// Json would widen the float, and write 0.1f with 17 digits.
std::string SimplePayloadTranslators::ToJson(float value) {
  JsonWriter writer;
  writer.OpenArray();
  writer.Real(value);
  writer.CloseArray();
  return writer.Take();
}

bool SimplePayloadTranslators::FromJsonToBool(std::string_view raw) {
  // An empty reply is treated like a JSON null and means false, before the check for an object
  // could throw.
  const Json reply = raw.empty() ? Json() : Json::Parse(raw);
  if (reply.IsNull()) return false;
  const Json answer = RequireObject(reply)["r"];
  // The comparison is exact, so the text "True" gives false.
  if (answer.IsText()) return answer.As<std::string>() == "true";
  return !answer.IsNull() && answer.As<bool>();
}

// Here a JSON null is an error, unlike in FromJsonToBool.
Json detail::ParsePayloadObject(std::string_view json) { return RequireObject(Json::Parse(json)); }

}  // namespace qs::slots

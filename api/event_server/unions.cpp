/*
 * Reads and writes values whose JSON kind decides which member of a record is filled. The readers
 * look at the kind of the JSON value and set the matching member, and the writers emit the first
 * member that is set. A value of a kind that fits no member raises a JsonException, as does
 * writing a record with nothing set.
 */
#include <algorithm>
#include <string>

#include "api/event_server/records.h"
#include "api/runtime/reader.h"
#include "api/runtime/writer.h"
#include "base/parse_number.h"

// The members that the event server fills with values of different kinds.
namespace qs::api::event_server {
namespace {

// Looks at the digits as they were written, not at the number's value: 5 is accepted, but 5.0 and
// 5e0 are refused although they are whole.
std::int64_t ReadWhole(const Json& json, const char* type) {
  if (!json.IsNumber() || json.NumberDigits().find_first_of(".eE") != std::string_view::npos) {
    throw JsonException(std::string("Cannot unmarshal type ") + type);
  }
  return *FromJson<std::int64_t>(json);
}

// Unlike elsewhere, the currency's case matters.
void CheckCurrency(const Json& json) {
  // The JSON value is compared with the exact wire text of each enum member. Null passes.
  const auto& known = EnumTypeOf<PriceCurrency>().Members;
  const bool isKnown = std::ranges::any_of(known, [&](const auto& each) { return json == Json(each.WireText); });
  if (!isKnown && !json.IsNull()) throw JsonException("Cannot unmarshal type PriceCurrency");
}

// Goes through text: the value is written by the general writer and parsed again, because the
// callers must return a Json.
template <class T>
Json Written(const T& value) {
  return Json::Parse(Write(value));
}

}  // namespace

void ReadByHand(const Json& json, ActionRewardKey& key) {
  key.Text = *FromJson<std::string>(json);
  key.Number = TryParseNumber<std::int64_t>(key.Text);
  // Text is rebuilt from the number so that the two agree. A key that isn't a number keeps its
  // text and leaves Number empty.
  if (key.Number) key.Text = std::to_string(*key.Number);
}

Json WriteByHand(const ActionRewardKey& key) { return key.Text; }

void ReadByHand(const Json& json, ItemValue& value) {
  if (json.IsObject()) {
    value.Booster = FromJson<BoosterValue>(json);
  } else if (json.IsArray()) {
    // This check runs before the list is converted, so an unknown currency throws before Elements
    // is set.
    for (const Json& each : json.Items()) CheckCurrency(each["type"]);
    value.Elements = *FromJson<std::vector<std::shared_ptr<const ValueElement>>>(json);
  } else {
    // Null and strings also end up here, and ReadWhole rejects them.
    value.Integer = ReadWhole(json, "ItemValue");
  }
}

Json WriteByHand(const ItemValue& value) {
  if (value.Integer) return *value.Integer;
  if (value.Elements) return Written(*value.Elements);
  if (value.Booster) return Written(value.Booster);
  throw JsonException("Cannot marshal type ItemValue");
}

void ReadByHand(const Json& json, ElementValue& value) {
  if (json.IsObject()) {
    value.Collectible = FromJson<RewardCollectibleValue>(json);
  } else {
    value.Integer = ReadWhole(json, "ValueValueUnion");
  }
}

Json WriteByHand(const ElementValue& value) {
  if (value.Integer) return *value.Integer;
  if (value.Collectible) return Written(value.Collectible);
  throw JsonException("Cannot marshal type ValueValueUnion");
}

}  // namespace qs::api::event_server

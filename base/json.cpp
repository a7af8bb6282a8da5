#include "base/json.h"

#include <algorithm>
#include <charconv>
#include <limits>
#include <ostream>

#include "base/json_reader.h"
#include "base/json_writer.h"

namespace qs {
namespace {

const Json kNull;

}  // namespace

Json::Json(double value) {
  JsonWriter writer;
  writer.Real(value);
  std::string digits = writer.Take();
  if (digits != "null") _value = Digits{std::move(digits)};
}

Json::Json(JsonArray items) : _value(std::make_shared<const JsonArray>(std::move(items))) {}
Json::Json(JsonObject members) : _value(std::make_shared<const JsonObject>(std::move(members))) {}

Json Json::FromDigits(std::string digits) {
  JsonReader reader(digits);
  reader.ReadNumber();
  reader.End();
  Json number;
  number._value = Digits{std::move(digits)};
  return number;
}

Json Json::Parse(std::string_view text) {
  JsonReader reader(text);
  Json value = Read(reader);
  reader.End();
  return value;
}

Json Json::Read(JsonReader& reader) {
  switch (reader.Peek()) {
    case Kind::Null:
      reader.ReadNull();
      return nullptr;
    case Kind::Bool:
      return reader.ReadBool();
    case Kind::Text:
      return reader.ReadText();
    case Kind::Number: {
      Json number;
      number._value = Digits{std::string(reader.ReadNumber())};
      return number;
    }
    case Kind::Array: {
      JsonArray items;
      if (reader.OpenArray()) {
        do items.push_back(Read(reader));
        while (reader.MoreItems());
      }
      return items;
    }
    case Kind::Object: {
      JsonObject members;
      if (reader.OpenObject()) {
        do {
          std::string name(reader.ReadName());
          members.insert_or_assign(std::move(name), Read(reader));
        } while (reader.MoreMembers());
      }
      return members;
    }
  }
  return nullptr;
}

const Json& Json::operator[](std::string_view name) const& {
  const JsonObject& members = Members();
  const auto found = members.find(name);
  return found != members.end() ? found->second : kNull;
}

const Json& Json::operator[](std::size_t index) const& {
  const JsonArray& items = Items();
  return index < items.size() ? items[index] : kNull;
}

const JsonArray& Json::Items() const& {
  static const JsonArray kNone;
  return IsArray() ? *std::get<std::shared_ptr<const JsonArray>>(_value) : kNone;
}

const JsonObject& Json::Members() const& {
  static const JsonObject kNone;
  return IsObject() ? *std::get<std::shared_ptr<const JsonObject>>(_value) : kNone;
}

std::string_view Json::NumberDigits() const {
  const auto* digits = std::get_if<Digits>(&_value);
  return digits ? std::string_view(digits->Text) : std::string_view();
}

JsonArray Json::Items() && { return std::as_const(*this).Items(); }
JsonObject Json::Members() && { return std::as_const(*this).Members(); }

bool Json::Get(bool& value) const {
  if (GetKind() != Kind::Bool) return false;
  value = std::get<bool>(_value);
  return true;
}

bool Json::Get(int& value) const {
  std::int64_t wide = 0;
  if (!Get(wide) || wide < std::numeric_limits<int>::min() || wide > std::numeric_limits<int>::max()) return false;
  value = static_cast<int>(wide);
  return true;
}

bool Json::Get(std::int64_t& value) const {
  const std::string_view digits = NumberDigits();
  std::int64_t whole = 0;
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), whole);
  if (error != std::errc() || end != digits.data() + digits.size()) return false;
  value = whole;
  return true;
}

bool Json::Get(double& value) const {
  const std::string_view digits = NumberDigits();
  double real = 0;
  if (std::from_chars(digits.data(), digits.data() + digits.size(), real).ec != std::errc()) return false;
  value = real;
  return true;
}

bool Json::Get(std::string& value) const {
  if (!IsText()) return false;
  value = std::get<std::string>(_value);
  return true;
}

void Json::FailAs(TypeKey wanted) const {
  const std::string name = wanted == TypeKey::Of<std::string>() ? "a text" : wanted.Name();
  throw JsonException("Expected " + name + ", found " + NameOf(GetKind()) + ".");
}

std::string Json::ToString() const {
  JsonWriter writer;
  Write(writer);
  return writer.Take();
}

void Json::Write(JsonWriter& writer) const {
  switch (GetKind()) {
    case Kind::Null:
      return writer.Null();
    case Kind::Bool:
      return writer.Bool(std::get<bool>(_value));
    case Kind::Number:
      return writer.Number(NumberDigits());
    case Kind::Text:
      return writer.Text(std::get<std::string>(_value));
    case Kind::Array:
      writer.OpenArray();
      for (const Json& item : Items()) item.Write(writer);
      return writer.CloseArray();
    case Kind::Object:
      writer.OpenObject();
      for (const auto& [name, value] : Members()) {
        writer.Name(name);
        value.Write(writer);
      }
      return writer.CloseObject();
  }
}

bool operator==(const Json& a, const Json& b) {
  if (a.GetKind() != b.GetKind()) return false;
  switch (a.GetKind()) {
    case Json::Kind::Array:
      return a.Items() == b.Items();
    case Json::Kind::Object:
      return a.Members().size() == b.Members().size() && std::ranges::all_of(a.Members(), [&](const auto& member) {
               const auto found = b.Members().find(member.first);
               return found != b.Members().end() && found->second == member.second;
             });
    default:
      return a._value == b._value;
  }
}

std::ostream& operator<<(std::ostream& out, const Json& json) { return out << json.ToString(); }

const char* NameOf(Json::Kind kind) {
  switch (kind) {
    case Json::Kind::Null:
      return "null";
    case Json::Kind::Bool:
      return "a bool";
    case Json::Kind::Number:
      return "a number";
    case Json::Kind::Text:
      return "a text";
    case Json::Kind::Array:
      return "an array";
    case Json::Kind::Object:
      return "an object";
  }
  return "";
}

}  // namespace qs

#include "api/runtime/reader.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>

#include "base/text.h"

namespace qs::api {
namespace {

// Finds a member by its exact name, or else ignoring case. An exact match sets `following` to the members after it.
const Member* FindMember(const RecordType& type, std::string_view name, std::span<const Member>& following) {
  const Member* similar = nullptr;
  for (const RecordType* level = &type; level; level = level->Base ? &level->Base() : nullptr) {
    for (const Member& member : level->Members) {
      if (member.WireName.size() != name.size()) continue;
      if (member.WireName == name) {
        following = level->Members.subspan(&member - level->Members.data() + 1);
        return &member;
      }
      if (!similar && EqualsIgnoreCase(member.WireName, name)) similar = &member;
    }
  }
  return similar;
}

template <class T>
std::errc ParseWhole(std::string_view digits, T& value) {
  if (digits.starts_with('+')) digits.remove_prefix(1);
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
  return end == digits.data() + digits.size() ? error : std::errc::invalid_argument;
}

bool IsWhole(std::string_view digits) {
  if (digits.starts_with('-') || digits.starts_with('+')) digits.remove_prefix(1);
  return !digits.empty() && digits.find_first_not_of("0123456789") == std::string_view::npos;
}

// Requires a digit near the start, because std::from_chars would also accept "nan" and "infinity".
bool LooksLikeNumber(std::string_view text) {
  const auto first = text.find_first_not_of("+-.");
  return first != std::string_view::npos && first < 3 && text[first] >= '0' && text[first] <= '9';
}

}  // namespace

const EnumMember* EnumType::Find(int number) const {
  const auto found = std::ranges::find(Members, number, &EnumMember::Number);
  return found != Members.end() ? &*found : nullptr;
}

const EnumMember* EnumType::Find(std::string_view text) const {
  if (text.empty()) return nullptr;
  const EnumMember* similar = nullptr;
  for (const EnumMember& each : Members) {
    if (each.WireText == text) return &each;
    if (!similar && EqualsIgnoreCase(each.WireText, text)) similar = &each;
  }
  if (similar) return similar;
  const auto named =
      std::ranges::find_if(Members, [&](const auto& each) { return EqualsIgnoreCase(each.CodeName, text); });
  return named != Members.end() ? &*named : nullptr;
}

std::optional<int> EnumType::Parse(std::string_view text) const {
  int number = 0;
  if (const EnumMember* member = Find(text)) return member->Number;
  if (ParseWhole(Trim(text), number) == std::errc()) return number;
  if (text.find(',') == std::string_view::npos) return std::nullopt;
  // Comma-separated names are combined as flags.
  for (const std::string& part : Split(text, ',')) {
    const EnumMember* flag = Find(Trim(part));
    if (!flag) return std::nullopt;
    number |= flag->Number;
  }
  return number;
}

void Reader::Read(std::string& value) {
  // Some backends send ids as strings, others as numbers.
  if (_json.Peek() == Json::Kind::Number) {
    value = _json.ReadNumber();
  } else {
    Expect(Json::Kind::Text);
    value = _json.ReadText();
  }
}

void Reader::Read(bool& value) {
  Expect(Json::Kind::Bool);
  value = _json.ReadBool();
}

void Reader::Read(int& value) {
  const std::string_view digits = ReadDigits();
  const std::errc error = ParseWhole(digits, value);
  if (error == std::errc::result_out_of_range) Fail("A number is out of range");
  if (error != std::errc()) Fail("Expected a whole number");
}

void Reader::Read(std::int64_t& value) {
  const Json::Kind kind = _json.Peek();
  if (kind == Json::Kind::Text) {
    value = ReadWholeText();
    return;
  }
  if (kind != Json::Kind::Number) {
    const std::string found = kind == Json::Kind::Bool ? (_json.ReadBool() ? "True" : "False") : "";
    throw JsonException("Unexpected token or value when parsing long: " + found + " of type " +
                        (found.empty() ? "" : "bool") + ".");
  }
  const std::string_view digits = _json.ReadNumber();
  if (IsWhole(digits)) {
    if (ParseWhole(digits, value) == std::errc()) return;
    if (digits.starts_with('-')) Fail("A number is out of range");
    value = std::numeric_limits<std::int64_t>::max();
    return;
  }
  constexpr double kEnd = 9223372036854775808.0;
  const double nearest = std::nearbyint(std::strtod(std::string(digits).c_str(), nullptr));
  if (!(nearest >= -kEnd && nearest < kEnd)) Fail("A number is out of range");
  value = static_cast<std::int64_t>(nearest);
}

// Reads an integer from a string, dropping any fraction. Unlike a JSON number, the value is never clamped.
std::int64_t Reader::ReadWholeText() {
  const std::string text(Trim(_json.ReadText()));
  std::string whole = text;
  if (const auto point = text.find('.'); point != std::string::npos) {
    const auto fraction = std::string_view(text).substr(point + 1);
    const bool hasDigits = fraction.find_first_not_of("0123456789") == std::string_view::npos && text.size() > 1;
    whole = hasDigits ? text.substr(0, point) : "";
    if (hasDigits && (whole.empty() || whole == "-" || whole == "+")) whole += '0';
  }
  std::erase(whole, ',');
  std::int64_t value = 0;
  if (!IsWhole(whole)) {
    throw JsonException("Unexpected token or value when parsing long: " + text + " of type text.");
  }
  if (ParseWhole(whole, value) != std::errc()) Fail("A number is out of range");
  return value;
}

void Reader::Read(float& value) { ReadReal(value); }
void Reader::Read(double& value) { ReadReal(value); }

template <class T>
void Reader::ReadReal(T& value) {
  const std::string_view digits = ReadDigits();
  if (!LooksLikeNumber(digits)) Fail("Expected a number");
  const std::errc error = ParseWhole(digits, value);
  if (error == std::errc()) return;
  if (error != std::errc::result_out_of_range) Fail("Expected a number");
  const double wide = std::strtod(std::string(digits).c_str(), nullptr);
  if (std::abs(wide) > std::numeric_limits<T>::max()) Fail("A number is out of range");
  value = static_cast<T>(wide);
}

void Reader::Read(Decimal& value) {
  const std::string_view digits = ReadDigits();
  try {
    value = Decimal::Parse(digits);
  } catch (const Exception& failure) {
    Fail(failure.Message());
  }
}

void Reader::Read(DateTime& value) {
  const bool isText = _json.Peek() == Json::Kind::Text;
  if (!isText) Expect(Json::Kind::Number);
  const std::string_view text = isText ? Trim(_json.ReadText()) : _json.ReadNumber();
  std::int64_t seconds = 0;
  const bool isUnix = ParseWhole(text, seconds) == std::errc();
  if (!isUnix && !isText) Fail("Expected whole seconds");
  if (isUnix && seconds < 0) {
    throw JsonException(
        "Cannot convert value that is before Unix epoch of 00:00:00 UTC on 1 January 1970 to DateTime.");
  }
  try {
    value = isUnix ? DateTime::FromUnixSeconds(seconds) : DateTime::ParseIso(text);
  } catch (const Exception& failure) {
    Fail(failure.Message());
  }
}

std::string_view Reader::ReadDigits() {
  const Json::Kind kind = _json.Peek();
  if (kind == Json::Kind::Text) return Trim(_json.ReadText());
  Expect(Json::Kind::Number);
  return _json.ReadNumber();
}

std::optional<int> Reader::FindEnum(const EnumType& type) {
  const Json::Kind kind = _json.Peek();
  std::optional<int> number;
  if (kind == Json::Kind::Text) {
    number = type.Parse(_json.ReadText());
  } else if (kind == Json::Kind::Number) {
    int value = 0;
    if (ParseWhole(_json.ReadNumber(), value) == std::errc()) number = value;
  } else {
    _json.Skip();
  }
  if (!number && _options.KnownTextsOnly) Fail("Expected a " + std::string(type.Name));
  return number;
}

int Reader::ReadEnum(const EnumType& type) {
  if (const std::optional<int> number = FindEnum(type)) return *number;
  for (const EnumMember& each : type.Members) {
    if (EqualsIgnoreCase(each.CodeName, "Unknown")) return each.Number;
  }
  Fail("Expected a " + std::string(type.Name));
}

std::shared_ptr<void> Reader::ReadRecord(const RecordType& declared) {
  if (declared.ReadByHand) {
    std::shared_ptr<void> record = declared.Make();
    declared.ReadByHand(Json::Read(_json), record.get());
    return record;
  }
  Expect(Json::Kind::Object);
  if (declared.Payload) return ReadWithPayload(declared);

  const RecordType* type = &declared;
  if (declared.Family) {
    const std::optional<std::string> text = LookUpText(declared.Family->Discriminator);
    const auto kind =
        std::ranges::find_if(declared.Family->Kinds, [&](const auto& each) { return each.WireText == text; });
    if (kind != declared.Family->Kinds.end()) type = &kind->Record();
  }
  std::shared_ptr<void> record = type->Make();
  ReadMembers(*type, record.get(), false);
  return record;
}

std::shared_ptr<void> Reader::ReadWithPayload(const RecordType& type) {
  const Payload& payload = *type.Payload;
  const std::string text = LookUpText(payload.Discriminator).value_or("");
  const auto kind = std::ranges::find(payload.Kinds, text, &Payload::Kind::WireText);
  if (kind == payload.Kinds.end()) throw JsonException("Unknown discriminator value: " + text);

  const JsonReader::Place begin = _json.GetPlace();
  if (!payload.Member.empty() && !GoToMember(payload.Member)) Fail("Missing " + std::string(payload.Member));
  std::shared_ptr<void> record = kind->Read(*this);
  _json.GoTo(begin);
  ReadMembers(type, record.get(), true);
  return record;
}

void Reader::ReadMembers(const RecordType& type, void* record, bool hasPayload) {
  Path path{_path, {}};
  _path = &path;
  std::span<const Member> following = type.Members;
  std::vector<const Member*> seen;
  if (_json.OpenObject()) {
    do {
      std::string_view name;
      const Member* member = TakeMember(type, following, name);
      if (!member || member->Flags & Member::kRest) {
        ReadUnnamed(type, record, name);
        continue;
      }
      path.Name = member->WireName;
      if (member->Flags & Member::kRequired) seen.push_back(member);
      if (hasPayload && member->WireName == type.Payload->Member) {
        _json.Skip();
      } else if (!TakeNull()) {
        member->Type->Read(*this, member->In(record));
      } else if (member->Flags & Member::kNotNull) {
        throw JsonException(std::string(member->WireName) + " is a required property for " + std::string(type.Name) +
                            " and cannot be null");
      }
    } while (_json.MoreMembers());
  }
  _path = path.Outer;

  for (const RecordType* level = &type; level; level = level->Base ? &level->Base() : nullptr) {
    if (!(level->MemberFlags & Member::kRequired)) continue;
    for (const Member& member : level->Members) {
      if (member.Flags & Member::kRequired && std::ranges::find(seen, &member) == seen.end()) {
        Fail("Missing " + std::string(member.WireName));
      }
    }
  }
}

const Member* Reader::TakeMember(const RecordType& type, std::span<const Member>& following, std::string_view& name) {
  if (!following.empty() && _json.TakeName(following.front().WireName)) {
    const Member* next = &following.front();
    following = following.subspan(1);
    return next;
  }
  name = _json.ReadName();
  return FindMember(type, name, following);
}

void Reader::ReadUnnamed(const RecordType& type, void* record, std::string_view name) {
  if (!(type.MemberFlags & Member::kRest)) return _json.Skip();
  const auto rest = std::ranges::find_if(type.Members, [](const Member& each) { return each.Flags & Member::kRest; });
  rest->Type->ReadEntry(*this, rest->In(record), name);
}

bool Reader::GoToMember(std::string_view name) {
  std::optional<JsonReader::Place> similar;
  if (_json.OpenObject()) {
    do {
      const std::string_view found = _json.ReadName();
      if (found == name) return true;
      if (!similar && EqualsIgnoreCase(found, name)) similar = _json.GetPlace();
      _json.Skip();
    } while (_json.MoreMembers());
  }
  if (similar) _json.GoTo(*similar);
  return similar.has_value();
}

std::optional<std::string> Reader::LookUpText(std::string_view member) {
  const JsonReader::Place begin = _json.GetPlace();
  std::optional<std::string> text;
  if (GoToMember(member)) {
    const Json::Kind kind = _json.Peek();
    if (kind == Json::Kind::Text) text = _json.ReadText();
    if (kind == Json::Kind::Number) text = _json.ReadNumber();
  }
  _json.GoTo(begin);
  return text;
}

void Reader::Expect(Json::Kind kind) {
  const Json::Kind found = _json.Peek();
  if (found != kind) Fail(std::string("Expected ") + NameOf(kind) + ", found " + NameOf(found));
}

void Reader::Fail(const std::string& message) const {
  std::string place;
  for (const Path* each = _path; each; each = each->Outer) {
    place = std::string(each->Name) + (place.empty() ? "" : "." + place);
  }
  _json.Fail(message + (place.empty() ? "" : " for " + place));
}

}  // namespace qs::api

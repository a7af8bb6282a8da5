#include "base/json_reader.h"

#include <algorithm>
#include <bit>
#include <cstdint>
#include <cstring>

namespace qs {
namespace {

constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
constexpr std::string_view kReplacement = "\xEF\xBF\xBD";

constexpr std::uint64_t kOnes = 0x0101010101010101;
constexpr std::uint64_t kHighBits = 0x8080808080808080;
static_assert(std::endian::native == std::endian::little, "the lowest byte of a word must be its first character");

// Sets the high bit of each byte that equals the character. Only the lowest set bit is reliable.
constexpr std::uint64_t Matches(std::uint64_t word, unsigned char character) {
  const std::uint64_t difference = word ^ (kOnes * character);
  return (difference - kOnes) & ~difference & kHighBits;
}

// Returns the position of the next quote or backslash, or the end of the text.
const char* EndOfRun(const char* at, const char* end, bool& isAscii) {
  std::uint64_t seen = 0;
  while (end - at >= 8) {
    std::uint64_t word;
    std::memcpy(&word, at, sizeof(word));
    const std::uint64_t special = Matches(word, '"') | Matches(word, '\\');
    if (special) {
      const int plain = std::countr_zero(special) / 8;
      seen |= plain ? word << (64 - 8 * plain) : 0;
      isAscii &= (seen & kHighBits) == 0;
      return at + plain;
    }
    seen |= word;
    at += 8;
  }
  for (; at != end && *at != '"' && *at != '\\'; ++at) seen |= static_cast<unsigned char>(*at);
  isAscii &= (seen & kHighBits) == 0;
  return at;
}

// Returns the length of the character at this position, or 0 if the bytes are not valid UTF-8.
int CharacterLength(const char* at, const char* end) {
  const auto byte = [&](int i) { return at + i < end ? static_cast<unsigned char>(at[i]) : 0; };
  const auto follows = [&](int i) { return (byte(i) & 0xC0) == 0x80; };
  const int first = byte(0), second = byte(1);
  if (first < 0x80) return 1;
  if (first >= 0xC2 && first <= 0xDF) return follows(1) ? 2 : 0;
  if (first >= 0xE0 && first <= 0xEF) {
    const bool isOverlong = first == 0xE0 && second < 0xA0;
    const bool isSurrogate = first == 0xED && second >= 0xA0;
    return follows(1) && follows(2) && !isOverlong && !isSurrogate ? 3 : 0;
  }
  if (first >= 0xF0 && first <= 0xF4) {
    const bool isOverlong = first == 0xF0 && second < 0x90;
    const bool isBeyond = first == 0xF4 && second >= 0x90;
    return follows(1) && follows(2) && follows(3) && !isOverlong && !isBeyond ? 4 : 0;
  }
  return 0;
}

bool IsUtf8(std::string_view text) {
  const char* end = text.data() + text.size();
  for (const char* at = text.data(); at != end;) {
    const int length = CharacterLength(at, end);
    if (length == 0) return false;
    at += length;
  }
  return true;
}

// Replaces invalid bytes, so that the rest of the client gets valid UTF-8 whatever a server sends.
std::string Repaired(std::string_view text) {
  std::string repaired;
  const char* end = text.data() + text.size();
  for (const char* at = text.data(); at != end;) {
    const int length = CharacterLength(at, end);
    repaired += length == 0 ? kReplacement : std::string_view(at, length);
    at += std::max(length, 1);
  }
  return repaired;
}

void AppendUtf8(std::string& text, int code) {
  if (code < 0x80) {
    text += static_cast<char>(code);
  } else if (code < 0x800) {
    text += static_cast<char>(0xC0 | code >> 6);
    text += static_cast<char>(0x80 | (code & 0x3F));
  } else if (code < 0x10000) {
    text += static_cast<char>(0xE0 | code >> 12);
    text += static_cast<char>(0x80 | (code >> 6 & 0x3F));
    text += static_cast<char>(0x80 | (code & 0x3F));
  } else {
    text += static_cast<char>(0xF0 | code >> 18);
    text += static_cast<char>(0x80 | (code >> 12 & 0x3F));
    text += static_cast<char>(0x80 | (code >> 6 & 0x3F));
    text += static_cast<char>(0x80 | (code & 0x3F));
  }
}

bool IsDigit(char character) { return character >= '0' && character <= '9'; }

}  // namespace

JsonReader::JsonReader(std::string_view text) : _at(text.data()), _end(text.data() + text.size()), _begin(_at) {
  if (text.starts_with(kByteOrderMark)) _at += kByteOrderMark.size();
}

void JsonReader::ReadWord(std::string_view word) {
  if (!std::string_view(_at, _end - _at).starts_with(word)) Fail("Expected a value");
  _at += word.size();
}

void JsonReader::ReadNull() {
  Next();
  ReadWord("null");
}

bool JsonReader::ReadBool() {
  const bool isTrue = Next() == 't';
  ReadWord(isTrue ? "true" : "false");
  return isTrue;
}

std::string_view JsonReader::ReadNumber() {
  const bool isNegative = Next() == '-';
  const char* begin = _at;
  const auto skipDigits = [this] {
    if (_at == _end || !IsDigit(*_at)) Fail("Expected a digit");
    while (_at != _end && IsDigit(*_at)) ++_at;
  };
  if (isNegative) ++_at;
  skipDigits();
  if (_at != _end && *_at == '.') {
    ++_at;
    skipDigits();
  }
  if (_at != _end && (*_at == 'e' || *_at == 'E')) {
    ++_at;
    if (_at != _end && (*_at == '+' || *_at == '-')) ++_at;
    skipDigits();
  }
  return {begin, static_cast<std::size_t>(_at - begin)};
}

std::string_view JsonReader::ReadText() {
  if (Next() != '"') Fail("Expected a text");
  const char* begin = ++_at;
  bool isAscii = true;
  _at = EndOfRun(_at, _end, isAscii);
  if (_at == _end) Fail("A text has no end");
  std::string_view text(begin, _at - begin);
  if (*_at == '\\') {
    _unescaped.assign(text);
    while (*_at == '\\') {
      ++_at;
      AppendEscape();
      const char* run = _at;
      _at = EndOfRun(_at, _end, isAscii);
      if (_at == _end) Fail("A text has no end");
      _unescaped.append(run, _at);
    }
    text = _unescaped;
  }
  ++_at;
  if (isAscii || IsUtf8(text)) return text;
  _unescaped = Repaired(text);
  return _unescaped;
}

void JsonReader::AppendEscape() {
  const char escape = _at != _end ? *_at++ : '\0';
  switch (escape) {
    case '"':
    case '\\':
    case '/':
    case '\'':
      _unescaped += escape;
      return;
    case 'b':
      _unescaped += '\b';
      return;
    case 'f':
      _unescaped += '\f';
      return;
    case 'n':
      _unescaped += '\n';
      return;
    case 'r':
      _unescaped += '\r';
      return;
    case 't':
      _unescaped += '\t';
      return;
    case 'u':
      break;
    default:
      Fail("Unknown escape sequence");
  }
  const int unit = ReadHex();
  const bool isHigh = unit >= 0xD800 && unit <= 0xDBFF;
  const bool isLow = unit >= 0xDC00 && unit <= 0xDFFF;
  if (isHigh && std::string_view(_at, _end - _at).starts_with("\\u")) {
    const char* second = _at;
    _at += 2;
    const int low = ReadHex();
    if (low >= 0xDC00 && low <= 0xDFFF) {
      return AppendUtf8(_unescaped, 0x10000 + ((unit - 0xD800) << 10) + (low - 0xDC00));
    }
    _at = second;
  }
  if (isHigh || isLow) {
    _unescaped += kReplacement;
  } else {
    AppendUtf8(_unescaped, unit);
  }
}

int JsonReader::ReadHex() {
  int code = 0;
  for (int i = 0; i < 4; ++i) {
    const char digit = _at != _end ? *_at++ : '\0';
    const char lower = static_cast<char>(digit | 0x20);
    if (IsDigit(digit)) {
      code = code * 16 + (digit - '0');
    } else if (lower >= 'a' && lower <= 'f') {
      code = code * 16 + (lower - 'a' + 10);
    } else {
      Fail("Expected four hexadecimal digits");
    }
  }
  return code;
}

void JsonReader::Skip() {
  switch (Peek()) {
    case Json::Kind::Null:
      ReadNull();
      return;
    case Json::Kind::Bool:
      ReadBool();
      return;
    case Json::Kind::Number:
      ReadNumber();
      return;
    case Json::Kind::Text:
      ReadText();
      return;
    case Json::Kind::Array:
      if (!OpenArray()) return;
      do Skip();
      while (MoreItems());
      return;
    case Json::Kind::Object:
      if (!OpenObject()) return;
      do {
        ReadName();
        Skip();
      } while (MoreMembers());
      return;
  }
}

void JsonReader::End() {
  Next();
  if (_at != _end) Fail("Expected nothing more");
}

void JsonReader::Fail(const std::string& message) const {
  const std::string_view before(_begin, _at - _begin);
  const auto line = std::count(before.begin(), before.end(), '\n') + 1;
  const auto column = before.size() - (before.rfind('\n') + 1) + 1;
  throw JsonException(message + " at line " + std::to_string(line) + ", column " + std::to_string(column) + ".");
}

}  // namespace qs

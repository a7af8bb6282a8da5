#include "base/json_writer.h"

#include <charconv>
#include <cmath>

namespace qs {
namespace {

template <class T>
std::string Shortest(T value) {
  char buffer[32];
  const auto end = std::to_chars(buffer, buffer + sizeof(buffer), value).ptr;
  std::string digits(buffer, end);
  if (digits.find_first_of(".e") == std::string::npos) digits += ".0";
  return digits;
}

}  // namespace

std::string& JsonWriter::Value() {
  const char last = _text.empty() ? '[' : _text.back();
  if (last != '[' && last != '{' && last != ':') _text += ',';
  return _text;
}

void JsonWriter::Real(double value) { std::isfinite(value) ? Number(Shortest(value)) : Null(); }
void JsonWriter::Real(float value) { std::isfinite(value) ? Number(Shortest(value)) : Null(); }

void JsonWriter::Text(std::string_view text) {
  Value();
  Quote(text);
}

void JsonWriter::Name(std::string_view name) {
  Value();
  Quote(name);
  _text += ':';
}

void JsonWriter::Quote(std::string_view text) {
  _text += '"';
  for (const char character : text) {
    switch (character) {
      case '"':
        _text += "\\\"";
        break;
      case '\\':
        _text += "\\\\";
        break;
      case '\b':
        _text += "\\b";
        break;
      case '\f':
        _text += "\\f";
        break;
      case '\n':
        _text += "\\n";
        break;
      case '\r':
        _text += "\\r";
        break;
      case '\t':
        _text += "\\t";
        break;
      default:
        if (static_cast<unsigned char>(character) < ' ') {
          constexpr char kHex[] = "0123456789abcdef";
          _text += "\\u00";
          _text += kHex[character >> 4];
          _text += kHex[character & 0xF];
        } else {
          _text += character;
        }
    }
  }
  _text += '"';
}

}  // namespace qs

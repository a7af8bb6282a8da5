#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "base/json.h"

namespace qs {

// Reads JSON value by value without building a tree. Malformed text throws JsonException with the line and column.
//
//   if (reader.OpenArray()) {
//     do sum += Number(reader.ReadNumber());
//     while (reader.MoreItems());
//   }
class JsonReader {
 public:
  static constexpr int kMaxDepth = 200;

  // The text must outlive the reader.
  explicit JsonReader(std::string_view text);

  // Returns the kind of the next value without consuming it.
  Json::Kind Peek();

  void ReadNull();
  bool ReadBool();
  // The digits as they were written.
  std::string_view ReadNumber();
  // The result is valid until the next string is read.
  std::string_view ReadText();

  // The Open methods return false for an empty array or object, and consume it completely.
  bool OpenArray() { return Open('[', ']'); }
  bool MoreItems() { return More(']'); }
  bool OpenObject() { return Open('{', '}'); }
  bool MoreMembers() { return More('}'); }
  // Reads a member's name; its value comes next. The result is valid until the next string is read.
  std::string_view ReadName();
  // Consumes the next name if it equals this one, without escapes. A fast path: members usually come in a known order.
  bool TakeName(std::string_view name);

  // Skips the next value, of any kind.
  void Skip();
  // Throws if anything but white space follows.
  void End();

  // A position to return to after reading ahead.
  struct Place {
    const char* At;
    int Depth;
  };
  Place GetPlace() const { return {_at, _depth}; }
  void GoTo(Place place) {
    _at = place.At;
    _depth = place.Depth;
  }

  // Adds the current line and column to the message.
  [[noreturn]] void Fail(const std::string& message) const;

 private:
  char Next() {
    while (_at != _end && static_cast<unsigned char>(*_at) <= ' ') ++_at;
    return _at != _end ? *_at : '\0';
  }
  bool Open(char open, char close);
  bool More(char close);
  void ReadWord(std::string_view word);
  std::string_view ReadEscaped(const char* begin);
  void AppendEscape();
  int ReadHex();

  const char* _at;
  const char* _end;
  const char* _begin;
  int _depth = 0;
  std::string _unescaped;
};

inline Json::Kind JsonReader::Peek() {
  switch (Next()) {
    case '"':
      return Json::Kind::Text;
    case '{':
      return Json::Kind::Object;
    case '[':
      return Json::Kind::Array;
    case 'n':
      return Json::Kind::Null;
    case 't':
    case 'f':
      return Json::Kind::Bool;
    case '-':
    case '0':
    case '1':
    case '2':
    case '3':
    case '4':
    case '5':
    case '6':
    case '7':
    case '8':
    case '9':
      return Json::Kind::Number;
    default:
      Fail("Expected a value");
  }
}

inline std::string_view JsonReader::ReadName() {
  const std::string_view name = ReadText();
  if (Next() != ':') Fail("Expected a colon");
  ++_at;
  return name;
}

inline bool JsonReader::TakeName(std::string_view name) {
  Next();
  const std::string_view ahead(_at, _end - _at);
  const std::size_t size = name.size();
  if (ahead.size() < size + 3 || ahead[size + 1] != '"' || ahead[size + 2] != ':') return false;
  if (ahead[0] != '"' || ahead.substr(1, size) != name) return false;
  _at += size + 3;
  return true;
}

inline bool JsonReader::Open(char open, char close) {
  if (Next() != open) Fail("Expected a value");
  ++_at;
  if (Next() == close) {
    ++_at;
    return false;
  }
  if (++_depth > kMaxDepth) Fail("Too deeply nested");
  return true;
}

inline bool JsonReader::More(char close) {
  const char next = Next();
  if (next == ',') {
    ++_at;
    return true;
  }
  if (next != close) Fail("Expected a comma or the end");
  ++_at;
  --_depth;
  return false;
}

}  // namespace qs

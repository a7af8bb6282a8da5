#pragma once

#include <cstddef>
#include <string>
#include <string_view>

#include "base/json.h"

namespace qs {

// Walks a JSON text value by value and builds nothing. Malformed text throws JsonException with its line and column.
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

  // What comes next, without reading it.
  Json::Kind Peek();

  void ReadNull();
  bool ReadBool();
  // The digits as they were written.
  std::string_view ReadNumber();
  // Good until the next text is read.
  std::string_view ReadText();

  // False for an empty one, which is then behind us.
  bool OpenArray() { return Open('[', ']'); }
  bool MoreItems() { return More(']'); }
  bool OpenObject() { return Open('{', '}'); }
  bool MoreMembers() { return More('}'); }
  // The name of a member; its value comes next. Good until the next text is read.
  std::string_view ReadName();
  // Passes over the name if it is this one, written plainly. Members mostly come in the order that readers expect.
  bool TakeName(std::string_view name);

  // Passes over the next value, whatever it is.
  void Skip();
  // Makes sure that nothing follows.
  void End();

  // A place to come back to, for what must be read before its turn.
  struct Place {
    const char* At;
    int Depth;
  };
  Place GetPlace() const { return {_at, _depth}; }
  void GoTo(Place place) {
    _at = place.At;
    _depth = place.Depth;
  }

  // Adds where the reader stands to the message.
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

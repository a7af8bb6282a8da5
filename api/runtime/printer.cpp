/*
 * Builds the log text of records and of the values in them. A record is printed from its
 * RecordType: its base comes first as a nested block, then a line for each member, whose own type
 * prints the value. Members that are records lead back into PrintRecord, so the text nests.
 */
#include "api/runtime/printer.h"

#include <charconv>

#include "api/runtime/record.h"
#include "base/decimal.h"
#include "base/json.h"
#include "base/text.h"
#include "base/time.h"

namespace qs::api {
namespace {

// Without a precision, to_chars gives the shortest text that reads back as the same value. For a
// double that is at most 24 characters, so the buffer is large enough.
template <class T>
void PrintReal(std::string& text, T value) {
  char buffer[32];
  text.append(buffer, std::to_chars(buffer, buffer + sizeof(buffer), value).ptr);
}

void PrintLevel(std::string& text, const RecordType& type, const void* record) {
  text += "class " + std::string(type.Name) + " {\n";
  if (type.Base) {
    std::string base;
    PrintLevel(base, type.Base(), record);
    // Each line break of the base's text gets two more spaces, so deeper bases are indented
    // further.
    text += "  " + ReplaceAll(base, "\n", "\n  ") + "\n";
  }
  for (const Member& member : type.Members) {
    const void* value = member.In(record);
    text += "  " + std::string(member.CodeName) + ": ";
    if (!(member.Flags & Member::kSecret)) {
      member.Type->Print(text, value);
    } else if (!member.Type->IsDefault(value)) {
      // A secret that has its default value prints nothing, so the log shows whether it was set
      // without showing what it is.
      text += "***";
    }
    text += '\n';
  }
  text += "}\n";
}

}  // namespace

void PrintValue(std::string& text, const std::string& value) { text += value; }
void PrintValue(std::string& text, bool value) { text += value ? "True" : "False"; }
void PrintValue(std::string& text, float value) { PrintReal(text, value); }
void PrintValue(std::string& text, double value) { PrintReal(text, value); }
void PrintValue(std::string& text, const Decimal& value) { text += value.ToString(); }
void PrintValue(std::string& text, const DateTime& value) { text += value.ToString(); }

void PrintValue(std::string& text, const Json& value) {
  if (value.IsArray() || value.IsObject()) {
    text += value.IsArray() ? "List" : "Map";
  } else if (!value.IsNull()) {
    text += value.Or(value.ToString());
  }
}

void PrintEnum(std::string& text, const EnumType& type, int number) {
  const EnumMember* member = type.Find(number);
  // A number that the enum doesn't know is printed as it is.
  text += member ? std::string(member->CodeName) : std::to_string(number);
}

void PrintRecord(std::string& text, const RecordType& declared, const void* record) {
  // Where the declared type has TypeOf, the record's actual type is looked up, so members of a
  // derived record are printed too.
  PrintLevel(text, declared.TypeOf ? declared.TypeOf(record) : declared, record);
}

std::string Record::ToString() const {
  std::string text;
  PrintRecord(text, GetRecordType(), this);
  return text;
}

}  // namespace qs::api

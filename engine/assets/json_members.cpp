/*
 * Reads members of JSON objects and puts the location in front of error messages. ReadList and
 * ReadMap run their callbacks inside ReadAt, so nested calls build up a path from the outside in.
 */
#include "engine/assets/json_members.h"

#include <algorithm>

#include "engine/scene/template_scope.h"

namespace qs {
namespace {

const JsonObject& MembersOf(const Json& json) {
  if (!json.IsObject()) throw TemplateException(std::string("expected an object, got ") + NameOf(json.GetKind()));
  return json.Members();
}

}  // namespace

void ReadAt(const std::string& place, const std::function<void()>& step) {
  try {
    step();
  } catch (const OperationCancelledException&) {
    // Passed on unchanged, so that callers can tell a cancellation from unreadable content.
    throw;
  } catch (const Exception& failure) {
    throw TemplateException(place + ": " + failure.Message());
  }
}

void CheckMembers(const Json& json, std::initializer_list<std::string_view> known) {
  for (const auto& [name, value] : MembersOf(json)) {
    if (std::find(known.begin(), known.end(), name) == known.end()) throw TemplateException("unknown member " + name);
  }
}

void ReadList(const Json& json, const char* name, const std::function<void(const Json&)>& read) {
  // A null member counts as absent, and `read` is not called.
  if (!json[name].IsNull()) ReadAt(name, [&] { ReadElements(json[name], read); });
}

void ReadMap(const Json& json, const char* name, const std::function<void(const std::string&, const Json&)>& read) {
  if (json[name].IsNull()) return;
  ReadAt(name, [&] {
    // A failure at key "b" of the map "styles" reads "styles: b: " and then the message.
    for (const auto& [key, value] : MembersOf(json[name])) ReadAt(key, [&] { read(key, value); });
  });
}

}  // namespace qs

/*
 * Reads JSON files and lays one JSON value over another, leaving both as they were.
 */
#include "sandbox/backend/json_tools.h"

#include <fstream>
#include <iterator>

namespace qs::sandbox {

Json ReadJsonFile(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  if (!file) throw IoException("There is no file " + path);
  try {
    return Json::Parse(std::string(std::istreambuf_iterator<char>(file), {}));
  } catch (const JsonException& failure) {
    throw JsonException(path + ": " + failure.Message());
  }
}

Json Merged(const Json& original, const Json& changes) {
  if (original.IsArray() && changes.IsArray()) {
    JsonArray items = original.Items();
    items.insert(items.end(), changes.Items().begin(), changes.Items().end());
    return items;
  }
  if (!original.IsObject() || !changes.IsObject()) return changes;
  JsonObject members = original.Members();
  // The result starts as a copy, so members that `changes` lacks stay. {a: 1, b: [2]} merged with
  // {b: [3], c: 4} gives {a: 1, b: [2, 3], c: 4}.
  for (const auto& [name, change] : changes.Members()) members[name] = Merged(original[name], change);
  return members;
}

}  // namespace qs::sandbox

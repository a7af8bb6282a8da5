#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>

#include "base/json.h"
#include "engine/scene/setting_values.h"

// What the readers of all content files share. A slip throws TemplateException, with the members that lead to it.
namespace qs {

// Runs a step of the reading; its failure is told with the place.
void ReadAt(const std::string& place, const std::function<void()>& step);

// It must be an object, and have no others.
void CheckMembers(const Json& json, std::initializer_list<std::string_view> known);

// Leaves the value as it is where the object has no such member.
template <class T>
void ReadMember(const Json& json, const char* name, T& value) {
  if (json.Members().contains(std::string_view(name))) ReadAt(name, [&] { ReadSetting(json[name], value); });
}

// A member that is a list, or an object with any names. One that is absent counts as empty.
void ReadList(const Json& json, const char* name, const std::function<void(const Json&)>& read);
void ReadMap(const Json& json, const char* name, const std::function<void(const std::string&, const Json&)>& read);

}  // namespace qs

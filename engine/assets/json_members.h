#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>

#include "base/json.h"
#include "engine/scene/setting_values.h"

// Helpers for reading content files. Invalid content throws TemplateException with the path of the bad member.
namespace qs {

// Runs a reading step and adds `place` to the message of its exception.
void ReadAt(const std::string& place, const std::function<void()>& step);

// Throws unless `json` is an object with only the known members.
void CheckMembers(const Json& json, std::initializer_list<std::string_view> known);

// Leaves `value` unchanged if the member is absent.
template <class T>
void ReadMember(const Json& json, const char* name, T& value) {
  if (json.Members().contains(std::string_view(name))) ReadAt(name, [&] { ReadSetting(json[name], value); });
}

// Reads a member that is a list, or an object with arbitrary keys. An absent member counts as empty.
void ReadList(const Json& json, const char* name, const std::function<void(const Json&)>& read);
void ReadMap(const Json& json, const char* name, const std::function<void(const std::string&, const Json&)>& read);

}  // namespace qs

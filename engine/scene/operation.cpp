/*
 * Turns JSON values into constants and calls component methods by name. CallOperation asks Find
 * for a matching field on each component and passes the constant on.
 */
#include "engine/scene/operation.h"

#include "base/json.h"
#include "engine/scene/game_object.h"
#include "engine/scene/setting_values.h"
#include "engine/scene/template_scope.h"

namespace qs {

void Constant::Fail(TypeKey wanted) const {
  // The order must match the alternatives of Constant::Value, since index() picks the text: 2
  // gives "an int".
  static constexpr const char* kNames[] = {"nothing", "a bool", "an int", "a float", "a text"};
  throw ArgumentException(std::string("The operation takes a value of type ") + wanted.Name() + ", but was given " +
                          kNames[_value.index()] + ".");
}

void ReadSetting(const Json& json, Constant& value) {
  switch (json.GetKind()) {
    case Json::Kind::Null:
      value = {};
      return;
    case Json::Kind::Bool:
      value = json.As<bool>();
      return;
    case Json::Kind::Text:
      value = json.As<std::string>();
      return;
    case Json::Kind::Number:
      // The spelling decides the type: 2 becomes an int, while 2.0 and 2e3 become floats, which an
      // operation taking an int refuses.
      if (json.NumberDigits().find_first_of(".eE") == std::string_view::npos) {
        int whole = 0;
        ReadSetting(json, whole);
        value = whole;
      } else {
        float real = 0;
        ReadSetting(json, real);
        value = real;
      }
      return;
    default:
      throw TemplateException("expected a text, a number, a bool or null, got " + json.ToString());
  }
}

const Operation* Operation::Find(const Component& on, std::string_view name) {
  for (const auto& entry : on.GetComponentType().Fields().Entries()) {
    if (entry.Name != name) continue;
    // A field of that name that is no operation does not end the search.
    if (const auto* found = dynamic_cast<const Operation*>(&entry.In(&on))) return found;
  }
  return nullptr;
}

void Operation::Read(const Json&, TemplateScope& scope) { scope.Fail("an operation is called, and holds no value"); }

bool CallOperation(GameObject& on, std::string_view name, const Constant& constant) {
  bool isKnown = false;
  // Works on a copy of the list, since an operation may add or remove components.
  for (const auto& each : std::vector(on.Components())) {
    const Operation* operation = Operation::Find(*each, name);
    if (!operation) continue;
    isKnown = true;
    operation->Call(*each, constant);
  }
  return isKnown;
}

}  // namespace qs

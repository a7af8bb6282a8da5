#include "engine/scene/template_scope.h"

#include "base/json.h"

namespace qs {

void ReadFields(const Json& values, const FieldTable& fields, void* instance, TemplateScope& scope) {
  for (const auto& [name, value] : values.Members()) {
    const FieldTable::Entry* entry = fields.Find(name);
    if (!entry) scope.Fail("there is no field " + name);
    try {
      entry->In(instance).Read(value, scope);
    } catch (const TemplateException& failure) {
      scope.Fail(name + ": " + failure.Message());
    }
  }
}

}  // namespace qs

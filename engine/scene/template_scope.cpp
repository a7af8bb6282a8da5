/*
 * Fills an instance's fields from a JSON object by way of a FieldTable and turns bad input into a
 * TemplateException. ReadFields lets ChangeFields set what is given, then looks for required
 * fields that the JSON left out.
 */
#include "engine/scene/template_scope.h"

#include "base/json.h"
#include "engine/assets/asset_type.h"

namespace qs {

std::shared_ptr<GameObject> TemplateScope::FindTemplate(const Json& reference) {
  return std::static_pointer_cast<GameObject>(FindAsset(reference, AssetType::Of<GameObject>()));
}

bool TemplateScope::IsInside(const Json& reference) {
  return reference.IsText() && reference.As<std::string>().starts_with('/');
}

void TemplateScope::Fail(const std::string& reason) { throw TemplateException(reason); }

void ReadFields(const Json& values, const FieldTable& fields, void* instance, TemplateScope& scope) {
  ChangeFields(values, fields, instance, scope);
  for (const auto& entry : fields.Entries()) {
    if (!values.Members().contains(entry.Name) && entry.In(instance).IsRequired()) {
      scope.Fail(entry.Name + " is required");
    }
  }
}

void ChangeFields(const Json& values, const FieldTable& fields, void* instance, TemplateScope& scope) {
  if (!values.IsObject()) scope.Fail(std::string("expected an object with fields, got ") + NameOf(values.GetKind()));
  for (const auto& [name, value] : values.Members()) {
    // All names are checked before the first write, so an unknown one leaves the instance
    // untouched.
    if (!fields.Find(name)) scope.Fail("there is no field " + name);
  }
  for (const auto& entry : fields.Entries()) {
    const auto given = values.Members().find(entry.Name);
    if (given == values.Members().end()) continue;
    Field& field = entry.In(instance);
    // A written null has to be caught here, because the check in ReadFields sees only that the
    // name is present.
    if (field.IsRequired() && given.value().IsNull()) scope.Fail(entry.Name + " is required");
    try {
      field.Read(given.value(), scope);
    } catch (const Exception& failure) {
      // A failure "x" while reading _count leaves as "_count: x".
      scope.Fail(entry.Name + ": " + failure.Message());
    }
  }
}

}  // namespace qs

#pragma once

#include <string>

#include "base/enum_name.h"
#include "base/json.h"
#include "engine/scene/template_scope.h"

namespace qs {

// Reads an enum value that a template names. The enum's values must run from 0 to `last`.
template <class E>
E ReadMember(const Json& json, E last) {
  const std::string name = json.Or("");
  for (int i = 0; i <= static_cast<int>(last); ++i) {
    if (name == EnumName(static_cast<E>(i))) return static_cast<E>(i);
  }
  throw TemplateException("there is no " + TypeKey::Of<E>().Name() + " " + json.ToString());
}

}  // namespace qs

#pragma once

#include <gmock/gmock.h>

#include <string>

#include "client/gui/effects/testing/geometry_matchers.h"
#include "engine/testing/stage.h"

namespace qs::effects {

class EffectTest : public testing::Test {
 protected:
  // Opens a template with one component and runs its first frame. `fields` and `children` are JSON without the outer
  // brackets.
  template <class T>
  T& Open(const std::string& fields = "", const std::string& children = "") {
    return *_stage
                .Open(R"({"name": "Effect", "components": [{"type": ")" + TypeKey::Of<T>().Name() +
                      R"(", "fields": {)" + fields + R"(}}], "children": [)" + children + "]}")
                .template Get<T>();
  }

  // The JSON of a child with one component.
  static std::string Child(const std::string& name, const std::string& type) {
    return R"({"name": ")" + name + R"(", "components": [{"type": ")" + type + R"("}]})";
  }

  // Its components are created when the test activates it.
  GameObject& AddInactive() {
    GameObject& object = _stage.Canvas().AddChild("Effect");
    object.SetActive(false);
    return object;
  }

  Stage _stage;
};

}  // namespace qs::effects

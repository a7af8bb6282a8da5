#pragma once

namespace qs {
class GameObject;
}

namespace qs::script_slots {

class IPellacorInputTransformProvider {
 public:
  virtual ~IPellacorInputTransformProvider() = default;

  // The parent for a script game's input surface.
  virtual GameObject* GetInputTransformRoot() const = 0;
};

}  // namespace qs::script_slots

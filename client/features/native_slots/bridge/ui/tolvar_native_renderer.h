#pragma once

#include <exception>
#include <memory>

#include "base/callback.h"
#include "engine/graphics/camera.h"
#include "engine/scene/fields.h"

namespace qs::native_slots {

class ITolvarMethods;

// Lets the slot engine draw after the camera of its object has drawn.
class TolvarNativeRenderer final : public Component {
 public:
  Sibling<Camera> OwnCamera;

  void Init(std::shared_ptr<ITolvarMethods> methods, Callback<std::exception_ptr> failed);

  void OnCreated() override;

 private:
  void OnRendered(Camera& camera);

  std::shared_ptr<ITolvarMethods> _methods;
  Callback<std::exception_ptr> _failed;
};

}  // namespace qs::native_slots

#pragma once

#include <string>

#include "engine/native/native_library.h"
#include "engine/scene/fields.h"

namespace qs::sandbox {

// Shows what the sandbox's native slot engine draws. A real engine draws into the frame by itself, but the sandbox's
// window paints only the scene, so the library also lists the parts of its picture.
class NativeGamePicture final : public Component {
 public:
  TemplateRef<GameObject> Part{"Part"};  // an image with a text below it

 private:
  void OnUpdate(float seconds) override;
  void Show(const Json& part, GameObject& object) const;

  NativeFunction<const char*()> _getPicture{"AndroidHostExtension", "sandboxGetPicture"};
  std::string _shown;
};

}  // namespace qs::sandbox

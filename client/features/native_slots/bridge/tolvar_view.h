#pragma once

#include <exception>
#include <memory>

#include "base/callback.h"
#include "engine/scene/fields.h"

namespace qs::native_slots {

class ITolvarMethods;
class TolvarInputHandler;
class TolvarNativeRenderer;

// The root of a native game's view, which lets the engine draw and forwards touches to it.
class TolvarView final : public Component {
 public:
  Ref<TolvarNativeRenderer> Renderer{"_renderer"};
  Ref<TolvarInputHandler> InputHandler{"_inputHandler"};

  // Shows the view. Drawing errors go to `failed`.
  void Init(std::shared_ptr<ITolvarMethods> methods, Callback<std::exception_ptr> failed);
};

class ITolvarViewFactory {
 public:
  virtual ~ITolvarViewFactory() = default;
  virtual TolvarView& Create() = 0;
};

}  // namespace qs::native_slots

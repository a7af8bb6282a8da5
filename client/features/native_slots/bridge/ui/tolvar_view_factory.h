#pragma once

#include "client/features/native_slots/bridge/tolvar_view.h"

namespace qs::native_slots {

// Copies the template "TolvarNativeView" of the built-in assets.
class TolvarViewFactory final : public Object, public ITolvarViewFactory {
 public:
  TolvarView& Create() override;
};

}  // namespace qs::native_slots

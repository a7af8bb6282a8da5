#pragma once

#include "base/bindings/bindable_property.h"
#include "base/time.h"

namespace qs::slots {

// The client's settings that a game's player needs.
class IClientDataProvider {
 public:
  virtual ~IClientDataProvider() = default;

  virtual bindings::IBindableProperty<bool>& IsMuted() const = 0;
  virtual int CameraDepth() const = 0;
  virtual TimeSpan JackpotsUpdateInterval() const = 0;
  virtual bool RecoveryLogEnabled() const = 0;
};

}  // namespace qs::slots

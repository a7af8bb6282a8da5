#pragma once

#include "base/object.h"

namespace qs {

struct IInitialisable {
  virtual ~IInitialisable() = default;
  // Called once, after everything is bound, in binding order.
  virtual void Initialize() = 0;
};

struct IResettable {
  virtual ~IResettable() = default;
  // Called on every soft restart. Restores the state that the object had after Initialize.
  virtual void Reset() = 0;
};

struct IDisposable {
  virtual ~IDisposable() = default;
  virtual void Dispose() = 0;
};

// The base of every model and service that the composition initialises and resets. It lives as long as the program. A
// derived class overrides what it needs and does not have to call the base methods.
class Model : public Object, public IInitialisable, public IResettable {
 public:
  void Initialize() override {}
  void Reset() override {}
};

}  // namespace qs

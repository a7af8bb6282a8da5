#pragma once

#include "base/object.h"

namespace qs {

struct IInitialisable {
  virtual ~IInitialisable() = default;
  // Once, after everything is bound, in the order of the bindings.
  virtual void Initialize() = 0;
};

struct IResettable {
  virtual ~IResettable() = default;
  // On every soft restart: back to the state after Initialize.
  virtual void Reset() = 0;
};

struct IDisposable {
  virtual ~IDisposable() = default;
  virtual void Dispose() = 0;
};

// The base of every model and service that the composition initialises, resets and disposes. A derived class overrides
// what it needs and never has to call these.
class Model : public Object, public IInitialisable, public IResettable, public IDisposable {
 public:
  void Initialize() override {}
  void Reset() override {}
  void Dispose() override {}
};

}  // namespace qs

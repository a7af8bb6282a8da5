#pragma once

#include "sandbox/backend/fault.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// Installation and init, and the faults that make a start go wrong.
class Startup final : public Feature {
 public:
  explicit Startup(Backend& backend);

  // Applies to the next start only.
  void SetFault(Fault fault);

 private:
  ScriptedAnswer Init(const Request& request);

  Fault _fault = Fault::None;
  int _faultyAnswers = 0;
};

}  // namespace qs::sandbox

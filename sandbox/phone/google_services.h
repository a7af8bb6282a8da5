#pragma once

#include <memory>

#include "base/object.h"

namespace qs {
class FakeJavaBridge;
}

namespace qs::sandbox {

// Google's services on the phone, behind the Java classes through which the client asks for its ids. Firebase answers
// on another thread. The ids stay the same on this machine.
class GoogleServices final : public Object {
 public:
  explicit GoogleServices(std::shared_ptr<FakeJavaBridge> bridge);

  bool IsAvailable = true;  // read when the client starts
  bool IsTrackingLimited = false;

 private:
  const std::shared_ptr<FakeJavaBridge> _java;
};

}  // namespace qs::sandbox

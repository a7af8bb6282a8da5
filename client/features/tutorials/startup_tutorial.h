#pragma once

namespace qs::tutorials {

// Tutorials and journeys that are driven only by events. InitialiseTutorialsCommand creates everything bound to this
// interface, once each, in binding order.
class IStartupTutorial {
 public:
  virtual ~IStartupTutorial() = default;
};

}  // namespace qs::tutorials

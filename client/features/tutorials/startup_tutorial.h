#pragma once

namespace qs::tutorials {

// A tutorial that nobody else creates. InitialiseTutorialsCommand creates everything bound to this interface, once
// each, in binding order.
class IStartupTutorial {
 public:
  virtual ~IStartupTutorial() = default;

  // Called at the start and after every soft restart. If the player's journeys could not be fetched, it is called again
  // when they arrive. A tutorial that is driven only by events ignores it.
  virtual void Startup() {}
};

}  // namespace qs::tutorials

#pragma once

namespace qs::tutorials {

// Tutorials and journeys that live by what they listen to. InitialiseTutorialsCommand makes all that are bound under
// this interface, each once, in the order of their bindings.
class IStartupTutorial {
 public:
  virtual ~IStartupTutorial() = default;
};

}  // namespace qs::tutorials

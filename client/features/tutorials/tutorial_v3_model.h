#pragma once

namespace qs::tutorials {

// The third version of the single-popup tutorials.
class ITutorialV3Model {
 public:
  virtual ~ITutorialV3Model() = default;

  virtual bool CanOpenOutOfCoinsTutorial() const = 0;
};

}  // namespace qs::tutorials

#pragma once

namespace qs::tutorials {

// The third form of the tutorials that are single popups.
class ITutorialV3Model {
 public:
  virtual ~ITutorialV3Model() = default;

  virtual bool CanOpenOutOfCoinsTutorial() const = 0;
};

}  // namespace qs::tutorials

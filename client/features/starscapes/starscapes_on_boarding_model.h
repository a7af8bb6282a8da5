#pragma once

namespace qs::starscapes {

// The player's introduction to the star map.
class IStarscapesOnBoardingModel {
 public:
  virtual ~IStarscapesOnBoardingModel() = default;

  // False while it is not known whether it was seen.
  virtual bool CanShowOnboardingPopup() const = 0;
  virtual void SetOnBoardingScreenHasBeenSeen() = 0;
};

}  // namespace qs::starscapes

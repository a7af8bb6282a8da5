#pragma once

namespace qs::starscapes {

// The screen to which the seasons screen returns the player when it closes.
class IStarscapesPreviousLocationModel {
 public:
  virtual ~IStarscapesPreviousLocationModel() = default;
  virtual void ClearPreviousUIState() = 0;
};

}  // namespace qs::starscapes

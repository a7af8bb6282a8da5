#pragma once

namespace qs::views {

// A component that answers the back key. Of those in the topmost view that takes the key, the last one hears of it.
class IBackButtonListener {
 public:
  virtual ~IBackButtonListener() = default;
  virtual void OnBackButtonPressed() = 0;
};

}  // namespace qs::views

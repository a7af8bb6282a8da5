#pragma once

namespace qs::views {

// A component that handles the back key. Only the last listener in the topmost view with BlocksBackButton is called.
class IBackButtonListener {
 public:
  virtual ~IBackButtonListener() = default;
  virtual void OnBackButtonPressed() = 0;
};

}  // namespace qs::views

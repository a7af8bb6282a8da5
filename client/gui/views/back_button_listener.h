#pragma once

namespace qs::views {

// A component that handles the back key. BackButtonManager calls only the last one of a view or layer.
class IBackButtonListener {
 public:
  virtual ~IBackButtonListener() = default;
  virtual void OnBackButtonPressed() = 0;
};

}  // namespace qs::views

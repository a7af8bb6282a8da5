#pragma once

namespace qs::views {

// A menu or panel that the player unfolds over a part of its screen. The back key closes it before it reaches the
// screen.
class IUnfoldingMenu {
 public:
  virtual ~IUnfoldingMenu() = default;
  // Returns false if it isn't open.
  virtual bool TryClose() = 0;
};

}  // namespace qs::views

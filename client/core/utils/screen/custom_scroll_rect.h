#pragma once

#include "engine/ui/scroll_view.h"

namespace qs::utils {

// A nested scroll view: a drag perpendicular to its own direction scrolls the outer view.
class CustomScrollRect final : public ScrollView {
 public:
  Setting<bool> RouteScrollEventsToParent{"RouteScrollEventsToParent"};  // mouse wheel events

  void OnInitializePotentialDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;

 private:
  bool _routeToParent = false;  // applies to the current drag
};

}  // namespace qs::utils

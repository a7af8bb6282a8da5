#pragma once

#include "engine/ui/scroll_view.h"

namespace qs::utils {

// A scroll view inside another one: a drag across its own direction moves the outer one.
class CustomScrollRect final : public ScrollView {
 public:
  Setting<bool> RouteScrollEventsToParent{"RouteScrollEventsToParent"};  // those of the wheel

  void OnInitializePotentialDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;

 private:
  bool _routeToParent = false;  // the drag that is going on
};

}  // namespace qs::utils

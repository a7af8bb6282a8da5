#include "client/features/slots/game_screen/ui/bottom_bar_button.h"

#include "engine/assets/skeleton_rule.h"
#include "engine/scene/game_object.h"

namespace qs::slots {
namespace {

constexpr AnimatorHash kInteractableParameter = "Interactable";
constexpr AnimatorHash kDownParameter = "Down";

// A generated part would be a child, and would take the touches away from the BottomBarButton.
[[maybe_unused]] const bool kHasOwnControl =
    AmendSkeleton<BottomBarButton>("_button", {.StaysEmpty = true}) &&
    FinishSkeleton<BottomBarButton>([](BottomBarButton& button) { button.Control = &button.Owner().Add<Button>(); });

}  // namespace

void BottomBarButton::OnStart() {
  Control->Clicked += {this, [this] { Click(); }};
}

void BottomBarButton::SetInteractable(bool isInteractable) {
  Control->Interactable = isInteractable;
  Face->SetBool(kInteractableParameter, isInteractable);
  StopClick();
}

void BottomBarButton::StopClick() { Face->SetBool(kDownParameter, false); }

void BottomBarButton::OnPointerDown(PointerEvent&) {
  if (!_overSprite || !Control->IsInteractable()) return;
  Face->SetBool(kDownParameter, true);
  ButtonDown();
}

void BottomBarButton::OnPointerUp(PointerEvent& event) {
  StopClick();
  if (event.Hit) ButtonUp();  // otherwise the phone has taken the touch over
}

void BottomBarButton::OnPointerExit(PointerEvent&) {
  _overSprite = false;
  StopClick();
  ButtonLeft();
}

}  // namespace qs::slots

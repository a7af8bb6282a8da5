/*
 * Folds four inputs, whether the control is usable, pressed, selected or under the pointer, into
 * one state and shows it as a tint, a sprite or an animator trigger. The pointer and selection
 * handlers set their flag and call Refresh, which ends in Show. Show drops repeats by comparing
 * with _shown and hands the rest to the virtual OnStateTransition.
 */
#include "engine/ui/selectable.h"

#include "engine/assets/skeleton_rule.h"
#include "engine/input/input_system.h"
#include "engine/motion/animator.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"

namespace qs {
namespace {

// Where there is no art, a control is a plain surface that can be touched.
const bool kHasNoOtherGraphic = AmendSkeleton<Selectable>("TargetGraphic", {.StaysEmpty = true});
const bool kIsItsOwnGraphic =
    FinishSkeleton<Selectable>([](Selectable& control) { control.TargetGraphic = &control.Owner().GetOrAdd<Image>(); });

InputSystem& Input() { return Engine::Current().Get<InputSystem>(); }

Color ColorOf(const StateColors& colors, SelectionState state) {
  // The state is used as the index, so this order has to match SelectionState.
  const Setting<Color>* all[] = {&colors.Normal, &colors.Highlighted, &colors.Pressed, &colors.Selected,
                                 &colors.Disabled};
  const Color& color = **all[static_cast<int>(state)];
  const float factor = colors.Multiplier;
  // Alpha is scaled too: a multiplier of 2 turns an alpha of 0.5 into 1.
  return {color.R * factor, color.G * factor, color.B * factor, color.A * factor};
}

std::shared_ptr<const Sprite> SpriteOf(const StateSprites& sprites, SelectionState state) {
  switch (state) {
    case SelectionState::Highlighted:
      return sprites.Highlighted;
    case SelectionState::Pressed:
      return sprites.Pressed;
    case SelectionState::Selected:
      return sprites.Selected;
    case SelectionState::Disabled:
      return sprites.Disabled;
    default:
      return nullptr;
  }
}

}  // namespace

bool Selectable::IsInteractable() const { return Interactable && CanvasGroup::AllowsUseOf(Owner()); }

// Several flags can be set at once, and the first match wins: a control that is held and selected
// counts as Pressed, then as Selected once released.
SelectionState Selectable::CurrentSelectionState() const {
  if (!IsInteractable()) return SelectionState::Disabled;
  if (_isPressed) return SelectionState::Pressed;
  if (_isSelected) return SelectionState::Selected;
  return _isOver ? SelectionState::Highlighted : SelectionState::Normal;
}

void Selectable::Show(bool isInstant) {
  const SelectionState state = CurrentSelectionState();
  // An instant show goes through even if the state is the same, so that a control being enabled
  // applies its look.
  if (!IsLive() || (state == _shown && !isInstant)) return;
  _shown = state;
  OnStateTransition(state, isInstant);
}

void Selectable::OnDisabled() {
  // Without this, a control disabled while held down would still count as pressed when enabled
  // again.
  _isOver = _isPressed = _isSelected = false;
  if (Input().Selected() == &Owner()) Input().Select(nullptr);
}

void Selectable::OnPointerDown(PointerEvent& event) {
  if (event.Button != PointerButton::Primary) return;
  if (IsInteractable()) Input().Select(&Owner());
  // Noted even if the control can't be used. It stays Disabled then, but shows as Pressed if it
  // becomes usable while held.
  _isPressed = true;
  Refresh();
}

void Selectable::OnPointerUp(PointerEvent& event) {
  if (event.Button != PointerButton::Primary) return;
  _isPressed = false;
  Refresh();
}

void Selectable::OnPointerEnter(PointerEvent&) {
  _isOver = true;
  Refresh();
}

void Selectable::OnPointerExit(PointerEvent&) {
  _isOver = false;
  Refresh();
}

void Selectable::OnSelect() {
  _isSelected = true;
  Refresh();
}

void Selectable::OnDeselect() {
  _isSelected = false;
  Refresh();
}

void Selectable::OnStateTransition(SelectionState state, bool isInstant) {
  if (HowShown == Transition::ColorTint) ShowColor(state, isInstant);
  if (HowShown == Transition::SpriteSwap) ShowSprite(state);
  if (HowShown == Transition::Animation) SetTrigger(state);
}

void Selectable::ShowColor(SelectionState state, bool isInstant) {
  if (!TargetGraphic) return;
  const Color color = ColorOf(*Colors, state);
  // A fade still running would overwrite the new tint on the next frame.
  StopRoutine(_fade);
  if (isInstant || Colors->FadeSeconds <= 0) {
    TargetGraphic->StateTint = color;
  } else {
    _fade = StartRoutine(Fade(TargetGraphic, color, Colors->FadeSeconds));
  }
}

// Starts from the tint at that moment, so a fade that replaces another continues without a jump.
// Progress is measured in unscaled time: 0.025 of 0.1 seconds gives a quarter of the way.
Routine Selectable::Fade(Handle<Graphic> graphic, Color to, float seconds) {
  const Color from = graphic->StateTint;
  for (float passed = 0; passed < seconds;) {
    co_yield Wait::NextFrame();
    // The graphic may have been destroyed during the wait.
    if (!graphic) co_return;
    passed += Engine::Current().Time().UnscaledDelta;
    graphic->StateTint = Lerp(from, to, Clamp01(passed / seconds));
  }
}

void Selectable::SetTrigger(SelectionState state) {
  constexpr const char* kTriggers[] = {"Normal", "Highlighted", "Pressed", "Selected", "Disabled"};
  auto* animator = Owner().Get<Animator>();
  if (!animator) return;
  // A trigger set earlier and not yet used up could still fire, so all are cleared before the new
  // one is set.
  for (const char* each : kTriggers) animator->ResetTrigger(each);
  animator->SetTrigger(kTriggers[static_cast<int>(state)]);
}

void Selectable::ShowSprite(SelectionState state) {
  if (auto* image = dynamic_cast<Image*>(TargetGraphic.Get())) image->SetOverrideSprite(SpriteOf(*Sprites, state));
}

}  // namespace qs

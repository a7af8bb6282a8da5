/*
 * Tints several graphics together when the state of a button changes. The state selects a colour,
 * and a routine blends the tint of each graphic from its present value to that colour. Sprite
 * swaps are left to the base button.
 */
#include "client/gui/effects/components/ui_multi_target_button.h"

#include <utility>

#include "base/enum_name.h"
#include "base/not_implemented_exception.h"

template class qs::KnownComponent<qs::effects::UIMultiTargetButton>;

namespace qs::effects {

void UIMultiTargetButton::OnStateTransition(SelectionState state, bool isInstant) {
  switch (*HowShown) {
    case Transition::None:
      return;
    case Transition::ColorTint:
      return TintAll(state, isInstant);
    case Transition::SpriteSwap:
      return Button::OnStateTransition(state, isInstant);
    default:
      throw NotImplementedException("UIMultiTargetButton does not support the transition " + EnumName(*HowShown) + ".");
  }
}

void UIMultiTargetButton::TintAll(SelectionState state, bool isInstant) {
  if (!TargetGraphic) return;
  const Color color = ColorFor(state);
  const float factor = Colors->Multiplier;
  const Color tint{color.R * factor, color.G * factor, color.B * factor, color.A * factor};
  // Two fades at once would write to the same tints. The new one starts from the tints reached so
  // far, so the colour does not jump.
  StopRoutine(_crossFade);
  _crossFade = StartRoutine(CrossFade(tint, isInstant ? 0 : *Colors->FadeSeconds));
}

Color UIMultiTargetButton::ColorFor(SelectionState state) const {
  switch (state) {
    case SelectionState::Normal:
      return Colors->Normal;
    case SelectionState::Highlighted:
      return Colors->Highlighted;
    case SelectionState::Pressed:
      return Colors->Pressed;
    case SelectionState::Disabled:
      return Colors->Disabled;
    default:
      return {0, 0, 0, 1};
  }
}

const std::vector<Handle<Graphic>>& UIMultiTargetButton::Graphics() {
  // The search covers the parent of the target graphic, or the target itself if it has none. Once
  // filled, the list is kept, so graphics added later are not tinted.
  if (_graphics.empty()) {
    const GameObject& target = TargetGraphic->Owner();
    const GameObject& root = target.Parent() ? *target.Parent() : target;
    for (Graphic* each : root.GetAllInChildren<Graphic>()) _graphics.push_back(each);
  }
  return _graphics;
}

Routine UIMultiTargetButton::CrossFade(Color to, float seconds) {
  std::vector<std::pair<Handle<Graphic>, Color>> starts;
  for (const auto& each : Graphics()) {
    if (each) starts.emplace_back(each, each->StateTint);
  }
  // Unscaled time keeps the fade going while game time is slowed or paused.
  for (float passed = 0;; passed += Engine::Current().Time().UnscaledDelta) {
    // With zero seconds this holds in the first round, so the colour is set directly and the
    // division below is never reached.
    const bool isDone = passed >= seconds;
    for (const auto& [graphic, from] : starts) {
      if (graphic) graphic->StateTint = isDone ? to : Lerp(from, to, passed / seconds);
    }
    if (isDone) co_return;
    co_yield Wait::NextFrame();
  }
}

}  // namespace qs::effects

/*
 * Decides which button of a family is shown and which one is clicked, and tells short presses from
 * long ones. Report marks a model as dirty until Resolve turns the parent and its children into
 * one event. Presses are tracked separately: SendTouchEvent starts and ends them, and Update must
 * run between the two, because only there does a held press become a long click.
 */
#include "client/features/script_rendering/button_deck/impl/button_model.h"

#include <algorithm>
#include <utility>

namespace qs::script_rendering {

void ButtonModel::InformChildOverride(ButtonModel& child) {
  // The parent keeps a plain pointer, so the child must outlive it and stay at its address.
  _children.push_back(&child);
  child._hasParent = true;
}

void ButtonModel::Report(std::string_view state, std::string msgLine1, std::string msgLine2) {
  if (state == "active" || state == "deactive") _isEnabled = state == "active";
  if (state == "visible" || state == "hidden") _isVisible = state == "visible";
  _msgLine1 = std::move(msgLine1);
  _msgLine2 = std::move(msgLine2);
  _isDirty = true;
}

bool ButtonModel::IsDirty() const { return _isDirty || std::ranges::any_of(_children, &ButtonModel::IsDirty); }

template <class IsUsable>
const ButtonModel& ButtonModel::Choose(IsUsable isUsable) const {
  // The button itself has priority, then its children in the order they were added. If none is
  // usable the button itself comes back, so the result may be hidden or disabled.
  if (isUsable(*this)) return *this;
  const auto child = std::ranges::find_if(_children, [&](const ButtonModel* each) { return isUsable(*each); });
  return child == _children.end() ? *this : **child;
}

ButtonEvent ButtonModel::Resolve() {
  const ButtonModel& shown = Choose([](const ButtonModel& each) { return each._isVisible; });
  auto display = SecondaryDisplayState::None;
  if (Id == ButtonId::Spin) {
    display = _isInFeature                         ? SecondaryDisplayState::Feature
              : shown.Id == ButtonId::InternalStop ? SecondaryDisplayState::Stop
                                                   : SecondaryDisplayState::Spin;
  }
  _isDirty = false;
  // IsDirty looks at the children too, so a flag left on one of them would make the parent report
  // again in every frame.
  for (ButtonModel* child : _children) child->_isDirty = false;
  return {Id, display, shown._isVisible, shown._isEnabled, _msgLine1, _msgLine2};
}

const ButtonModel& ButtonModel::ClickTarget() const {
  return Choose([](const ButtonModel& each) { return each._isEnabled && each._isVisible; });
}

ButtonModel::RespondClickState ButtonModel::SendTouchEvent(TouchPhase phase, float seconds) {
  const auto isEnd = [](TouchPhase each) { return each == TouchPhase::Ended || each == TouchPhase::Canceled; };
  if (isEnd(phase) && isEnd(_touchPhase)) {
    _state = ModelState::Up;
    return RespondClickState::Nothing;
  }
  _touchPhase = phase;

  if (_state == ModelState::Up) {
    if (phase != TouchPhase::Began) return RespondClickState::Nothing;
    _state = ModelState::Down;
    _clickDelay = kLongClickDelay;
    // Kept from the start of the press, because the target can change while the finger is down.
    _startingClickButtonId = ClickTarget().Id;
  } else if (phase == TouchPhase::Ended) {
    // After a long click the state is LongPressedAwaitingRelease, so the release does not send a
    // second click.
    const bool wasShort = std::exchange(_state, ModelState::Up) == ModelState::Down;
    if (wasShort) return RespondClickState::SendShortClick;
  } else if (_state == ModelState::Down && !isEnd(phase)) {
    _clickDelay -= seconds;
  }
  return RespondClickState::Nothing;
}

ButtonModel::RespondClickState ButtonModel::Update(float seconds) {
  if (_state != ModelState::Down) return RespondClickState::Nothing;
  _clickDelay -= seconds;
  if (_clickDelay >= 0) return RespondClickState::Nothing;
  _state = ModelState::LongPressedAwaitingRelease;
  return RespondClickState::SendLongClick;
}

}  // namespace qs::script_rendering

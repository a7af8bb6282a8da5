/*
 * Queues reported input and turns it into calls to the scene's handlers once per frame. The public
 * methods only post; DeliverPosted later runs the events in order through Press, Move, Release and
 * Cancel, which look up what is under the position and pass it to the Pointer of that id. Along
 * the way they keep the state that code can poll, such as touches, keys and the primary pointer.
 * Each press is also compared with the last release, to hold back the second half of a double tap.
 */
#include "engine/input/input_system.h"

#include <algorithm>
#include <utility>

#include "engine/engine.h"
#include "engine/input/key_input_handler.h"
#include "engine/input/pointer_handlers.h"
#include "engine/ui/hit_test.h"

namespace qs {

InputSystem::InputSystem(Engine& engine) : _engine(engine) {
  engine.At(Moment::Input) += [this] { DeliverPosted(); };
  // In the background, the player touches something else than the client.
  engine.Paused += [this](bool) { LetGo(); };
}

void InputSystem::PressPointer(int id, Vector2 position, PointerButton button) {
  Post([=, this] { Press(id, position, button); });
}
void InputSystem::MovePointer(int id, Vector2 position) {
  Post([=, this] { Move(id, position); });
}
void InputSystem::ReleasePointer(int id, Vector2 position) {
  // The id marks the event as the end of a press, which DeliverPosted may hold back for a frame.
  Post([=, this] { Release(id, position); }, id);
}
void InputSystem::CancelPointer(int id) {
  Post([=, this] { Cancel(id); }, id);
}
void InputSystem::Scroll(Vector2 position, Vector2 delta) {
  Post([=, this] {
    // The mouse moves first, so that the wheel acts on what is under the new position.
    Move(PointerEvent::kMouse, position);
    Find(PointerEvent::kMouse).Scroll(delta);
  });
}
void InputSystem::PressKey(Key key) {
  Post([=, this] {
    // The key is recorded before the handler runs, so that the handler can remove it with UseUp.
    _pressedKeys.insert(key);
    _heldKeys.insert(key);
    Deliver(Selected(), &IKeyInputHandler::OnKey, std::as_const(key));
  });
}
void InputSystem::ReleaseKey(Key key) {
  Post([=, this] { _heldKeys.erase(key); });
}
void InputSystem::TypeText(std::string text) {
  Post([text = std::move(text), this] { Deliver(Selected(), &IKeyInputHandler::OnText, text); });
}

void InputSystem::DeliverPosted() {
  _primaryPressed = _primaryReleased = false;
  _pressedKeys.clear();
  _touches.BeginFrame();
  // Handlers may post input themselves. It lands in the emptied queue and waits for the next
  // frame.
  const auto posted = std::exchange(_posted, {});
  auto next = posted.begin();
  // Stops at the first lift whose touch began in this frame. Everything after it waits too, even
  // for other pointers, so the order is kept: press 1, release 1, press 2 becomes press 1 now and
  // the other two in the next frame.
  for (; next != posted.end() && !(next->Lifted && _touches.HasJustBegun(*next->Lifted)); ++next) {
    // Asked for each event, because a handler can disable input halfway through.
    if (_isEnabled) next->Deliver();
  }
  _posted.insert(_posted.begin(), next, posted.end());
  // The object under a pointer can change even when the pointer does not move.
  for (auto& [id, pointer] : _pointers) {
    if (_isEnabled && (pointer.IsDown() || pointer.IsMouse())) {
      pointer.MoveTo(pointer.Position(), FindUnderPointer(_engine.GetScene(), pointer.Position()));
    }
  }
}

void InputSystem::SetEnabled(bool enabled) {
  if (std::exchange(_isEnabled, enabled) != enabled && !enabled) LetGo();
}

void InputSystem::LetGo() {
  _posted.clear();
  _primaryPressed = _primaryReleased = false;
  _pressedKeys.clear();
  _heldKeys.clear();
  // The ids are already in the map, so the lookup in Cancel adds nothing to it during this loop.
  for (auto& [id, pointer] : _pointers) Cancel(id);
}

// Creates the pointer on first use. References into a map stay valid when others are added, so
// callers can hold one while handlers run.
Pointer& InputSystem::Find(int id) { return _pointers.try_emplace(id, id).first->second; }

void InputSystem::Press(int id, Vector2 position, PointerButton button) {
  Pointer& pointer = Find(id);
  const bool isOnly =
      std::none_of(_pointers.begin(), _pointers.end(), [](const auto& each) { return each.second.IsDown(); });
  // A refused press leaves the pointer up, so its release is ignored as well and does not count as
  // the last release. IsSecondTap changes state and therefore comes last, for presses that are
  // otherwise accepted.
  if (pointer.IsDown() || (!isOnly && !_isMultiTouch) || IsSecondTap(position)) return;
  if (button == PointerButton::Primary) {
    _touches.Note(id, TouchPhase::Began, position);
    if (isOnly) {
      _primary = id;
      _primaryPressed = true;
      _primaryPosition = position;
    }
  }
  const Pointer::Target hit = FindUnderPointer(_engine.GetScene(), position);
  pointer.MoveTo(position, hit);
  if (FindHandler<ISelectHandler>(hit.Object) != Selected()) Select(nullptr);
  // Set before the handlers run, as one of them may call ExpectSecondTap, which clears it.
  _tapped = FindHandler<IPointerClickHandler>(hit.Object);
  pointer.Press(hit, button, _engine.Time().RealSinceStart);
}

bool InputSystem::IsSecondTap(Vector2 position) {
  constexpr float kReach = 60;  // pixels between the taps of a double tap
  // In the frame after the first tap, the player cannot have seen what has appeared, however long that frame took.
  const FrameTime now = _engine.Time();
  const bool isSoon =
      now.Frame <= _lastReleaseFrame + 1 || now.RealSinceStart - _lastReleaseTime < Pointer::kMultiClickSeconds;
  const bool isDouble = !_allowsSecondTaps && isSoon && (position - _lastReleasePosition).Length() < kReach;
  // Looks at the place of the last release, not of this press: the question is whether the tapped
  // object is still what a click there would reach.
  const bool isReplaced = isDouble && _tapped && !(*_tapped == FindClickable(_lastReleasePosition));
  // Once set, this lasts through further quick taps nearby and ends with the first press that is
  // no double tap.
  _ignoresSecondTap = isReplaced || (isDouble && _ignoresSecondTap);
  return _ignoresSecondTap;
}

GameObject* InputSystem::FindClickable(Vector2 position) const {
  return FindHandler<IPointerClickHandler>(FindUnderPointer(_engine.GetScene(), position).Object);
}

void InputSystem::Move(int id, Vector2 position) {
  Pointer& pointer = Find(id);
  // A finger that is not down has no position to follow, but a mouse hovers.
  if (!pointer.IsDown() && !pointer.IsMouse()) return;
  _touches.Note(id, TouchPhase::Moved, position);
  if (id == _primary) _primaryPosition = position;
  pointer.MoveTo(position, FindUnderPointer(_engine.GetScene(), position));
}

void InputSystem::Release(int id, Vector2 position) {
  Pointer& pointer = Find(id);
  if (!pointer.IsDown()) return;
  Move(id, position);
  // The move runs handlers, and these may have cancelled the pointer, for example by disabling
  // input.
  if (!pointer.IsDown()) return;
  _touches.Note(id, TouchPhase::Ended, position);
  _lastReleasePosition = position;
  _lastReleaseTime = _engine.Time().RealSinceStart;
  _lastReleaseFrame = _engine.Time().Frame;
  if (id == _primary) _primaryReleased = true;
  if (!pointer.Release(FindUnderPointer(_engine.GetScene(), position))) _tapped.reset();
}

void InputSystem::Cancel(int id) {
  Pointer& pointer = Find(id);
  // Unlike Release, this sets neither PrimaryReleased nor the last release, so a cancelled touch
  // does not count as a tap.
  _touches.Note(id, TouchPhase::Canceled, pointer.Position());
  pointer.Cancel();
}

void InputSystem::Select(GameObject* object) {
  if (_isSelecting || _selected == object) return;
  _isSelecting = true;
  Deliver(Selected(), &IDeselectHandler::OnDeselect);
  // Changes between the two calls: the deselect handler still sees the old object as selected, the
  // select handler the new one.
  _selected = object;
  Deliver(object, &ISelectHandler::OnSelect);
  _isSelecting = false;
}

}  // namespace qs

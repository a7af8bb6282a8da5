#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/input/keys.h"
#include "engine/input/pointer.h"
#include "engine/input/touches.h"

namespace qs {

class Engine;

// What the player does, handed to whom it concerns: Engine::Current().Get<InputSystem>().
//
// The platform reports it, or a test. It waits for the next frame, and is delivered there before everything else.
class InputSystem {
 public:
  explicit InputSystem(Engine& engine);

  void PressPointer(int id, Vector2 position, PointerButton button = PointerButton::Primary);
  void MovePointer(int id, Vector2 position);
  void ReleasePointer(int id, Vector2 position);
  void CancelPointer(int id);  // the device took the finger for something else
  void Scroll(Vector2 position, Vector2 delta);
  void PressKey(Key key);
  void ReleaseKey(Key key);
  void TypeText(std::string text);

  // While it is off, everything that happens is ignored. What was held is let go of, and nothing was clicked.
  bool IsEnabled() const { return _isEnabled; }
  void SetEnabled(bool enabled);
  // With this off, only one finger counts at a time.
  void SetMultiTouch(bool enabled) { _isMultiTouch = enabled; }

  // What happened in this frame. Primary is the mouse's first button, or a finger while no other is down.
  bool PrimaryPressed() const { return _primaryPressed; }
  bool PrimaryReleased() const { return _primaryReleased; }
  Vector2 PrimaryPosition() const { return _primaryPosition; }  // where it was last, once it is gone
  const std::vector<Touch>& GetTouches() const { return _touches.All(); }
  bool BackPressed() const { return KeyPressed(Key::Back); }
  bool KeyPressed(Key key) const { return _pressedKeys.contains(key); }
  bool KeyHeld(Key key) const { return _heldKeys.contains(key); }

  // The one object that is selected. A press on anything else ends that.
  GameObject* Selected() const { return _selected.Get(); }
  // Ignored while a selection is changing, since it was that change that led here.
  void Select(GameObject* object);

 private:
  void Post(std::function<void()> event) { _posted.push_back(std::move(event)); }
  void DeliverPosted();

  Pointer& Find(int id);
  void Press(int id, Vector2 position, PointerButton button);
  void Move(int id, Vector2 position);
  void Release(int id, Vector2 position);
  void Cancel(int id);

  Engine& _engine;
  std::vector<std::function<void()>> _posted;
  std::map<int, Pointer> _pointers;
  Touches _touches;
  std::set<Key> _pressedKeys;
  std::set<Key> _heldKeys;
  Vector2 _primaryPosition;
  int _primary = 0;
  Handle<GameObject> _selected;
  bool _primaryPressed = false;
  bool _primaryReleased = false;
  bool _isEnabled = true;
  bool _isMultiTouch = true;
  bool _isSelecting = false;
};

}  // namespace qs

#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/input/keys.h"
#include "engine/input/pointer.h"
#include "engine/input/touches.h"

namespace qs {

class Engine;

// Delivers the player's input to the scene's handlers: Engine::Current().Get<InputSystem>().
//
// The platform or a test reports the input. It is queued and delivered in the next frame, at Moment::Input. However
// quick a tap is, its release comes a frame after its press: a panel that it opens would otherwise still see the press,
// and take it for one beside the panel.
class InputSystem {
 public:
  explicit InputSystem(Engine& engine);

  void PressPointer(int id, Vector2 position, PointerButton button = PointerButton::Primary);
  void MovePointer(int id, Vector2 position);
  void ReleasePointer(int id, Vector2 position);
  void CancelPointer(int id);  // the system took over the touch
  void Scroll(Vector2 position, Vector2 delta);
  void PressKey(Key key);
  void ReleaseKey(Key key);
  void TypeText(std::string text);

  // While disabled, all input is ignored. Disabling releases held pointers and keys without a click.
  bool IsEnabled() const { return _isEnabled; }
  void SetEnabled(bool enabled);
  // With this off, only one finger counts at a time.
  void SetMultiTouch(bool enabled) { _isMultiTouch = enabled; }

  // The second tap of a double tap doesn't reach what has replaced the tapped button: the player has not seen it yet.
  // A screen that opens or closes calls this, so that the tap doesn't reach the tapped button again either.
  void IgnoreSecondTap() { _ignoresSecondTap = true; }
  // What replaces the button belongs to it, such as the one that stops the reels. So the second tap counts.
  void ExpectSecondTap() { _tapped.reset(); }
  // For tests and scripts, which tap faster than a player and mean each tap.
  void AllowSecondTaps(bool areAllowed = true) { _allowsSecondTaps = areAllowed; }

  // The input of this frame. Primary is the mouse's first button, or a finger while no other is down.
  bool PrimaryPressed() const { return _primaryPressed; }
  bool PrimaryReleased() const { return _primaryReleased; }
  Vector2 PrimaryPosition() const { return _primaryPosition; }  // keeps its last value after release
  const std::vector<Touch>& GetTouches() const { return _touches.All(); }
  bool BackPressed() const { return KeyPressed(Key::Back); }
  bool KeyPressed(Key key) const { return _pressedKeys.contains(key); }
  bool KeyHeld(Key key) const { return _heldKeys.contains(key); }
  // For a key handler: code that polls KeyPressed in this frame does not see the key.
  void UseUp(Key key) { _pressedKeys.erase(key); }

  // The selected object, or null. A press on anything else deselects it.
  GameObject* Selected() const { return _selected.Get(); }
  // Ignored while the selection is changing, that is, when a select or deselect handler calls it.
  void Select(GameObject* object);

 private:
  struct Posted {
    std::function<void()> Deliver;
    std::optional<int> Lifted;  // the pointer whose press it ends
  };

  void Post(std::function<void()> event, std::optional<int> lifted = {}) {
    _posted.push_back({std::move(event), lifted});
  }
  void DeliverPosted();
  void LetGo();

  Pointer& Find(int id);
  void Press(int id, Vector2 position, PointerButton button);
  void Move(int id, Vector2 position);
  void Release(int id, Vector2 position);
  void Cancel(int id);
  bool IsSecondTap(Vector2 position);
  GameObject* FindClickable(Vector2 position) const;

  Engine& _engine;
  std::vector<Posted> _posted;
  std::map<int, Pointer> _pointers;
  Touches _touches;
  std::set<Key> _pressedKeys;
  std::set<Key> _heldKeys;
  Vector2 _primaryPosition;
  int _primary = 0;
  Vector2 _lastReleasePosition;
  double _lastReleaseTime = -1;
  std::int64_t _lastReleaseFrame = -2;
  std::optional<Handle<GameObject>> _tapped;  // absent if the last release was no click
  bool _ignoresSecondTap = false;
  bool _allowsSecondTaps = false;
  Handle<GameObject> _selected;
  bool _primaryPressed = false;
  bool _primaryReleased = false;
  bool _isEnabled = true;
  bool _isMultiTouch = true;
  bool _isSelecting = false;
};

}  // namespace qs

#pragma once

namespace qs::widgets {

// The rest of a button that appears where the player has just tapped "Stop" or "Cash out". He may go on tapping before
// he sees it, and these taps must not cost him another bet. The button's owner makes it not interactable meanwhile, so
// that the player sees that it does not work yet.
class RestAfterTap {
 public:
  void Begin() { _secondsLeft = kSeconds; }
  void End() { _secondsLeft = 0; }
  bool IsOn() const { return _secondsLeft > 0; }
  // Call this in every frame. Returns true when the rest has just ended.
  bool Advance(float seconds) {
    if (!IsOn()) return false;
    _secondsLeft -= seconds;
    return !IsOn();
  }

 private:
  static constexpr float kSeconds = 1.2f;

  float _secondsLeft = 0;
};

}  // namespace qs::widgets

#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/features/script_rendering/button_deck/events.h"
#include "engine/input/touches.h"

namespace qs::script_rendering {

// One button of the game's panel. The game has further buttons for special situations, such as one that stops the
// reels. They are children of a button that the application draws, which shows and clicks whichever of them is in use.
class ButtonModel {
 public:
  static constexpr float kLongClickDelay = 1;  // seconds

  enum class RespondClickState { Nothing, SendShortClick, SendLongClick };

  ButtonModel(ButtonId id, const char* pageName) : Id(id), PageName(pageName) {}

  const ButtonId Id;
  const char* const PageName;

  void InformChildOverride(ButtonModel& child);
  bool HasParent() const { return _hasParent; }

  // What the page reports. Besides the texts, the state changes either whether the button is enabled or whether it is
  // visible.
  void Report(std::string_view state, std::string msgLine1, std::string msgLine2);
  void SetFeature(bool isInFeature) { _isInFeature = isInFeature; }

  // Whether the button or a child has changed since the last Resolve.
  bool IsDirty() const;
  ButtonEvent Resolve();

  // The button that a click reaches. It must be enabled, while the one that is shown only needs to be visible.
  const ButtonModel& ClickTarget() const;
  // The target of a click when the present press began.
  ButtonId StartingClickButtonId() const { return _startingClickButtonId; }

  RespondClickState SendTouchEvent(TouchPhase phase, float seconds);
  RespondClickState Update(float seconds);

 private:
  enum class ModelState { Up, Down, LongPressedAwaitingRelease };

  template <class IsUsable>
  const ButtonModel& Choose(IsUsable isUsable) const;

  std::vector<ButtonModel*> _children;
  bool _hasParent = false;

  ModelState _state = ModelState::Up;
  float _clickDelay = 0;  // until a press counts as long
  TouchPhase _touchPhase = TouchPhase::Began;
  ButtonId _startingClickButtonId = ButtonId::Spin;

  bool _isVisible = false;
  bool _isEnabled = false;
  bool _isInFeature = false;
  bool _isDirty = false;
  std::string _msgLine1;
  std::string _msgLine2;
};

}  // namespace qs::script_rendering

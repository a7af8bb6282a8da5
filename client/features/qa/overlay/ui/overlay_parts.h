#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/event_trigger.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"

namespace qs::qa {

// What the overlay's templates are made of.

// Drags a window across the screen.
class Draggable final : public Component {
 public:
  Ref<RectTransform> DraggingRectangle{"_draggingRectangle"};
  Setting<Vector2> DragPositionOffset{"_dragPositionOffset"};  // in units of the canvas

  void OnCreated() override;

  // Where the window goes when the pointer is at this share of the canvas.
  static Vector2 PositionFor(Vector2 share, Vector2 canvas, Vector2 offset);

 private:
  GameObject* FindCanvas() const;
  void Drag(PointerEvent& event);

  Sibling<EventTrigger> _trigger;
  Handle<GameObject> _canvas;
};

// A label with a value.
class PropertyView final : public Component {
 public:
  Ref<Text> HeaderText{"HeaderText"};
  Ref<Text> ValueText{"ValueText"};
};

// Shows and hides a part of a window, which takes another size and place then.
class ToggleAndExpand final : public Component {
 public:
  Ref<Button> Press{"_button"};
  Ref<GameObject> ObjectToToggle{"_objectToToggle"};
  Ref<RectTransform> ObjectToExpand{"_objectToExpand"};
  Setting<Vector2> SizeDeltaWhenObjectEnabled{"_sizeDeltaWhenObjectEnabled"};
  Setting<Vector2> AnchoredPositionWhenEnabled{"_anchoredPositionWhenEnabled"};
  Setting<Vector2> SizeDeltaWhenObjectDisabled{"_sizeDeltaWhenObjectDisabled"};
  Setting<Vector2> AnchoredPositionWhenDisabled{"_anchoredPositionWhenDisabled"};

  void OnCreated() override;
};

class ToggleEnableComponent final : public Component {
 public:
  Ref<Toggle> Switch{"_toggle"};
  Ref<GameObject> SceneObjectToEnableOrDisable{"_sceneObjectToEnableOrDisable"};

  void OnCreated() override;
};

class PersistAcrossScenes final : public Component {
 public:
  void OnCreated() override;
};

inline constexpr Color kRunningColor{0.125f, 0.796875f, 0.125f, 1};
inline constexpr Color kNotRunningColor{0.125f, 0.125f, 0.125f, 1};
inline constexpr Color kReportedColor{1, 0.92156863f, 0.015686275f, 1};
inline constexpr Color kFailedColor{1, 0, 0, 1};
inline constexpr Color kOpenColor{0, 1, 0, 1};
inline constexpr Color kIdleColor{0, 0, 0, 1};

// Moves the text's colour toward another, by twice the seconds as a share of the way.
void Fade(Text& text, const Color& to, float seconds);

}  // namespace qs::qa

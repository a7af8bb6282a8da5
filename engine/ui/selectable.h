#pragma once

#include "engine/assets/asset_field.h"
#include "engine/graphics/graphic.h"
#include "engine/graphics/sprite.h"
#include "engine/input/pointer_handlers.h"
#include "engine/scene/property.h"

namespace qs {

enum class SelectionState { Normal, Highlighted, Pressed, Selected, Disabled };

struct StateColors {
  Setting<Color> Normal{"Normal"};
  Setting<Color> Highlighted{"Highlighted", {0.96f, 0.96f, 0.96f, 1}};
  Setting<Color> Pressed{"Pressed", {0.78f, 0.78f, 0.78f, 1}};
  Setting<Color> Selected{"Selected", {0.96f, 0.96f, 0.96f, 1}};
  Setting<Color> Disabled{"Disabled", {0.78f, 0.78f, 0.78f, 0.5f}};
  Setting<float> Multiplier{"Multiplier", 1};
  Setting<float> FadeSeconds{"FadeSeconds", 0.1f};
};

// One that is missing leaves the image's own sprite.
struct StateSprites {
  Asset<const Sprite> Highlighted{"Highlighted", Presence::Optional};
  Asset<const Sprite> Pressed{"Pressed", Presence::Optional};
  Asset<const Sprite> Selected{"Selected", Presence::Optional};
  Asset<const Sprite> Disabled{"Disabled", Presence::Optional};
};

// The base of all controls. Knows whether it can be used, and shows the state that it is in.
class Selectable : public Component,
                   public IPointerDownHandler,
                   public IPointerUpHandler,
                   public IPointerEnterHandler,
                   public IPointerExitHandler,
                   public ISelectHandler,
                   public IDeselectHandler {
 public:
  // Animation sets the trigger that is named like the state, on the animator of the same object.
  enum class Transition { None, ColorTint, SpriteSwap, Animation };

  // Apart from being enabled: a control that cannot be used is still there, and still stops touches.
  Property<bool> Interactable{"Interactable", true, this, &Selectable::Refresh};
  Setting<Transition> HowShown{"HowShown", Transition::ColorTint};
  Ref<Graphic> TargetGraphic{"TargetGraphic", Presence::Optional};
  Record<StateColors> Colors{"Colors"};
  Record<StateSprites> Sprites{"Sprites"};

  // Interactable itself, and as far as the canvas groups above allow.
  bool IsInteractable() const;
  SelectionState CurrentSelectionState() const;

  // Looks whether it is in another state by now, and shows that.
  void Refresh() { Show(false); }

  void OnEnabled() override { Show(true); }
  void OnDisabled() override;
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerEnter(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;
  void OnSelect() override;
  void OnDeselect() override;

 protected:
  // Called for every change of state, and when the control appears: then at once, without fading.
  virtual void OnStateTransition(SelectionState state, bool isInstant);

 private:
  void Show(bool isInstant);
  void ShowColor(SelectionState state, bool isInstant);
  void ShowSprite(SelectionState state);
  void SetTrigger(SelectionState state);
  Routine Fade(Handle<Graphic> graphic, Color to, float seconds);

  SelectionState _shown = SelectionState::Normal;
  RoutineHandle _fade;
  bool _isOver = false;
  bool _isPressed = false;
  bool _isSelected = false;
};

}  // namespace qs

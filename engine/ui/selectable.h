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

// A state without a sprite shows the image's own sprite.
struct StateSprites {
  Asset<const Sprite> Highlighted{"Highlighted", Presence::Optional};
  Asset<const Sprite> Pressed{"Pressed", Presence::Optional};
  Asset<const Sprite> Selected{"Selected", Presence::Optional};
  Asset<const Sprite> Disabled{"Disabled", Presence::Optional};
};

// The base of all controls. Tracks whether the control is interactable, and shows its state.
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

  // Separate from being enabled: a control that is not interactable is still visible and still blocks touches.
  Property<bool> Interactable{"Interactable", true, this, &Selectable::Refresh};
  Setting<Transition> HowShown{"HowShown", Transition::ColorTint};
  Ref<Graphic> TargetGraphic{"TargetGraphic", Presence::Optional};
  Record<StateColors> Colors{"Colors"};
  Record<StateSprites> Sprites{"Sprites"};

  // True if Interactable is set and the canvas groups above allow interaction.
  bool IsInteractable() const;
  SelectionState CurrentSelectionState() const;

  // Recomputes the state and shows it if it changed.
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
  // Called on every change of state, and with `isInstant` (no fade) when the control appears.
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

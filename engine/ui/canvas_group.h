#pragma once

#include "engine/graphics/canvas_parts.h"
#include "engine/scene/property.h"

namespace qs {

// Fades its object with all that is below it, and decides whether the player can use it.
class CanvasGroup : public Component, public ICanvasGroup {
 public:
  Property<bool> Interactable{"Interactable", true, this, &CanvasGroup::RefreshControls};
  Setting<bool> CatchesTouches{"CatchesTouches", true};
  Property<bool> IgnoreParentGroups{"IgnoreParentGroups", false, this, &CanvasGroup::RefreshControls};

  float Alpha() const override { return Clamp01(_alpha); }
  void SetAlpha(float alpha) { _alpha = Clamp01(alpha); }
  bool IgnoresParentGroups() const override { return IgnoreParentGroups; }

  // The combined effect of the groups on an object and its ancestors.
  static bool AllowsUseOf(const GameObject& object);
  static bool AllowsTouchesOn(const GameObject& object);

  void OnEnabled() override { RefreshControls(); }
  void OnDisabled() override { RefreshControls(); }

 private:
  void RefreshControls();

  Setting<float> _alpha{"Alpha", 1};
};

}  // namespace qs

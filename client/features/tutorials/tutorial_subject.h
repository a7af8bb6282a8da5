#pragma once

#include <vector>

#include "base/event.h"
#include "client/features/tutorials/raised_canvas.h"
#include "client/features/tutorials/tutorial_event.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs {
class Button;
}

namespace qs::tutorials {

// Marks the element that a tutorial is about. A highlighted element is drawn above the tutorial's overlay.
class TutorialSubject final : public Component {
 public:
  RefList<GameObject> ForceActivateObjects{"forceActivateObjects"};  // active while the element is highlighted
  Setting<TutorialEvent> SubjectOfTutorialEvent{"SubjectOfTutorialEvent"};
  Setting<bool> IsOverrideCanvasSortingActive{"IsOverrideCanvasSortingActive", true};

  Event<> ClickCallback;  // a button of the highlighted element was clicked

  // For an inactive element, this takes effect when it becomes active.
  void Highlight();
  void Reset();

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnButtonClicked() { ClickCallback(); }

  std::vector<Handle<Button>> _buttons;
  RaisedCanvas _raised;
  bool _isHighlightDeferred = false;
};

}  // namespace qs::tutorials

#pragma once

#include <optional>

#include "client/features/tutorials/journey_view/tutorial_element_component.h"

namespace qs {
class CanvasGroup;
class ScrollView;
}  // namespace qs

namespace qs::tutorials {

// Shows an object that its screen may have hidden.
class ActiveTutorialElement final : public TutorialElement {
  void Apply() override;
  void Undo() override;

  std::optional<bool> _previousActiveState;
};

// Keeps a list from scrolling.
class DisabledScrollTutorialElement final : public TutorialElement {
  void Apply() override;
  void Undo() override;

  Handle<ScrollView> _disabled;
};

// Hides an object, even if its screen shows it meanwhile.
class HidableTutorialElement final : public TutorialElement {
  void Apply() override;
  void Undo() override;
  void OnEnabled() override;

  Handle<CanvasGroup> _currentCanvasGroup;
  bool _isShownByItsScreen = false;
};

// The screen that owns the element decides when the tutorial moves on:
//
//   Element->ElementActivated += {this, &RewardsView::AdvanceFrenzyTutorial};
//   if (Element->IsActive()) Element->ProgressTutorialStep();
class ProgressableTutorialElement final : public TutorialElement, public IProgressableTutorialElement {
 public:
  Event<> ElementActivated;

  bool IsActive() const { return _isActive; }
  void ProgressTutorialStep() { ProgressEvent(); }
  void ResetCallback() override { ProgressEvent.Clear(); }

 private:
  void Apply() override;
  void Undo() override;

  bool _isActive = false;
};

// Lays a text out again, once the other elements have changed.
class TextRebuildTutorialElement final : public TutorialElement {
 public:
  int OrderOfExecutions() const override { return 2; }

 private:
  void Apply() override;
  void Undo() override {}
};

}  // namespace qs::tutorials

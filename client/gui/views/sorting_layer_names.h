#pragma once

namespace qs::views {

// The layers in which the main scene is drawn, from the back to the front. Everything that names none of them is in the
// first, in the order of the hierarchy.
struct SortingLayerNames {
  static constexpr const char* Default = "Default";
  // A tutorial raises parts of the screens to these two, above its dark overlay.
  static constexpr const char* TutorialSubject = "TutorialSubject";
  static constexpr const char* TutorialPopup = "TutorialPopup";
  // For what must cover even a raised part, such as errors and the input blocker.
  static constexpr const char* AboveTutorials = "AboveTutorials";
};

}  // namespace qs::views

#pragma once

#include <optional>

#include "client/features/tutorials/tutorial_event.h"
#include "engine/graphics/particle_renderer.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::tutorials {

// Marks a particle effect that a tutorial popup draws above its overlay.
class TutorialEffectSubject final : public Component {
 public:
  Setting<TutorialEvent> SubjectOfTutorialEvent{"SubjectOfTutorialEvent"};

  void Highlight();
  void Reset();

 private:
  void OnCreated() override;

  Handle<ParticleRenderer> _renderer;
  std::optional<Sorting> _formerSorting;  // while it is highlighted
};

}  // namespace qs::tutorials

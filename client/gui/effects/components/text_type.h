#pragma once

#include "engine/ui/text.h"

namespace qs::effects {

// Reveals a text like a typewriter, one character a second, and then starts again.
class TextType final : public Component {
  void OnStart() override { StartRoutine(Reveal()); }
  Routine Reveal();

  Sibling<Text> _text;
};

}  // namespace qs::effects

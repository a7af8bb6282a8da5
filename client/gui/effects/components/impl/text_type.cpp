/*
 * Reveals a text at one character per second, then starts over: three characters show as 0, 1, 2,
 * 3, 0.
 */
#include "client/gui/effects/components/text_type.h"

template class qs::KnownComponent<qs::effects::TextType>;

namespace qs::effects {

Routine TextType::Reveal() {
  const int total = _text->CharacterCount();
  for (int visible = 0;; visible = (visible + 1) % (total + 1)) {
    _text->MaxVisibleCharacters = visible;
    if (visible == total) co_yield Wait::NextFrame();
    co_yield Wait::ForSeconds(1);
  }
}

}  // namespace qs::effects

/*
 * Gives the images in its list one common colour, so that they change together.
 */
#include "client/gui/effects/components/tint_manager.h"

template class qs::KnownComponent<qs::effects::TintManager>;

namespace qs::effects {

void TintManager::SetColor(const Color& color) {
  for (const auto& image : _images) image->SetColor(color);
}

}  // namespace qs::effects

/*
 * Expresses the safe area as anchors, which are fractions of the parent's size. A safe area from
 * 132 to 2304 on a width of 2436 gives about 0.054 and 0.946.
 */
#include "client/core/utils/screen/safe_area.h"

#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/scene/rect_transform.h"

template class qs::KnownComponent<qs::utils::SafeArea>;

namespace qs::utils {

void SafeArea::OnCreated() {
  const auto& screen = Platform::Get<IScreen>();
  const Vector2 size = screen.Size();
  const Rectangle safe = screen.SafeArea();
  Rect().SetAnchors({safe.X / size.X, safe.Y / size.Y}, {safe.XMax() / size.X, safe.YMax() / size.Y});
}

}  // namespace qs::utils

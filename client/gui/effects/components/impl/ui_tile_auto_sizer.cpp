/*
 * Derives the preferred size of a tile from the height of its parent, with a pair of ratios for
 * each tile size. The object needs a layout element and a parent rect.
 */
#include "client/gui/effects/components/ui_tile_auto_sizer.h"

#include "engine/ui/layout_element.h"

template class qs::KnownComponent<qs::effects::UITileAutoSizer>;

namespace qs::effects {

void UITileAutoSizer::Resize(TileSize size) {
  auto* element = Owner().Get<LayoutElement>();
  const RectTransform* parent = Rect().Parent();
  if (!element || !parent) throw InvalidOperationException("Add this component to the stage before calling Resize");

  const auto apply = [&](float heightRatio, float aspectRatio) {
    const float height = parent->Size().Y * heightRatio;
    element->PreferredHeight = height;
    // The aspect ratio is height over width: a height of 200 with a ratio of 2 gives a width of
    // 100.
    element->PreferredWidth = height / aspectRatio;
  };
  switch (size) {
    case TileSize::Small:
      return apply(DefaultSmallHeightRatio, SmallAspectRatio);
    case TileSize::Tall:
      return apply(DefaultTallHeightRatio, TallAspectRatio);
    case TileSize::Huge:
      return apply(DefaultHugeHeightRatio, HugeAspectRatio);
    case TileSize::Wide:
      return apply(DefaultWideHeightRatio, WideAspectRatio);
  }
  // Reached only by a value outside the cases above, as each of them returns.
  throw ArgumentException("Using invalid TileSize");
}

}  // namespace qs::effects

/*
 * Applies a style to a text, one property at a time.
 */
#include "client/core/app/configuration/text_style.h"

namespace qs::app {

void TextStyle::ApplyStyle(Text& text, const TextStyle& style) {
  if (style.Material) text.SetMaterial(style.Material);
  if (style.ColorGradient) text.SetGradient(style.ColorGradient);
  // A colour has no null state, so a separate flag tells whether the style sets it.
  if (style.UseColor) text.SetColor(style.TextColor);
}

}  // namespace qs::app

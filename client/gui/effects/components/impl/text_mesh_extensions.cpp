/*
 * Writes a number with thousands separators into a text, on request with tags that give its digits
 * equal widths.
 */
#include "client/gui/effects/components/text_mesh_extensions.h"

#include "base/format.h"
#include "base/text.h"
#include "engine/ui/text.h"

namespace qs::effects {

Text& TextMeshExtensions::SetJackpot(Text& text, std::int64_t value, bool useMonoSpace,
                                     std::string_view monoSpaceSize) {
  const std::string number = Format("{0:n0}", value);
  text.SetText(useMonoSpace ? ReplaceWithMonoSpaceTags(number, monoSpaceSize) : number);
  return text;
}

// The commas stay outside the tags and keep their own width: 1,234 becomes the tagged groups 1 and
// 234 with a plain comma between them.
std::string TextMeshExtensions::ReplaceWithMonoSpaceTags(std::string_view text, std::string_view size) {
  auto pieces = Split(text, ',');
  for (std::string& piece : pieces) piece = Format("<mspace={0}>{1}</mspace>", size, piece);
  return Join(pieces, ",");
}

}  // namespace qs::effects

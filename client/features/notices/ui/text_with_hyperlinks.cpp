/*
 * Turns links written in a notice into label markup and maps a tap on one back to its address. The
 * markup holds just an id; the address stays in _hyperlinkIdToLink.
 */
#include "client/features/notices/ui/text_with_hyperlinks.h"

#include "base/text.h"
#include "client/features/notices/ui/hyperlinks.h"
#include "engine/graphics/camera.h"

namespace qs::notices {

void TextWithHyperlinks::SetText(std::string_view text) { Label->SetText(GetTextWithHyperlinks(text)); }

std::size_t TextWithHyperlinks::TextLength() const { return Utf16Length(Label->GetText()); }

std::string TextWithHyperlinks::GetTextWithHyperlinks(std::string_view message) {
  std::string converted;
  std::size_t done = 0;
  for (const InTextHyperLink& each : HyperlinkUtil::GetHyperlinks(message)) {
    converted += message.substr(done, each.StartOfHyperlinkIndex() - done);
    AppendRichLink(converted, each);
    _hyperlinkIdToLink[each.Id] = each.Link;
    done = each.EndOfHyperlinkIndex() + 1;
  }
  return converted += message.substr(done);
}

// Links that were already label markup in the source text are ignored.
void TextWithHyperlinks::OnPointerClick(PointerEvent& event) {
  const auto link = Label->FindLink(event.Position, event.HitCamera.Get());
  // Both a tap outside any link and an unknown id end up as end().
  const auto known = link ? _hyperlinkIdToLink.find(link->Id) : _hyperlinkIdToLink.end();
  if (known != _hyperlinkIdToLink.end()) HyperlinkPressed(known->second);
}

}  // namespace qs::notices

#pragma once

#include <map>
#include <string>
#include <string_view>

#include "base/event.h"
#include "engine/input/pointer_handlers.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::notices {

// Shows a text whose links can be tapped, on the label of the same object.
class TextWithHyperlinks final : public Component, public IPointerClickHandler {
 public:
  Event<const std::string&> HyperlinkPressed;  // with the address

  Sibling<Text> Label;

  void SetText(std::string_view text);
  // Of what the label was given, the links' markup included.
  std::size_t TextLength() const;
  std::string GetTextWithHyperlinks(std::string_view message);

  void OnPointerClick(PointerEvent& event) override;

 private:
  std::map<std::string, std::string> _hyperlinkIdToLink;
};

}  // namespace qs::notices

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
  Event<const std::string&> HyperlinkPressed;  // carries the address

  Sibling<Text> Label;

  void SetText(std::string_view text);
  // The length of the label's text, including the link markup.
  std::size_t TextLength() const;
  std::string GetTextWithHyperlinks(std::string_view message);

  void OnPointerClick(PointerEvent& event) override;

 private:
  std::map<std::string, std::string> _hyperlinkIdToLink;
};

}  // namespace qs::notices

#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::widgets {

// Limits the font size of the text on its object to the displayed size of another text.
class BaseFontMaxSizeByPartner : public Component {
 public:
  Ref<Text> ParentText{"ParentText"};

  void SetMaxFontSize();

 private:
  Sibling<Text> _text;
};

// Follows the other text continuously.
class FontMaxSizeByPartner final : public BaseFontMaxSizeByPartner {
  void OnEnabled() override { SetMaxFontSize(); }
  void OnUpdate(float) override { SetMaxFontSize(); }
};

// Reads the other text's size once, on start.
class FontMaxSizeByPartnerOnStart final : public BaseFontMaxSizeByPartner {
  void OnStart() override { SetMaxFontSize(); }
};

}  // namespace qs::widgets

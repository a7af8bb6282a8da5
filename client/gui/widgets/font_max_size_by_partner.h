#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::widgets {

// Keeps the text on its object from growing larger than another one is seen.
class BaseFontMaxSizeByPartner : public Component {
 public:
  Ref<Text> ParentText{"ParentText"};

  void SetMaxFontSize();

 private:
  Sibling<Text> _text;
};

// All the time.
class FontMaxSizeByPartner final : public BaseFontMaxSizeByPartner {
  void OnEnabled() override { SetMaxFontSize(); }
  void OnUpdate(float) override { SetMaxFontSize(); }
};

// As the other is seen in the beginning.
class FontMaxSizeByPartnerOnStart final : public BaseFontMaxSizeByPartner {
  void OnStart() override { SetMaxFontSize(); }
};

}  // namespace qs::widgets

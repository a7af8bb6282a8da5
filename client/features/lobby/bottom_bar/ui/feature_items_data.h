#pragma once

#include <string_view>

#include "base/text.h"
#include "client/features/lobby/bottom_bar/ui/bottom_bar_feature_button_base.h"
#include "engine/assets/data_asset.h"

namespace qs::lobby {

// The button templates for the header row and for the overflow menu.
class FeatureItemsData final : public DataAsset {
 public:
  using Template = TemplateRef<BottomBarFeatureButtonBase>;

  FieldList<Template> HeaderButtons{"_headerButtons"};
  FieldList<Template> ScrollButtons{"_scrollButtons"};

  // Both ignore letter case, and return null for a feature without a template.
  const Template* FindHeaderButton(std::string_view featureName) const { return Find(HeaderButtons, featureName); }
  const Template* FindScrollButton(std::string_view featureName) const { return Find(ScrollButtons, featureName); }

 private:
  static const Template* Find(const FieldList<Template>& templates, std::string_view featureName) {
    for (const Template& each : templates) {
      if (each && EqualsIgnoreCase(*each.Original().FeatureName, featureName)) return &each;
    }
    return nullptr;
  }
};

}  // namespace qs::lobby

/*
 * Holds the banner templates as data and chooses one of them by tier and theme.
 */
#pragma once

#include <string_view>

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::app {

struct JackpotWinNotificationViewEntry {
  // Compared exactly, letter case included; of two entries with the same name the first is used.
  Setting<std::string> ThemeName{"ThemeName"};
  TemplateRef<GameObject> Template{"Template", Presence::Optional};
};

// The banners that announce other players' jackpot wins.
class JackpotWinNotificationViewConfiguration final : public DataAsset {
 public:
  // An empty theme gives DefaultTemplate whatever the tier. The result refers to a field of this
  // asset, so it must not outlive the asset.
  const TemplateRef<GameObject>& GetTemplateForLinkTheme(std::string_view tierType, std::string_view theme) const;

  TemplateRef<GameObject> DefaultTemplate{"DefaultTemplate", Presence::Optional};
  TemplateRef<GameObject> SallowgateTemplate{"SallowgateTemplate", Presence::Optional};
  TemplateRef<GameObject> TopTierTemplate{"TopTierTemplate", Presence::Optional};

 private:
  RecordList<JackpotWinNotificationViewEntry> _templates{"_templates"};
};

}  // namespace qs::app

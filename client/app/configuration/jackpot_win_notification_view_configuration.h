/*
 * Holds the banner prefabs as fields of a data asset: a default, one for Sallowgate and a list of
 * entries with theme names.
 */
#pragma once

#include <string_view>

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::app {

struct JackpotWinNotificationViewEntry {
  Setting<std::string> ThemeName{"ThemeName"};
  // May be absent, so an entry can name a theme without bringing a banner.
  Prefab<GameObject> Template{"Template", Presence::Optional};
};

// The banners that tell of jackpots which other players won.
class JackpotWinNotificationViewConfiguration final : public DataAsset {
 public:
  const Prefab<GameObject>& GetTemplateForLinkTheme(std::string_view tierType, std::string_view theme) const;

  Prefab<GameObject> DefaultTemplate{"DefaultTemplate", Presence::Optional};
  Prefab<GameObject> SallowgateTemplate{"SallowgateTemplate", Presence::Optional};

 private:
  RecordList<JackpotWinNotificationViewEntry> _templates{"_templates"};
};

}  // namespace qs::app

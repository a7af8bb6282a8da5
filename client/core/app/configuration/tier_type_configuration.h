/*
 * Holds a sprite and, for nearly every tier, a text style for the label. Callers pass a tier name
 * to the getters and need not know the fields, which a table in the source file connects to the
 * names. Because the fields are optional and names may be unknown, callers must be ready for a
 * null result.
 */
#pragma once

#include <memory>
#include <string_view>

#include "client/core/app/configuration/text_style.h"
#include "engine/graphics/sprite.h"

namespace qs::app {

// The art of the jackpot tiers.
class TierTypeConfiguration final : public DataAsset {
 public:
  // Takes the backend's tier name, in any letter case. Null for an unknown name.
  std::shared_ptr<const Sprite> GetSpriteForTierType(std::string_view tierType) const;
  // Matches names as GetSpriteForTierType does. Null also for a tier that has a sprite but no
  // style, such as "mega", so a sprite does not imply a style.
  std::shared_ptr<TextStyle> GetTextStyleForTierType(std::string_view tierType) const;

  // The string in the braces names the field in the asset's data, so it is separate from the
  // backend's tier name.
  Asset<const Sprite> SuperGrandTierType{"SuperGrandTierType", Presence::Optional};
  Asset<const Sprite> GrandTierType{"GrandTierType", Presence::Optional};
  Asset<const Sprite> MajorTierType{"MajorTierType", Presence::Optional};
  Asset<const Sprite> MinorTierType{"MinorTierType", Presence::Optional};
  Asset<const Sprite> MiniTierType{"MiniTierType", Presence::Optional};
  Asset<const Sprite> MaxiTierType{"MaxiTierType", Presence::Optional};
  Asset<const Sprite> BonusTierType{"BonusTierType", Presence::Optional};
  Asset<const Sprite> SallowgateType{"SallowgateType", Presence::Optional};
  Asset<const Sprite> SuperTierType{"SuperTierType", Presence::Optional};
  // The one tier without a text style field below.
  Asset<const Sprite> MegaTierType{"MegaTierType", Presence::Optional};
  // The backend's name for this tier is the shorter "legend".
  Asset<const Sprite> LegendaryTierType{"LegendaryTierType", Presence::Optional};

  // Each style belongs to the sprite field of the same name without the TextStyle ending; the
  // pairing itself is made in the source file's table.
  Asset<TextStyle> SuperGrandTierTypeTextStyle{"SuperGrandTierTypeTextStyle", Presence::Optional};
  Asset<TextStyle> GrandTierTypeTextStyle{"GrandTierTypeTextStyle", Presence::Optional};
  Asset<TextStyle> MajorTierTypeTextStyle{"MajorTierTypeTextStyle", Presence::Optional};
  Asset<TextStyle> MinorTierTypeTextStyle{"MinorTierTypeTextStyle", Presence::Optional};
  Asset<TextStyle> MiniTierTypeTextStyle{"MiniTierTypeTextStyle", Presence::Optional};
  Asset<TextStyle> MaxiTierTypeTextStyle{"MaxiTierTypeTextStyle", Presence::Optional};
  Asset<TextStyle> BonusTierTypeTextStyle{"BonusTierTypeTextStyle", Presence::Optional};
  Asset<TextStyle> SallowgateTypeTextStyle{"SallowgateTypeTextStyle", Presence::Optional};
  Asset<TextStyle> SuperTierTypeTextStyle{"SuperTierTypeTextStyle", Presence::Optional};
  Asset<TextStyle> LegendaryTierTypeTextStyle{"LegendaryTierTypeTextStyle", Presence::Optional};
};

}  // namespace qs::app

/*
 * Finds the sprite and the text style of a jackpot tier by its name. Both getters go through one
 * table, which links each name to the fields that hold its art, so a name is matched in the same
 * way for both.
 */
#include "client/core/app/configuration/tier_type_configuration.h"

#include <algorithm>
#include <iterator>

#include "base/text.h"
#include "client/core/app/constants.h"

namespace qs::app {
namespace {

using Names = constants::TierTypeNames;
using Configuration = TierTypeConfiguration;

struct Tier {
  std::string_view Name;
  // Pointers to members, not to assets: the table is shared by all instances, and each getter
  // applies the pointer to its own object.
  Asset<const Sprite> Configuration::* Sprite;
  Asset<TextStyle> Configuration::* Style;
};

// A new tier needs a row here besides its fields, or its name stays unknown. The order does not
// matter, since whole names are compared: "super" does not match "super_grand".
const Tier kTiers[] = {
    {Names::SuperGrandTierType, &Configuration::SuperGrandTierType, &Configuration::SuperGrandTierTypeTextStyle},
    {Names::GrandTierType, &Configuration::GrandTierType, &Configuration::GrandTierTypeTextStyle},
    {Names::MajorTierType, &Configuration::MajorTierType, &Configuration::MajorTierTypeTextStyle},
    {Names::MinorTierType, &Configuration::MinorTierType, &Configuration::MinorTierTypeTextStyle},
    {Names::MiniTierType, &Configuration::MiniTierType, &Configuration::MiniTierTypeTextStyle},
    {Names::MaxiTierType, &Configuration::MaxiTierType, &Configuration::MaxiTierTypeTextStyle},
    {Names::BonusTierType, &Configuration::BonusTierType, &Configuration::BonusTierTypeTextStyle},
    {Names::SallowgateType, &Configuration::SallowgateType, &Configuration::SallowgateTypeTextStyle},
    {Names::SuperTierType, &Configuration::SuperTierType, &Configuration::SuperTierTypeTextStyle},
    {Names::MegaTierType, &Configuration::MegaTierType, nullptr},
    {Names::LegendaryTierType, &Configuration::LegendaryTierType, &Configuration::LegendaryTierTypeTextStyle},
};

const Tier* Find(std::string_view tierType) {
  // Only the argument is lowered, so the names in the table must be in lower case. "Legend"
  // becomes "legend" and finds its row; "legendary" finds none.
  const auto found = std::ranges::find(kTiers, ToLower(tierType), &Tier::Name);
  return found != std::end(kTiers) ? found : nullptr;
}

}  // namespace

std::shared_ptr<const Sprite> TierTypeConfiguration::GetSpriteForTierType(std::string_view tierType) const {
  const Tier* tier = Find(tierType);
  return tier ? (this->*tier->Sprite).Get() : nullptr;
}

std::shared_ptr<TextStyle> TierTypeConfiguration::GetTextStyleForTierType(std::string_view tierType) const {
  const Tier* tier = Find(tierType);
  // A row may have no style field, as "mega" does; applying a null member pointer would be
  // undefined behaviour.
  return tier && tier->Style ? (this->*tier->Style).Get() : nullptr;
}

}  // namespace qs::app

#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "client/features/missions/mission_assets_config.h"
#include "engine/assets/asset_field.h"
#include "engine/motion/animation_clip.h"

// Configuration shared by all game tiles of the lobby. Templates are declared as plain objects here; the feature that
// shows one defines its skeleton, which is used when there is no content:
//   const bool kGrows = AmendSkeleton<TileJackpotBarConfiguration>("JackpotBarTemplate",
//                                                                  {.Make = &ComponentType::Of<JackpotBarView>()});
namespace qs::app {

struct ExpansionAnimationSet {
  Asset<AnimationClip> SmallToTall{"SmallToTall", Presence::Optional};
  Asset<AnimationClip> SmallToExpanded{"SmallToExpanded", Presence::Optional};
  Asset<AnimationClip> TallToExpanded{"TallToExpanded", Presence::Optional};
  Asset<AnimationClip> TallToTall{"TallToTall", Presence::Optional};
  Asset<AnimationClip> HugeToTall{"HugeToTall", Presence::Optional};
  Asset<AnimationClip> HugeToExpanded{"HugeToExpanded", Presence::Optional};
  Asset<AnimationClip> ExpansionAnimation{"ExpansionAnimation", Presence::Optional};
  Asset<AnimationClip> MinimizedAnimation{"MinimizedAnimation", Presence::Optional};
};

class TileJackpotBarConfiguration final : public DataAsset {
 public:
  TemplateRef<GameObject> JackpotBarTemplate{"JackpotBarTemplate", Presence::Optional};
  TemplateRef<GameObject> GroupedJackpotBarTemplate{"GroupedJackpotBarTemplate", Presence::Optional};
  TemplateRef<GameObject> GameLogo{"GameLogo", Presence::Optional};
};

struct TileJackpotBarEntry {
  Setting<std::string> ThemeName{"ThemeName"};
  Asset<TileJackpotBarConfiguration> Template{"Template", Presence::Optional};
};

// Jackpot bars for themes that have no bar of their own, by the number of tiers.
struct GenericTileJackpotBarEntry {
  Setting<std::string> ThemeName{"ThemeName"};
  Asset<TileJackpotBarConfiguration> Tiers1Template{"Tiers1Template", Presence::Optional};
  Asset<TileJackpotBarConfiguration> Tiers2Template{"Tiers2Template", Presence::Optional};
  Asset<TileJackpotBarConfiguration> Tiers3Template{"Tiers3Template", Presence::Optional};
};

class GameTileTemplateConfiguration final : public DataAsset {
 public:
  // The effect that joins the jackpot bars of neighbouring tiles.
  const TemplateRef<GameObject>& GetLinkEffect(std::string_view linkType) const;
  // Returns null for an unknown theme.
  std::shared_ptr<TileJackpotBarConfiguration> GetJackpotBarConfigurationForTheme(std::string_view theme,
                                                                                  int numberOfTiers) const;

  TemplateRef<GameObject> QuellstarEffectTemplate{"QuellstarEffectTemplate", Presence::Optional};
  TemplateRef<GameObject> DrellickEffectTemplate{"DrellickEffectTemplate", Presence::Optional};
  TemplateRef<GameObject> YulvenneEffectTemplate{"YulvenneEffectTemplate", Presence::Optional};
  Record<ExpansionAnimationSet> TileAnimationSet{"TileAnimationSet"};
  Asset<TileJackpotBarConfiguration> TopTierJackpotBarConfiguration{"TopTierJackpotBarConfiguration",
                                                                    Presence::Optional};
  Asset<missions::MissionAssetsConfig> MissionAssetsConfig{"MissionAssetsConfig", Presence::Optional};

 private:
  RecordList<TileJackpotBarEntry> _jackpotBarTemplates{"_jackpotBarTemplates"};
  RecordList<GenericTileJackpotBarEntry> _genericJackpotBarTemplates{"_genericJackpotBarTemplates"};
};

}  // namespace qs::app

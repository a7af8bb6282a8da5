/*
 * Loads the effects' configuration once, in the constructor, and on request creates an instance of
 * its strike template under a given parent, handing back the instance's animation interface.
 */
#include "client/gui/effects/effect_assets_factory.h"

#include "client/core/app/configuration/effect_assets_configuration.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/utils/library_paths.h"
#include "client/gui/effects/zarnel_strike_animation.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::effects {

using app::EffectAssetsConfiguration;

// The call runs during static initialization; the constant only gives it a place to stand.
const bool kGrownConfigurationHasAStrike = AmendSkeleton<EffectAssetsConfiguration>(
    "ZarnelStrikeAnimation", {.Make = &ComponentType::Of<ZarnelStrikeAnimation>()});

EffectAssetsFactory::EffectAssetsFactory(assets::IAssetBundlesService& assets)
    : _configuration(assets.LoadAsset<EffectAssetsConfiguration>(utils::LibraryPaths::EffectAssetsPath)) {}

IAnimateToPosition& EffectAssetsFactory::CreateZarnelStrikeAnimation(GameObject& parent, Vector3 worldPosition) const {
  // The template itself is tested before anything is created, so a failure leaves no stray object
  // under the parent, and the dereference in the return relies on this test.
  const bool hasStrike = _configuration && _configuration->ZarnelStrikeAnimation &&
                         _configuration->ZarnelStrikeAnimation.Original().Get<IAnimateToPosition>();
  if (!hasStrike) throw MissingReferenceException("The effects' configuration has no strike animation.");
  GameObject& strike = _configuration->ZarnelStrikeAnimation.Create(&parent);
  strike.Rect().SetPosition(worldPosition);
  return *strike.Get<IAnimateToPosition>();
}

}  // namespace qs::effects

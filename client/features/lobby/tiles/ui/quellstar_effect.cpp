/*
 * Sets the end of the bolt between two tiles and turns its sparks. Each override of the base
 * effect's steps adds what the sparks need, and a new end also starts the bolt from a fresh seed.
 */
#include "client/features/lobby/tiles/ui/quellstar_effect.h"

#include "client/features/lobby/game_tile_template_configuration.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/device/random.h"
#include "engine/platform.h"

namespace qs::lobby {
namespace {

const bool kGrowsLinkEffects = [] {
  for (const char* field : {"QuellstarEffectTemplate", "DrellickEffectTemplate", "YulvenneEffectTemplate"}) {
    AmendSkeleton<app::GameTileTemplateConfiguration>(field, {.Make = &ComponentType::Of<QuellstarEffect>()});
  }
  return true;
}();

}  // namespace

void QuellstarEffect::SetEndTransform(GameObject* end) {
  StretchedZarnelEffect::SetEndTransform(end);
  ChangeSeed(StartSeed());
}

void QuellstarEffect::SpreadEnd(Vector2 min, Vector2 max) {
  StretchedZarnelEffect::SpreadEnd(min, max);
  // The spark sits in the middle of the spread: local corners (100, 0) and (200, 40) put it at
  // (150, 20), converted to world space.
  EndEffect->SetPosition(Rect().ToWorld((min + max) / 2));
}

void QuellstarEffect::OnSeedChanged() {
  if (!RandomizeEndpointRotation) return;
  for (RectTransform* spark : {&*StartEffect, &*EndEffect}) {
    spark->SetLocalEuler({0, 0, static_cast<float>(Platform::Get<IRandom>().Integer(0, 360))});
  }
}

}  // namespace qs::lobby

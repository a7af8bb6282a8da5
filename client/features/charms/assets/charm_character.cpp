/*
 * Turns a charm's state into animator triggers. Both UpdateCharmAnimationState overloads choose a
 * look and pass it through the inline setters to Show, which keeps it in _look and drops repeats,
 * so callers may update often. The hub flag, the reward and the not-owned look go straight to the
 * animator and leave _look as it was.
 */
#include "client/features/charms/assets/charm_character.h"

#include <utility>

#include "client/features/charms/assets/charm_in_game_character_state.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/scene/game_object.h"

namespace qs::charms {
namespace {

// The comma expression runs the registration during static initialization; the value true merely
// gives it a variable to live in.
const bool kRendererStandsIn = (ComponentType::UseStandIn<Renderer, MeshRenderer>(), true);

}  // namespace

void CharmCharacter::SetCharmInHub(bool isInHub) { CharmAnimator->SetBool("IsHub", isInHub); }

void CharmCharacter::SetSortingLayerForRenderers(const std::string& layer) {
  for (const auto* renderers : {&RegularSpriteRenderers, &GlowSpriteRenderers, &ParticleRenderers}) {
    for (const auto& each : *renderers) {
      if (each) each->SortingLayer = layer;
    }
  }
}

void CharmCharacter::SetAsNotOwned(const std::shared_ptr<Material>& material) {
  for (const auto& each : RegularSpriteRenderers) {
    if (each) each->SetMaterial(material);
  }
  for (const auto* renderers : {&GlowSpriteRenderers, &ParticleRenderers}) {
    for (const auto& each : *renderers) {
      if (each) each->Owner().SetActive(false);
    }
  }
  CharmAnimator->SetTrigger("Sleeping");
}

void CharmCharacter::SetCharmGrantReward() { CharmAnimator->SetTrigger("Rewarded"); }

void CharmCharacter::UpdateCharmAnimationState(CharmStatusType status, CharmInGameCharacterState state) {
  // The bet lock comes before the status, so even a charm whose boost runs sleeps while the bet is
  // too low.
  if (state == CharmInGameCharacterState::MinimumBetLocked) return SetCharmSleeping();
  switch (status) {
    case CharmStatusType::NotStarted:
    case CharmStatusType::InProgress:
      return SetCharmActive();
    case CharmStatusType::InBoostActive:
      return SetCharmCharged();
    case CharmStatusType::InCooldown:
      return SetCharmSleeping();
    case CharmStatusType::Unknown:
      return;
  }
}

void CharmCharacter::UpdateCharmAnimationState(TimeSpan cooldownLeft, float chargeProgress, bool isActiveCharm) {
  if (chargeProgress >= 1 && isActiveCharm) return SetCharmCharged();
  // An empty charm sleeps only while its cooldown runs: progress 0 with a minute left sleeps, 0
  // with none left is active. Progress 0.4 is active despite a cooldown, and so is a full charm
  // that isn't the active one.
  const bool isRested = chargeProgress == 0 && cooldownLeft <= TimeSpan();
  chargeProgress > 0 || isRested ? SetCharmActive() : SetCharmSleeping();
}

void CharmCharacter::Show(Look look) {
  // The first call always fires, because _look starts as None and no setter passes None.
  if (std::exchange(_look, look) == look) return;
  CharmAnimator->SetTrigger(look == Look::Active ? "Active" : look == Look::Sleeping ? "Sleeping" : "Charged");
}

}  // namespace qs::charms

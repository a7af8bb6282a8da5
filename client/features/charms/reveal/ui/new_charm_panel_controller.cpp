/*
 * Shows a panel for one new charm and closes it when the player continues or Hide is called. Two
 * animator events pace it: the end of the show animation brings the continue button, and the end
 * of the hide animation both cleans up and completes the task that Show returned.
 */
#include "client/features/charms/reveal/ui/new_charm_panel_controller.h"

#include <utility>

#include "client/features/charms/assets/charm_character.h"
#include "client/features/charms/models/charm_data.h"
#include "engine/motion/animator_script.h"
#include "engine/scene/game_object.h"

namespace qs::charms {
namespace {

// Triggers, and the events at the end of these animations.
constexpr AnimatorHash kShowPanel = "Show";
constexpr AnimatorHash kHidePanel = "Hide";

// Answers each trigger with the event of the same name; without the hide event the task from Show
// would not complete.
const bool kPanelMovesWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Trigger(kShowPanel), kShowPanel);
  AnimatorScript::Add(AnimatorStimulus::Trigger(kHidePanel), kHidePanel);
  return true;
}();

}  // namespace

void NewCharmPanelController::OnCreated() {
  PanelAnimator->AddListener(kShowPanel, {this, [this] { ContinueButton->Owner().SetActive(true); }});
  PanelAnimator->AddListener(kHidePanel, {this, &NewCharmPanelController::OnHidden});
  ContinueButton->Clicked += {this, &NewCharmPanelController::Hide};
  Character->SetCharacterSortingLayer(CharmCharacterLayer);
  Character->OnCharacterSpawned += {this, [](CharmCharacter& character) { character.SetCharmCharged(); }};
}

Task<> NewCharmPanelController::Show(const CharmData& charm, const std::shared_ptr<CharmCharacterAsset>& character,
                                     CancellationToken token) {
  Owner().SetActive(true);
  ContinueButton->Owner().SetActive(false);
  Character->Initialize(character);
  _platform = Platforms->CreatePlatformVfx(charm.Type(), PlatformParent.Get());
  PanelAnimator->SetTrigger(kShowPanel);
  // Show is no coroutine: the panel is set up during the call, and only this wait is left to the
  // caller. Cancelling the token does not close the panel here; that takes Hide.
  return PanelAnimator->WaitForEventAsync(kHidePanel, std::move(token));
}

void NewCharmPanelController::Hide() {
  if (Owner().IsActive()) PanelAnimator->SetTrigger(kHidePanel);
}

void NewCharmPanelController::OnHidden() {
  // Each Show creates a platform of its own, so the old one has to go before the panel is used
  // again.
  if (_platform) Destroy(*_platform);
  Owner().SetActive(false);
}

}  // namespace qs::charms

/*
 * Draws the selected charm with its charge, boost platform, cooldown and character. ShowCharm
 * stores the charm and whether it is active, and the later updates rely on both. The character
 * appears separately, through the spawn event.
 */
#include "client/features/charms/hub/ui/charms_hub_view.h"

#include <utility>

#include "client/features/charms/assets/charm_character.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "engine/scene/game_object.h"

namespace qs::charms {

void CharmsHubView::Initialize() {
  BaseClosableView::Initialize();
  CooldownContainer->SetActive(false);
  LoadingPanel->SetActive(false);
  Character->SetCharacterSortingLayer("Popup_Lower");
  Character->IsHub = true;
  Character->OnCharacterSpawned += {this, &CharmsHubView::OnCharacterSpawned};
}

void CharmsHubView::ShowCharm(std::shared_ptr<CharmData> charm, float chargeProgress, CharmStatusType status,
                              bool isActive) {
  _charm = std::move(charm);
  _isActiveCharm = isActive;
  ChargeBar->SetProgress(isActive ? chargeProgress : 0);
  // Needs the two fields set above: they decide whether the progress counts and which platform is
  // made.
  UpdateCurrentCharmState(chargeProgress, status);
}

void CharmsHubView::UpdateCurrentCharmState(float chargeProgress, CharmStatusType status) {
  _chargeProgress = _isActiveCharm ? chargeProgress : 0;  // the socket tells only that of the active charm
  // The old platform goes on every update, even if the boost goes on, so two never stand together.
  if (_platform) Destroy(*_platform);
  const bool isBoosted = _isActiveCharm && status == CharmStatusType::InBoostActive;
  _platform = isBoosted ? PlatformVfx->CreatePlatformVfx(_charm->Type(), &*PlatformVfxParent) : nullptr;
}

void CharmsHubView::SetCooldownTimeLeft(TimeSpan timeLeft) {
  CooldownTimer->SetTime(timeLeft);
  CooldownContainer->SetActive(timeLeft > TimeSpan());
  auto* character = Character->Character();
  // The character is tested first, because a cooldown of zero can arrive before any charm is
  // stored.
  if (!character || !_charm->IsOwned()) return;  // the figure of a missing charm sleeps
  character->UpdateCharmAnimationState(timeLeft, _chargeProgress, _isActiveCharm);
}

void CharmsHubView::OnCharacterSpawned(CharmCharacter& character) {
  if (!_charm->IsOwned()) character.SetAsNotOwned(CharmNotOwnedMaterial);
}

}  // namespace qs::charms

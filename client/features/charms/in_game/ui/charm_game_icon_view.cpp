/*
 * Draws what CharmGameIconPresenter reports: the figure or the plain icon, the charge bar, the
 * tooltip and the boost's platform effect. Status, data and figure arrive separately, so each
 * arrival calls UpdateCharmAnimationState, which acts once figure and data are both there. Both
 * buttons open the quick panel, and _isAnimationRunning blocks another opening until the animator
 * reports that the panel's movement has ended.
 */
#include "client/features/charms/in_game/ui/charm_game_icon_view.h"

#include <utility>

#include "client/features/charms/assets/charm_character.h"
#include "client/features/charms/models/charm_socket_model.h"

template class qs::KnownComponent<qs::charms::CharmGameIconView>;

namespace qs::charms {
namespace {

constexpr const char* kPanelIsOpen = "OpenQuickSelectionPopup";

}  // namespace

void CharmGameIconView::Initialize() {
  SubView::Initialize();
  EmptySocketButton->Clicked += {this, &CharmGameIconView::OpenQuickSelectionPanel};
  CharmButton->Clicked += {this, &CharmGameIconView::OpenQuickSelectionPanel};
  QuickPanel->PanelClosed += {this, &CharmGameIconView::OnQuickPanelClosed};
  // These two events are what lowers _isAnimationRunning. Without them the panel could not be
  // opened a second time.
  PanelAnimator->AddListener("PanelOpened", {this, &CharmGameIconView::OnPanelOpened});
  PanelAnimator->AddListener("PanelClosed", {this, &CharmGameIconView::OnPanelClosed});
  Character->OnCharacterSpawned += {this, &CharmGameIconView::OnCharacterSpawned};
  Character->SetCharacterSortingLayer(CharmCharacterLayer);
}

void CharmGameIconView::ShowCharmCharacter(Task<std::shared_ptr<CharmCharacterAsset>> loading) {
  PlainIcon->SetActive(false);
  CharacterContainer->SetActive(true);
  PlatformVfxParent->SetActive(true);
  LoadingPanel->SetActive(true);
  // The loading panel stays up until OnCharacterSpawned, or until the presenter hides it after a
  // failed load.
  Character->Initialize(std::move(loading));
}

void CharmGameIconView::DeleteCharmCharacter() {
  PlainIcon->SetActive(true);
  CharacterContainer->SetActive(false);
  PlatformVfxParent->SetActive(false);
  LoadingPanel->SetActive(false);
  Character->DestroyCurrentCharmInstance();
}

void CharmGameIconView::OnCharacterSpawned(CharmCharacter&) {
  LoadingPanel->SetActive(false);
  UpdateCharmAnimationState();
}

void CharmGameIconView::UpdateCharmInGameCharacterData(std::shared_ptr<const CharmInGameCharacterData> data) {
  _data = std::move(data);
  ChargeBar->SetProgress(_data ? _data->ChargingProgress : 0);
  // Without a charm the bar has gone to 0 above, and there is no state left to show or animate.
  if (!_data) return ToolTips->Reset();
  // During boost and cooldown the tooltip is left out, but the bar and the animation still follow
  // the data.
  if (CanShowTooltip()) ToolTips->UpdateCharmInGameCharacter(*_data);
  UpdateCharmAnimationState();
}

void CharmGameIconView::SetCharmCurrentStatus(CharmStatusType status) {
  _status = status;
  if (!CanShowTooltip()) ToolTips->HideTooltip();
  UpdateCharmAnimationState();
  // The old effect goes with every status call, even if the boost goes on, so two effects never
  // stand on the platform together.
  if (_platformVfx) Destroy(*_platformVfx);
  _platformVfx = nullptr;
  if (_data && status == CharmStatusType::InBoostActive) {
    _platformVfx = PlatformVfxProvider->CreatePlatformVfx(_data->CharmType, &*PlatformVfxParent);
  }
}

bool CharmGameIconView::CanShowTooltip() const {
  return _status != CharmStatusType::InBoostActive && _status != CharmStatusType::InCooldown;
}

void CharmGameIconView::UpdateCharmAnimationState() {
  CharmCharacter* const character = Character->Character();
  // Does nothing if the figure is still loading. OnCharacterSpawned calls again and catches up
  // with the latest status and state.
  if (character && _data) character->UpdateCharmAnimationState(_status, _data->CharacterState);
}

void CharmGameIconView::ShowBoostRewardReceivedAnimation() {
  CharmCharacter* const character = Character->Character();
  if (character && _status == CharmStatusType::InBoostActive) character->SetCharmGrantReward();
}

void CharmGameIconView::SetCharmLayer(const std::string& layer) {
  // Sets the layer on the container as well as on the present figure, so that a figure still
  // loading isn't missed.
  Character->SetCharacterSortingLayer(layer);
  if (CharmCharacter* const character = Character->Character()) character->SetSortingLayerForRenderers(layer);
}

void CharmGameIconView::OpenQuickSelectionPanel() {
  // IsOpen alone is not enough: after PanelClosed the closing animation still runs, and a tap then
  // must not reverse it.
  if (QuickPanel->IsOpen() || _isAnimationRunning) return;
  ToolTips->HideTooltip();
  PanelAnimator->SetBool(kPanelIsOpen, true);
  _isAnimationRunning = true;
  QuickPanel->OpenPanel();
}

void CharmGameIconView::OnQuickPanelClosed() {
  PanelAnimator->SetBool(kPanelIsOpen, false);
  _isAnimationRunning = true;
}

void CharmGameIconView::OnPanelClosed() {
  _isAnimationRunning = false;
  // The tooltip was hidden when the panel opened, and returns only after the closing animation, if
  // the status still allows one.
  if (_data && CanShowTooltip()) ToolTips->ShowTooltip();
}

}  // namespace qs::charms

/*
 * Fills the charm's tooltips with text or progress and runs their closing. InitializeTooltip
 * subscribes to the timeout and to the animator's OnClose and leaves the tooltip hidden. Later
 * ConfigureTooltip fills it from the shared data, ResetTimeOut gives it more time, and OnClose
 * raises TooltipClosed and hides it.
 */
#include "client/features/charms/in_game/ui/charm_character_tooltip.h"

#include "client/core/utils/currency_format_util.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::charms::CharmCharacterInfoTooltip>;
template class qs::KnownComponent<qs::charms::CharmCharacterLockedMinBetInfoTooltip>;
template class qs::KnownComponent<qs::charms::CharmCharacterKeepSpinningInfoTooltip>;
template class qs::KnownComponent<qs::charms::CharmCharacterChargingInfoTooltip>;
template class qs::KnownComponent<qs::charms::CharmCharacterDepletingInfoTooltip>;
template class qs::KnownComponent<qs::charms::CharmsChargeProgressSegment>;

namespace qs::charms {
namespace {

// The comma expression makes the call during static initialisation and gives the constant its
// value.
const bool kTooltipStandsIn = (ComponentType::UseStandIn<CharmCharacterTooltip, CharmCharacterInfoTooltip>(), true);

}  // namespace

using utils::CurrencyFormatUtil;

void CharmCharacterTooltip::InitializeTooltip() {
  AutoHidePanel->OnTimeOutTriggered += {this, &CharmCharacterTooltip::OnTimeOut};
  TooltipAnimator->AddListener("OnClose", {this, &CharmCharacterTooltip::OnClosed});
  Hide();
}

void CharmCharacterTooltip::Hide() {
  Owner().SetActive(false);
  _isClosing = false;
}

void CharmCharacterTooltip::ResetTimeOut() {
  AutoHidePanel->StartTimeout();
  _isClosing = false;
}

void CharmCharacterTooltip::OnClosed() {
  // Handlers run while the tooltip is still active, and Hide then has the last word.
  TooltipClosed();
  Hide();
}

void CharmCharacterInfoTooltip::ConfigureTooltip(const CharmInGameCharacterData& data) {
  CharmSkillText->SetText(data.CharmSkill);
  MinBetText->SetText(MinBetPrefix + CurrencyFormatUtil::Format(data.MinBetRequired, false));
  MinBetText->Owner().SetActive(data.MinBetRequired > 0);
}

void CharmCharacterLockedMinBetInfoTooltip::ConfigureTooltip(const CharmInGameCharacterData& data) {
  MinBetRequiredText->SetText(CurrencyFormatUtil::Format(data.MinBetRequired, false));
}

void CharmsChargeProgressSegment::ResetSegmentAnimation() {
  AnimationComponent->Stop();
  GlowImage->SetColor(GlowImageDefaultColor);
  SegmentCanvasGroup->SetAlpha(SegmentCanvasGroupDefaultAlpha);
  Rect().SetLocalScale({1, 1, 1});
}

void CharmCharacterProgressTooltip::ConfigureTooltip(const CharmInGameCharacterData& data) {
  // Comes first, because it decides which segments are active. Each of them is reset, as the one
  // that was last before may still glow, and just the last one plays.
  ChargeProgressBar->SetProgress(data.ChargingProgress);
  CharmsChargeProgressSegment* last = nullptr;
  for (const auto& each : ChargeProgressBar->ActiveProgressSegments) {
    last = each->Get<CharmsChargeProgressSegment>();
    if (last) last->ResetSegmentAnimation();
  }
  if (last) last->PlayAnimation();
}

void CharmCharacterChargingInfoTooltip::ConfigureTooltip(const CharmInGameCharacterData& data) {
  CharmCharacterProgressTooltip::ConfigureTooltip(data);
  // 0.999 keeps the tooltip, the exact full value hides it. This works if the tooltip is activated
  // before it is configured, or Hide would be undone.
  if (data.ChargingProgress == ChargeCompleteValue) Hide();
}

}  // namespace qs::charms

/*
 * Shows one charm and counts down its cooldown. Initialize must come first, since the other
 * methods read the charm that it stores. UpdateIcon later swaps in newer data for the same charm,
 * and ShowCharm writes the texts, stars and panels for both. SetCooldownTimer only stores the time
 * and shows the timer; OnUpdate counts down and hides it at the end.
 */
#include "client/features/charms/parts/charms_icon.h"

#include <algorithm>
#include <utility>

#include "base/log/log.h"
#include "client/features/charms/models/charm_data.h"
#include "engine/scene/game_object.h"

namespace qs::charms {

int CharmsIcon::CharmId() const { return _charm->Id(); }
const std::string& CharmsIcon::CharmType() const { return _charm->Type(); }

void CharmsIcon::Initialize(std::shared_ptr<CharmData> charm, std::shared_ptr<const Sprite> icon) {
  _charm = std::move(charm);
  // Kept from creation and not renewed by UpdateIcon, so that the panel can notice a change of
  // ownership and replace the icon.
  _isOwned = _charm->IsOwned();
  CharmImage->SetSprite(std::move(icon));
  SelectButton->Clicked += {this, &CharmsIcon::OnClicked};
  SetActiveCheck(false);
  SetSelected(false);
  ShowCharm();
}

void CharmsIcon::UpdateIcon(const std::shared_ptr<CharmData>& charm, bool isActive, bool isSelected) {
  if (charm->Id() != CharmId()) {
    return Log::Warn(this,
                     "Charm icon mismatch. Trying to update charmID={0} with data from charmID={1}. Charm icon update "
                     "skipped",
                     CharmId(), charm->Id());
  }
  // The object is replaced even though the id is the same, so that a later click hands out the
  // current data.
  _charm = charm;
  ShowCharm();
  SetActiveCheck(isActive);
  SetSelected(isSelected);
}

void CharmsIcon::ShowCharm() {
  LevelText->SetText(std::to_string(_charm->Level()));
  UsagesText->SetText(std::to_string(_charm->CurrentUses()));
  ExperienceText->SetText(Format("{0}/{1}", _charm->FragmentsAmount(), _charm->FragmentsNeeded()));

  const int rarity = RarityLevel->GetLevelFromRarity(_charm->Rarity());
  // Star i is lit from level i on: level 2 lights the stars 0, 1 and 2, and level 0 only the
  // first.
  for (std::size_t i = 0; i < Stars.size(); ++i) Stars[i]->SetActive(rarity >= static_cast<int>(i));

  // Exactly one of the two panels is shown: the uses of an owned charm that has some, otherwise
  // the progress in fragments.
  const bool hasUses = _charm->IsOwned() && _charm->CurrentUses() != 0;
  UsagesPanel->SetActive(hasUses);
  ProgressPanel->SetActive(!hasUses);
}

void CharmsIcon::SetCooldownTimer(TimeSpan timeLeft) {
  _cooldownLeft = timeLeft;
  if (timeLeft <= TimeSpan()) return;  // the next frame hides the timer
  _isCooldownActive = true;
  ShowCooldownTimer(true);
}

void CharmsIcon::OnUpdate(float seconds) {
  if (_cooldownLeft > TimeSpan()) {
    // Stops at zero: with 0.01 seconds left, a frame of 0.02 seconds shows zero, and the frame
    // after it hides the timer.
    _cooldownLeft = std::max(TimeSpan(), _cooldownLeft - TimeSpan::FromSeconds(seconds));
    Timer->SetTime(_cooldownLeft);
  } else if (std::exchange(_isCooldownActive, false)) {
    // The flag is cleared as it is read, so this runs once for each countdown and not on every
    // idle frame.
    ShowCooldownTimer(false);
  }
}

void CharmsIcon::ShowCooldownTimer(bool isShown) {
  CooldownContainer->SetActive(isShown);
  ExperienceContainer->SetActive(!isShown);
}

}  // namespace qs::charms

#pragma once

#include <memory>
#include <string>

#include "base/event.h"
#include "base/time.h"
#include "client/features/charms/assets/charms_rarity_level.h"
#include "client/gui/widgets/verbose_timer.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::charms {

class CharmData;

// A charm in the panels of the hub and of the games. Its template depends on the charm's type, and on whether the
// player owns the charm.
class CharmsIcon final : public Component {
 public:
  Ref<Text> LevelText{"_levelText"};
  Ref<Text> ExperienceText{"_experienceText"};
  Ref<Text> UsagesText{"_usagesText"};
  Ref<GameObject> ExperienceContainer{"_experienceContainer"};
  Ref<Image> CharmImage{"_charmImage"};
  Ref<Button> SelectButton{"_button"};
  Ref<GameObject> ActiveCheckContainer{"_activeCheckContainer"};
  Ref<GameObject> SelectedFrame{"_selectedFrame"};
  Ref<GameObject> CooldownContainer{"_cooldownContainer"};
  Ref<widgets::VerboseTimer> Timer{"_verboseTimer"};
  RefList<GameObject> Stars{"_starList"};
  Asset<CharmsRarityLevel> RarityLevel{"_rarityLevel"};
  Ref<GameObject> ProgressPanel{"_progressPanel"};
  Ref<GameObject> UsagesPanel{"_usagesPanel"};

  Event<const std::shared_ptr<CharmData>&> Selected;  // by the player

  void Initialize(std::shared_ptr<CharmData> charm, std::shared_ptr<const Sprite> icon);
  // For the same charm, or its new object after the catalogue was fetched again. Refuses another one, with a warning.
  void UpdateIcon(const std::shared_ptr<CharmData>& charm, bool isActive, bool isSelected);

  const std::shared_ptr<CharmData>& Charm() const { return _charm; }
  int CharmId() const;
  const std::string& CharmType() const;
  bool IsOwned() const { return _isOwned; }  // when the icon was created

  void SetActiveCheck(bool isActive) { ActiveCheckContainer->SetActive(isActive); }
  void SetSelected(bool isSelected) { SelectedFrame->SetActive(isSelected); }
  // The icon counts down by itself.
  void SetCooldownTimer(TimeSpan timeLeft);

 private:
  void OnUpdate(float seconds) override;
  void OnClicked() { Selected(_charm); }
  void ShowCharm();
  void ShowCooldownTimer(bool isShown);

  std::shared_ptr<CharmData> _charm;
  bool _isOwned = false;
  bool _isCooldownActive = false;
  TimeSpan _cooldownLeft;
};

}  // namespace qs::charms

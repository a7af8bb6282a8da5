#pragma once

#include <map>

#include "client/features/charms/in_game/ui/charm_character_tooltip.h"

namespace qs::charms {

// The tooltips of the charm in a game. A later one of the same state takes the earlier one's place.
class CharmCharacterTooltipTemplateProvider final : public DataAsset {
 public:
  FieldList<TemplateRef<CharmCharacterTooltip>> Tooltips{"_tooltips"};
};

// Shows one tooltip at a time, next to the charm. It leaves out those that would tell nothing new.
class CharmInGameToolTipManager final : public Component {
 public:
  Asset<CharmCharacterTooltipTemplateProvider> TemplateProvider{"_charmCharacterTooltipTemplateProvider"};
  Ref<GameObject> TooltipRoot{"_tooltipRootTransform"};
  Setting<int> ChargeProgressSegmentCount{"_chargeProgressSegmentCount", 10};

  void UpdateCharmInGameCharacter(const CharmInGameCharacterData& data);
  // Shows the last tooltip again.
  void ShowTooltip();
  void HideTooltip();
  void SetTooltipsBlocked(bool areBlocked);
  // The next one to show tells about the charm, as if the game had just been opened.
  void ResetTooltipInitialStatus();
  void Reset();

 private:
  void OnCreated() override;
  CharmCharacterTooltip* FindTooltip(CharmInGameCharacterState state) const;  // null if there is none
  bool IsTooltipSkippable(const CharmInGameCharacterData& data) const;
  int SegmentOf(float progress) const { return static_cast<int>(progress * ChargeProgressSegmentCount); }

  std::map<CharmInGameCharacterState, Handle<CharmCharacterTooltip>> _tooltips;
  Handle<CharmCharacterTooltip> _currentTooltip;
  CharmInGameCharacterState _previousState = CharmInGameCharacterState::StartingInfo;
  float _previousChargeProgress = 0;
  bool _areTooltipsBlocked = false;
  bool _keepSpinningTooltipShown = false;  // since the last bet that was too low
};

}  // namespace qs::charms

#pragma once

#include <memory>

#include "client/features/charms/hub/ui/charm_fragment_icon.h"
#include "client/features/charms/parts/charms_info_detail_view.h"
#include "client/gui/widgets/progress_bar.h"
#include "engine/ui/button.h"

namespace qs::charms {

// How far the player is on the way to the next level or use of a charm, or to the charm itself.
struct CharmProgress {
  int Fragments = 0;
  int FragmentsNeeded = 0;
  float Bar = 0;  // 1 is full
  bool HasAllUses = false;

  static CharmProgress Of(const CharmData& charm);

  bool operator==(const CharmProgress&) const = default;
};

// Where a charm works.
enum class CharmLogo { NotOwned, AnyMachine, Missions, Machine };

// Describes a charm. By itself it shows one that the player has just got, with all its fragments.
class NewCharmInfoView : public CharmsInfoDetailView {
 public:
  Ref<Text> UsesText{"_usesText"};
  Ref<Text> FragmentsProgressText{"_fragmentsProgressText"};
  Ref<GameObject> MaxUsesLabel{"_maxUsesLabel"};
  Ref<GameObject> MaxUsesProgressLabel{"_maxUsesProgressLabel"};
  Ref<GameObject> CharmOwnCheckmark{"_charmOwnCheckmark"};
  Ref<widgets::ProgressBar> ProgressSlider{"_progressSlider"};
  Ref<CharmFragmentIcon> FragmentIcon{"_fragmentIcon"};
  Ref<GameObject> AnyMachineLogo{"_anyMachineLogo"};
  Ref<GameObject> MissionsMachineLogo{"_missionsMachineLogo"};
  Ref<GameObject> NotOwnedSkillsLabel{"_notOwnedSkillsLabel"};
  Ref<GameObject> MachineLogoParent{"_machineLogoParent"};
  Ref<GameObject> NotOwnedPanel{"_notOwnedPanel"};
  Ref<GameObject> OwnedPanel{"_ownedPanel"};
  Asset<CharmsBadgeAssetProvider> Badges{"_badgeAssetProvider"};
  Asset<CharmFragmentContainerAssetProvider> FragmentFrames{"_fragmentAssetProvider"};

  void ShowCharmInfo(const std::shared_ptr<CharmData>& charm, bool isActive) override;
  void ShowLogo(CharmLogo logo);
  void ShowMachineLogo(const TemplateRef<GameObject>& logo);
  // Keeps the former icon if the art lacks the charm's rarity or type.
  void ShowFragmentIcon(const CharmData& charm, std::shared_ptr<const Sprite> icon);

 protected:
  virtual CharmProgress ProgressOf(const CharmData& charm) const;

 private:
  Handle<GameObject> _machineLogo;
};

// Describes the charm that is selected in the hub.
class CharmsHubInfoView final : public NewCharmInfoView {
 public:
  Ref<Button> UsesInfoButton{"_usesInfoButton"};

  void ShowCharmInfo(const std::shared_ptr<CharmData>& charm, bool isActive) override;

 private:
  CharmProgress ProgressOf(const CharmData& charm) const override { return CharmProgress::Of(charm); }
};

}  // namespace qs::charms

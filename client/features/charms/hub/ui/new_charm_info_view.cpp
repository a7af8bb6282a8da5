/*
 * Fills the charm details panel: progress, uses, ownership, fragment icon and the logo of the
 * place where the charm works. ShowCharmInfo takes its numbers from the virtual ProgressOf, so the
 * base view shows a full bar while the hub view shows the real state. Logos are set by separate
 * calls, which replace one another.
 */
#include "client/features/charms/hub/ui/new_charm_info_view.h"

#include <string>
#include <utility>

#include "base/format.h"
#include "client/features/charms/models/charm_data.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::charms::NewCharmInfoView>;

namespace qs::charms {

CharmProgress CharmProgress::Of(const CharmData& charm) {
  CharmProgress progress{.Fragments = charm.FragmentsAmount(),
                         .FragmentsNeeded = charm.FragmentsNeeded(),
                         .HasAllUses = charm.CurrentUses() == charm.MaxUses()};
  // Owned with all uses is full whatever the fragments are. Otherwise 30 of 40 fragments give
  // 0.75, and a need of 0 leaves the bar at 0 instead of dividing by it.
  if (charm.IsOwned() && progress.HasAllUses) {
    progress.Bar = 1;
  } else if (progress.FragmentsNeeded > 0) {
    progress.Bar = static_cast<float>(progress.Fragments) / static_cast<float>(progress.FragmentsNeeded);
  }
  return progress;
}

CharmProgress NewCharmInfoView::ProgressOf(const CharmData& charm) const {
  const int fragments = charm.LevelMaxFragmentsAmount();
  // HasAllUses stays false, so the counter remains visible, for example as 10/10.
  return {.Fragments = fragments, .FragmentsNeeded = fragments, .Bar = 1};
}

void NewCharmInfoView::ShowCharmInfo(const std::shared_ptr<CharmData>& charm, bool isActive) {
  CharmsInfoDetailView::ShowCharmInfo(charm, isActive);
  // With no charm the base class still gets the call, but the fields below keep their former
  // contents.
  if (!charm) return;
  const CharmProgress progress = ProgressOf(*charm);
  ProgressSlider->SetProgress(progress.Bar);
  FragmentsProgressText->SetText(Format("{0}/{1}", progress.Fragments, progress.FragmentsNeeded));
  FragmentsProgressText->Owner().SetActive(!progress.HasAllUses);
  MaxUsesLabel->SetActive(progress.HasAllUses);
  MaxUsesProgressLabel->SetActive(progress.HasAllUses && charm->IsOwned());
  CharmOwnCheckmark->SetActive(isActive);
  UsesText->SetText(std::to_string(charm->CurrentUses()));
  OwnedPanel->SetActive(charm->IsOwned());
  NotOwnedPanel->SetActive(!charm->IsOwned());
}

void NewCharmInfoView::ShowLogo(CharmLogo logo) {
  if (_machineLogo) Destroy(*_machineLogo);
  _machineLogo = nullptr;
  NotOwnedSkillsLabel->SetActive(logo == CharmLogo::NotOwned);
  AnyMachineLogo->SetActive(logo == CharmLogo::AnyMachine);
  MissionsMachineLogo->SetActive(logo == CharmLogo::Missions);
}

void NewCharmInfoView::ShowMachineLogo(const TemplateRef<GameObject>& logo) {
  // Machine matches none of the three fixed objects, so this hides them all and destroys the
  // former machine logo before the new one is created.
  ShowLogo(CharmLogo::Machine);
  _machineLogo = &logo.Create(&*MachineLogoParent);
}

void NewCharmInfoView::ShowFragmentIcon(const CharmData& charm, std::shared_ptr<const Sprite> icon) {
  const auto frame = FragmentFrames->GetAsset(charm.Rarity());
  const auto badge = Badges->GetAsset(charm.Type());
  if (frame && badge) FragmentIcon->SetCharmFragment(*frame, *badge, std::move(icon));
}

void CharmsHubInfoView::ShowCharmInfo(const std::shared_ptr<CharmData>& charm, bool isActive) {
  NewCharmInfoView::ShowCharmInfo(charm, isActive);
  // The null test comes first, so no charm simply hides the button.
  UsesInfoButton->Owner().SetActive(charm && charm->IsOwned());
}

}  // namespace qs::charms

/*
 * Keeps one icon for each charm and finds it again by the charm's id. SetupCharmsIcons can run
 * repeatedly: it reuses icons, replaces those whose ownership has changed, and adds the missing
 * ones. A click on an icon is passed on through CharmSelected.
 */
#include "client/features/charms/parts/charms_panel_view.h"

#include <algorithm>

#include "client/features/charms/assets/charms_icons_download_manager.h"

namespace qs::charms {

void CharmsPanelView::SetupCharmsIcons(const CharmList& charms, const std::shared_ptr<CharmData>& activeCharm,
                                       const std::shared_ptr<CharmData>& selectedCharm) {
  for (const auto& charm : charms) {
    CharmsIcon* icon = FindIcon(charm->Id());
    // The template and the parent depend on ownership and are chosen only when an icon is made, so
    // this one can't be updated in place.
    if (icon && icon->IsOwned() != charm->IsOwned()) {
      // Leaves the list before it is destroyed, because FindIcon reads the charm of every icon in
      // the list.
      std::erase(_icons, icon);
      Destroy(icon->Owner());
      icon = nullptr;
    }
    if (!icon) icon = AddIcon(charm);
    // New icons need this too, since Initialize leaves them neither checked nor selected.
    if (icon) icon->UpdateIcon(charm, charm == activeCharm, charm == selectedCharm);
  }
  // Counts the charms and not the icons, so a charm without an icon still keeps its section
  // visible.
  const auto owned = std::ranges::count_if(charms, [](const auto& charm) { return charm->IsOwned(); });
  CheckVisibilitySections(static_cast<int>(owned), static_cast<int>(charms.size() - owned));
}

void CharmsPanelView::SetCharmSelected(int charmId) {
  // An id that no icon has clears the selection.
  for (const auto& each : _icons) each->SetSelected(each->CharmId() == charmId);
}

void CharmsPanelView::SetCharmCooldown(int charmId, TimeSpan timeLeft) {
  if (CharmsIcon* icon = FindIcon(charmId)) icon->SetCooldownTimer(timeLeft);
}

// The art may lack the charm's type. The panel then does without its icon.
CharmsIcon* CharmsPanelView::AddIcon(const std::shared_ptr<CharmData>& charm) {
  const auto asset = OwnedCharmIcons->GetAsset(charm->Type());
  if (charm->IsOwned() && !asset) return nullptr;
  CharmsIcon& icon = charm->IsOwned() ? asset->CharmsIcon.Create(&*OwnedCharmsParent)
                                      : NotOwnedCharmIconTemplate.Create(&*NotOwnedCharmsParent);
  // Needs the manager from SetCharmsIconAssetProvider, which is null until then.
  icon.Initialize(charm, _iconSprites->GetIcon(charm->AssetId()));
  icon.Selected += {this, &CharmsPanelView::OnCharmSelected};
  _icons.push_back(&icon);
  return &icon;
}

void CharmsPanelView::CheckVisibilitySections(int ownedCount, int notOwnedCount) {
  OwnedPanelSection->SetActive(ownedCount > 0);
  NotOwnedPanelSection->SetActive(notOwnedCount > 0);
}

CharmsIcon* CharmsPanelView::FindIcon(int charmId) const {
  const auto found = std::ranges::find_if(_icons, [&](const auto& each) { return each->CharmId() == charmId; });
  return found == _icons.end() ? nullptr : found->Get();
}

}  // namespace qs::charms

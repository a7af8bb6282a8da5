#include "client/features/charms/parts/charms_panel_view.h"

#include <algorithm>
#include <utility>

#include "client/features/charms/assets/charms_icons_download_manager.h"

namespace qs::charms {

void CharmsPanelView::SetupCharmsIcons(const CharmList& charms, std::shared_ptr<CharmData> activeCharm,
                                       std::shared_ptr<CharmData> selectedCharm) {
  _activeCharm = std::move(activeCharm);
  _selectedCharm = std::move(selectedCharm);
  for (const auto& charm : charms) {
    CharmsIcon* icon = FindIcon(charm->Id());
    if (icon && icon->IsOwned() == charm->IsOwned()) {
      UpdateIcon(*icon, charm);
      continue;
    }
    if (icon) {
      std::erase(_icons, icon);
      Destroy(icon->Owner());
    }
    AddIcon(charm);
  }
  const auto owned = std::ranges::count_if(charms, [](const auto& charm) { return charm->IsOwned(); });
  CheckVisibilitySections(static_cast<int>(owned), static_cast<int>(charms.size() - owned));
}

void CharmsPanelView::SetCharmSelected(int charmId) {
  for (const auto& each : _icons) each->SetSelected(each->CharmId() == charmId);
}

void CharmsPanelView::SetCharmCooldown(int charmId, TimeSpan timeLeft) {
  if (CharmsIcon* icon = FindIcon(charmId)) icon->SetCooldownTimer(timeLeft);
}

// The art may lack the charm's type. The panel then does without its icon.
void CharmsPanelView::AddIcon(const std::shared_ptr<CharmData>& charm) {
  if (!charm->IsOwned()) return CreateIcon(NotOwnedCharmIconTemplate, &*NotOwnedCharmsParent, charm);
  const auto asset = OwnedCharmIcons->GetAsset(charm->Type());
  if (asset) CreateIcon(asset->CharmsIcon, &*OwnedCharmsParent, charm);
}

void CharmsPanelView::CreateIcon(const TemplateRef<CharmsIcon>& icon, GameObject* parent,
                                 const std::shared_ptr<CharmData>& charm) {
  CharmsIcon& created = icon.Create(parent);
  created.Initialize(charm, _iconSprites->GetIcon(charm->AssetId()));
  created.SetActiveCheck(charm == _activeCharm);
  created.SetSelected(charm == _selectedCharm);
  created.Selected += {this, &CharmsPanelView::OnCharmSelected};
  _icons.push_back(&created);
}

void CharmsPanelView::UpdateIcon(CharmsIcon& icon, const std::shared_ptr<CharmData>& charm) {
  icon.UpdateIcon(charm, charm == _activeCharm, charm == _selectedCharm);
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

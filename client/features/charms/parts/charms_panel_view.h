#pragma once

#include <memory>
#include <vector>

#include "client/features/charms/assets/charm_icon_asset.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/parts/charms_icon.h"
#include "client/gui/views/sub_view.h"

namespace qs::charms {

class CharmsIconsDownloadManager;

// A grid of charms: those that the player owns, and below them the others.
class CharmsPanelView : public views::SubView {
 public:
  Ref<GameObject> OwnedCharmsParent{"_ownedCharmsParent"};
  Ref<GameObject> NotOwnedCharmsParent{"_notOwnedCharmsParent"};
  TemplateRef<CharmsIcon> NotOwnedCharmIconTemplate{"_notOwnedCharmIconTemplate"};
  Asset<CharmsIconAssetProvider> OwnedCharmIcons{"_iconAssetProvider"};
  Ref<GameObject> OwnedPanelSection{"_ownedPanelSection"};
  Ref<GameObject> NotOwnedPanelSection{"_notOwnedPanelSection"};

  Event<const std::shared_ptr<CharmData>&> CharmSelected;  // by the player

  // Creates the icons that are missing, and updates the others where they are.
  void SetupCharmsIcons(const CharmList& charms, std::shared_ptr<CharmData> activeCharm,
                        std::shared_ptr<CharmData> selectedCharm);
  void SetCharmSelected(int charmId);
  // Zero if the charm doesn't rest.
  void SetCharmCooldown(int charmId, TimeSpan timeLeft);
  // Call it before the first icon is made.
  void SetCharmsIconAssetProvider(CharmsIconsDownloadManager& icons) { _iconSprites = &icons; }

 protected:
  virtual void OnCharmSelected(const std::shared_ptr<CharmData>& charm) { CharmSelected(charm); }
  virtual void CreateIcon(const TemplateRef<CharmsIcon>& icon, GameObject* parent,
                          const std::shared_ptr<CharmData>& charm);
  virtual void UpdateIcon(CharmsIcon& icon, const std::shared_ptr<CharmData>& charm);
  // Hides a section without charms.
  virtual void CheckVisibilitySections(int ownedCount, int notOwnedCount);

  // In the order of their creation.
  const std::vector<Handle<CharmsIcon>>& Icons() const { return _icons; }
  CharmsIcon* FindIcon(int charmId) const;  // null if there is none
  const std::shared_ptr<CharmData>& ActiveCharm() const { return _activeCharm; }
  const std::shared_ptr<CharmData>& SelectedCharm() const { return _selectedCharm; }

 private:
  void AddIcon(const std::shared_ptr<CharmData>& charm);

  std::vector<Handle<CharmsIcon>> _icons;
  std::shared_ptr<CharmData> _activeCharm;
  std::shared_ptr<CharmData> _selectedCharm;
  CharmsIconsDownloadManager* _iconSprites = nullptr;
};

}  // namespace qs::charms

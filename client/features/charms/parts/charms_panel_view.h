#pragma once

#include <memory>
#include <vector>

#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/parts/charm_icon_asset.h"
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
  void SetupCharmsIcons(const CharmList& charms, const std::shared_ptr<CharmData>& activeCharm,
                        const std::shared_ptr<CharmData>& selectedCharm);
  void SetCharmSelected(int charmId);
  // Zero if the charm doesn't rest.
  void SetCharmCooldown(int charmId, TimeSpan timeLeft);
  // Call it before the first icon is made.
  void SetCharmsIconAssetProvider(CharmsIconsDownloadManager& icons) { _iconSprites = &icons; }

 protected:
  // Hides a section without charms.
  virtual void CheckVisibilitySections(int ownedCount, int notOwnedCount);

  // In the order of their creation.
  const std::vector<Handle<CharmsIcon>>& Icons() const { return _icons; }

 private:
  CharmsIcon* FindIcon(int charmId) const;  // null if there is none
  CharmsIcon* AddIcon(const std::shared_ptr<CharmData>& charm);
  void OnCharmSelected(const std::shared_ptr<CharmData>& charm) { CharmSelected(charm); }

  std::vector<Handle<CharmsIcon>> _icons;
  CharmsIconsDownloadManager* _iconSprites = nullptr;
};

}  // namespace qs::charms

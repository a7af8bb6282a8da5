/*
 * Declares the view that describes one charm. ShowCharmInfo can be called again for each new
 * charm, and it is virtual so that a derived view can add to it or use the active flag, which this
 * class ignores.
 */
#pragma once

#include <memory>

#include "client/features/charms/assets/charm_asset_provider.h"
#include "client/gui/views/sub_view.h"
#include "engine/ui/text.h"

namespace qs::charms {

class CharmData;

// Tells what a charm does and how to charge it.
class CharmsInfoDetailView : public views::SubView {
 public:
  // Looked up by the charm's type, while the badges below are looked up by its rarity.
  Asset<CharmsCategoryTextAssetProvider> CategoryTexts{"_charmsCategoryTextAssetProvider"};
  Ref<Text> CharmName{"_charmName"};
  Ref<Text> SkillsText{"_skillsText"};
  Ref<Text> ChargingText{"_chargingText"};
  Asset<CharmTemplateAssetProvider> RarityBadges{"_rarityBadgeAssetProvider"};
  Ref<GameObject> RarityBadgeParent{"_rarityBadgeParent"};
  Ref<GameObject> NoUsagesSkillText{"_noUsagesSkillText"};
  Ref<GameObject> NoUsagesChargingText{"_noUsagesChargingText"};
  Ref<Text> NotOwnedSkillsText{"_notOwnedSkillsText"};
  Ref<Text> NotOwnedChargingText{"_notOwnedChargingText"};

  // Does nothing for null.
  virtual void ShowCharmInfo(const std::shared_ptr<CharmData>& charm, bool isActive);

 private:
  // The badge on show, or null if the rarity has none.
  Handle<GameObject> _rarityBadge;
};

}  // namespace qs::charms

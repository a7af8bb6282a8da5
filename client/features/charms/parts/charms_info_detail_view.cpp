/*
 * Writes a charm's texts, picks those that fit its state, and renews its rarity badge and the
 * style of its name.
 */
#include "client/features/charms/parts/charms_info_detail_view.h"

#include "client/features/charms/models/charm_data.h"

namespace qs::charms {

void CharmsInfoDetailView::ShowCharmInfo(const std::shared_ptr<CharmData>& charm, bool) {
  if (!charm) return;
  CharmName->SetText(charm->Name());
  SkillsText->SetText(charm->SkillText());
  ChargingText->SetText(charm->ChargingText());

  const bool isOwned = charm->IsOwned();
  const bool hasUses = charm->CurrentUses() > 0;
  // One pair of texts is shown for each state: owned with uses, owned without uses, or not owned.
  SkillsText->Owner().SetActive(isOwned && hasUses);
  ChargingText->Owner().SetActive(isOwned && hasUses);
  NoUsagesSkillText->SetActive(isOwned && !hasUses);
  NoUsagesChargingText->SetActive(isOwned && !hasUses);
  NotOwnedSkillsText->Owner().SetActive(!isOwned);
  NotOwnedChargingText->Owner().SetActive(!isOwned);

  // The former badge must go before its handle is overwritten, or badges would pile up.
  if (_rarityBadge) Destroy(*_rarityBadge);
  const auto badge = RarityBadges->GetAsset(charm->Rarity());
  _rarityBadge = badge ? &badge->Template.Create(&*RarityBadgeParent) : nullptr;

  const auto style = CategoryTexts->GetAsset(charm->Type());
  // Without a material for the type, the name keeps the one it has.
  if (style && style->Material) CharmName->SetMaterial(style->Material);
}

}  // namespace qs::charms

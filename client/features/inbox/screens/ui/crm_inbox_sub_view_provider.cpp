/*
 * Chooses the kind of view for an item, then creates it from the matching template under the given
 * parent. The delivery method is looked at first, then the item's target, and for a multiple
 * target the kinds inside it. KindFor and KindForSeveral only decide, and CreateCrmInboxSubview
 * alone uses the templates.
 */
#include "client/features/inbox/screens/ui/crm_inbox_sub_view_provider.h"

#include <algorithm>

#include "api/crm/records.h"
#include "client/features/crm/crm_kinds.h"
#include "client/features/inbox/crm_inbox_item.h"

template class qs::KnownData<qs::inbox::CrmInboxSubViewProvider>;

namespace qs::inbox {
namespace {

using crm::CrmTargetKind;

enum class SubViewKind { None, Catalog, VariableCatalog, General, Reward };

// The order of the checks is the priority. Coins with a product give Catalog, coins with a shop
// General, and coins with gems Reward, unless the player chooses, which gives General. GameUi
// counts differently here than alone: with coins it gives Reward, whose presenter closes the inbox
// for such a target.
SubViewKind KindForSeveral(const api::crm::ICrmMultipleTarget& several) {
  const auto holds = [&](std::initializer_list<CrmTargetKind> kinds) {
    return std::ranges::any_of(several.Targets,
                               [&](const auto& each) { return std::ranges::count(kinds, crm::KindOf(each)) > 0; });
  };
  if (holds({CrmTargetKind::Product})) return SubViewKind::Catalog;
  if (holds({CrmTargetKind::Game, CrmTargetKind::Shop, CrmTargetKind::DisplayAd, CrmTargetKind::Catalog})) {
    return SubViewKind::General;
  }
  const bool isChoice = several.TargetToAward == api::crm::AwardInstruction::UserChoice;
  return isChoice ? SubViewKind::General : SubViewKind::Reward;
}

SubViewKind KindFor(const ICrmInboxItem& item) {
  // A variable delivery settles the kind whatever the target is, so even one with coins gets
  // VariableCatalog.
  switch (crm::KindOf(item.Data()->DeliveryMethod)) {
    case crm::CrmDeliveryKind::Variable:
    case crm::CrmDeliveryKind::BannerVariable:
    case crm::CrmDeliveryKind::TileVariable:
      return SubViewKind::VariableCatalog;
    default:
      break;
  }
  const auto target = item.Target();
  switch (crm::KindOf(target)) {
    case CrmTargetKind::Product:
      return SubViewKind::Catalog;
    case CrmTargetKind::Multiple:
      // A cast to a reference throws std::bad_cast on a mismatch, so this relies on KindOf
      // reporting Multiple only for an ICrmMultipleTarget. The catalog case below relies on it
      // likewise.
      return KindForSeveral(dynamic_cast<const api::crm::ICrmMultipleTarget&>(*target));
    case CrmTargetKind::GameUi:
    case CrmTargetKind::Game:
    case CrmTargetKind::Url:
    case CrmTargetKind::Shop:
    case CrmTargetKind::DisplayAd:
    case CrmTargetKind::FacebookConnect:
      return SubViewKind::General;
    case CrmTargetKind::Coins:
    case CrmTargetKind::ZarnelPoints:
    case CrmTargetKind::Gems:
    case CrmTargetKind::Currency:
    case CrmTargetKind::RewardPack:
    case CrmTargetKind::AllocatedItem:
      return SubViewKind::Reward;
    case CrmTargetKind::Catalog: {
      // Without catalogs there is nothing to list, so only a target with at least one gets the
      // Catalog view.
      const bool isEmpty = dynamic_cast<const api::crm::ICrmCatalogTarget&>(*target).Catalogs.empty();
      return isEmpty ? SubViewKind::General : SubViewKind::Catalog;
    }
    default:
      return SubViewKind::None;
  }
}

}  // namespace

CrmInboxSubView* CrmInboxSubViewProvider::CreateCrmInboxSubview(const ICrmInboxItem& item, GameObject& parent) const {
  switch (KindFor(item)) {
    case SubViewKind::Catalog:
      return &CatalogTemplate.Create(&parent);
    case SubViewKind::VariableCatalog:
      return &VariableCatalogTemplate.Create(&parent);
    case SubViewKind::General:
      return &GeneralTemplate.Create(&parent);
    case SubViewKind::Reward:
      return &RewardTemplate.Create(&parent);
    // Listed by name instead of a default, so that a compiler which checks switches can point out
    // a new kind that has no template here.
    case SubViewKind::None:
      break;
  }
  return nullptr;
}

}  // namespace qs::inbox

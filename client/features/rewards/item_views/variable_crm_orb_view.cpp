/*
 * Fills one orb view from a reward pack: the icon, the name, and the amount either in its own
 * label or behind the name.
 */
#include "client/features/rewards/item_views/variable_crm_orb_view.h"

#include "api/crm/records.h"
#include "base/format.h"
#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::rewards::VariableCrmOrbView>;

namespace qs::rewards {

void VariableCrmOrbView::ApplyData(const api::crm::ICrmTargetRewardPack& pack) {
  Orb->SetReward(pack.AssetId, 1);
  Owner().SetActive(true);

  const std::string amount = Format("X{0}", pack.Amount);
  const bool hasSeveral = pack.Amount > 1;
  Amount->SetText(amount);
  Amount->Owner().SetActive(hasSeveral && !IncludesAmountInText);
  // With both settings on, a pack named Gold reads "+ Gold X3" for an amount of 3, but "+ Gold"
  // for 1.
  OrbName->SetText((IncludesPlusInText ? "+ " : "") + pack.Name +
                   (hasSeveral && IncludesAmountInText ? " " + amount : ""));
}

}  // namespace qs::rewards

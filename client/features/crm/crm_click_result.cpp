/*
 * Turns a clicked target into the list of targets it grants, and finds the one in such a list to
 * navigate to.
 */
#include "client/features/crm/crm_click_result.h"

#include <algorithm>

#include "api/crm/records.h"
#include "client/features/crm/crm_kinds.h"

namespace qs::crm {

std::vector<std::shared_ptr<api::crm::ICrmTarget>> CrmClickResult::AwardedBy(
    const std::shared_ptr<api::crm::ICrmTarget>& selected) {
  const auto multiple = std::dynamic_pointer_cast<api::crm::ICrmMultipleTarget>(selected);
  // A multiple target with UserChoice stays in the list as itself, because its parts are not
  // granted until the player picks.
  if (multiple && multiple->TargetToAward != api::crm::AwardInstruction::UserChoice) return multiple->Targets;
  return {selected};
}

std::shared_ptr<api::crm::ICrmTarget> CrmClickResult::TargetToNavigate() const {
  // The order of the list decides: for Coins, Shop, Game it is the Shop target.
  const auto found = std::ranges::find_if(TargetsToAward, [](const auto& target) {
    using enum CrmTargetKind;
    const CrmTargetKind kind = KindOf(target);
    return kind == GameUi || kind == Game || kind == Url || kind == Shop;
  });
  return found == TargetsToAward.end() ? nullptr : *found;
}

}  // namespace qs::crm

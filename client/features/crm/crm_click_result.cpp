#include "client/features/crm/crm_click_result.h"

#include <algorithm>

#include "client/features/crm/crm_kinds.h"

namespace qs::crm {

std::shared_ptr<api::crm::ICrmTarget> CrmClickResult::TargetToNavigate() const {
  const auto found = std::ranges::find_if(TargetsToAward, [](const auto& target) {
    using enum CrmTargetKind;
    const CrmTargetKind kind = KindOf(target);
    return kind == GameUi || kind == Game || kind == Url || kind == Shop;
  });
  return found == TargetsToAward.end() ? nullptr : *found;
}

}  // namespace qs::crm

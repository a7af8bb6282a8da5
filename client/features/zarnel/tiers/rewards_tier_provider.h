#pragma once

#include "engine/scene/fields.h"

namespace qs::zarnel {

// The templates that show the tiers in the season's track, by the position of the tier.
class RewardsTierProvider final : public Component {
 public:
  FieldList<TemplateRef<GameObject>> Tiers{"_tiers"};
  FieldList<TemplateRef<GameObject>> V2Tiers{"_v2Tiers"};
  TemplateRef<GameObject> DefaultV2Tier{"_defaultV2Tier"};  // for tiers beyond that list

  // Throws if there is no template.
  const TemplateRef<GameObject>& GetTemplateForTier(int tierIndex) const {
    return Tiers[static_cast<std::size_t>(tierIndex)];
  }
  const TemplateRef<GameObject>& GetV2TemplateForTier(int tierIndex) const {
    const auto index = static_cast<std::size_t>(tierIndex);
    return index < V2Tiers.size() ? V2Tiers[index] : DefaultV2Tier;
  }
};

}  // namespace qs::zarnel

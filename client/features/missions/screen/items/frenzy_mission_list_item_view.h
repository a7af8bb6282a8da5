#pragma once

#include "client/features/missions/screen/items/mission_list_item_view.h"

namespace qs::missions {

// The mission of a tiers frenzy.
class FrenzyMissionListItemView final : public MissionListItemView, public virtual IFrenzyMissionListItemView {
 public:
  using MissionListItemView::Initialize;
  void Initialize(const FrenzyMissionViewModel& mission) override;
};

}  // namespace qs::missions

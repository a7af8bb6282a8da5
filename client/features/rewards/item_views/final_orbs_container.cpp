/*
 * Creates an orb for each pack in the payload's first collection, up to the number of anchors, and
 * scales the centre anchor if there is just one.
 */
#include "client/features/rewards/item_views/final_orbs_container.h"

#include <algorithm>

#include "engine/scene/game_object.h"

template class qs::KnownComponent<qs::rewards::FinalOrbsContainer>;

namespace qs::rewards {

void FinalOrbsContainer::Initialise(const RewardPacksPayload& payload) {
  if (payload.Collections().empty()) return;
  const RewardPackCollection& orbs = payload.Collections().front();
  // The order is the filling order: two packs take the centre and the left, and a fourth pack gets
  // no orb.
  const Ref<RectTransform>* const places[] = {&CentreAnchor, &LeftAnchor, &RightAnchor};
  for (std::size_t i = 0; i < std::min(orbs.Packs.size(), std::size(places)); ++i) {
    RewardPackView& orb = OrbTemplate.Create(&(*places[i])->Owner());
    orb.SetReward(orbs.Key, 1);
    if (orbs.Packs.size() == 1) _singleOrb = &orb.Rect();
  }
  if (_singleOrb) CentreAnchor->SetLocalScale({SingleOrbScale, SingleOrbScale, 1});
}

}  // namespace qs::rewards

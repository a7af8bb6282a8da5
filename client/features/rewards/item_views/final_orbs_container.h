#pragma once

#include "client/features/rewards/packs/reward_pack_view.h"
#include "client/features/rewards/packs/reward_packs_payload.h"

namespace qs::rewards {

// Up to three orbs side by side, all of one kind. A single one is larger.
class FinalOrbsContainer : public Component {
 public:
  TemplateRef<RewardPackView> OrbTemplate{"_orbTemplate"};
  Setting<float> SingleOrbScale{"_singleOrbScale", 1};
  Ref<RectTransform> CentreAnchor{"_centreAnchor"};
  Ref<RectTransform> LeftAnchor{"_leftAnchor"};
  Ref<RectTransform> RightAnchor{"_rightAnchor"};

  // Shows the payload's first kind.
  virtual void Initialise(const RewardPacksPayload& payload);

 protected:
  // The orb in the centre, if it is the only one.
  const Handle<RectTransform>& SingleOrb() const { return _singleOrb; }

 private:
  Handle<RectTransform> _singleOrb;
};

}  // namespace qs::rewards

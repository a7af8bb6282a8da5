/*
 * A component that holds a place in the scene for a picture made from a frame, a badge and an
 * icon.
 */
#pragma once

#include <memory>

#include "client/features/charms/assets/charm_fragment_container.h"

namespace qs::charms {

// The picture of a charm's fragments.
class CharmFragmentIcon final : public Component {
 public:
  Ref<GameObject> FragmentParent{"_fragmentParent"};

  void SetCharmFragment(const CharmFragmentAsset& frame, const CharmBadgeAsset& badge,
                        std::shared_ptr<const Sprite> icon);

 private:
  // Remembered so that the next call can remove it.
  Handle<CharmFragmentContainer> _fragment;
};

}  // namespace qs::charms

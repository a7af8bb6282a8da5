/*
 * Shows one fragment picture at a time, destroying the whole object of the previous one before
 * creating the next.
 */
#include "client/features/charms/hub/ui/charm_fragment_icon.h"

#include <utility>

#include "engine/scene/game_object.h"

namespace qs::charms {

void CharmFragmentIcon::SetCharmFragment(const CharmFragmentAsset& frame, const CharmBadgeAsset& badge,
                                         std::shared_ptr<const Sprite> icon) {
  // Empty on the first call, when there is nothing to destroy.
  if (_fragment) Destroy(_fragment->Owner());
  _fragment = &frame.Create(badge, std::move(icon), &*FragmentParent);
}

}  // namespace qs::charms

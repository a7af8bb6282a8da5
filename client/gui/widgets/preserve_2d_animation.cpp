#include "engine/scene/fields.h"

namespace qs::widgets {

// Makes the packing tools keep the rig of a template with a skinned figure. The client does not read it.
class Preserve2DAnimation final : public Component {
  Ref<GameObject> _spriteSkin{"_spriteSkin", Presence::Optional};
  Ref<GameObject> _limbObject{"_limbObject", Presence::Optional};
  Ref<GameObject> _limbSolver2D{"_limbSolver2D", Presence::Optional};
  Ref<GameObject> _ikObject{"_ikObject", Presence::Optional};
  Ref<GameObject> _ikManager2D{"_ikManager2D", Presence::Optional};
};

}  // namespace qs::widgets

template class qs::KnownComponent<qs::widgets::Preserve2DAnimation>;
